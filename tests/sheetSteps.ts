// What the tests of requisitions, procurement requests and quotations do alike.
import type { Page } from 'playwright-core'
import { topPage as top } from './browser'
import { button, dialogWith, sentBy } from './steps'

export const tap = (page: Page, name: string) => button(top(page), name).tap()

/** In the goods picker or the catalogue */
export async function addToCart(page: Page, name: string): Promise<void> {
  await button(top(page).locator('.cart-row', { hasText: name }).first(), '增加').tap()
}

export async function chooseApprover(page: Page, name: string): Promise<void> {
  await top(page).locator('.approver-row').tap()
  await dialogWith(page, '选择人员').getByText(name).tap()
}

/** Submits a form, and answers what it has sent. */
export async function submit(page: Page) {
  await tap(page, '提交')
  return sentBy(page, '/*sheet/add', () => button(dialogWith(page, '确定要提交'), '确认').tap())
}
