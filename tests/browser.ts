import type { forceFault } from '@server/faults'
import { type BrowserContextOptions, chromium, type Page } from 'playwright-core'
import { expect, inject, onTestFinished } from 'vitest'

const browser = await chromium.connect(inject('browser'))

const phone: BrowserContextOptions = {
  baseURL: inject('origin'),
  viewport: { width: 390, height: 844 },
  hasTouch: true,
  isMobile: true,
  locale: 'zh-CN',
  timezoneId: 'Asia/Shanghai',
}

/**
 * Opens the app, or at "/kit.html?Name" one component, on a phone of its own with untouched records on the server.
 * It closes after the test, which fails if the page threw an error.
 */
export async function openApp(address = '/', options?: BrowserContextOptions): Promise<Page> {
  const context = await browser.newContext({ ...phone, ...options })
  await context.addCookies([{ name: 'sandbox', value: crypto.randomUUID(), url: inject('origin') }])
  context.setDefaultTimeout(10_000)
  const errors: unknown[] = []
  context.on('weberror', (event) => errors.push(event.error().stack))
  onTestFinished(async () => {
    await context.close()
    expect(errors).toEqual([])
  })
  const page = await context.newPage()
  await page.goto(address)
  return page
}

/** Makes the next calls of a server path go wrong for this page. */
export async function failCalls(page: Page, ...[path, fault, times]: Parameters<typeof forceFault>): Promise<void> {
  const sandbox = (await page.context().cookies()).find(({ name }) => name === 'sandbox')?.value
  await page.request.post('/stand-in/fault', { data: [path, fault, times, sandbox] })
}
