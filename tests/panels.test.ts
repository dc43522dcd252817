/*
 * Checks what the home page and its panels show and report when messages are read, a load fails or
 * answers come empty. Pages lie on top of one another, so `top` limits a search to the uppermost
 * one, while the badge is looked for in the whole app. Cases that need particular answers get them
 * from routes, which have to be in place before the page asks.
 */
import type { Fields } from '@server/request'
import { expect, test } from 'vitest'
import { PushMessageTypes } from '@/utils/enums/push'
import { openApp, openPage, signIn, topPage as top } from './browser'
import { amendAnswers, goBack } from './steps'

test('a push message is read with one tap, opens its page and lowers the count', async () => {
  const app = await openPage('/pages/index/index/pages/videruEntry')
  const message = top(app).getByRole('button', { name: '今日需保养电梯' })
  await message.getByText('未读').waitFor()
  const badge = app.locator('.van-badge')
  // The home page lies below this one, so its text need only be attached, not visible. It is
  // waited for so that the badge is not read before the home page is there.
  await app.getByText('全部功能').waitFor({ state: 'attached' })
  const unread = Number(await badge.textContent())

  await message.tap()
  await top(app).getByText('保养计划日历').waitFor()
  await expect.poll(async () => Number(await badge.textContent())).toBe(unread - 1)
  await goBack(app)
  await message.getByText('已读').waitFor()

  // The server knows it too.
  await top(app).getByText('查看全部', { exact: true }).tap()
  await top(app).getByText('维保通知列表').waitFor()
  await message.getByText('已读').waitFor()
  await top(app).getByText('只看未读').tap()
  // A read message must leave the filtered list. The wait for another one after it shows that the
  // list is not simply empty.
  await message.waitFor({ state: 'detached' })
  await top(app).getByText('维修指派提醒').waitFor()
})

test('the server hears of a tapped message also when that leads nowhere', async () => {
  const app = await openPage('/pages/index/index/pages/pushList')
  // The company's account runs low.
  await amendAnswers(app, '/videru.main/index', ({ list }) => ({
    list: list?.map((message: Fields) => ({ ...message, messageType: PushMessageTypes.system_balance_remind })),
  }))
  await top(app).getByText('只看未读').tap()
  const message = top(app).getByRole('button', { name: '余额不足提醒' }).first()
  // Listens before the tap, so the report cannot be missed. The handler added last is asked first,
  // and `fallback` hands other calls to those set up earlier.
  const reported = new Promise((resolve) => {
    void app.route('**/videru.main/index', (route) => {
      const sent = route.request().postDataJSON()
      // The home page below may ask on the same path.
      if (sent.__action !== 'pushClick') return route.fallback()
      resolve(sent)
      return route.continue()
    })
  })
  await message.tap()
  // Compared in full, so a further field in the report would fail too.
  expect(await reported).toEqual({ __action: 'pushClick', id: expect.any(String) })
  await message.getByText('已读').waitFor()
})

test('a panel that could not be loaded tries again, and shows what there is', async () => {
  const app = await openPage('/pages/index/index/pages/oaEntry')
  const answers = [
    { code: 0, msg: '服务器忙' },
    { code: 1, data: { overview: { planElevators: 0 }, repairOverview: null, menus: null, pushList: {} } },
  ]
  await top(app).getByText('去打卡').waitFor()
  // Each call takes the next answer: the first load fails, the retry succeeds. It is set only now,
  // so that it meets the home page when going back opens it.
  await app.route('**/weixin/videru.main/index', (route) => route.fulfill({ json: answers.shift() }))
  await goBack(app)
  await top(app).getByText('效率高 工作好').tap()

  await top(app).getByText('点击重试').tap()
  await top(app).getByRole('button', { name: '0 待保养' }).waitFor()
  // Exactly two articles: a count of 0 is still shown, while parts that came as null leave none
  // behind.
  await expect
    .poll(() => top(app).locator('article').allInnerTexts())
    .toEqual([expect.stringMatching(/待保养$/), expect.stringMatching(/^通知中心/)])
})

test('home, menu and contact that come empty show what the app has of its own', async () => {
  // Opened without signing in, because the empty answers must be in place before the home page
  // loads.
  const app = await openApp()
  const answers = { 'videru.main/index': {}, 'common/getList': [], 'videru.main.my/service': {} }
  for (const [path, data] of Object.entries(answers)) {
    await app.route(`**/${path}`, (route) => route.fulfill({ json: { code: 1, data } }))
  }
  await signIn(app)
  await top(app).getByText('通知中心').waitFor()
  await top(app).getByText('全部功能').tap()
  await top(app).getByText('暂无功能').waitFor()
  await goBack(app)
  await top(app).getByText('我的', { exact: true }).tap()
  await top(app).getByText('关于系统').tap()
  for (const text of ['应用版本', '更新日志', '隐私政策']) await top(app).getByText(text).waitFor()
})
