// Steps that the tests of all areas take.
import type { Fields } from '@server/request'
import type { FileChooser, Locator, Page, Route } from 'playwright-core'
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
export const goBack = (app: Page) => topPage(app).getByRole('button', { name: '返回' }).first().tap()

export const showTab = (app: Page, name: string) => topPage(app).getByRole('tab', { name }).tap()

export const button = (within: Page | Locator, name: string | RegExp) =>
  within.getByRole('button', { name, exact: true })
/** Of a form, by its label */
export const row = (within: Page | Locator, name: string) => within.getByRole('group', { name, exact: true })
/** Of a sheet or a movement of goods */
export const line = (app: Page, text: string) => topPage(app).locator('.line-card', { hasText: text })

/** Waits until the page whose path ends like this is on top. */
export const isAt = (app: Page, path: string) =>
  topPage(app)
    .and(app.locator(`[data-page$="${path}"]`))
    .waitFor()

/** Opens an address as a link would. */
export const openAbove = (app: Page, url: string) =>
  app.evaluate(`import('/src/platform/shell/index.ts').then(({ open }) => void open({ url: '${url}' }))`)

export const dialog = (app: Page, name: string | RegExp) => app.getByRole('dialog', { name, exact: true })

/** Taps a text in the dialog with this title. */
export function answer(app: Page, name: string | RegExp, text: string | RegExp = '确认'): Promise<void> {
  return dialog(app, name).getByText(text, { exact: true }).first().tap()
}

/** Fills a row of a form from the pick list with this title. */
export async function choose(app: Page, label: string, title: string, text: string | RegExp, within = topPage(app)) {
  await row(within, label).getByRole('button').tap()
  await answer(app, title, text)
  await dialog(app, title).waitFor({ state: 'hidden' })
}

/** Fills a row of a form from the page of a tree of types. */
export async function pickType(app: Page, within: Locator, label: string, type: string): Promise<void> {
  await row(within, label).getByRole('button').tap()
  await isAt(app, 'multiLevelSelect/index')
  await tap(app, type)
  await topPage(app).getByRole('dialog').getByRole('button', { name: '选择' }).tap()
  await row(within, label).getByText(type).waitFor()
}

/** Answers the phone's file chooser, which the step opens. */
export async function attach(app: Page, files: Parameters<FileChooser['setFiles']>[0], step: () => Promise<unknown>) {
  const chooser = app.waitForEvent('filechooser')
  await step()
  await (await chooser).setFiles(files)
}

export function chooseFile(app: Page, words: string, name: string): Promise<void> {
  return attach(app, { name, mimeType: 'text/plain', buffer: Buffer.from('正文') }, () => tap(app, words))
}

/** Adds a picture to a grid. Where there is a choice, `source` answers it. */
export function takePhoto(app: Page, source?: string): Promise<void> {
  return attach(app, 'public/static/imgs/marker.png', async () => {
    await tap(app, '添加图片')
    if (source) await app.getByText(source, { exact: true }).tap()
  })
}

/** Lays fields over what the server answers on this path. */
export async function amendAnswers(app: Page, path: string, change: (data: Fields) => object): Promise<void> {
  await app.route(`**${path}*`, async (route) => {
    const json = await (await route.fetch()).json()
    await route.fulfill({ json: { ...json, data: Object.assign(json.data, change(json.data)) } })
  })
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
