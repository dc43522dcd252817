// What the tests of requisitions, procurement requests and quotations do alike.
import type { Page } from 'playwright-core'
import { topPage as top } from './browser'
import { button, sentBy } from './steps'

export const dialog = (page: Page, text: string | RegExp) => page.getByRole('dialog').filter({ hasText: text })
export const tap = (page: Page, name: string) => button(top(page), name).tap()

/** Confirms the dialog with this text, and waits until it has gone. */
export async function confirm(page: Page, text: string): Promise<void> {
  await button(dialog(page, text), '确认').tap()
  await dialog(page, text).waitFor({ state: 'hidden' })
}

/** In the goods picker or the catalogue */
export async function addToCart(page: Page, name: string): Promise<void> {
  await button(top(page).locator('.cart-row', { hasText: name }).first(), '增加').tap()
}

export async function chooseApprover(page: Page, name: string): Promise<void> {
  await top(page).locator('.approver-row').tap()
  await dialog(page, '选择人员').getByText(name).tap()
}

/** Submits a form, and answers what it has sent. */
export async function submit(page: Page) {
  await tap(page, '提交')
  return sentBy(page, '/*sheet/add', () => button(dialog(page, '确定要提交'), '确认').tap())
}
