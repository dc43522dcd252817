/*
 * Checks that the home page and the sign-in keep what reaches them at an awkward moment: a tapped
 * notification, a choice of features, rights that got lost. `tapNotification` delivers the message
 * inside the page, either before the sign-in or after it has expired, and the sign-in that follows
 * has to open its page.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { answerNotice, failCalls, openApp, signIn, topPage as top } from './browser'
import { goBack, loseRights, tap, waitForTitle } from './steps'

/** A tapped notification, as the phone hands it in. */
async function tapNotification(app: Page): Promise<void> {
  // As text, for the tests' own compiler would change the imports.
  await app.evaluate(`(async () => {
    const { push } = await import('/src/platform/push.ts')
    const { PushMessageTypes } = await import('/src/utils/enums/push.ts')
    const messageType = PushMessageTypes.system_elevator_annual_test_notice
    push.deliver({ type: 'click', data: { payload: { id: 'a1', messageType, info: {} } } })
  })()`)
}

test('a notification tapped before the sign-in opens its page once', async () => {
  const app = await openApp()
  await top(app).getByText('用户登录').waitFor()
  await tapNotification(app)
  await signIn(app)
  await waitForTitle(app, '电梯年检')
  await goBack(app)
  await tap(app, '我的')
  await top(app).getByRole('button', { name: '王建国' }).tap()
  await tap(app, '退出登录')
  await app.getByRole('dialog').getByText('确认').tap()

  // The notification has been used up by the first sign-in. The second one must end on the home
  // page alone, with one page in the stack.
  await signIn(app)
  await top(app).getByText('效率高 工作好').waitFor()
  await expect.poll(() => app.locator('.page').count()).toBe(1)
})

test('a notification tapped after the sign-in has expired waits for the next one', async () => {
  const app = await openApp()
  await signIn(app)
  await top(app).getByText('效率高 工作好').waitFor()
  // The refused call makes the refresh end at the sign-in page, as an expired session would.
  await failCalls(app, '/weixin/videru.main/index', { status: 400 })
  await tap(app, '刷新')
  await top(app).getByText('用户登录').waitFor()
  await tapNotification(app)
  await signIn(app)
  await waitForTitle(app, '电梯年检')
})

test('the home page shows the chosen features at once, in their order, and after a restart', async () => {
  const app = await openApp()
  await signIn(app)
  const card = top(app).locator('article', { hasText: '常用功能' })
  await tap(app, '设置')
  // 物业 is tapped three times: chosen, dropped, chosen again. It therefore moves from the first
  // place to the last, behind 电梯.
  for (const feature of ['物业', '保养计划', '库存管理', '物业', '电梯', '物业']) await tap(app, feature)
  await tap(app, '确定')
  await expect.poll(() => card.innerText()).toMatch(/保养计划\s+库存管理\s+电梯\s+物业\s+全部功能$/)

  await app.reload()
  await answerNotice(app)
  // The reload empties the memory of the page, so the order must have been stored.
  await expect.poll(() => card.innerText()).toMatch(/保养计划\s+库存管理\s+电梯\s+物业\s+全部功能$/)
  await tap(app, '库存管理')
  await app.getByText('库存管理入口已调整成顶部库房面板，请通过该处进入').waitFor()
})

test('a home page whose rights were lost on the way gets them by itself', async () => {
  const app = await openApp()
  await loseRights(app)
  await signIn(app)
  await top(app).getByText('效率高 工作好').waitFor()
  await app.getByRole('button', { name: '语音助手' }).waitFor()
})
