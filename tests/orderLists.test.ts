/*
 * Plays whole working days of managers and mechanics against a test server: reporting and
 * repairing a fault, planning maintenance, and browsing lists of orders. Taps go through the app,
 * while callServer and startOrder change or read the server's state beside it, to prepare a case
 * or confirm a result. Calls are made to fail, or their answers held back, just before the step
 * that sends them, so that the screen can be checked in between. Steps within a test build on each
 * other and cannot be reordered, since later ones rely on the order, the camera position and the
 * page history left by earlier ones.
 */
import { now } from '@server/clock'
import { idOf } from '@server/ids'
import { knownOrders } from '@server/orders/known'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { failCalls, openApp, openPage, signIn, topPage as top } from './browser'
import { holdCameraOver } from './camera'
import { atTheElevator, callServer, startOrder, waitForHome } from './onSite'
import {
  amendAnswers,
  button,
  decide,
  dialogWith,
  goBack,
  holdBack,
  isAt,
  openAbove,
  openFromMenu,
  openSetUp,
  sees,
  sentBy,
  showTab,
  tap,
  touch,
} from './steps'

const repair = '/weixin/videru.repair/'
const maintain = '/weixin/videru.maintain/'

/**
 * Dialogs can be stacked, so the last one is taken as the topmost. Text matches in part, which is
 * why names are passed with their opening bracket, as in 李明（.
 */
const pick = (app: Page, text: string) => app.getByRole('dialog').last().getByText(text).first().tap()
const card = (app: Page, text: string) => top(app).locator('article').filter({ hasText: text })

test('a fault is reported, dispatched, received, driven to and repaired', async () => {
  const app = await openApp('/', atTheElevator)
  await signIn(app)
  await top(app).getByText('效率高 工作好').tap()
  // A list of people may have a hole.
  await amendAnswers(app, `${repair}assignGetList`, ({ list }) => {
    // Putting null first hits code that reads the first person as well as code that walks the
    // list. Reports without a client group are skipped.
    for (const report of list) report.clientgroup?.staff?.unshift(null)
    return { list }
  })
  await tap(app, '报修中心')
  await tap(app, '我要报修')

  // The scan brings its plot, and another plot drops the elevator.
  await holdCameraOver(app, idOf('elevators', 4))
  await button(top(app), '扫一扫').tap()
  await sees(app, '文溪商务大厦')
  await top(app).getByText('项目名称').tap()
  await pick(app, '翠湖花园')
  await tap(app, '提交')
  // This message proves that choosing another plot cleared the scanned elevator; otherwise the
  // report would go out with an elevator of the wrong plot.
  await app.getByText('请选择电梯位置').waitFor()
  await top(app).getByText('电梯位置').tap()
  await pick(app, '翠湖花园 2幢1单元')
  await top(app).getByText('指定派修').tap()
  await pick(app, '李明（')
  await pick(app, '确定')
  await tap(app, '快捷录入')
  await pick(app, '电梯不关门')
  await failCalls(app, `${repair}assignRepair`, { code: -1, msg: '系统繁忙' })
  await tap(app, '提交')
  await app.getByText('系统繁忙').waitFor()
  // The second submit follows a refused one with nothing filled in again, so this body also shows
  // that the form kept its values. The elevator is number 3 as picked, not number 4 as scanned.
  expect(await sentBy(app, `${repair}assignRepair`, () => tap(app, '提交'))).toEqual({
    plot: { id: idOf('plots', 1), str: '翠湖花园' },
    elevator: { id: idOf('elevators', 3), str: '2幢1单元' },
    staff: [{ id: idOf('staff', 2), name: '李明', mobile: '13800000002' }],
    remark: '电梯不关门',
    isNoticeWystaff: 0,
  })

  const place = '2幢1单元'
  // While the answer to getList is held back, the page must show the report but neither of the two
  // buttons counted below. tellRights lets the answer through.
  const tellRights = await holdBack(app, '/common/getList', () => card(app, place).getByText('已派单').first().tap())
  await sees(app, '电梯不关门')
  // Those of a mechanic stand in the same places and do something else.
  expect(
    await top(app)
      .getByText(/^(返回|接单)$/)
      .count(),
  ).toBe(0)
  await tellRights()
  await tap(app, '指派任务')
  await pick(app, '王建国（')
  await failCalls(app, `${repair}assignStaff`, { code: 0, msg: '系统繁忙' })
  await sentBy(app, `${repair}assignStaff`, () => pick(app, '确定'))
  // The first send was refused, so the dialog must still be open with 王建国 chosen for this one to
  // work.
  const dispatch = await sentBy(app, `${repair}assignStaff`, () => pick(app, '确定'))
  // toMatchObject compares array lengths too, so the request names just the added person, although
  // the page then lists both.
  expect(dispatch.wbstaff).toMatchObject([{ name: '王建国' }])
  await sees(app, '李明 , 王建国')

  await failCalls(app, `${repair}assignReceive`, { code: 2, msg: '您有未结束的工单' })
  await tap(app, '接单')
  // A colleague may have been faster.
  await sentBy(app, `${repair}assignFind`, () => decide(app, '确定使用以下信息接单吗？'))
  await app.getByText('您有未结束的工单').waitFor()
  for (const [step, call] of [
    ['接单', 'assignReceive'],
    ['出发', 'assignGo'],
  ] as const) {
    // The server's answer to the step gets lost, yet the page is expected to end in 操作成功 and move
    // on to the next step.
    await failCalls(app, repair + call, 'answer lost')
    await tap(app, step)
    await decide(app, '确定使用以下信息接单吗？')
    await app.getByText('操作成功').waitFor()
    // Without waiting for the message to go, the second round could take the first round's message
    // for its own.
    await app.getByText('操作成功').waitFor({ state: 'detached' })
  }
  await sees(app, '出发时间:')
  await goBack(app)
  await card(app, place).getByText('已出发').waitFor()
  await goBack(app)

  await holdCameraOver(app, idOf('elevators', 3))
  await button(top(app), '扫一扫').tap()
  await button(app, '开始维修').tap()
  await decide(app, '确定使用以下信息')
  await button(top(app), '更多操作').waitFor()
  await goBack(app)
  // The camera is still over elevator 3. Its repair has begun by now, so the dialog offers to
  // continue where it offered to start before.
  await dialogWith(app, '继续维修').waitFor()
  await app.goBack()

  await tap(app, '维修罗盘')
  const running = card(app, `翠湖花园 - ${place}`)
  await button(running, '补充说明').tap()
  await app.getByPlaceholder('填写需要补充说明的信息').fill('等配件')
  // Three attempts follow: a refusal with a message, a lost answer, and one that must ask first
  // because the second may have been stored. Declining and still finding 等配件 on the card shows
  // that it was.
  await failCalls(app, `${repair}remark`, { code: 0, msg: '请稍后再试' })
  await button(dialogWith(app, '补充说明'), '确认').tap()
  await app.getByText('请稍后再试').waitFor()
  await failCalls(app, `${repair}remark`, 'answer lost')
  await button(dialogWith(app, '补充说明'), '确认').tap()
  await app.getByText('操作失败').waitFor()
  await button(dialogWith(app, '补充说明'), '确认').tap()
  await decide(app, '上次提交可能已经成功', '取消')
  await decide(app, '补充说明', '取消')
  await running.getByText('最新进展：等配件 (王建国').waitFor()

  // This is another order's card, and the camera still sees elevator 3, so the scan must be turned
  // down. The same button on the running order then works.
  await button(top(app).locator('article').nth(1), '去维修').tap()
  await app.getByText('请扫相符电梯的二维码！').waitFor()
  await button(running, '去维修').tap()
  await button(app, '继续维修').tap()
  await showTab(app, '控制系统')
  await top(app).getByText('控制柜').tap()
  await top(app).getByRole('checkbox', { name: '变频器' }).tap()
  await top(app).getByRole('radio', { name: '部件老化' }).tap()
  await button(top(app), '结束维修').tap()
  // The wait is set up before the question is confirmed, or a quick answer could be missed. Going
  // back before the repair has ended could still bring up 继续维修.
  const ending = app.waitForResponse(`**${repair}end`)
  await decide(app, '结束维修吗？')
  await ending
  await goBack(app)
  await dialogWith(app, '开始维修').waitFor()
  await app.goBack()

  await tap(app, '历史')
  await running.getByText('最新进展：等配件').waitFor()
  await tap(app, '罗盘')
  // Another order's card has to be there first; a count of zero would prove nothing while the list
  // is still loading.
  await sees(app, '工单已开始:')
  expect(await running.count()).toBe(0)
  // Switching to 历史 and on to 罗盘 left both pages in the history, so going back passes them in
  // reverse.
  for (const path of ['repair/overviewHistory', 'repair/overview']) {
    await goBack(app)
    await isAt(app, `pages/order/${path}`)
  }
  await goBack(app)

  await tap(app, '维修工单')
  await card(app, `翠湖花园 ${place}`).getByText('维修已完成').first().tap()
  // The user's own order opens on the work page even when finished, whereas a colleague's opens on
  // the view page in a later test.
  await isAt(app, 'pages/order/info/work')
})

test('a mechanic who accepts a report leaves without waiting for the answer', async () => {
  const app = await openApp('/', atTheElevator)
  await signIn(app, '13800000002')
  await waitForHome(app)
  await openAbove(app, `/pages/repair/report/info?id=${knownOrders.report}`)
  await tap(app, '接单')
  const letGo = await holdBack(app, `${repair}assignReceive`, () => decide(app, '确定使用以下信息接单吗？'))
  await touch(app, top(app).getByText('返回', { exact: true }))
  await waitForHome(app)
  // Released only after the home screen is there, which proves that leaving did not depend on the
  // answer.
  await letGo()
})

test('a report that was just accepted is not accepted again before its new state is there', async () => {
  const app = await openPage(`/pages/repair/report/info?id=${knownOrders.report}`, atTheElevator)
  await tap(app, '接单')
  // It is the reload that is held, not the acceptance itself. In this gap the page still shows 接单,
  // and a second tap would accept twice unless the button is disabled.
  const letGo = await holdBack(app, `${repair}assignFind`, () => decide(app, '确定使用以下信息接单吗？'))
  expect(await button(top(app), '接单').isDisabled()).toBe(true)
  await letGo()
  await expect.poll(() => button(top(app), '出发').isEnabled()).toBe(true)
})

test('a report shows where it is, plays its voice note, is given back, and is cancelled with a remark that outlasts a failure', async () => {
  const app = await openPage('/pages/repair/report/index', atTheElevator)
  await card(app, '3幢西梯').getByText('未指派').first().tap()
  await button(top(app), '播放').tap()
  await button(top(app), '暂停').waitFor()
  await button(top(app), '查看电梯位置').tap()
  await sees(app, '江畔大道300号')
  await goBack(app)

  const giveBack = async () => {
    await tap(app, '接单')
    await decide(app, '确定使用以下信息接单吗？')
    await button(top(app), '退单').tap()
    await decide(app, '确定要退单吗？')
  }
  // Here the reload after accepting is cut off and the answer to giving back is lost. The report
  // must still be returned, and the list must show it as 未指派 again.
  await failCalls(app, `${repair}assignFind`, 'cut connection')
  await failCalls(app, `${repair}assignBack`, 'answer lost')
  await giveBack()
  await isAt(app, 'pages/repair/report/index')
  await card(app, '3幢西梯').getByText('未指派').first().tap()

  await tap(app, '取消报修')
  await app.getByPlaceholder('请点击此处，输入取消备注').fill('误报')
  // From here the remark is not typed again. It has to survive a declined question and a refused
  // call to reach the server as 误报.
  await decide(app, '确定要取消该报修吗？', '取消')
  await tap(app, '取消报修')
  await failCalls(app, `${repair}assignCancel`, { code: 0, msg: '系统繁忙' })
  await button(dialogWith(app, '确定要取消该报修吗？'), '确认').tap()
  await app.getByText('系统繁忙').waitFor()
  await decide(app, '确定要取消该报修吗？')
  await sees(app, '已取消')
  expect(await callServer(app, `${repair}assignFind`, { id: knownOrders.report })).toMatchObject({
    cancel: { remark: '误报' },
  })
})

test('whoever leaves the cancel of a report on its way can still dispatch it', async () => {
  const app = await openPage('/pages/repair/report/index', atTheElevator)
  await card(app, '3幢西梯').getByText('未指派').first().tap()
  await tap(app, '取消报修')
  const question = dialogWith(app, '确定要取消该报修吗？')
  // The release function is dropped on purpose: the cancel stays unanswered for the rest of the
  // test, and dispatching has to work regardless.
  await holdBack(app, `${repair}assignCancel`, () => button(question, '确认').tap())
  await app.goBack()
  await question.waitFor({ state: 'hidden' })
  await tap(app, '指派任务')
  await dialogWith(app, '陈志强').waitFor()
})

test('an order that is ended today shows in the plan, in the calendar and among the elevators of the day', async () => {
  const app = await openFromMenu('保养计划')
  const line = top(app).locator('.line').first()
  await line.getByText('1幢1单元').waitFor()
  // By day, colleagues have ended some already.
  const before = await callServer<{ done: number }>(app, `${maintain}getPlanCalendarDateInfo`, { date: now() })
  // The order ended below adds one to the count taken before: with 2 done already, the button must
  // read 3 保养完成.
  const done = button(top(app), `${before.done + 1} 保养完成`)
  const id = await startOrder(app, 'maintain', idOf('elevators', 1))
  await callServer(app, `${maintain}end`, { id, gps: { lat: 30.2741, lng: 120.1302 } })

  const json = { code: 1, msg: '', data: { 1: true } }
  // Only one answer is replaced, so the red mark belongs to the first query. Later queries get the
  // server's own data.
  await app.route(`**${maintain}getPlanCalendarExceedInfo`, (route) => route.fulfill({ json }), { times: 1 })
  await tap(app, '日历模式')
  await done.waitFor()
  const today = top(app).locator('[aria-current=date]')
  await failCalls(app, `${maintain}getPlanCalendarDateInfo`, { code: 0 })
  await top(app).locator('.day:enabled:not([aria-current=date])').first().tap()
  await sees(app, '点击重试')
  // After the failed load of another day, today's count must be gone and not stand under the wrong
  // date.
  expect(await done.count()).toBe(0)
  await today.tap()
  await done.waitFor()

  // Nobody's days and counts stand under the name of somebody else, however late the answers are.
  const redDots = top(app).locator('.mark-red')
  await redDots.waitFor()
  await tap(app, '维保员')
  // The name changes at once while the answer for 王建国 is held, so the previous person's red mark
  // has to vanish before new data arrives.
  const letGo = await holdBack(app, `${maintain}getPlanCalendarExceedInfo`, () => pick(app, '王建国（'))
  await sees(app, '维保员: 王建国')
  expect(await redDots.count()).toBe(0)
  await letGo()
  await tap(app, '维保员: 王建国')
  await pick(app, '清空选择')
  await done.tap()
  await sees(app, '0571-86')
  // The new order comes first, followed by those that were done before: with 2 earlier ones,
  // exactly 3 lines. allInnerTexts does not wait, hence the sees before it.
  expect(await top(app).locator('.line').allInnerTexts()).toEqual([
    expect.stringMatching(/1幢1单元\s+保养完成/),
    ...Array(before.done).fill(expect.stringContaining('保养完成')),
  ])
  // A locator is looked up anew at each use, so line means the first line of whichever mode is
  // open, and this helper serves both calendar and list.
  const viewed = () => sentBy(app, `${maintain}getOrderInfo`, () => line.getByRole('button').last().tap())
  expect(await viewed()).toMatchObject({ id })
  await goBack(app)
  await goBack(app)

  await tap(app, '列表模式')
  await tap(app, '保养完成')
  await sees(app, '保养完成√')
  expect(await viewed()).toMatchObject({ id })
})

test('a list that its opener sets up asks once, and opens the order of a colleague for looking at', async () => {
  const app = await openPage('/pages/basic/wygroup/index')
  await sees(app, '万和物业服务有限公司')
  const requests: object[] = []
  await app.route(`**${maintain}getList`, (route) => {
    requests.push(route.request().postDataJSON())
    return route.continue()
  })
  const setData = [
    ['filter.data', { completeStatus: { id: '0' } }],
    ['staffFilter.data', [{ id: idOf('staff', 4) }]],
  ]
  await openSetUp(app, 'pages/order/maintain/index', { initializeAfterNavigationEvent: 1 }, { setData })
  await card(app, '正在保养').first().waitFor()
  // Compared once a card is visible, so a first request without the opener's filters, or a doubled
  // one, would show up here as an extra entry.
  expect(requests).toEqual([
    { completeStatus: '0', _staff: [idOf('staff', 4)], _sort: 'inTime desc', _page: 1, _limit: 15 },
  ])

  await tap(app, '人员')
  await pick(app, '清空选择')
  // Clearing the staff must send an empty list. Polling is needed because the second request
  // follows the tap with a delay.
  await expect.poll(() => requests[1]).toMatchObject({ _staff: [] })
  await card(app, '李明').first().tap()
  await isAt(app, 'pages/order/info/view')
})

test('each tab of the unfinished orders has its own count and filter, and a rectification opens its inspection', async () => {
  const app = await openPage('/pages/user/msg/notfinish/index')
  await sees(app, '维修工单:')
  // The pattern wants a number starting with 1 to 9 after the label, so the tab does not match
  // until its count has arrived and is above zero.
  const badge = top(app).getByRole('tab', { name: /待整改\s*[1-9]/ })
  await badge.tap()
  await sees(app, '分数:')
  await top(app).getByText('筛选').last().tap()
  await app.getByPlaceholder('最大分数').fill('79')
  const request = await sentBy(app, '/getWaitChangeList', () => pick(app, '确定'))
  expect(request).toMatchObject({ _type: 'waitChange', 'score-min': null, 'score-max': 79, _limit: 30 })
  // toMatchObject ignores extra keys, so the absence of a sort order needs its own check.
  expect(request).not.toHaveProperty('_sort')
  await failCalls(app, '/weixin/videru.wxmsg/getWaitChangeList', 'cut connection')
  await top(app).getByText('筛选').last().tap()
  await app.getByPlaceholder('最大分数').fill('78')
  await pick(app, '确定')
  await sees(app, '点击重试')
  // The list failed to load, but the count on the tab comes through unharmed.
  await badge.waitFor()
  await tap(app, '点击重试')
  await sentBy(app, '/videru.inspect/getInfo', () => card(app, '翠湖花园 1幢1单元').last().tap())
})

test('a plan that comes as null is a failure, and not a month with nothing to do', async () => {
  const app = await openPage('/pages/maintain/calendar')
  const json = { code: 1, msg: '', data: null }
  // Code 1 with null data looks like success at first sight. Only this one answer is replaced, so
  // the retry reaches the server and brings the plan.
  await app.route(`**${maintain}getPlanElevators`, (route) => route.fulfill({ json }), { times: 1 })
  await tap(app, '列表模式')
  await tap(app, '点击重试')
  await sees(app, '1幢1单元')
})
