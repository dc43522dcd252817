// Steps that the tests of all areas take.
import type { Fields } from '@server/request'
import type { FileChooser, Locator, Page, Request, Route } from 'playwright-core'
import { expect } from 'vitest'
import type { PagePath } from '@/config/pages'
import { openApp, signIn, topPage } from './browser'

/** Signs in and opens an entry of the menu. Beside another phone it works on the same records. */
export async function openFromMenu(entry: string, mobile?: string, beside?: Page): Promise<Page> {
  const app = await openApp()
  if (beside) await app.context().addCookies(await beside.context().cookies())
  await signIn(app, mobile)
  await openMenuEntry(app, entry)
  return app
}

/** From the home page */
export async function openMenuEntry(app: Page, entry: string): Promise<void> {
  await tap(app, '全部功能')
  await tap(app, entry)
}

export const tap = (app: Page, text: string) => topPage(app).getByText(text, { exact: true }).first().tap()
export const sees = (app: Page, text: string | RegExp) => topPage(app).getByText(text).first().waitFor()
export const goBack = (app: Page) => topPage(app).getByRole('button', { name: '返回' }).first().tap()

/** A finger lands where the element is, whatever lies above it there, such as the mask of a running call. */
export async function touch(app: Page, target: Locator): Promise<void> {
  const { x, y, width, height } = (await target.boundingBox())!
  await app.touchscreen.tap(x + width / 2, y + height / 2)
}

export const showTab = (app: Page, name: string) => topPage(app).getByRole('tab', { name }).tap()

export const waitForTitle = (app: Page, title: string) =>
  topPage(app).locator('h1').getByText(title, { exact: true }).waitFor()

const icons = '[\\s\ue000-\uf8ff]*'
const whole = (text: string) => new RegExp(`^${icons}${text.replace(/[$()*+.?[\\\]^{|}]/g, '\\$&')}${icons}$`)

/** By its whole text, whatever icon stands beside it */
export const button = (within: Page | Locator, name: string | RegExp) =>
  within.getByRole('button', { name: typeof name === 'string' ? whole(name) : name })
export const tickBox = (app: Page, name: string) => topPage(app).getByRole('checkbox', { name })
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

/** Opens a page as an opener that sets it up would. */
export const openSetUp = (app: Page, path: PagePath, query: object, data: object) =>
  app.evaluate(`import('/src/utils/helpers/openPage.ts').then(({ openPage }) =>
    void openPage(...${JSON.stringify([path, query, { emits: [{ name: 'initialize', data }] }])}))`)

/** By its title */
export const dialog = (app: Page, name: string | RegExp) => app.getByRole('dialog', { name, exact: true })
/** By any text in it */
export const dialogWith = (app: Page, text: string | RegExp) => app.getByRole('dialog').filter({ hasText: text })

/** Ends the dialog that holds this text by one of its buttons, and waits until it has gone. */
export async function decide(app: Page, text: string, choice = '确认'): Promise<void> {
  await button(dialogWith(app, text), choice).tap()
  await dialogWith(app, text).waitFor({ state: 'hidden' })
}

/** Taps a text in the dialog with this title. */
export function answer(app: Page, name: string | RegExp, text: string | RegExp = '确认'): Promise<void> {
  return dialog(app, name).getByText(text, { exact: true }).first().tap()
}

/** One that is so large that the phone needs a while to make it smaller. */
export async function slowPhoto(app: Page) {
  const wide = await app.evaluate<string>(`{
    const canvas = Object.assign(document.createElement('canvas'), { width: 2000, height: 20 })
    const { toBlob } = HTMLCanvasElement.prototype
    HTMLCanvasElement.prototype.toBlob = function (...given) {
      setTimeout(() => toBlob.apply(this, given), 1500)
    }
    canvas.toDataURL('image/jpeg').split(',')[1]
  }`)
  return { name: '机房.jpg', mimeType: 'image/jpeg', buffer: Buffer.from(wide, 'base64') }
}

/** Takes an action of the row with this text, which a swipe uncovers. */
export async function swipeTo(app: Page, action: string, text: string): Promise<void> {
  const entry = topPage(app).locator('.van-swipe-cell', { hasText: text })
  await entry.hover()
  await app.mouse.down()
  await app.mouse.move(40, (await entry.boundingBox())!.y + 40)
  await app.mouse.up()
  await entry.getByText(action).tap()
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

/** Keeps the next call of this path, which the step leads to, from the server. What it answers lets the call go. */
export async function holdBack(app: Page, path: string, step: () => Promise<unknown>) {
  const held: Route[] = []
  // This route stays: when the last one ends, the browser lets go of all that was held.
  await app.route(`**${path}`, (route) => (held.length === 0 ? held.push(route) : route.fallback()))
  await step()
  await expect.poll(() => held.length).toBe(1)
  return async function letGo(): Promise<void> {
    await held[0]!.continue()
    await held[0]!.request().response()
  }
}

/** Cuts the next calls of a path that carry this word, as a dead spot does. */
export async function cutCalls(app: Page, path: string, word: string, times = 1): Promise<void> {
  let left = times
  await app.route(`**${path}`, (route) => {
    if (left === 0 || !route.request().postData()?.includes(`"${word}"`)) return route.fallback()
    left -= 1
    return route.abort()
  })
}

/** Cuts the next questions for what the user may do. */
export const loseRights = (app: Page, times?: number) => cutCalls(app, '/common/getList', 'target', times)

/**
 * What the call of this path sends that the step leads to. It waits for the answer, for until then a form takes no
 * second tap. The browser shows the bodies of routed calls only.
 */
export async function sentBy(app: Page, path: string, step: () => Promise<unknown>): Promise<Fields> {
  const sent: Request[] = []
  const note = (route: Route) => {
    sent.push(route.request())
    return route.continue()
  }
  await app.route(`**${path}`, note, { times: 1 })
  await step()
  await expect.poll(() => sent.length).toBe(1)
  await sent[0]!.response()
  return sent[0]!.postDataJSON()
}

/** Waits until there are such rows, and each of them holds the text. */
export function allRead(rows: Locator, text: string): Promise<void> {
  const others = async () => {
    const texts = await rows.allInnerTexts()
    return texts.length ? texts.filter((one) => !one.includes(text)) : 'no rows'
  }
  return expect.poll(others).toEqual([])
}

/** A dot at 200, 300, and two lines down from 50, 100 and from 100, 100 */
export async function drawSignature(app: Page): Promise<void> {
  const paper = app.getByRole('dialog').locator('canvas')
  await paper.click({ position: { x: 200, y: 300 } })
  const { x, y } = (await paper.boundingBox())!
  for (const left of [50, 100]) {
    await app.mouse.move(x + left, y + 100)
    await app.mouse.down()
    await app.mouse.move(x + left, y + 200, { steps: 5 })
    await app.mouse.up()
  }
}
