import { idOf } from '@server/ids'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { answerNotice, failCalls, openApp, signIn, topPage } from './browser'
import { plugInMicrophone } from './microphone'
import { answer, dialog, goBack, holdBack, isAt, sees, sentBy, tap } from './steps'

const talk = '/weixin/voiceAssistant/talk'

const button = (app: Page, name: string) => topPage(app).getByRole('button', { name, exact: true }).last()
const messages = (app: Page) => app.locator('[id^=voiceAssistant-messenger-item]')
const lastMessage = (app: Page) => messages(app).last()

/** What the speaker has been told: texts, and "stop". */
const heard = (app: Page) => app.evaluate<string[]>('heard')
const lastHeard = (app: Page) => async () => (await heard(app)).at(-1)
const speaker = `
  window.heard = []
  speechSynthesis.speak = ({ text }) => heard.push(text)
  speechSynthesis.cancel = () => heard.push('stop')`

async function enter(app: Page): Promise<void> {
  await app.evaluate(`{${speaker}}; undefined`)
  await plugInMicrophone(app)
  await app.getByRole('button', { name: '语音助手' }).first().tap()
  await sees(app, '猜你想问：')
}

async function openChat(): Promise<Page> {
  const app = await openApp()
  await signIn(app)
  await enter(app)
  return app
}

async function openForTyping(): Promise<Page> {
  const app = await openChat()
  await button(app, '文字输入').tap()
  return app
}

async function type(app: Page, text: string): Promise<void> {
  await app.getByPlaceholder('点击此处输入内容').fill(text)
  await app.keyboard.press('Enter')
}

/** Waits until the chat has scrolled to the answer. That begins a moment late, and would move it from under a tap. */
async function ask(app: Page, text: string): Promise<void> {
  const before = await messages(app).count()
  await type(app, text)
  const answer = messages(app)
    .nth(before + 1)
    .filter({ hasNotText: '正在为您查询' })
  const wayLeft = (message: HTMLElement) => {
    const { scrollTop, scrollHeight, clientHeight } = message.closest('[role=log]')!
    return Math.min(message.offsetTop, scrollHeight - clientHeight) - scrollTop
  }
  await expect.poll(() => answer.evaluate(wayLeft)).toBeLessThan(1)
}

async function holdButton(app: Page) {
  const phone = await app.context().newCDPSession(app)
  const { x, y } = (await button(app, '按住 说话').boundingBox())!
  const touch = (type: 'touchStart' | 'touchMove', rise: number) =>
    phone.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x: x + 50, y: y + 20 - rise }] })
  await app.evaluate('window.sounds = undefined')
  await touch('touchStart', 0)
  return {
    speak: () => app.waitForFunction('window.sounds?.currentTime > 1'),
    slideUp: () => touch('touchMove', 200),
    lift: () => phone.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] }),
  }
}

/** The bodies of the calls of a path, as text */
async function watchCalls(app: Page, path: string): Promise<string[]> {
  const bodies: string[] = []
  await app.route(`**${path}`, (route) => {
    bodies.push(route.request().postData() ?? '')
    return route.continue()
  })
  return bodies
}

test('a spoken question goes up as an mp3 and is answered aloud; sliding up cancels, and a refusal is told each time', async () => {
  const app = await openChat()
  const recognitions = await watchCalls(app, '/voice2text')
  const questions = await watchCalls(app, talk)
  await button(app, '更多设置').tap()
  await tap(app, '语音方言')
  await tap(app, '四川话')
  await app.goBack()
  await app.getByText('语音方言').waitFor({ state: 'detached' })

  const dropped = await holdButton(app)
  await dropped.speak()
  await dropped.slideUp()
  await app.locator('.voice-cancel').waitFor()
  await dropped.lift()
  await app.waitForFunction(`tracks[0].readyState === 'ended'`)

  const kept = await holdButton(app)
  await kept.speak()
  await kept.lift()
  const hasty = await holdButton(app)
  await hasty.lift()
  await sees(app, '个未签字的工单')
  expect(recognitions).toEqual([expect.stringMatching(/sichuanese.*name="file"; filename="recording.mp3"/s)])
  expect(questions).toEqual([expect.stringMatching(/sichuanese.*name="voice"; filename="recording.mp3"/s)])
  await expect.poll(lastHeard(app)).toMatch(/^Pello查询到最近30天涉及\d+个未签字的工单/)

  const letAnswer = await holdBack(app, talk, async () => {
    const asked = await holdButton(app)
    await asked.speak()
    await asked.lift()
  })
  const next = await holdButton(app)
  await next.speak()
  await letAnswer()
  await expect.poll(() => app.getByText('个未签字的工单').count()).toBe(2)
  expect(await lastHeard(app)()).toBe('stop')
  await next.slideUp()
  await next.lift()

  await app.evaluate('window.isRefused = true')
  for (const _ of ['first', 'second']) {
    const refused = await holdButton(app)
    await dialog(app, '录音失败，请稍后再试').waitFor()
    await refused.lift()
    await answer(app, '录音失败，请稍后再试')
    await dialog(app, '录音失败，请稍后再试').waitFor({ state: 'hidden' })
  }
})

test('a page that an answer opens while the next question is recognised can be used at once', async () => {
  const app = await openForTyping()
  const letAnswer = await holdBack(app, talk, () => type(app, '打开电梯列表'))
  await button(app, '语音输入').tap()
  const asked = await holdButton(app)
  await asked.speak()
  const recognise = await holdBack(app, '/voice2text', () => asked.lift())
  await sees(app, '正在为您查询')
  await letAnswer()
  await isAt(app, 'basic/elevator/index')
  await goBack(app)
  await recognise()
  await sees(app, '个未签字的工单')
})

test('on a computer the mouse holds the button, also beyond its edge', async () => {
  const app = await openChat()
  await button(app, '按住 说话').hover()
  const { x, y } = (await button(app, '按住 说话').boundingBox())!
  await app.mouse.down()
  await app.waitForFunction('window.sounds?.currentTime > 1')
  await app.mouse.move(x, y - 200)
  await app.locator('.voice-cancel').waitFor()
  await app.mouse.move(x, y - 50)
  await app.mouse.up()
  await sees(app, '个未签字的工单')
})

test('choices are answered once, a failed question is sent again, and the history outlives a restart', async () => {
  const app = await openForTyping()
  await ask(app, '给同事打电话')
  const questions = await watchCalls(app, talk)
  await topPage(app).getByText('陈志强 13800000003').dblclick()
  await sees(app, '给 陈志强 打电话')
  expect(questions).toHaveLength(1)
  await ask(app, '查同事的电话')
  await tap(app, '选择')
  await answer(app, '您要找哪位同事？', '孙丽 13800000005')
  await sees(app, '给 孙丽 打电话')

  await failCalls(app, talk, { status: 502 }, 1)
  await type(app, '你是谁')
  await button(app, '重新发送').waitFor()

  await app.reload()
  await answerNotice(app)
  await failCalls(app, '/weixin/voiceAssistant/init', 'cut connection')
  await enter(app)
  await sees(app, '王建国，您好！我是Pello')
  await sees(app, '给 陈志强 打电话')
  expect(await app.getByText('赵晓燕 13800000004').count()).toBe(0)
  expect(await heard(app)).toEqual([])
  await button(app, '重新发送').tap()
  await answer(app, '确定要重新发送吗？')
  await sees(app, '我是Pello，可以帮您')

  await button(app, '文字输入').tap()
  await ask(app, '/DROP-cache now')
  await sees(app, '请手动重启应用')
  expect(await app.evaluate(() => Object.keys(localStorage).join())).not.toContain('voiceAssistant')
})

test('a question whose answer the user has not waited for can be sent again', async () => {
  const app = await openForTyping()
  const letGo = await holdBack(app, talk, () => type(app, '你是谁'))
  await goBack(app)
  await isAt(app, 'index/index/index')
  await letGo()
  await enter(app)
  await button(app, '重新发送').tap()
  await answer(app, '确定要重新发送吗？')
  await sees(app, '我是Pello，可以帮您')
})

test('documents play one at a time, a broken answer harms no other, and a closed chat stays silent', async () => {
  const app = await openForTyping()
  await ask(app, '听听警铃的声音')
  await sees(app, '3"')
  await ask(app, '看看开门演示')
  expect(await button(app, '暂停').count()).toBe(0)
  await button(app, '播放视频').tap()
  await app.waitForFunction(() => document.querySelector('video')?.currentTime)
  await app.goBack()
  await app.locator('video').waitFor({ state: 'detached' })
  await ask(app, '打开电梯列表')
  await isAt(app, 'basic/elevator/index')
  await goBack(app)

  const broken = { type: 'result', data: { type: { id: '640848601dbdbe4fb91cd4e4' }, list: 'none' } }
  await app.evaluate('window.reportError = () => {}; undefined')
  await app.route(`**${talk}`, (route) => route.fulfill({ json: { code: 1, data: broken } }), { times: 1 })
  await ask(app, '坏的')
  await sees(app, '您当前版本暂不支持此功能，请尝试更新应用')

  const letGo = await holdBack(app, talk, () => type(app, '打开电梯列表'))
  await goBack(app)
  await isAt(app, 'index/index/index')
  await letGo()
  await tap(app, '我的')
  await isAt(app, 'index/index/index')
  expect((await heard(app)).at(-1)).toBe('stop')
})

test('a reading voice is tried by one tap and chosen by the next', async () => {
  const app = await openChat()
  await button(app, '更多设置').tap()
  await tap(app, '朗读声音')
  await tap(app, '男声')
  await expect.poll(lastHeard(app)).toMatch(/^Pello祝你/)
  await tap(app, '应用')
  await expect.poll(lastHeard(app)).toBe('stop')
  await tap(app, '朗读声音')
  await app.getByRole('radio', { name: '男声', checked: true }).waitFor()
})

test('cards hand their filters to the lists of the app', async () => {
  const app = await openForTyping()
  const plot = { id: idOf('plots', 1), name: '翠湖花园' }
  const staff = { id: idOf('staff', 2), name: '李明' }
  await app.route(`**${talk}`, async (route) => {
    const json = await (await route.fetch()).json()
    Object.assign(json.data.data.params, { plot, staff })
    await route.fulfill({ json })
  })
  const listed = async (question: string, target: string, path: string) => {
    await ask(app, question)
    const request = await sentBy(app, path, () => lastMessage(app).getByText(target).first().tap())
    await goBack(app)
    return request
  }
  const day = expect.stringMatching(/^\d{4}-\d\d-\d\d$/)
  const period = { 'inTime-min': day, 'inTime-max': day, elevator: { plot: { id: plot.id } } }
  const _staff = [staff.id]
  expect(await listed('超期工单', '查看实时详情', '/*.maintain/getList')).toMatchObject({
    isExceed: '1',
    _staff,
    ...period,
  })
  expect(await listed('未结束的工单', '维修', '/*.repair/getList')).toMatchObject({ isOrderStatus: '0', _staff })
  expect(await listed('未完成的巡查工单', '查看实时详情', '/*.inspect/getList')).toMatchObject({
    completeStatus: '0',
    _staff,
  })
  expect(await listed('谁保养得最多', '陈志强', '/*.maintain/getList')).toMatchObject({
    ...period,
    _staff: [idOf('staff', 3)],
  })
  expect(await listed('巡查情况', '查看实时详情', '/*.inspect/getList')).toMatchObject(period)
  expect(await listed('一共有多少台电梯', '查看实时详情', '/*.elevator/getList')).toMatchObject({
    plot: { id: plot.id },
    clientgroup: { staff: _staff },
  })

  await ask(app, '明天要保养的电梯')
  await lastMessage(app).getByText('查看实时详情').tap()
  await isAt(app, 'maintain/calendar')
  await sees(app, staff.name)
})

/** The question, then each page on the way: the card's link opens the first, and the first row of each the next. */
test.each([
  [
    'orders and elevators',
    [
      ['未签字工单', 'orderUnsigned', 'order/info/view'],
      ['最近保养了多少次', 'orderTimesGroupByPlot', 'orderTimes', 'order/info/view'],
      ['哪台电梯维修最久', 'orderRepairDurationRanking', 'order/info/view'],
      ['即将年检的电梯', 'elevatorTestGroupByPlot', 'elevatorTest', 'elevator/info'],
      ['哪些电梯正在维修', 'orderRepair', 'order/info/view'],
      ['超期未保的电梯', 'maintain/index'],
      ['明天要保养的电梯', 'maintain/calendar'],
    ],
  ],
  [
    'staff',
    [
      ['全员维修排名', 'orderRepairStaffRanking', 'order/repair/index'],
      ['本月全员迟到排名', 'officeSignLate', 'statistics/calendar'],
    ],
  ],
  [
    'money',
    [
      ['最近收了多少款', 'accountantCash', 'cash/info'],
      ['应收款有多少', 'accountantBillReceiveNotHappenedBalance', 'bill/info'],
      ['最近一年开了多少发票', 'accountantTicketPayOverview', 'ticket/info'],
      ['快到期的维保合同', 'accountantContractMaintainWillExpire', 'contract/info'],
      ['我还有哪些报销没打款', 'officeApplicationCashNotPaid', 'application/info'],
    ],
  ],
])('results about %s lead on to the records', async (_, roads) => {
  const app = await openForTyping()
  for (const [question = '', ...pages] of roads) {
    await ask(app, question)
    await lastMessage(app)
      .getByText(/^查看(实时详情|更多)$/)
      .tap()
    for (const [step, path] of pages.entries()) {
      if (step > 0) await topPage(app).locator('.paging-list .row').first().tap()
      await isAt(app, path)
    }
    for (const path of ['voiceAssistant/index', ...pages.slice(0, -1)].reverse()) {
      await goBack(app)
      await isAt(app, path)
    }
  }
})
