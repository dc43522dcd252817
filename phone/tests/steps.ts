import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { signIn } from '../../tests/browser'
import { waitForHome } from '../../tests/onSite'
import { tap } from '../../tests/steps'
import type { Phone } from './native'

export const soon = <Value>(read: () => Value) => expect.poll(read, { timeout: 20_000 })
export const told = (app: Page, text: string) => app.getByText(text, { exact: true }).waitFor()

export async function signedIn(phone: Phone): Promise<Page> {
  const app = await phone.start()
  await signIn(app)
  await waitForHome(app)
  return app
}

export async function openMenu(app: Page, entry: string): Promise<void> {
  await tap(app, '全部功能')
  await tap(app, entry)
}
