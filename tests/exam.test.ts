import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { failCalls, openPage, topPage as top } from './browser'
import { answer as answerDialog, goBack, openFromMenu, sees, sentBy, showTab, takePhoto } from './steps'

const path = '/weixin/videru.exam.'

const button = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true })
const dialog = (page: Page) => top(page).getByRole('dialog').last()
const tap = (page: Page, text: string) => top(page).getByText(text).tap()

async function answer(page: Page, position: number, letters: string): Promise<void> {
  await sees(page, `${position}、【`)
  for (const letter of letters) await tap(page, `${letter}、`)
  await tap(page, '提交答案')
}

test('a planned paper is answered, left, continued, scored and ranked', async () => {
  const page = await openFromMenu('在线培训', '13800000002')
  await sees(page, '您有未完成的考试')
  await button(page, '确认').tap()
  await tap(page, '常见故障排除测验')
  await page.getByText('考试未开始').waitFor()
  await tap(page, '考试中')
  expect(await button(page, '排行榜').isDisabled()).toBe(true)
  await tap(page, '开始答题')

  await failCalls(page, `${path}paperlog/submitAnswer`, 'cut connection')
  await answer(page, 1, 'B')
  await page.getByText('操作失败').waitFor()
  await sees(page, '您选择的答案是：B')
  await tap(page, '提交答案')
  await sees(page, '[2/4]')
  await goBack(page)

  // The chooser has stayed and knows the answer. The paper begins at its first question again.
  await tap(page, '继续答题')
  expect(await top(page).getByRole('button', { name: 'B、', pressed: true }).isDisabled()).toBe(true)
  expect(await top(page).getByText('正确答案').count()).toBe(0)
  await tap(page, '答题卡')
  await button(page, '1 已答').waitFor()
  await button(page, '2 未答').tap()
  await answer(page, 2, 'CA')

  // The server has taken the answer, and its reply is lost.
  await failCalls(page, `${path}paperlog/submitAnswer`, 'answer lost')
  await answer(page, 3, 'C')
  await button(page, '提交答案').waitFor({ state: 'detached' })
  await sees(page, '您选择的答案是：C')
  await tap(page, '下一题')
  await answer(page, 4, 'B')
  await button(page, '确认').tap()

  await sees(page, '75分')
  expect(await button(page, '答案解析').isDisabled()).toBe(true)
  await button(page, '排行榜').tap()
  await sees(page, /^2李明75$/)
  await tap(page, '同卷考试')
  await sees(page, /^6李明25\d\d-\d\d$/)

  // The list of papers has followed, and the chooser with it.
  for (const _ of ['ranking', 'score', 'questions']) await goBack(page)
  await button(page, '考试成绩').waitFor()
  await top(page).locator('article', { hasText: '考试中' }).getByText('4/4').waitFor()
})

test('a daily set is judged answer by answer, and stands in the records and the growth', async () => {
  const page = await openPage('/pages/exam/index')
  await tap(page, '每日学习')
  const refusal = { code: 0, msg: '不在答题时间内' }
  for (const [fault, words] of [
    ['cut connection', '加载失败，请检查网络'],
    [refusal, refusal.msg],
  ] as const) {
    await failCalls(page, `${path}dailylog/getInfo`, fault)
    await tap(page, '曳引电梯')
    await dialog(page).getByText(words).waitFor()
    await button(page, '确认').tap()
  }
  await tap(page, '更多')
  await tap(page, '法规标准')

  await button(page, '查看答案').tap()
  await sees(page, '正确答案：A,C。')
  await tap(page, 'A、')
  await top(page).getByText('正确答案').waitFor({ state: 'detached' })
  await tap(page, '提交答案')
  await answer(page, 2, 'A')
  await failCalls(page, `${path}dailylog/submitAnswer`, 'answer lost')
  await answer(page, 3, 'B')
  await sees(page, '66.67%')
  await goBack(page)
  await sees(page, '正确答案：B。恭喜您，回答正确！')
  await tap(page, '答题卡')
  await button(page, '1 答错').tap()
  await sees(page, '正确答案：A,C。很遗憾，您答错了。')

  for (const below of ['通用标签', '选择标签', '在线培训']) {
    await goBack(page)
    await top(page).getByRole('heading', { name: below }).waitFor()
  }
  await tap(page, '成长记录')
  await sees(page, /3题\s*今日学习\s*19题\s*累计学习\s*4天\s*连续学习/)
  await goBack(page)
  await tap(page, '答题记录')
  await sees(page, '已答/总数：3/3')
  await tap(page, '1、每日答题-法规标准')
  await tap(page, '答案解析')
  await sees(page, '再做一套')
  await goBack(page)
  await sees(page, '66.67%')
  await goBack(page)

  const asked = await sentBy(page, `${path}questionlog/statistics`, () => showTab(page, '答题'))
  expect(asked).toMatchObject({ __type: 'daily', _limit: 30, time: { min: expect.stringMatching(/^\d{4}-\d\d-01$/) } })
  await sees(page, /^王建国\d+[\d.]+%$/)
  await tap(page, '排序')
  expect(await sentBy(page, `${path}questionlog/statistics`, () => page.getByText('总量 升序').tap())).toEqual(asked)
})

test('a configuration is saved only once it has loaded, with its times, staff and a new label', async () => {
  const page = await openPage('/pages/exam/dailylog/index')
  await tap(page, '设置')
  await failCalls(page, `${path}dailyconfig/getInfo`, { code: 0 })
  await tap(page, '新员工')
  await sees(page, '点击重试')
  await button(page, '提交').tap()
  await sees(page, '1、00:00 - 23:59')

  await button(page, '添加').tap()
  for (const [row, objection] of [
    ['开始时间', '请选择开始答题时间!'],
    ['结束时间', '请选择结束答题时间!'],
  ] as const) {
    await top(page).getByRole('dialog', { name: '填加提答题时间' }).getByText('确认').tap()
    await top(page).getByRole('dialog', { name: objection }).getByText('确认').tap()
    await tap(page, row)
    await dialog(page)
      .getByText(/确[认定]/)
      .tap()
  }
  await top(page).getByRole('dialog', { name: '填加提答题时间' }).getByText('确认').tap()
  const added = await top(page)
    .getByText(/^2、\d\d:\d\d - \d\d:\d\d$/)
    .innerText()

  await tap(page, '答题标签')
  await top(page).getByRole('dialog').getByText('添加', { exact: true }).tap()
  await top(page).getByPlaceholder('不要与现有标签重名').fill('夜班')
  await top(page).getByRole('dialog', { name: '新增每日答题配置' }).getByText('确认').tap()
  await button(page, '夜班').tap()
  await button(page, '编辑').tap()
  await top(page).getByRole('checkbox', { name: '李明' }).tap()
  await button(page, '确定').tap()
  await sees(page, '2、青禾电梯 - 维保一部-陈志强')

  const saved = await sentBy(page, `${path}dailyconfig/edit`, () => button(page, '提交').tap())
  expect(saved).toMatchObject({ status: 1, number: 3, timeBox: ['00:00', '23:59', ...added.slice(2).split(' - ')] })
  expect(saved.staffTree).toHaveLength(4)
  await sees(page, '取消设置')
  await sees(page, '夜班')
})

test('an unused label and a whole configuration are deleted', async () => {
  const page = await openPage('/pages/exam/dailylog/index')
  const question = '您确认要删除吗?'
  await tap(page, '设置')
  await tap(page, '新员工')
  await tap(page, '答题标签')
  await top(page).getByRole('dialog').getByRole('button', { name: '新员工', exact: true, pressed: true }).waitFor()
  expect(await button(page, '删除新员工').count()).toBe(0)
  await button(page, '删除库房管理').tap()
  await answerDialog(page, question)
  await button(page, '库房管理').waitFor({ state: 'detached' })
  await answerDialog(page, '每日答题配置', '取消')

  await button(page, '删除').tap()
  await answerDialog(page, question)
  await sees(page, '班组长')
  await top(page).getByText('新员工').waitFor({ state: 'detached' })
})

test('a question is added, studied by night and kept as a favourite', async () => {
  const page = await openPage('/pages/exam/index')
  await tap(page, '学习题库')
  await tap(page, '添加新题')
  await top(page).getByPlaceholder('请填写题目内容...').fill('<b>抱闸</b>不打开的原因？')
  await top(page).getByRole('textbox', { name: '选项A' }).fill('线圈断路')
  await top(page).getByRole('textbox', { name: '选项B' }).fill('接触器损坏')
  for (const letter of 'BA') await top(page).getByText(letter, { exact: true }).tap()
  await tap(page, '确 定')
  await page.getByRole('status').getByText('请选择题目类型').waitFor()
  await top(page).getByRole('group', { name: '题目类型' }).tap()
  await tap(page, '故障排除')
  await takePhoto(page, '拍照')
  // The picture goes to the same path as the question.
  await top(page).locator('img[src*="upload"]').waitFor()
  const { imageList } = await sentBy(page, `${path}question/add`, () => tap(page, '确 定'))
  expect(imageList).toMatchObject([{ url: expect.any(String) }])
  await tap(page, '加入每日答题')
  await tap(page, '电气基础')
  await button(page, '确定').tap()

  await tap(page, '3、【4题】故障排除')
  await tap(page, '查看答案')
  await tap(page, '答题卡')
  await button(page, '4 未答').tap()
  await sees(page, '4、【多选题】<b>抱闸</b>不打开的原因？')
  await sees(page, '正确答案：A,B 。')
  await tap(page, '参考图')
  const preview = page.locator(`img[src$="${imageList[0].url}"]`)
  await preview.waitFor()
  await page.goBack()
  await preview.waitFor({ state: 'hidden' })
  await tap(page, '收藏此题')
  await top(page).getByRole('button', { name: '收藏此题', pressed: true }).waitFor()
  await tap(page, '页面设置')
  await tap(page, '字体放大')
  await tap(page, '夜间模式')
  await goBack(page)
  await sees(page, '添加新题')
  await goBack(page)

  await tap(page, '收藏记录')
  await tap(page, '抱闸')
  await sees(page, '1、【多选题】')
  await tap(page, '答题卡')
  const styleOf = (part: string, name: 'backgroundColor' | 'fontSize') =>
    top(page)
      .locator(part)
      .evaluate((element, key) => getComputedStyle(element)[key], name)
  expect(await styleOf('.bar', 'backgroundColor')).toBe('rgb(51, 51, 51)')
  expect(await styleOf('.van-popup', 'backgroundColor')).toBe('rgb(17, 17, 17)')
  expect(await styleOf('article', 'fontSize')).toBe('19px')
})
