/*
 * Opens the pages of the production build one after another and reports what throws, is refused,
 * never comes to rest or shows broken text. A menu whose answer is replaced holds an entry for
 * each page, and `open` follows the way given in `ways`, or just taps that entry. `watch` must be
 * attached to an app before its pages are visited, since it collects the faults and knows when
 * calls have ended. An app is reused as long as the back key leads to the menu again.
 */
import type { Page, Request } from 'playwright-core'
import { describe, expect, test } from 'vitest'
import { entryPage, type PagePath, pageTitles } from '@/config/pages'
import { EnumKeys } from '@/utils/enums/EnumMaker'
import { PushMessageTypes } from '@/utils/enums/push'
import { openApp, signIn, topPage } from '../browser'
import { productionBuild } from '../production'
import { press } from './press'
import { addressOf, ways } from './ways'

const build = productionBuild()
const menuPage: PagePath = 'pages/index/index/pages/menuList'
/** Every visit passes through these. */
const passed: PagePath[] = [entryPage, 'pages/index/login/index', 'pages/index/index/index', menuPage]
/**
 * Pages in `passed` get no visit of their own; the other pages with a title do.
 */
const paths = (Object.keys(pageTitles) as PagePath[]).filter((path) => !passed.includes(path))

const loadingMarks = '[aria-label=加载中]:visible, [aria-busy=true]:visible, .van-loading:visible'
/** The one refusal that is an answer */
const dayWithoutLog = '暂无日志'
const badWords = /\b(undefined|NaN)\b|\[object Object\]|Invalid Date|1970-01-01|加载失败|点击重试|显示出错/

const pathOnTop = (app: Page) => topPage(app).last().getAttribute('data-page')

/** A build lends nothing of its inside, so the pages are opened from a menu that has them all. */
async function openMenuOfAll(): Promise<Page> {
  const position = { geolocation: { latitude: 30.27, longitude: 120.15 }, permissions: ['geolocation'] }
  const app = await openApp('/', { baseURL: build.origin, reducedMotion: 'reduce', ...position })
  await signIn(app)
  // The title is the path itself, so that `open` can find the entry by tapping that text. The
  // query travels in `appPage`.
  const entries = paths.map((path) => ({ id: path, title: path, isMenu: true, appPage: addressOf(path) }))
  const data = { subMenu: [{ title: '所有页面', isMenu: true, subMenu: entries }] }
  await app.route('**/weixin/common/getList', async (route) => {
    const { name, target } = route.request().postDataJSON()
    // The page asks again after what others write.
    const isItsQuestion = name === 'permission' && !target && (await pathOnTop(app)) === menuPage
    return isItsQuestion ? route.fulfill({ json: { code: 1, data } }) : route.continue()
  })
  await topPage(app).getByText('全部功能').tap()
  await topPage(app).getByText('所有页面').waitFor()
  return app
}

/** Notes what goes wrong on the phone and on the wire. */
function watch(app: Page) {
  const faults: string[] = []
  const waiting = new Set<Request>()
  app.on('pageerror', (error) => faults.push(`throws ${error.message}`))
  app.on('request', (request) => request.method() === 'POST' && waiting.add(request))
  app.on('requestfailed', (request) => waiting.delete(request))
  app.on('response', async (response) => {
    if (!waiting.has(response.request())) return
    // An answer that isn't JSON is judged by its HTTP status: a 500 with an HTML body counts as
    // code 0. JSON without a code passes, as `undefined < 1` is false.
    const { code, msg } = await response.json().catch(() => ({ code: response.ok() ? 1 : 0 }))
    if (code < 1 && msg !== dayWithoutLog) faults.push(`${new URL(response.url()).pathname} is refused: ${msg}`)
    // Comes after the fault has been noted, so that `rest` can't end while a refusal is still
    // unread.
    waiting.delete(response.request())
  })
  async function rest(): Promise<void> {
    const isBusy = async () => (await topPage(app).locator(loadingMarks).count()) > 0 || waiting.size > 0
    // Two quiet readings in a row are needed, because a page can be idle for a moment between one
    // answer and the call that follows it.
    await expect.poll(async () => (await isBusy()) || (await isBusy()), { interval: 30 }).toBe(false)
  }
  return { faults, rest }
}

async function open(app: Page, path: PagePath, rest: () => Promise<void>): Promise<void> {
  const { opener, taps = [path], isWaiting } = ways[path] ?? {}
  // Openers may have openers, so this works its way up from the menu to the page that is wanted.
  if (opener) await open(app, opener, rest)
  for (const tap of taps) {
    await rest()
    await press(topPage(app), tap)
  }
  await topPage(app)
    .and(app.locator(`[data-page="${path}"]`))
    .waitFor()
  // A page that shows nothing but a spinner would keep `rest` polling until it fails.
  if (!isWaiting) await rest()
}

/** By the back key, as far as the pages let go without a question. */
async function returnToMenu(app: Page): Promise<boolean> {
  for (let presses = 0; presses < 6; presses++) {
    if ((await pathOnTop(app)) === menuPage) return true
    await topPage(app).last().locator('> .bar .back').dispatchEvent('click')
  }
  return false
}

const areaOf = (path: string) => path.split('/')[1]!

describe('every page of the production build opens on the records of the stand-in server', () => {
  test.for([...new Set(paths.map(areaOf))])('%s', { timeout: 600_000 }, async (area) => {
    let app = await openMenuOfAll()
    let watcher = watch(app)
    for (const path of paths.filter((path) => areaOf(path) === area)) {
      const { faults, rest } = watcher
      // Turning the failure into a fault lets the remaining pages of the area still be visited.
      await open(app, path, rest).catch((error) => faults.push(`does not come to rest: ${error.message}`))
      const text = await topPage(app).last().innerText()
      // `splice(0)` also empties the shared array, so the next page isn't blamed for these faults.
      expect.soft(faults.splice(0), `${path} reads: ${text.replace(/\s+/g, ' ').slice(0, 300)}`).toEqual([])
      expect.soft(text, path).not.toMatch(badWords)
      if (await returnToMenu(app)) continue
      app = await openMenuOfAll()
      // The old watcher listens to the app that was left behind, so a new app needs its own.
      watcher = watch(app)
    }
  })
})

test('every kind of push message opens a page that knows its record', { timeout: 600_000 }, async () => {
  const list = 'pages/index/index/pages/pushList'
  const app = await openMenuOfAll()
  // So tall that all of them are loaded and drawn.
  await app.setViewportSize({ width: 390, height: 12_000 })
  const { faults, rest } = watch(app)
  await open(app, list, rest)
  const cards = app.locator(`[data-page="${list}"] .message`).filter({ hasNotText: /余额不足提醒|停电/ })
  // `all()` below takes the cards as they are without waiting, so their number has to be right
  // first.
  await expect.poll(() => cards.count()).toBe(PushMessageTypes[EnumKeys].length - 1)

  // Matches whatever is on top except the list, so its detachment means that the list is on top
  // again before the next card is clicked.
  const opened = topPage(app).and(app.locator(`:not([data-page="${list}"])`))
  for (const card of await cards.all()) {
    const title = await card.locator('b').innerText()
    await card.dispatchEvent('click')
    await opened.waitFor()
    await rest()
    expect.soft(faults.splice(0), title).toEqual([])
    expect.soft(await opened.innerText(), title).not.toMatch(badWords)
    await opened.locator('> .bar .back').dispatchEvent('click')
    await opened.waitFor({ state: 'detached' })
  }
})
