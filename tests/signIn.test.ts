/*
 * Covers the ways into the app and out of it: password, text message code and WeChat account, the
 * automatic sign-in at a later start, and the change of avatar. Tests type into the top page and
 * recognise where they are by the `data-page` mark of the page that appears. Reloading stands for
 * a new run of the app, so what survives it must come from storage. Failing answers are arranged
 * before the reload or tap that triggers the call.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { answerNotice, failCalls, openApp, openPage, signIn, topPage as top } from './browser'
import { attach, tap } from './steps'

const fill = (app: Page, field: string, text: string) => top(app).getByPlaceholder(field).fill(text)
const waitForPage = (app: Page, path: string) => app.locator(`[data-page="pages/index/${path}"]`).waitFor()
const waitForHome = (app: Page) => waitForPage(app, 'index/index')
const waitForSignIn = (app: Page) => waitForPage(app, 'login/index')

async function openMyInfo(app: Page, name: string): Promise<void> {
  await tap(app, '我的')
  await top(app).getByRole('button', { name }).tap()
  await waitForPage(app, 'myInfo')
}

test('a password opens the app for this and later runs, until the user signs out', async () => {
  const app = await openApp()
  await fill(app, '请输入手机号码', '13800000002')
  await fill(app, '请输入您的密码', 'wrong')
  await tap(app, '登录')
  await app.getByText('密码错误').waitFor()
  await top(app).getByRole('button', { name: '显示密码' }).tap()
  expect(await top(app).getByPlaceholder('请输入您的密码').inputValue()).toBe('wrong')

  await signIn(app, '13800000002')
  await app.reload()
  await waitForHome(app)
  await answerNotice(app)

  await openMyInfo(app, '李明')
  await tap(app, '退出登录')
  await app.getByRole('dialog').getByText('确认').tap()
  await waitForSignIn(app)
  // Signing out must also wipe the stored data, not just change the page. It is polled because the
  // page can appear before the storage has been cleared.
  await expect.poll(() => app.evaluate(() => JSON.stringify(localStorage))).not.toMatch(/李明|13800000002|secrets/)
  await app.reload()
  await waitForSignIn(app)
})

test('after a start in a dead spot the app opens by itself, but not over a user who signs in', async () => {
  const app = await openApp()
  await signIn(app)
  await waitForHome(app)
  const path = '/weixin/login/login'
  async function restart(): Promise<void> {
    // The number is far higher than the attempts to be expected, so automatic retries go on
    // failing until `leaveDeadSpot` changes the answer.
    await failCalls(app, path, 'cut connection', 99)
    await app.reload()
    await top(app).getByText('暂时连不上服务器，恢复后会自动登录。').waitFor()
  }
  const leaveDeadSpot = () => failCalls(app, path, { delay: 0 })
  await restart()
  await leaveDeadSpot()
  await waitForHome(app)

  await restart()
  // A few typed digits are enough to end the waiting for an automatic sign-in. The usual hint
  // returns, and a restored connection must not replace the form.
  await fill(app, '请输入手机号码', '138')
  await top(app).getByText('请在PC端设置好您的账号后登录。').waitFor()
  await leaveDeadSpot()
  await app.waitForTimeout(2500)
  expect(await top(app).getByPlaceholder('请输入手机号码').inputValue()).toBe('138')

  await restart()
  // A server that answers with a refusal differs from one that cannot be reached: the app stops
  // waiting and shows the normal sign-in.
  await failCalls(app, path, { status: 400 })
  await top(app).getByText('请在PC端设置好您的账号后登录。').waitFor()
})

test('a code from a text message signs in, and only one is sent a minute', async () => {
  const app = await openApp()
  await fill(app, '请输入手机号码', '13800000003')
  await tap(app, '切换到手机验证码登录')
  await failCalls(app, '/weixin/login/getCode', { code: 0 })
  await tap(app, '获取验证码')
  await app.getByText('操作失败').waitFor()

  // The failed request must not have started the countdown, or the button could not be used again
  // at once.
  await tap(app, '获取验证码')
  await top(app)
    .getByText(/^重新发送\(\d+\)秒$/)
    .waitFor()
  // Switching the form back and forth must not reset the countdown, which would allow another
  // message too early.
  await tap(app, '切换到密码登录')
  await tap(app, '切换到手机验证码登录')
  await top(app)
    .getByText(/^重新发送\(\d+\)秒$/)
    .waitFor()
  await fill(app, '请输入短信验证码', '246810')
  await tap(app, '登录')
  await waitForHome(app)
})

test('an unknown WeChat account is bound once, and unbinding it signs out', async () => {
  const app = await openApp()
  const signInByWeixin = async () => {
    await top(app).getByRole('button', { name: '使用微信登录' }).tap()
    await app.getByText('未绑定的测试账号').tap()
    await top(app).getByText('首次使用微信登录，需要进行账号绑定。').waitFor()
  }
  await signInByWeixin()
  await fill(app, '请输入手机号', '13800000004')
  await fill(app, '请输入验证码', '246810')
  // The code is refused here because none has been requested yet. The same digits pass after the
  // request, without being typed again.
  await tap(app, '确 定')
  await app.getByText('验证码错误').waitFor()
  await tap(app, '获取验证码')
  await top(app)
    .getByText(/^重新发送/)
    .waitFor()
  await tap(app, '确 定')
  await waitForHome(app)

  await openMyInfo(app, '赵晓燕')
  await tap(app, '解绑')
  await app.getByRole('dialog').getByText('确认').tap()
  await waitForSignIn(app)
  // The helper waits for the text about first use, so it succeeds only if the account is unknown
  // again.
  await signInByWeixin()
})

test('a new avatar is cropped, sent and shown', async () => {
  const app = await openPage('/pages/index/myInfo')
  await tap(app, '更换头像')
  await attach(app, 'public/static/imgs/default-avatar.png', () => app.getByText('从相册选择').tap())
  await app.getByRole('dialog').getByText('确定').tap()
  const avatar = app.locator('img[src*="/upload/"]')
  await avatar.waitFor()
  // `decode` waits until the picture can be drawn; before that its natural width could still be 0.
  expect(await avatar.evaluate((image: HTMLImageElement) => image.decode().then(() => image.naturalWidth))).toBe(500)
})
