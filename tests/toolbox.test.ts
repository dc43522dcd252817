import { idOf } from '@server/ids'
import type { Fields } from '@server/request'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { failCalls, openPage, topPage as top } from './browser'
import { callServer } from './onSite'
import {
  amendAnswers,
  answer,
  button,
  chooseFile,
  dialog,
  goBack,
  holdBack,
  openAbove,
  openFromMenu,
  sees,
  sentBy,
  tap,
  touch,
} from './steps'

const li = '13800000002'
const transfers = '/v5/weixin.kitbox.projecttransfer/'
const reminders = '/v5/weixin.kitbox.remind/'

async function pickLi(app: Page): Promise<void> {
  await top(app).getByRole('group', { name: '接收人员' }).tap()
  await answer(app, '请选择接收人员', `李明（${li}）`)
  await answer(app, '请选择接收人员', '确定')
}

async function submit(app: Page): Promise<void> {
  await tap(app, '提交')
  await answer(app, '确定要提交吗？')
}

test('a project is handed over with files, refused, submitted again and received', async () => {
  const sender = await openFromMenu('项目移交')
  await tap(sender, '添加移交')
  await top(sender).getByPlaceholder('标题').fill('一号楼交维保')
  await tap(sender, '合同文件')
  await answer(sender, '请先选择一个项目')
  await top(sender).getByRole('group', { name: '项目名称' }).tap()
  await answer(sender, '请选择项目', '滨江壹号院')
  await top(sender).getByRole('group', { name: '移至部门' }).tap()
  await answer(sender, '请选负责部门', '维保一部')
  await pickLi(sender)
  await tap(sender, '合同文件')
  await answer(sender, '请选择合同文件', '合同扫描件.txt')
  await answer(sender, '请选择合同文件', '确定')
  await top(sender).getByRole('group', { name: '合同文件' }).getByText('合同扫描件', { exact: true }).waitFor()
  await chooseFile(sender, '+ 新增', '图纸 A&B.txt')
  await sees(sender, '图纸 A&B.txt')
  await failCalls(sender, `${transfers}add`, 'cut connection')
  await submit(sender)
  await sender.getByText('操作失败').waitFor()
  await tap(sender, '提交')
  await answer(sender, '上次提交可能已经成功', '仍要提交')
  await sees(sender, '一号楼交维保')

  const receiver = await openFromMenu('项目移交', li, sender)
  await tap(receiver, '一号楼交维保')
  await sees(receiver, '合同扫描件.txt')
  await tap(receiver, '图纸 A&B.txt')
  const download = receiver.waitForEvent('download')
  await answer(receiver, '操作', '下载文件')
  expect(new URL((await download).url()).searchParams.get('name')).toBe('图纸 A&B')

  const refusal = '确认要拒绝此移交吗？'
  await tap(receiver, '拒绝')
  await dialog(receiver, refusal).getByRole('textbox').fill('缺少钥匙')
  await answer(receiver, refusal, '取消')
  await tap(receiver, '拒绝')
  await failCalls(receiver, `${transfers}submit`, { code: 0, msg: '服务器忙' })
  await answer(receiver, refusal)
  await receiver.getByText('服务器忙').waitFor()
  const refused = await sentBy(receiver, `${transfers}submit`, () => answer(receiver, refusal))
  expect(refused).toMatchObject({ __type: 'refuse', remark: '缺少钥匙' })
  await sees(receiver, '已拒绝')

  await tap(sender, '一号楼交维保')
  await sees(sender, '1、维保一部-李明')
  await tap(sender, '重新提交')
  await top(sender).getByRole('group', { name: '移至部门' }).getByText('青禾电梯-维保一部').waitFor()
  await top(sender).getByPlaceholder('标题').fill('一号楼再交维保')
  await top(sender).getByRole('button', { name: '删除：图纸 A&B.txt' }).tap()
  await answer(sender, '提示')
  const again = await sentBy(sender, `${transfers}add`, () => submit(sender))
  expect(again).toMatchObject({ id: refused.id, status: { str: '已拒绝' }, otherFiles: [] })
  await sees(sender, '阅读记录')

  await goBack(receiver)
  await tap(receiver, '筛选')
  await receiver.getByRole('dialog').getByText('移交中').tap()
  await receiver.getByRole('dialog').getByText('确定').tap()
  await tap(receiver, '一号楼再交维保')
  await tap(receiver, '确认接收')
  await answer(receiver, '确定要接收此移交吗？')
  await sees(receiver, '已接收')
  expect(await top(receiver).getByText('确认接收').count()).toBe(0)
})

test('a transfer that is submitted again, and was left while it is sent, is found though others have read it', async () => {
  const app = await openPage('/pages/kitBox/projectTransfer/index')
  const call = (name: string, data: object, member?: number) => callServer<Fields>(app, transfers + name, data, member)
  await call('add', { name: '一号楼交维保', receiveStaffs: [{ id: idOf('staff', 2), str: '李明' }] })
  const [{ id }] = (await call('getList', {})).list
  await call('submit', { id, __type: 'refuse', remark: '缺少钥匙' }, 2)
  await openAbove(app, `/pages/kitBox/projectTransfer/info?id=${id}`)
  await tap(app, '重新提交')
  const title = top(app).getByPlaceholder('标题')
  await title.fill('一号楼再交维保')
  await failCalls(app, `${transfers}add`, { code: 0, msg: '服务器忙' })
  const refuse = await holdBack(app, `${transfers}add`, () => submit(app))
  await app.goBack()
  await sees(app, '重新提交')
  await call('getInfo', { id }, 4)
  const followed = app.waitForResponse(`**${transfers}getInfo`)
  await refuse()
  await followed
  await tap(app, '重新提交')
  expect(await title.inputValue()).toBe('一号楼再交维保')
})

test('a notice is sent and read', async () => {
  const sender = await openFromMenu('项目通知')
  await tap(sender, '添加通知')
  await top(sender).getByPlaceholder('标题').fill('周五停电')
  await pickLi(sender)
  await top(sender).getByPlaceholder('请输入').fill('八点起\n约两小时')
  await submit(sender)
  await sees(sender, '周五停电')

  const receiver = await openFromMenu('项目通知', li, sender)
  await tap(receiver, '周五停电')
  expect(await top(receiver).getByText('八点起').innerText()).toBe('八点起\n约两小时')
  expect(
    await top(receiver)
      .getByText(/图片信息|附件信息/)
      .count(),
  ).toBe(0)
  await tap(sender, '周五停电')
  await sees(sender, '1、维保一部-李明')
})

test('alarms and memos are made, found, changed and deleted, and a failed write loses nothing', async () => {
  const app = await openFromMenu('备忘提醒')
  const [alarmForm, memoForm, question] = ['填加提醒', '增加备忘', '确定要提交吗']
  const confirmPicker = () => app.getByRole('dialog').getByText('确定', { exact: true }).tap()
  const showDay = (day: string) => top(app).getByRole('button', { name: day, exact: true }).tap()

  await tap(app, '添加提醒闹钟')
  await answer(app, alarmForm)
  await answer(app, '请输入提醒标题!')
  await dialog(app, alarmForm).getByPlaceholder('标题').fill('取回万用表')
  await answer(app, alarmForm, '+ 新增')
  await confirmPicker()
  await answer(app, alarmForm)
  const alarm = await sentBy(app, `${reminders}addAlarm`, () => answer(app, question))
  await showDay(alarm.time[0].slice(0, 10))
  await tap(app, '取回万用表')
  await top(app).getByRole('heading', { name: '提醒详情' }).waitFor()
  await sees(app, alarm.time[0])
  await tap(app, '删除')
  await answer(app, '您确认要删除吗?')
  await sees(app, '列表模式')
  await top(app).getByText('取回万用表').waitFor({ state: 'detached' })

  await tap(app, '备忘录')
  await tap(app, '添加备忘')
  await answer(app, memoForm, '请选择日期')
  await confirmPicker()
  await dialog(app, memoForm).getByPlaceholder('请输入').fill('买润滑油')
  await answer(app, memoForm, '请选择收支类型')
  await answer(app, '选择收支类型', '付款')
  await dialog(app, memoForm).getByPlaceholder('金额').fill('9.99')
  await failCalls(app, `${reminders}addRemind`, 'cut connection')
  await answer(app, memoForm)
  await answer(app, question)
  await app.getByText('操作失败').waitFor()
  await answer(app, memoForm)
  // The amount of a second memo would count twice.
  const memo = await sentBy(app, `${reminders}addRemind`, () => answer(app, '上次提交可能已经成功', '仍要提交'))
  const { date, ...sent } = memo
  expect(sent).toEqual({ content: '买润滑油', project: '', money: '9.99', moneyType: '2' })
  await showDay(date)
  await sees(app, '-9.99')

  // However much of the page another day empties, the calendar stays under the finger.
  const remind = Array.from({ length: 20 }, (_, place) => ({ id: `${place}`, content: `第${place}条` }))
  await amendAnswers(app, `${reminders}getCalendar`, (day) => (day.remind ? { remind } : {}))
  await showDay(date)
  await sees(app, '第19条')
  const otherDay = top(app).getByRole('button', { name: date.replace(/\d\d$/, date.endsWith('20') ? '21' : '20') })
  await otherDay.evaluate((element) => element.scrollIntoView())
  const place = await otherDay.boundingBox()
  const letGo = await holdBack(app, `${reminders}getCalendar`, () => otherDay.tap())
  await top(app).getByLabel('加载中').waitFor()
  expect(await otherDay.boundingBox()).toEqual(place)
  await letGo()
  await app.unrouteAll()

  await failCalls(app, `${reminders}getCalendar`, { code: 0 })
  await showDay(date.replace(/\d\d$/, date.endsWith('15') ? '16' : '15'))
  await sees(app, '点击重试')
  expect(await top(app).getByText('买润滑油').count()).toBe(0)

  await tap(app, '列表模式')
  await sees(app, '日期模式')
  await tap(app, '备忘录')
  await sees(app, '22.49元')
  await tap(app, '买润滑油')
  await tap(app, '编辑')
  await dialog(app, '编辑备忘').getByPlaceholder('金额').fill('20')
  await failCalls(app, `${reminders}editRemind`, 'answer lost')
  await answer(app, '编辑备忘')
  await answer(app, question)
  await app.getByText('操作失败').waitFor()
  await answer(app, '编辑备忘', '取消')
  await top(app).getByText('20', { exact: true }).waitFor()
  await tap(app, '编辑')
  await dialog(app, '编辑备忘').getByPlaceholder('金额').fill('21')
  await answer(app, '编辑备忘')
  await answer(app, question)
  await top(app).getByText('21', { exact: true }).waitFor()
  await tap(app, '删除')
  await answer(app, '您确认要删除吗?')
  await sees(app, '12.5元')
  expect(await top(app).getByText('买润滑油').count()).toBe(0)
})

test('an alarm that was left while it is sent comes back after a refusal, whatever was begun since', async () => {
  const app = await openFromMenu('备忘提醒')
  const form = dialog(app, '填加提醒')
  const title = form.getByPlaceholder('标题').filter({ visible: true })
  await tap(app, '添加提醒闹钟')
  await title.fill('取回万用表')
  await form.getByText('+ 新增').tap()
  await app.getByRole('dialog').getByText('确定', { exact: true }).tap()
  await failCalls(app, `${reminders}addAlarm`, { code: 0, msg: '服务器忙' })
  await answer(app, '填加提醒')
  const refuse = await holdBack(app, `${reminders}addAlarm`, () => answer(app, '确定要提交吗'))
  await touch(app, button(form, '取消'))
  await form.waitFor({ state: 'hidden' })
  await tap(app, '添加提醒闹钟')
  await title.fill('买电池')
  await refuse()
  await app.getByText('服务器忙').waitFor()
  await answer(app, '填加提醒', '取消')
  await expect.poll(() => title.inputValue()).toBe('取回万用表')
})

test('a memo takes one change at a time, and one that is refused comes back as it was sent', async () => {
  const app = await openFromMenu('备忘提醒')
  const form = dialog(app, '编辑备忘')
  const money = form.getByPlaceholder('金额').filter({ visible: true })
  await tap(app, '备忘录')
  await tap(app, '工地停车费')
  await tap(app, '编辑')
  await money.fill('20')
  await failCalls(app, `${reminders}editRemind`, { code: 0, msg: '服务器忙' })
  await answer(app, '编辑备忘')
  const refuse = await holdBack(app, `${reminders}editRemind`, () => answer(app, '确定要提交吗'))
  await touch(app, button(form, '取消'))
  await form.waitFor({ state: 'hidden' })
  await tap(app, '编辑')
  await app.getByText('正在提交，请稍候').waitFor()
  await refuse()
  await app.getByText('服务器忙').waitFor()
  await expect.poll(() => money.inputValue()).toBe('20')
})
