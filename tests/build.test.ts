/*
 * Checks the production build for its weight, for what it fetches ahead and for old engines. The
 * tests share one build and pass its origin to openApp in place of the usual one. Network routes
 * show what a page can do without further files. The legacy scripts are checked twice: read from
 * disk as old syntax, and run in a browser stripped of modules and newer functions.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { gzipSync } from 'node:zlib'
import { parse } from 'acorn'
import type { Response } from 'playwright-core'
import { expect, test } from 'vitest'
import { openApp, signIn, topPage } from './browser'
import { productionBuild } from './production'

const build = productionBuild()

/** What the engine of a web view that was never updated lacks. */
function makeOld(): void {
  // Playwright sends this function to the page as text, so it can use nothing declared outside of
  // it.
  const young: [object, string[]][] = [
    [Array.prototype, ['at', 'flat', 'flatMap', 'findLast', 'findLastIndex']],
    [String.prototype, ['at', 'matchAll', 'replaceAll', 'trimStart', 'trimEnd']],
    [Object, ['fromEntries', 'hasOwn']],
    [Promise, ['allSettled', 'any']],
    [Promise.prototype, ['finally']],
    [Blob.prototype, ['arrayBuffer', 'stream', 'text']],
    [Element.prototype, ['replaceChildren', 'toggleAttribute']],
    [Crypto.prototype, ['randomUUID']],
    [
      window,
      ['globalThis', 'queueMicrotask', 'structuredClone', 'AbortController', 'ResizeObserver', 'visualViewport'],
    ],
  ]
  for (const [owner, names] of young) for (const name of names) Reflect.deleteProperty(owner, name)
}

const home = '[data-page="pages/index/index/index"]'

/**
 * Matches the script and the stylesheet alike, so one route cuts off both.
 */
const blocks = /\/blocks-[^/]*$/

/** The gzipped kB of one kind of files */
async function weigh(responses: Response[], type: 'script' | 'stylesheet'): Promise<number> {
  const files = responses.filter((response) => response.request().resourceType() === type)
  const bodies = await Promise.all(files.map((file) => file.body()))
  // Each file is compressed here by itself, so the limits don't depend on how the server sends it.
  return bodies.reduce((sum, body) => sum + gzipSync(body).length / 1000, 0)
}

test('the production build starts light, signs in and fetches the shared blocks ahead', async () => {
  // The blank page leaves time to attach the listener before the first request, which would
  // otherwise go unweighed.
  const page = await openApp('about:blank', { baseURL: build.origin })
  const responses: Response[] = []
  page.on('response', (response) => responses.push(response))
  await page.goto('/')
  await page.getByPlaceholder('请输入手机号码').waitFor()
  expect(await weigh(responses, 'script')).toBeLessThan(90)
  expect(await weigh(responses, 'stylesheet')).toBeLessThan(35)

  // The wait starts along with the sign-in, as the blocks may arrive before signIn returns.
  await Promise.all([page.waitForResponse(blocks), signIn(page)])
  await page.locator(home).waitFor()
})

test('a page opens whole although the network was gone when its blocks were fetched ahead', async () => {
  const page = await openApp('/', { baseURL: build.origin })
  await page.route(blocks, (route) => route.abort())
  const failed = (ending: string) => page.waitForEvent('requestfailed', (request) => request.url().endsWith(ending))
  // Both files must have failed before the route is lifted. Otherwise a late first attempt could
  // succeed, and the test would show nothing about a second one.
  await Promise.all([failed('.js'), failed('.css'), signIn(page)])
  await page.unroute(blocks)

  await topPage(page).getByText('全部功能').tap()
  await topPage(page).getByText('物业', { exact: true }).tap()
  await topPage(page).locator('article').first().waitFor()
  // The articles show that the script came on the second attempt. Only the computed style shows
  // that the stylesheet did too.
  await page.waitForFunction(() => getComputedStyle(document.querySelector('.list')!).display === 'flex')
})

test('a shortcut of the home page opens without waiting for files', async () => {
  const page = await openApp('/', { baseURL: build.origin })
  await signIn(page)
  await topPage(page).getByRole('button', { name: '设置', exact: true }).tap()
  // The list's script is recognised by a text in it, not by its file name. The wait starts before
  // the tap that selects the shortcut.
  const fetched = page.waitForResponse(async (file) => file.url().endsWith('.js') && /物业列表/.test(await file.text()))
  await topPage(page).getByRole('button', { name: '物业', exact: true }).tap()
  await topPage(page).getByRole('button', { name: '确定' }).tap()
  await fetched

  // From here new scripts fail, so the list can open only with those already loaded.
  await page.route('**/assets/*.js', (route) => route.abort())
  await topPage(page).getByText('物业', { exact: true }).tap()
  await topPage(page).locator('article').first().waitFor()
})

/** Throws at the first word that Chrome 58 and iOS 11 don't know. A worker lies as a text inside of its script. */
function readAsOld(script: string): void {
  parse(script, {
    ecmaVersion: 2017,
    onToken(token: object) {
      // For example, `a ?? b` throws under ecmaVersion 2017, but within a string it would pass as
      // plain text. Such a string is therefore parsed again as a script.
      const isWorker = 'value' in token && typeof token.value === 'string' && token.value.startsWith('(function')
      if (isWorker) readAsOld(token.value as string)
    },
  })
}

test('old engines understand each script of the legacy half, and the workers in them', () => {
  const scripts = readdirSync('dist/assets').filter((file) => /-legacy-.*\.js$/.test(file))
  // Without any match the loop below would pass unrun.
  expect(scripts.some((file) => file.startsWith('mp3.worker'))).toBe(true)
  for (const file of scripts) {
    expect(() => readAsOld(readFileSync(`dist/assets/${file}`, 'utf8')), file).not.toThrow()
  }
})

test('its legacy half does so without modules and young functions', async () => {
  const page = await openApp('about:blank', { baseURL: build.origin })
  await page.addInitScript(makeOld)
  await page.route(build.origin, async (route) => {
    const response = await route.fetch()
    const html = await response.text()
    // Chromium skips nomodule scripts. Removing the module scripts and that attribute makes it run
    // the legacy ones instead.
    const body = html.replace(/<script type="module".*?<\/script>/g, '').replaceAll('<script nomodule', '<script')
    await route.fulfill({ response, body })
  })
  await page.goto('/')
  await signIn(page)
  await page.locator(home).waitFor()
  // Browsers have no global System of their own, so the legacy scripts must have run.
  expect(await page.evaluate('typeof System')).toBe('object')
})
