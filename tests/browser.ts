import type { forceFault } from '@server/faults'
import { type BrowserContextOptions, chromium, type Locator, type Page } from 'playwright-core'
import { expect, inject, onTestFinished } from 'vitest'
import type { PagePath } from '@/config/pages'

const browser = await chromium.connect(inject('browser'))

export const phone: BrowserContextOptions = {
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
  context.setDefaultTimeout(20_000)
  context.setDefaultNavigationTimeout(60_000)
  const errors: unknown[] = []
  context.on('weberror', (event) => errors.push(event.error().stack || event.error()))
  onTestFinished(async () => {
    // The app may still be asking something whose answer the test changes.
    await Promise.all(context.pages().map((page) => page.unrouteAll({ behavior: 'ignoreErrors' })))
    await context.close()
    expect(errors).toEqual([])
  })
  const page = await context.newPage()
  await tapLikeAFinger(page)
  await page.goto(address)
  return page
}

let tapAtOnce: Locator['tap'] | undefined

/** Leaves some time between two taps: sooner, the app would take them for a double tap. */
export async function tapLikeAFinger(page: Page): Promise<void> {
  // A false clock stamps an event when it is first read. Read late, any two taps would come at the same moment.
  await page.addInitScript(`addEventListener('click', (tap) => tap.timeStamp, true)`)
  const locators: Locator = Object.getPrototypeOf(page.locator('body'))
  tapAtOnce ??= locators.tap
  const tap = tapAtOnce
  let last = 0
  locators.tap = async function (options) {
    await page.waitForTimeout(Math.max(0, last + 300 - Date.now()))
    // A dialog on its way out still has buttons, and some are named like those of the page.
    const leaving = page.locator('.van-popup[class*=leave-active]').first()
    await leaving.waitFor({ state: 'detached', timeout: 2000 }).catch(() => {})
    await tap.call(this, options)
    last = Date.now()
  }
}

/** Opens a page of the app above the home page, signed in as the company's manager. */
export async function openPage(
  url: `/${PagePath}${'' | `?${string}`}`,
  options?: BrowserContextOptions,
): Promise<Page> {
  const page = await openApp('/', options)
  await page.locator('[data-page="pages/index/login/index"]').waitFor()
  // As text, for the tests' own compiler would change the imports.
  await page.evaluate(`(async () => {
    const { useStaffStore } = await import('/src/stores/staff.ts')
    const { useSystemStore } = await import('/src/stores/system.ts')
    const { useLaunchSequenceStore } = await import('/src/stores/launchSequence.ts')
    const { open } = await import('/src/platform/shell/index.ts')
    await useStaffStore().loginWithMobileAndPassword({ mobile: '13800000001', password: 'quorvel' })
    // A company that asks for no positions: its staff reads no notice about them.
    useSystemStore().updateRemotePreferences({})
    useLaunchSequenceStore().gotoIndex()
    open({ url: ${JSON.stringify(url)} })
  })()`)
  return page
}

/** Signs in on the page for it, as the manager unless told. */
export async function signIn(app: Page, mobile?: string): Promise<void> {
  await signInAgain(app, mobile)
  await answerNotice(app)
}

/** The same on a phone that has given its position before, and so shows no notice. */
export async function signInAgain(app: Page, mobile = '13800000001'): Promise<void> {
  await topPage(app).getByPlaceholder('请输入手机号码').fill(mobile)
  await topPage(app).getByPlaceholder('请输入您的密码').fill('quorvel')
  await topPage(app).getByRole('button', { name: '登录', exact: true }).tap()
}

/** The company asks its staff for their positions, at each start. */
export const answerNotice = (app: Page) => app.getByRole('dialog').getByText('确认').tap()

/** The page on top. There is none until the one above has slid out: the back key does nothing before that. */
export function topPage(app: Page): Locator {
  return app.locator('.page-stack:not(:has(> .page-leave-active)) > .page:not(.covered)')
}

/** Makes the next calls of a server path go wrong for this page. */
export async function failCalls(page: Page, ...[path, fault, times]: Parameters<typeof forceFault>): Promise<void> {
  const sandbox = (await page.context().cookies()).find(({ name }) => name === 'sandbox')?.value
  await page.request.post('/stand-in/fault', { data: [path, fault, times, sandbox] })
}
