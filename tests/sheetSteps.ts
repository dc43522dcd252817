// What the tests of requisitions, procurement requests and quotations do alike.
import type { Locator, Page } from 'playwright-core'
import { openApp, signIn, topPage as top } from './browser'

export const button = (within: Page | Locator, name: string) => within.getByRole('button', { name, exact: true })
export const dialog = (page: Page, text: string | RegExp) => page.getByRole('dialog').filter({ hasText: text })
export const line = (page: Page, text: string) => top(page).locator('.line-card', { hasText: text })
export const tap = (page: Page, name: string) => button(top(page), name).tap()
export const sees = (page: Page, text: string | RegExp) =>
  top(page).getByText(text).filter({ visible: true }).first().waitFor()

/** Confirms the dialog with this text, and waits until it has gone. */
export async function confirm(page: Page, text: string): Promise<void> {
  await button(dialog(page, text), '确认').tap()
  await dialog(page, text).waitFor({ state: 'hidden' })
}

/** Signs in and goes from the home page to an entry of the storage. With `beside`, on the records of that phone. */
export async function enter(mobile: string, entry: string, beside?: Page): Promise<Page> {
  const page = await openApp()
  if (beside) await page.context().addCookies(await beside.context().cookies())
  await signIn(page, mobile)
  await top(page).getByText('库房', { exact: true }).tap()
  await button(top(page), entry).first().tap()
  return page
}

/** In the goods picker or the catalogue */
export async function addToCart(page: Page, name: string): Promise<void> {
  await button(top(page).locator('.cart-row', { hasText: name }).first(), '增加').tap()
}

export async function chooseApprover(page: Page, name: string): Promise<void> {
  await top(page).locator('.approver-row').tap()
  await dialog(page, '选择人员').getByText(name).tap()
}

/** What the page sends to a path while the steps run and until it has been answered. */
export async function sentTo(page: Page, path: RegExp, steps: () => Promise<unknown>) {
  // Only a request that is held up shows its body.
  await page.route(path, (route) => route.continue(), { times: 1 })
  const [response] = await Promise.all([page.waitForResponse(path), steps()])
  await response.finished()
  return response.request().postDataJSON()
}

/** Submits a form, and answers what it has sent. */
export async function submit(page: Page) {
  await tap(page, '提交')
  return sentTo(page, /sheet\/add$/, () => button(dialog(page, '确定要提交'), '确认').tap())
}
