import { idOf } from '@server/ids'
import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import type { Anomaly } from '@/api/storage/checkStore'
import { failCalls, openPage, topPage as top } from './browser'
import { callServer } from './onSite'
import {
  answer,
  button,
  choose,
  dialog,
  goBack,
  holdBack,
  openAbove,
  openFromMenu,
  row,
  sees,
  sentBy,
  tap,
  waitForTitle,
} from './steps'

const path = (call: string) => `/v6/weixin.storage.${call}`
const runningPlan = `/pages/storage/checkStore/form?id=${idOf('checkStores', 3)}` as const
const storekeeper = '13800000005'

const lines = (app: Page) => top(app).locator('.run-line')
const pressed = (line: Locator, name: string) => line.getByRole('button', { name, pressed: true }).waitFor()
const gone = (app: Page, name: string | RegExp) => dialog(app, name).waitFor({ state: 'hidden' })
const openRow = (app: Page, label: string) => app.getByRole('group', { name: label }).getByRole('button').tap()

const listOf = (app: Page) => top(app).locator('.paging-list').first()
const placeOf = (app: Page) => listOf(app).evaluate(({ scrollTop }) => scrollTop)

/** On a phone so low that a short list scrolls, too. Answers the place. */
async function scrollDown(app: Page): Promise<number> {
  await app.setViewportSize({ width: 390, height: 480 })
  await listOf(app).evaluate((list) => list.scrollBy(0, 60))
  const place = await placeOf(app)
  expect(place).toBeGreaterThan(0)
  return place
}

async function enter(app: Page, quantity: string) {
  await dialog(app, '请输入数量').getByPlaceholder('点此输入数量').fill(quantity)
  await answer(app, '请输入数量')
  await gone(app, '请输入数量')
}

async function draftPlan(store: RegExp, type: string): Promise<Page> {
  const app = await openFromMenu('盘库计划')
  await tap(app, '新建盘库计划')
  await choose(app, '库房：', '选择库房', store)
  await choose(app, '盘库类型：', '选择盘库类型', type)
  return app
}

async function start(app: Page) {
  await answer(app, '新建盘库计划')
  const sent = await sentBy(app, path('checkstore/add'), () => answer(app, '确定要开始盘点吗？'))
  await lines(app).first().waitFor()
  return sent
}

test('a plan that turns out not to be blind offers the sorts by stock, and has loaded its lines once', async () => {
  const app = await openPage('/pages/user/announce/index')
  let calls = 0
  app.on('request', (request) => {
    if (request.url().endsWith(path('checkstore/getInfo'))) calls += 1
  })
  await openAbove(app, runningPlan)
  await lines(app).first().waitFor()
  await tap(app, '默认排序')
  await app.getByText('按可用库存倒序').waitFor()
  expect(calls).toBe(1)
})

test('a spot check is counted, its anomalies are handled, and completing it corrects the stock', async () => {
  const app = await draftPlan(/滨江分库/, '随机抽查')
  await dialog(app, '新建盘库计划').getByText('随机抽查5种物料').waitFor()
  expect(await start(app)).toMatchObject({ id: null, typeNValue: 5, isBlindMode: null, extraStaff: null })
  await tap(app, '完结')
  await answer(app, /^盘库未完成时无法进行完结/)

  await button(lines(app).first(), '异常').tap()
  await button(dialog(app, '标记异常'), '增加').tap()
  await dialog(app, '标记异常').getByRole('textbox').fill('少了两个')
  await failCalls(app, path('checkstore/mark'), { code: 0, msg: '服务器繁忙' })
  await answer(app, '标记异常')
  await app.getByText('服务器繁忙').waitFor()
  const mark = await sentBy(app, path('checkstore/mark'), () => answer(app, '标记异常'))
  expect(mark).toMatchObject({ number: 1, remark: { content: '少了两个' } })
  for (const place of [1, 2, 3]) await button(lines(app).nth(place), '一致').tap()
  const letMark = await holdBack(app, path('checkstore/mark'), () => button(lines(app).nth(4), '一致').tap())
  await tap(app, '完结')
  await letMark()
  await answer(app, /确定要完结盘点吗？$/, '取消')
  await sees(app, '5/5')

  const place = await scrollDown(app)
  await tap(app, '补登物料')
  await openRow(app, '物料：')
  await top(app).locator('.cart-row').nth(1).getByRole('heading').tap()
  await openRow(app, '货架位置：')
  await dialog(app, '选择库存位置').getByRole('searchbox').fill('门口-1-1')
  await answer(app, '选择库存位置', '确定')
  await button(dialog(app, '补登物料'), '数量 0').tap()
  await enter(app, '2.35')
  await answer(app, '补登物料')
  await sees(app, '货架位置：门口-1-1')
  // The new line may stand above those in sight.
  expect(await placeOf(app)).toBeGreaterThanOrEqual(place)

  await tap(app, '异常处理')
  await sees(app, '异常备注：少了两个')
  await button(top(app), '处理异常').first().tap()
  const handling = await sentBy(app, path('checkstore/process'), () => answer(app, '处理异常'))
  expect(Object.keys(handling).sort()).toEqual(['__type', 'id', 'item'])
  await sees(app, '已处理')
  // The list follows in silence.
  const refusal = '请稍后再试'
  await failCalls(app, path('checkstore/getInfo'), { code: 0, msg: refusal })
  const refused = app.waitForResponse(`**${path('checkstore/getInfo')}`)
  await button(top(app), '返回').last().tap()
  expect(await (await refused).json()).toMatchObject({ msg: refusal })
  await sees(app, '1/2')

  await tap(app, '完结')
  const completion = '您本次计划中尚有1项异常尚未处理，确定要完结盘点吗？'
  await dialog(app, completion).waitFor()
  expect(await app.getByText(refusal).count()).toBe(0)
  await failCalls(app, path('checkstore/end'), 'answer lost')
  await answer(app, completion)
  await sees(app, '盘点完成时可用库存: 2.4')
  await sees(app, '盘点完成时可用库存: 1 ')
  await goBack(app)
  await top(app).locator('.card').first().getByText('已完成').waitFor()
})

test('a new plan does not open over the one that the user has begun to count meanwhile', async () => {
  const app = await draftPlan(/滨江分库/, '随机抽查')
  await answer(app, '新建盘库计划')
  const letGo = await holdBack(app, path('checkstore/add'), () => answer(app, '确定要开始盘点吗？'))
  await app.goBack()
  await gone(app, '新建盘库计划')
  await openAbove(app, runningPlan)
  await lines(app).first().waitFor()
  const title = await top(app).locator('h1').innerText()
  const listed = app.waitForResponse(`**${path('checkstore/getList')}`)
  await letGo()
  await listed
  await waitForTitle(app, title)
})

test('a blind count hides the books until it is locked, and keeps each count', async () => {
  const app = await draftPlan(/滨江分库/, '随机抽查')
  const slider = await dialog(app, '新建盘库计划').locator('.van-slider').boundingBox()
  await app.mouse.click(slider!.x + 1, slider!.y + 1)
  await dialog(app, '新建盘库计划').getByRole('switch').tap()
  expect(await start(app)).toMatchObject({ typeNValue: 1, isBlindMode: 1 })
  await tap(app, '异常处理')
  await answer(app, /^盘库未完成时无法进行异常处理/)

  for (const quantity of ['7', '2']) {
    await lines(app).getByRole('button').tap()
    await enter(app, quantity)
  }
  await tap(app, '默认排序')
  await app.getByText('按物料名称倒序').waitFor()
  expect(await app.getByText(/可用库存/).count()).toBe(0)
  await app.getByText('按物料名称倒序').tap()

  await tap(app, '异常处理')
  await failCalls(app, path('checkstore/process'), 'answer lost')
  await answer(app, /^开始异常处理后将锁定盘库结果/)
  await sees(app, '待处理')
  await button(top(app), '返回').last().tap()
  await lines(app).getByText('可用库存：').waitFor()
  expect(await lines(app).getByRole('button').isDisabled()).toBe(true)

  await tap(app, '作废')
  await answer(app, /^作废后/)
  await tap(app, '[盘点：2次]')
  await expect
    .poll(() => dialog(app, '盘点记录').locator('b').allInnerTexts())
    .toEqual([expect.stringMatching(/^2 /), expect.stringMatching(/^7 /)])
})

test('a colleague who was named counts the chosen shelves, until the plan is cancelled under them', async () => {
  const app = await draftPlan(/总库/, '按库位盘点')
  await openRow(app, '选择库位：')
  await top(app).getByRole('treeitem').first().tap()
  await tap(app, '确定')
  await start(app)
  await button(top(app), '增加额外盘库人员').tap()
  await answer(app, '增加额外盘库人员', /孙丽/)
  await failCalls(app, path('checkstore/add'), { code: 0, msg: '服务器繁忙' })
  await answer(app, '增加额外盘库人员', '确定')
  await app.getByText('服务器繁忙').waitFor()
  await button(top(app), '增加额外盘库人员').tap()
  await sentBy(app, path('checkstore/add'), () => answer(app, '增加额外盘库人员', '确定'))

  const other = await openFromMenu('盘库计划', storekeeper, app)
  await top(other).locator('.card').first().tap()
  await sees(other, '总库 - 3个货架')
  await tap(other, '盘库随手记')
  await dialog(other, '编辑随手记').getByRole('textbox').fill('上层受潮')
  const letGo = await holdBack(other, path('checkstore/mark'), () => answer(other, '编辑随手记'))
  await other.goBack()
  // It would begin with the old text.
  await tap(other, '盘库随手记')
  await other.getByText('正在提交，请稍候').waitFor()
  await letGo()
  await gone(other, '编辑随手记')

  await tap(app, '盘库随手记')
  expect(await dialog(app, '编辑随手记').getByRole('textbox').inputValue()).toBe('上层受潮')
  await answer(app, '编辑随手记', '取消')
  await tap(app, '作废')
  await answer(app, /^作废后/)
  await sees(app, '查看随手记')

  await button(lines(other).first(), '一致').tap()
  await answer(other, '当前盘库计划已作废，即将跳转到当次盘库详情')
  await sees(other, '盘库人员：王建国,孙丽')
})

test('what a colleague has found shows up after a mark, and is only agreed to after a question', async () => {
  const app = await openPage(runningPlan)
  const other = await openFromMenu('盘库计划', storekeeper, app)
  await openAbove(other, runningPlan)
  await lines(app).first().waitFor()
  await button(lines(other).nth(3), '异常').tap()
  await dialog(other, '标记异常').getByRole('textbox').fill('包装破损')
  await answer(other, '标记异常')
  await gone(other, '标记异常')

  await button(lines(app).nth(2), '一致').tap()
  await pressed(lines(app).nth(3), '异常')
  await button(lines(app).nth(3), '异常').tap()
  expect(await dialog(app, '标记异常').getByRole('textbox').inputValue()).toBe('包装破损')
  await answer(app, '标记异常', '取消')
  await button(lines(app).nth(3), '一致').tap()
  await answer(app, '当前物料已被标记为不一致，是否确认将其修改为一致？')
  await pressed(lines(app).nth(3), '一致')
})

test('how a colleague has handled an anomaly is only replaced if the user agrees', async () => {
  const id = idOf('checkStores', 3)
  const app = await openPage(`/pages/storage/checkStore/pages/inconsistent?id=${id}`)
  await sees(app, '待处理')
  const [line] = await callServer<Anomaly[]>(app, path('checkstore/getInfo'), { __type: 'inconsistent', id })
  const remark = { content: '借给三组，周五归还', imageList: [] }
  const handling = { __type: 'inconsistentResult', id, item: line!.id, remark }
  await callServer(app, path('checkstore/process'), handling, 5)
  await button(top(app), '处理异常').first().tap()
  await answer(app, '处理异常')
  const question = dialog(app, '孙丽已处理该异常，是否确认重新处理？')
  await question.getByText(remark.content).waitFor()
  await button(question, '取消').tap()
  await dialog(app, '处理异常').getByRole('textbox').fill('已找回')
  await failCalls(app, path('checkstore/process'), { code: 0, msg: '服务器繁忙' })
  await answer(app, '处理异常')
  await button(question, '确认').tap()
  await app.getByText('服务器繁忙').waitFor()
  await answer(app, '处理异常')
  await button(question, '确认').tap()
  await sees(app, '备注说明：已找回')
})

test('a mark whose answer is lost is no failure', async () => {
  const app = await openPage(runningPlan)
  await lines(app).first().waitFor()
  for (const name of ['一致', '异常']) {
    await failCalls(app, path('checkstore/mark'), 'answer lost')
    await button(lines(app).nth(2), name).tap()
    if (name === '异常') await answer(app, '标记异常')
    await app.getByText('操作成功').waitFor()
    await pressed(lines(app).nth(2), name)
    await app.getByText('操作成功').waitFor({ state: 'hidden' })
  }
  await gone(app, '标记异常')
})

test('a line that is marked again while its first mark is on the way ends as it was marked last', async () => {
  const app = await openPage(runningPlan)
  await lines(app).first().waitFor()
  const letAgree = await holdBack(app, path('checkstore/mark'), () => button(lines(app).nth(2), '一致').tap())
  await button(lines(app).nth(2), '异常').tap()
  await answer(app, '标记异常')
  await letAgree()
  await gone(app, '标记异常')
  await goBack(app)
  await openAbove(app, runningPlan)
  await pressed(lines(app).nth(2), '异常')
})

test('a refused count that the user had gone on from comes back as it was, though another was begun since', async () => {
  const app = await openPage(runningPlan)
  await lines(app).first().waitFor()
  const open = async (place: number, note: string) => {
    await button(lines(app).nth(place), '异常').tap()
    await dialog(app, '标记异常').getByRole('textbox').fill(note)
  }
  await open(2, '少两件')
  await failCalls(app, path('checkstore/mark'), { code: 0, msg: '服务器繁忙' })
  const refuse = await holdBack(app, path('checkstore/mark'), () => answer(app, '标记异常'))
  await answer(app, '标记异常', '取消')
  await gone(app, '标记异常')
  await open(3, '包装破损')
  await refuse()
  await answer(app, '标记异常', '取消')
  await expect.poll(() => dialog(app, '标记异常').getByRole('textbox').inputValue()).toBe('少两件')
  const code = await lines(app)
    .nth(2)
    .getByText(/^WL\d+$/)
    .innerText()
  expect(await dialog(app, '标记异常').getByText(code).count()).toBe(1)
})

test('marked lines that leave the filter take no line of the next page with them', async () => {
  const app = await openPage(runningPlan)
  await lines(app).first().waitFor()
  let following = ''
  await app.route(
    `**${path('checkstore/getInfo')}`,
    async (route) => {
      const postData = JSON.stringify({ ...route.request().postDataJSON(), _page: 2 })
      following = (await (await route.fetch({ postData })).json()).data.list[0].goodsCode.code
      await route.continue()
    },
    { times: 1 },
  )
  await tap(app, '筛选')
  await row(app.getByRole('dialog'), '是否标记').getByRole('radio', { name: '否' }).tap()
  await button(app.getByRole('dialog'), '确定').tap()
  await expect.poll(() => following).not.toBe('')
  await lines(app).getByText('WL1002').waitFor()
  for (const place of [0, 1, 2]) await button(lines(app).nth(place), '一致').tap()
  await pressed(lines(app).nth(2), '一致')
  await expect
    .poll(async () => {
      await top(app)
        .locator('.paging-list')
        .evaluate((list) => list.scrollBy(0, 300))
      return lines(app).getByText(following).count()
    })
    .toBe(1)
})

test('thirty marks that arrive and answer out of order leave 2,000 lines right and in their place', async () => {
  const app = await openPage(runningPlan)
  await lines(app).first().waitFor()
  const names: string[] = []
  await app.route(
    `**${path('checkstore/getInfo')}`,
    async (route) => {
      const postData = JSON.stringify({ ...route.request().postDataJSON(), _page: 2 })
      const json = await (await route.fetch({ postData })).json()
      const real = json.data.list.map((line: { goodsCode: object }, place: number) => {
        names.unshift(`物料${place}号`)
        return { ...line, goodsCode: { ...line.goodsCode, name: names[0] } }
      })
      const others = Array.from({ length: 1970 }, (_, id) => ({ ...json.data.list[0], id }))
      Object.assign(json.data, { list: [...others, ...real], noPaging: true })
      await route.fulfill({ json })
    },
    { times: 1 },
  )
  await tap(app, '默认排序')
  await app.getByText('按物料名称升序').tap()
  const scroller = top(app).locator('.paging-list')
  const line = (name: string) => lines(app).filter({ hasText: name })
  await expect
    .poll(async () => {
      await scroller.evaluate((list) => list.scrollTo(0, list.scrollHeight))
      return line('物料29号').count()
    })
    .toBe(1)

  const held: (() => Promise<void>)[] = []
  await app.route(`**${path('checkstore/mark')}`, (route) => void held.unshift(() => route.continue()))
  for (const name of names) {
    await line(name).evaluate((row) => row.scrollIntoView({ block: 'center' }))
    // Gloves tap twice.
    for (let taps = 0; taps < 2; taps++) await button(line(name), /一致/).dispatchEvent('click')
  }
  await expect.poll(() => held.length).toBe(30)
  const before = await line('物料0号').boundingBox()
  for (const release of held) await release()

  await sees(app, /^32\/\d+$/)
  await pressed(line('物料0号'), '一致')
  expect(await line('物料0号').boundingBox()).toEqual(before)
  expect(await lines(app).count()).toBeLessThan(40)
  for (const name of names.reverse()) {
    await line(name).evaluate((row) => row.scrollIntoView({ block: 'center' }))
    await pressed(line(name), '一致')
  }
})

test('the storekeeper moves goods to a new shelf and finds them there', async () => {
  const app = await openFromMenu('库位库存', storekeeper)
  await answer(app, '选择查看库房', '总库')
  await top(app).locator('.shelf-goods').first().waitFor()
  const place = await scrollDown(app)
  await top(app).locator('.shelf-goods').nth(1).tap()
  await app.getByRole('dialog').getByText('移动位置').tap()
  const move = dialog(app, '移动位置')
  await button(move, '减少').tap()
  await answer(app, '确定要取消移动这个物料吗？', '取消')
  await button(move, '增加').tap()
  await answer(app, '移动位置')
  await answer(app, '确定要移动位置吗？')
  await app.getByText('请填写目标货架位置').waitFor()

  await openRow(app, '移动到：')
  await dialog(app, '选择库存位置').getByRole('searchbox').fill('C-1-3')
  await answer(app, '选择库存位置', '确定')
  await answer(app, '移动位置')
  const transfer = path('storestatistics/storeShelfGoodsTransfer')
  await failCalls(app, transfer, 'answer lost')
  const sent = await sentBy(app, transfer, () => answer(app, '确定要移动位置吗？'))
  expect(sent).toMatchObject({ number: 1, shelfTo: 'C-1-3', store: { str: '总库' } })
  // A second try would move them twice.
  await answer(app, '移动位置')
  await answer(app, '上次提交可能已经成功', '取消')
  await answer(app, '移动位置', '取消')
  await sees(app, '货架位置：C-1-3')
  expect(await placeOf(app)).toBe(place)

  await tap(app, '高级搜索')
  await app.getByRole('group', { name: '货位', exact: true }).getByRole('textbox').fill('C-1')
  await app.getByPlaceholder('最大数量').fill('0')
  await app.getByRole('dialog').getByText('确定').tap()
  await expect.poll(() => top(app).locator('.shelf-goods').allInnerTexts()).toEqual([expect.stringContaining('C-1-3')])
})

test('the summary is the sum of its stores, and amounts need their right', async () => {
  const app = await openFromMenu('库存汇总')
  const amounts = async (within: Locator) => {
    await within.getByText(/^￥\d/).first().waitFor()
    const texts = await within.locator('dt:text-is("库存总成本") + dd').allInnerTexts()
    return texts.map((text) => Math.round(Number(text.slice(1)) * 100))
  }
  const [total, company = 0, staff = 0] = await amounts(top(app))
  expect(total).toBe(company + staff)
  await tap(app, '公司库房')
  await sees(app, '库房位置：')
  const [main = 0, branch = 0] = await amounts(top(app))
  expect(main + branch).toBe(company)
  await tap(app, '滨江分库')
  await sees(app, '可用数量 ≤ 3')
  await sees(app, '移动位置')

  const mechanic = await openFromMenu('我的库存', '13800000002')
  await sees(mechanic, '库存总成本：***')
  expect(
    await top(mechanic)
      .getByText(/￥|移动位置/)
      .count(),
  ).toBe(0)
})
