// What a technician does on the screens of an order.
import { readFile } from 'node:fs/promises'
import { idOf } from '@server/ids'
import type { Locator, Page } from 'playwright-core'
import type { OrderRecord, OrderTypeId } from '@/api/order/records'
import { topPage } from './browser'
import { button, openAbove } from './steps'

/** At 翠湖花园, as a satellite sees it */
export const atTheElevator = { geolocation: { latitude: 30.2764, longitude: 120.1255 }, permissions: ['geolocation'] }

export const photo = {
  name: '现场.png',
  mimeType: 'image/png',
  buffer: await readFile('public/static/imgs/marker.png'),
}

export const section = (app: Page, name: string) => topPage(app).getByRole('region', { name }).locator('visible=true')
/** Of an item's site photos */
export const side = (app: Page, name = '机房 - 维保前') => topPage(app).getByRole('cell', { name })

/** Taps what adds a photo or a video, and answers the chooser of the camera. */
export async function openCamera(app: Page, opener: Locator, source: '拍照' | '拍摄' | null = '拍照') {
  const chooser = app.waitForEvent('filechooser')
  await opener.tap()
  if (source) await button(app, source).tap()
  return chooser
}

/** Calls the server beside the app, as the manager or another member of staff. */
export async function callServer<Answer>(app: Page, path: string, data: object, member = 1): Promise<Answer> {
  const reply = await app.request.post(path, { data, headers: { token: `${idOf('staff', member)}.test` } })
  return (await reply.json()).data
}

export async function startOrder(app: Page, typeId: OrderTypeId, elevatorId: string, member = 1): Promise<string> {
  const request = { id: elevatorId, gps: { lat: 30.2741, lng: 120.1302 } }
  const path = `/weixin/videru.${typeId}/start`
  return (await callServer<{ orderInfo: OrderRecord }>(app, path, request, member)).orderInfo.id
}

export const orderOnServer = (app: Page, typeId: OrderTypeId, id: string) =>
  callServer<OrderRecord>(app, `/weixin/videru.${typeId}/getOrderInfo`, { id })

export const openOrder = (app: Page, mode: 'work' | 'view', typeId: OrderTypeId, orderId: string) =>
  openAbove(app, `/pages/order/info/${mode}?typeId=${typeId}&orderId=${orderId}`)

export const waitForHome = (app: Page) => button(topPage(app), '扫一扫').waitFor()
