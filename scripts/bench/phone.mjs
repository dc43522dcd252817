// What measurements are made with: a phone four times slower than this machine, with the app or the plain pages on it.
import { gzipSync } from 'node:zlib'
import { chromium } from 'playwright-core'
import { findChromium } from '../machine.mjs'
import { addresses } from './builds.mjs'

const browser = await chromium.launch({ executablePath: findChromium() })

const slowLink = { offline: false, latency: 150, downloadThroughput: 1_600_000 / 8, uploadThroughput: 750_000 / 8 }
const freeLink = { offline: false, latency: 0, downloadThroughput: -1, uploadThroughput: -1 }
/** Milliseconds in which a step's work dies down, so that the next one isn't charged with it */
const pauseTime = 1000

/** Seen once the home page has its content */
export const home = '[data-page="pages/index/index/index"] .message, .plain-home'
export const topPage = '.page:not(.covered)'
export const card = `${topPage} article, .plain-list article`

export const middle = (numbers) => numbers.toSorted((a, b) => a - b)[Math.floor(numbers.length / 2)]

/** The middle of five: a single time may be the machine's. */
export async function usualTime(measure) {
  const times = []
  while (times.length < 5) times.push(await measure())
  return middle(times)
}

export const closePhones = () => Promise.all(browser.contexts().map((context) => context.close()))

/** Runs in the page: `whenShown` answers the time of the first picture that holds such an element. */
function watchScreen() {
  window.whenShown = (selector) =>
    new Promise((resolve, reject) => {
      setTimeout(reject, 60_000, new Error(`Never shown: ${selector}`))
      const look = () =>
        document.querySelector(selector) ? setTimeout(() => resolve(performance.now())) : requestAnimationFrame(look)
      requestAnimationFrame(look)
    })
}

/** A new phone for `'app'` or `'plain'`. It keeps no files from one start to the next. */
export async function newPhone(build = 'app') {
  const page = await browser.newPage({
    viewport: { width: 390, height: 844 },
    isMobile: true,
    hasTouch: true,
    timezoneId: 'Asia/Shanghai',
    geolocation: { latitude: 31.23, longitude: 121.47 },
    permissions: ['geolocation'],
  })
  await page.addInitScript(watchScreen)
  const devTools = await page.context().newCDPSession(page)
  await devTools.send('Network.enable')
  await devTools.send('Performance.enable', { timeDomain: 'threadTicks' })
  const slowDown = (rate) => devTools.send('Emulation.setCPUThrottlingRate', { rate })
  await slowDown(4)

  let files = []
  page.on('response', (response) => {
    const type = response.request().resourceType()
    if (type === 'script' || type === 'stylesheet') files.push({ type, body: response.body().catch(() => '') })
  })

  async function timeOf(step, selector) {
    await phone.pause()
    files = []
    return page.evaluate(
      async ([{ url, target }, selector]) => {
        const start = performance.now()
        if (url) bench.open(url)
        else document.querySelector(target).click()
        return (await whenShown(selector)) - start
      },
      [step, selector],
    )
  }

  const phone = {
    /** Playwright's, for all else */
    page,
    devTools,
    slowDown,
    pause: (time = pauseTime) => page.waitForTimeout(time),
    /** 150 ms and 1.6 Mbit/s from now on */
    useSlowLink: (isSlow = true) => devTools.send('Network.emulateNetworkConditions', isSlow ? slowLink : freeLink),

    /** Milliseconds from a cold start until the selector shows. */
    async start(selector) {
      await page.goto('about:blank')
      await devTools.send('Network.clearBrowserCache')
      files = []
      await page.goto(addresses[build], { waitUntil: 'commit' })
      return page.evaluate((selector) => whenShown(selector), selector)
    },

    /** Leads to the home page, as the manager, and lets that come to rest. */
    async signIn() {
      await phone.start('[type=submit]')
      await page.getByPlaceholder('请输入手机号码').fill('13800000001')
      await page.getByPlaceholder('请输入您的密码').fill('quorvel')
      await page.locator('[type=submit]').first().tap()
      if (build === 'app') await page.getByRole('dialog').getByText('确认').tap()
      await page.locator(home).first().waitFor()
      await phone.pause(3 * pauseTime)
    },

    /** Puts a menu entry on the home page, and starts anew with none of the files. */
    async restartWithShortcut(title) {
      if (build === 'app') {
        await page.getByRole('button', { name: '设置', exact: true }).tap()
        await page.getByRole('button', { name: title, exact: true }).tap()
      }
      await phone.start(home)
      await phone.pause(3 * pauseTime)
    },

    /** Milliseconds from opening a page until the selector shows. */
    open: (url, selector = card) => timeOf({ url }, selector),
    /** The same from a tap on the first such element. */
    tap: (target, selector) => timeOf({ target }, selector),

    async back() {
      await phone.pause()
      await page.evaluate(() => bench.back())
    },

    /** The scripts and styles that were fetched since the last `start`, `open` or `tap`, with their gzipped kB. */
    async fetched() {
      const sum = { count: files.length, script: 0, stylesheet: 0 }
      for (const { type, body } of [...files]) sum[type] += gzipSync(await body).length / 1000
      return sum
    },

    /** Milliseconds of processor time that the untouched page takes in a second. */
    async idleTime(seconds = 4) {
      const used = async () =>
        (await devTools.send('Performance.getMetrics')).metrics.find(({ name }) => name === 'ProcessTime').value
      // The slowdown itself keeps a processor busy.
      await slowDown(1)
      // The engine tidies up once, some time after the last work.
      await phone.pause(5 * pauseTime)
      const time = await usualTime(async () => {
        const before = await used()
        await phone.pause(seconds * 1000)
        return (await used()) - before
      })
      await slowDown(4)
      return (time * 1000) / seconds
    },
  }
  return phone
}

/** Takes the same figures of the app and then of the plain pages, and answers them as rows. */
export async function besidePlain(measure) {
  const app = await measure(await newPhone('app'))
  await closePhones()
  const plain = await measure(await newPhone('plain'))
  return Object.fromEntries(Object.keys(app).map((name) => [name, [app[name], plain[name]]]))
}
