import { type PreviewServer, preview } from 'vite'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { openApp, signIn } from './browser'

let server: PreviewServer
let baseURL: string

beforeAll(async () => {
  server = await preview({ preview: { port: 0 } })
  baseURL = server.resolvedUrls!.local[0]!
})
afterAll(() => server.close())

/** What the engine of a web view that was never updated lacks. */
function makeOld(): void {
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

test('the production build starts and signs in', async () => {
  const page = await openApp('/', { baseURL })
  await signIn(page)
  await page.locator(home).waitFor()
})

test('its legacy half does so without modules and young functions', async () => {
  const page = await openApp('about:blank', { baseURL })
  await page.addInitScript(makeOld)
  await page.route(baseURL, async (route) => {
    const response = await route.fetch()
    const html = await response.text()
    const body = html.replace(/<script type="module".*?<\/script>/g, '').replaceAll('<script nomodule', '<script')
    await route.fulfill({ response, body })
  })
  await page.goto('/')
  await signIn(page)
  await page.locator(home).waitFor()
  expect(await page.evaluate('typeof System')).toBe('object')
})
