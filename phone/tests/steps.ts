import type { Page } from 'playwright-core'
import { signIn } from '../../tests/browser'
import { waitForHome } from '../../tests/onSite'
import type { Phone } from './native'

export const told = (app: Page, text: string) => app.getByText(text, { exact: true }).waitFor()

export async function signedIn(phone: Phone): Promise<Page> {
  const app = await phone.start()
  await signIn(app)
  await waitForHome(app)
  return app
}
