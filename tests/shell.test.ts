/*
 * Checks how pages and popups stack up in the browser's history, using the elevator demo of the
 * kit page. Most tests start with `openList`, put pages or popups on top and then go back by key
 * or arrow, comparing the title of the top page with the one expected. Closing is animated, so a
 * page can still be in the document after a step back. The tests therefore wait for titles or page
 * counts before they go on, and use fixed pauses where something must not happen.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { openApp, topPage as top } from './browser'
import { goBack, tap, waitForTitle } from './steps'

const title = (app: Page) => top(app).locator('h1')
/**
 * Stands for the back key of the device. `goBack` from the steps is used where the arrow in the
 * page is meant.
 */
const pressBack = (app: Page) => app.evaluate(() => history.back())

async function openList(): Promise<Page> {
  const app = await openApp('/kit.html?PageShell')
  await tap(app, '列表')
  await waitForTitle(app, '电梯列表')
  return app
}

/** The titles from the top page down to the list, found by going back. */
async function walkBack(app: Page): Promise<string[]> {
  // Collects titles until the list is on top, so a list must lie somewhere below. From the page of
  // elevator 101 opened over the list, the result is that page's title followed by the list's.
  const titles = [await title(app).innerText()]
  while (titles.at(-1) !== '电梯列表') {
    const count = await app.locator('.page').count()
    await goBack(app)
    // The title may be read only after the closed page has left the document. The count is taken
    // before the step back, as a page that closes quickly would otherwise be missed.
    await app.waitForFunction((before) => document.querySelectorAll('.page').length < before, count)
    titles.push(await title(app).innerText())
  }
  return titles
}

test('after two pages above it, a list stands where it was and has asked for nothing', async () => {
  const app = await openList()
  const search = top(app).getByPlaceholder('搜索电梯')
  await search.fill('维保')
  const scrollPlace = () =>
    top(app)
      .locator('.body')
      .evaluate((body) => body.scrollTop)
  await top(app).getByText('60 号电梯').scrollIntoViewIfNeeded()
  const before = [await scrollPlace(), await top(app).innerText()]
  // Makes sure the list has really been scrolled. With a place of 0, the comparison at the end
  // would also pass for a list that was built anew.
  expect(before[0]).toBeGreaterThan(1000)

  await tap(app, '60 号电梯')
  await tap(app, '相邻的 61 号电梯')
  await waitForTitle(app, '61 号电梯')
  // Listening starts after both pages have opened, so requests made on the way up do not count,
  // just those made on the way back.
  const requests: string[] = []
  app.on('request', (request) => requests.push(request.url()))
  await pressBack(app)
  await waitForTitle(app, '60 号电梯')
  await pressBack(app)
  await waitForTitle(app, '电梯列表')
  expect([await scrollPlace(), await top(app).innerText()]).toEqual(before)
  expect(await search.inputValue()).toBe('维保')
  expect(requests).toEqual([])
})

/** The second half comes when what the first one opened lies there, however slow this machine is. */
async function doubleTap(app: Page, text: string, opened: string): Promise<void> {
  // The position is measured once. Both taps hit the same point, though by the second one
  // something else lies there.
  const { x, y } = (await top(app).getByText(text, { exact: true }).boundingBox())!
  const finger = await app.context().newCDPSession(app)
  // The event times are set by hand, in seconds. The two taps are 0.2 seconds apart for the page,
  // even though the loop really waits at least 400 milliseconds between them.
  const start = Date.now() / 1000
  for (const timestamp of [start, start + 0.2]) {
    await finger.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x, y }], timestamp })
    await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp })
    // After the first tap this waits for what it opened. After the second it shows that this is
    // still there.
    await top(app).getByText(opened, { exact: true }).waitFor()
    await app.waitForTimeout(400)
  }
}

test('the second half of a double tap does nothing to the page or popup that the first one opened', async () => {
  const app = await openList()
  await doubleTap(app, '9 号电梯', '相邻的 10 号电梯')
  expect(await title(app).innerText()).toBe('9 号电梯')
  await doubleTap(app, '维保记录', '选择日期')
  expect(await top(app).getByText('选择日期').isVisible()).toBe(true)
})

test.each<[string, (app: Page) => Promise<unknown>]>([
  ['of the key at once', (app) => app.evaluate(() => [history.back(), history.back()])],
  ['of the key in a row', (app) => pressBack(app).then(() => pressBack(app))],
  ['of the arrow', (app) => top(app).getByRole('button', { name: '返回' }).dblclick()],
  ['of arrow and key', (app) => goBack(app).then(() => pressBack(app))],
])('two presses %s go back by two pages', async (_name, pressTwice) => {
  const app = await openList()
  await tap(app, '1 号电梯')
  await tap(app, '相邻的 2 号电梯')
  await tap(app, '相邻的 3 号电梯')
  await waitForTitle(app, '3 号电梯')
  await pressTwice(app)
  await waitForTitle(app, '1 号电梯')
  // Leaves time for a surplus step to show itself. The single press after it must then lead to the
  // list, which proves that the history stands at the same place as the visible page.
  await app.waitForTimeout(700)
  await pressBack(app)
  await waitForTitle(app, '电梯列表')
})

test('a browser that is slow to move in its history closes one page for one tap on the arrow', async () => {
  const app = await openList()
  await tap(app, '1 号电梯')
  await tap(app, '相邻的 2 号电梯')
  await waitForTitle(app, '2 号电梯')
  await app.evaluate(() => {
    const { go } = History.prototype
    // Steps the app requests through `history.go` now arrive 900 milliseconds late. The original
    // function is called with `history` as its receiver, which the browser demands. `pressBack`
    // uses `history.back` and is not delayed.
    history.go = (delta) => void setTimeout(() => go.call(history, delta), 900)
  })
  await goBack(app)
  await waitForTitle(app, '1 号电梯')
  // Well beyond the delay of 900 milliseconds, so a second step sent out in the meantime would
  // have closed another page by now.
  await app.waitForTimeout(2500)
  expect(await title(app).innerText()).toBe('1 号电梯')
  await pressBack(app)
  await waitForTitle(app, '电梯列表')
})

test('the back key closes the topmost popup, then the next one, then the page', async () => {
  const app = await openList()
  await tap(app, '5 号电梯')
  await tap(app, '维保记录')
  await tap(app, '选择日期')
  const popups = top(app).getByRole('dialog')
  await popups.getByText('今天').waitFor()
  await pressBack(app)
  await popups.getByText('今天').waitFor({ state: 'hidden' })
  expect(await popups.getByText('选择日期').isVisible()).toBe(true)
  await pressBack(app)
  await popups.getByText('选择日期').waitFor({ state: 'hidden' })
  expect(await title(app).innerText()).toBe('5 号电梯')
  await pressBack(app)
  await waitForTitle(app, '电梯列表')
})

test('a page refuses key and arrow alike, and when it has saved, it leaves alone', async () => {
  const app = await openList()
  // Stretches the closing animation to a minute, which gives the test time to press key and arrow
  // while the saved page is on its way out. Removing the style further down lets the page finish
  // closing.
  const slowness = await app.addStyleTag({ content: '.page-leave-active { animation-duration: 60s !important }' })
  await tap(app, '添加电梯')
  await top(app).getByLabel('名称').fill('东区货梯')
  await pressBack(app)
  await goBack(app)
  await app.waitForTimeout(300)
  expect(await title(app).innerText()).toBe('添加电梯')
  await tap(app, '保存')
  await app.locator('.page-leave-active').waitFor()
  // Neither this press nor the tap in the top left corner may close anything further: the list has
  // to be on top afterwards.
  await pressBack(app)
  await app.touchscreen.tap(20, 20)
  await slowness.evaluate((style) => (style as Element).remove())
  await waitForTitle(app, '电梯列表')
  await expect.poll(() => top(app).getByText('东区货梯').isVisible()).toBe(true)
  await pressBack(app)
  await top(app).getByText('未注册的页面').waitFor()
  // Nothing was before the app, so only the browser itself can leave it.
  await expect.poll(() => app.evaluate('navigation.canGoBack')).toBe(false)
})

test('a picker closes itself and the one below it in one turn', async () => {
  const app = await openList()
  await tap(app, '添加电梯')
  await tap(app, '小区')
  await tap(app, '滨江苑')
  await tap(app, '二期')
  await top(app).getByText('滨江苑二期').waitFor()
  // The walk passes the form and the list alone, so neither picker has stayed behind in the
  // history.
  expect(await walkBack(app)).toEqual(['添加电梯', '电梯列表'])
})

test('a page that takes the place of another gets its events, and the opener its answer', async () => {
  const app = await openList()
  await tap(app, '添加电梯')
  await top(app).getByLabel('名称').fill('西区客梯')
  await tap(app, '保存并查看')
  await waitForTitle(app, '101 号电梯')
  await top(app).getByText('西区客梯').waitFor()
  // The form is missing from the walk because the page of the new elevator has taken its place
  // instead of lying above it.
  expect(await walkBack(app)).toEqual(['101 号电梯', '电梯列表'])
  await expect.poll(() => top(app).getByText('西区客梯').isVisible()).toBe(true)
})

test('a relaunch closes all pages and loads its page anew, like a reload its first page', async () => {
  const app = await openList()
  const loadedAt = () => top(app).locator('.van-cell', { hasText: '加载时刻' }).innerText()
  const before = await loadedAt()
  await tap(app, '7 号电梯')
  await tap(app, '重新开始')
  await waitForTitle(app, '电梯列表')
  // The list shows when it was loaded. A different time proves that a new list was made, not the
  // old one uncovered.
  expect(await loadedAt()).not.toBe(before)
  await expect.poll(() => app.locator('.page').count()).toBe(1)

  await tap(app, '8 号电梯')
  await waitForTitle(app, '8 号电梯')
  await app.reload()
  await top(app).getByText('未注册的页面').waitFor()
  await expect.poll(() => app.locator('.page').count()).toBe(1)
})

test('an address that is no page of the app opens nothing', async () => {
  const app = await openApp('/kit.html?PageShell')
  await tap(app, '未注册的页面')
  await top(app).getByText('/pages/unknown').waitFor()
  await expect.poll(() => app.locator('.page').count()).toBe(1)
})

test('a page whose file did not arrive can be tried again', async () => {
  const app = await openList()
  // Can match because the test build names the file of a single module after its source path. The
  // block must be lifted before the retry, or that would fail as well.
  await app.route('**/elevator/info.vue', (route) => route.abort())
  await tap(app, '3 号电梯')
  const retry = top(app).getByRole('button', { name: '重试' })
  await retry.waitFor()
  await app.unrouteAll()
  await retry.tap()
  await waitForTitle(app, '3 号电梯')
})

test('the field being typed in stays above the on-screen keyboard', async () => {
  const app = await openList()
  await tap(app, '添加电梯')
  const field = top(app).getByLabel('名称')
  await field.tap()
  // Shrinks the window from below, as a keyboard does that resizes the page. The top edge of the
  // field must end up at least 30 pixels above the new bottom edge at 400.
  await app.setViewportSize({ width: 390, height: 400 })
  await expect.poll(async () => (await field.boundingBox())!.y).toBeLessThan(370)
})

test('above the keyboard of a small phone the buttons of a pick list stay in sight', async () => {
  const app = await openApp('/kit.html?ListModal', { viewport: { width: 320, height: 568 } })
  await app.getByText('多选', { exact: true }).tap()
  const confirm = app.getByRole('dialog').getByRole('button', { name: '确定' })
  await confirm.waitFor()
  // The keyboards of many phones lie over the page instead of making it smaller.
  await app.evaluate(() => {
    // An own property hides the browser's value, and since nothing was really resized, the event
    // has to be sent by hand. The keyboard thus covers 568 - 318 = 250 pixels.
    Object.defineProperty(visualViewport, 'height', { value: 318 })
    visualViewport!.dispatchEvent(new Event('resize'))
  })
  // A button that starts above 318 - 44 = 274 has at least 44 pixels in sight over the keyboard.
  await expect.poll(async () => Math.round((await confirm.boundingBox())!.y)).toBeLessThan(318 - 44)
})
