// Steps that the tests of all areas take.
import type { Fields } from '@server/request'
import type { Page, Route } from 'playwright-core'
import { expect } from 'vitest'
import { openApp, signIn, topPage } from './browser'

/** Signs in and opens an entry of the menu. Beside another phone it works on the same records. */
export async function openFromMenu(entry: string, mobile?: string, beside?: Page): Promise<Page> {
  const app = await openApp()
  if (beside) await app.context().addCookies(await beside.context().cookies())
  await signIn(app, mobile)
  await tap(app, '全部功能')
  await tap(app, entry)
  return app
}

export const tap = (app: Page, text: string) => topPage(app).getByText(text, { exact: true }).first().tap()
export const sees = (app: Page, text: string | RegExp) => topPage(app).getByText(text).first().waitFor()
export const goBack = (app: Page) => topPage(app).getByRole('button', { name: '返回' }).tap()

export const dialog = (app: Page, name: string | RegExp) => app.getByRole('dialog', { name, exact: true })

/** Taps a text in the dialog with this title. */
export function answer(app: Page, name: string | RegExp, text: string | RegExp = '确认'): Promise<void> {
  return dialog(app, name).getByText(text, { exact: true }).first().tap()
}

export async function chooseFile(app: Page, button: string, name: string): Promise<void> {
  const chooser = app.waitForEvent('filechooser')
  await tap(app, button)
  await (await chooser).setFiles({ name, mimeType: 'text/plain', buffer: Buffer.from('正文') })
}

/** Adds a picture to a grid. Where there is a choice, `source` answers it. */
export async function takePhoto(app: Page, source?: string): Promise<void> {
  const chooser = app.waitForEvent('filechooser')
  await tap(app, '添加图片')
  if (source) await app.getByText(source, { exact: true }).tap()
  await (await chooser).setFiles('public/static/imgs/marker.png')
}

/** What the call of this path sends that the step leads to. The browser shows the bodies of routed calls only. */
export async function sentBy(app: Page, path: string, step: () => Promise<unknown>): Promise<Fields> {
  let sent: Fields | undefined
  const note = (route: Route) => {
    sent = route.request().postDataJSON()
    return route.continue()
  }
  await app.route(`**${path}`, note, { times: 1 })
  await step()
  await expect.poll(() => sent, { timeout: 20_000 }).toBeDefined()
  return sent ?? {}
}
