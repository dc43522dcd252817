/*
 * Drives the announcement, reminder and update screens in a real browser and checks what they show
 * after reading, saving or a failed call. Tests open their own page with openPage, so they share
 * no state apart from the android options. Faked answers and failures are put in place before the
 * tap that sends the request, because a call already under way would miss them. Waiting for a text
 * is often the assertion itself: the test fails by timeout when the text does not come.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { failCalls, openPage, topPage as top } from './browser'
import { amendAnswers, goBack } from './steps'

const android = {
  userAgent: 'Mozilla/5.0 (Linux; Android 13) AppleWebKit/537.36 Chrome/120.0.0.0 Mobile Safari/537.36',
}

test('an announcement that was read leaves the list of unread ones', async () => {
  const page = await openPage('/pages/user/announce/index')
  await top(page).getByText('所查公告4条').waitFor()
  await top(page).getByText('筛选').tap()
  await page.getByRole('dialog').getByText('未读').tap()
  await page.getByRole('dialog').getByText('确定').tap()
  await top(page).getByText('所查公告1条').waitFor()
  await top(page).getByText('雨季机房防水检查').tap()
  await top(page).getByText('阅读：1人').waitFor()
  await goBack(page)
  // The unread filter still applies after going back, so the one announcement just read drops out
  // and the count goes from 1 to 0.
  await top(page).getByText('所查公告0条').waitFor()
})

test('an announcement in a dead spot is not asked for without a pause', async () => {
  const page = await openPage('/pages/user/announce/index')
  const asked: string[] = []
  await page.route('**/videru.announce/getInfo', (route) => {
    asked.push(route.request().url())
    return route.abort()
  })
  await top(page).getByText('雨季机房防水检查').tap()
  await top(page).getByText('重试').waitFor()
  // A page that retried without a pause would send far more than two requests within this second;
  // the first one and a single retry still pass.
  await page.waitForTimeout(1000)
  expect(asked.length).toBeLessThan(3)
  // Nobody taps 重试 after this, so the text below shows that the page asks again by itself once
  // requests get through.
  await page.unrouteAll()
  await top(page).getByText('阅读：1人').waitFor()
})

test('an announcement keeps its look, can run nothing, cover nothing, and opens its links outside of the app', async () => {
  const page = await openPage('/pages/user/announce/index')
  const content = `
    <img src="/upload/gone.png" onerror="window.hacked = true">
    <div style="position: fixed; top: 0; left: 0; width: 100vw; height: 100vh">遮罩</div>
    <p style="position: relative">
      <a href="javascript:window.hacked = true">中奖了</a>
      <A HREF="/upload/plan.pdf">检查表</A>
    </p>
    <section style="color: #c92a2a">先断电</section><section>后挂牌</section>`
  await amendAnswers(page, '/videru.announce/getInfo', () => ({ content }))
  await top(page).getByText('雨季机房防水检查').tap()
  // A broken image also counts as complete. Without this wait, window.hacked could be read before
  // the failed load had a chance to run onerror.
  await page.waitForFunction(() => document.querySelector<HTMLImageElement>('img[src$="gone.png"]')?.complete)
  await top(page)
    .locator('[style^=color]', { hasText: /^先断电$/ })
    .waitFor()
  // Playwright taps only an element that receives the pointer, so this would time out if the
  // full-screen 遮罩 lay on top.
  await top(page).getByText('中奖了').tap()
  // A middle click usually opens a link in a new tab; the check of the context's pages below would
  // find it.
  await top(page).getByText('检查表').click({ button: 'middle' })
  const download = page.waitForEvent('download')
  await top(page).getByText('检查表').tap()
  expect(new URL((await download).url()).pathname).toBe('/upload/plan.pdf')
  expect(await page.evaluate('window.hacked')).toBeUndefined()
  expect(page.context().pages()).toEqual([page])
  await top(page).getByRole('button', { name: '返回' }).last().tap()
  await top(page).getByText('所查公告').waitFor()
})

test('reminders stay as they were set', async () => {
  const page = await openPage('/pages/user/remindSet/index')
  const rows = (name: string) => top(page).locator('.van-cell-group', { hasText: name })
  await rows('今日需保养电梯').getByText('设置提醒时间').tap()
  // Only the minute is picked, and 07:31 follows from the hour already set. The exact match avoids
  // longer texts that contain 31.
  await page.getByRole('dialog').getByText('31', { exact: true }).tap()
  await page.getByRole('dialog').getByText('确定').tap()
  await rows('今日需保养电梯').getByText('07:31').waitFor()
  await rows('今日保养统计').getByRole('switch').first().tap()
  await expect.poll(() => rows('今日保养统计').getByRole('switch').last().isDisabled()).toBe(true)
  expect(await rows('公司停止推送').getByRole('switch').first().isDisabled()).toBe(true)

  await goBack(page)
  await top(page).getByText('我的').tap()
  await top(page).getByText('提醒设置').tap()
  await rows('今日需保养电梯').getByText('07:31').waitFor()
  expect(await rows('今日保养统计').getByRole('switch').first().getAttribute('aria-checked')).toBe('false')
})

test('a reminder whose switch could not be saved goes back', async () => {
  const page = await openPage('/pages/user/remindSet/index')
  const main = top(page).getByRole('switch', { name: '今日保养统计' })
  await failCalls(page, '/weixin/videru.main.my/jurisdiction', { code: 0 })
  await main.tap()
  await page.getByText('操作失败').waitFor()
  await expect.poll(() => main.getAttribute('aria-checked')).toBe('true')
})

test('an update that fails is tried again, or left for later', async () => {
  const page = await openPage('/pages/system/about/index', android)
  // Only the first download is cut off. The second attempt passes this route and gets as far as
  // the installation, which brings the other message.
  await page.route('**/*.apk', (route) => route.abort(), { times: 1 })
  await top(page).getByText('检查更新').tap()
  await page.getByText('立即更新').tap()
  await page.getByText('下载更新失败，是否重试').waitFor()
  await page.getByText('重新下载').tap()
  await page.getByText('安装更新失败，是否重试').waitFor()
  await page.getByText('下次再说').tap()
  await top(page).getByText('常用功能').waitFor()
})

test.each<[way: string, decline: (page: Page) => Promise<void>]>([
  ['with the button', (page) => page.getByText('退出应用').tap()],
  ['with the back key', (page) => page.evaluate(() => history.back())],
])('who declines a forced update %s leaves the app', async (_way, decline) => {
  const page = await openPage('/pages/system/about/index', android)
  await amendAnswers(page, '/index/app/getUpdateInfo', () => ({ force: true }))
  await top(page).getByText('检查更新').tap()
  // Going back before the question is open would merely leave the page, not decline the update.
  await page.getByText('退出应用').waitFor()
  await decline(page)
  await page.waitForURL('about:blank')
})
