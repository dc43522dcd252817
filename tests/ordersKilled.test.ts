// All that can go wrong at an elevator, met at each moment at which work is only on the phone.
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Fault } from '@server/faults'
import { idOf } from '@server/ids'
import { type BrowserContext, chromium, type Page } from 'playwright-core'
import { expect, inject, onTestFinished, test } from 'vitest'
import type { OrderTypeId } from '@/api/order/records'
import { findChromium } from '../scripts/machine.mjs'
import { failCalls, phone, signIn, signInAgain, tapLikeAFinger, topPage as top } from './browser'
import {
  atTheElevator,
  openCamera,
  openOrder,
  orderOnServer,
  photo,
  section,
  side,
  startOrder,
  waitForHome,
} from './onSite'
import { button, decide, dialogWith, tickBox } from './steps'

/** A phone whose storage outlives its browser. */
async function lastingPhone() {
  const profile = await mkdtemp(join(tmpdir(), 'phone-'))
  const sandbox = { name: 'sandbox', value: crypto.randomUUID(), url: inject('origin') }
  let browser: BrowserContext | undefined
  onTestFinished(async () => {
    await browser?.close()
    await rm(profile, { recursive: true, maxRetries: 5 })
  })

  /** Ends the browser, if it runs, and starts the app in a new one. */
  return async function startApp(): Promise<Page> {
    const isFirstStart = !browser
    await browser?.close()
    browser = await chromium.launchPersistentContext(profile, {
      ...phone,
      ...atTheElevator,
      executablePath: findChromium(),
    })
    browser.setDefaultTimeout(30_000)
    await browser.addCookies([sandbox])
    await browser.clock.install()
    const app = await browser.newPage()
    await tapLikeAFinger(app)
    await app.goto('/', { timeout: 60_000 })
    await (isFirstStart ? signIn(app) : waitForHome(app))
    return app
  }
}

interface Mishap {
  /** Lets it come upon the next call of this path, which `act` sets off, and waits until the app has taken it in. */
  meet(app: Page, path: string, act: () => Promise<unknown>): Promise<void>
  endsTheApp?: boolean
  /** The phone keeps nothing, so the app says so and sends at once. */
  isFull?: boolean
  /** The server has done the work all the same. */
  arrives?: boolean
}

async function calling(app: Page, path: string, act: () => Promise<unknown>) {
  const [request] = await Promise.all([app.waitForRequest(`**${path}`), act()])
  return request
}

/** The toast of the moment before must not pass for this one's. */
async function toldOfFailure(app: Page): Promise<void> {
  await app.getByText(/操作(失败|成功)/).waitFor()
  await app.getByText('加载中').waitFor({ state: 'hidden' })
  await app.clock.fastForward(3000)
}

const serverFault =
  (fault: Fault, then: (app: Page) => Promise<unknown> = toldOfFailure): Mishap['meet'] =>
  async (app, path, act) => {
    await failCalls(app, path, fault)
    await calling(app, path, act)
    await then(app)
  }

const mishaps: Record<string, Mishap> = {
  'the network is gone': {
    async meet(app, _path, act) {
      await app.context().setOffline(true)
      await act()
      await app
        .getByText(/操作失败|待上传/)
        .last()
        .waitFor()
      await app.getByText('加载中').waitFor({ state: 'hidden' })
      await app.clock.fastForward(3000)
      await app.context().setOffline(false)
    },
  },
  'no answer comes': {
    async meet(app, path, act) {
      await app.route(`**${path}`, () => {}, { times: 1 })
      await calling(app, path, act)
      await app.clock.fastForward(61_000)
      await toldOfFailure(app)
    },
  },
  'the answer is lost': { meet: serverFault('answer lost'), arrives: true },
  'the token has expired': {
    meet: serverFault({ status: 400 }, (app) => signInAgain(app).then(() => waitForHome(app))),
  },
  'a gateway fails': { meet: serverFault({ status: 502 }) },
  'a hotspot answers with its own page': { meet: serverFault('web page') },
  'the storage is full': {
    isFull: true,
    arrives: true,
    async meet(app, path, act) {
      await app.evaluate(() => {
        const full = () => {
          throw new DOMException('Full', 'QuotaExceededError')
        }
        Storage.prototype.setItem = full
        IDBObjectStore.prototype.put = full
      })
      await (await (await calling(app, path, act)).response())?.finished()
    },
  },
  'the app is closed without warning': {
    endsTheApp: true,
    async meet(app, path, act) {
      await app.route(`**${path}`, () => {})
      await calling(app, path, act)
      // No handler of the page runs any more.
      const devTools = await app.context().newCDPSession(app)
      const crashed = app.waitForEvent('crash')
      void devTools.send('Page.crash').catch(() => {})
      await crashed
    },
  },
}

const video = { name: '试验.mp4', mimeType: 'video/mp4', buffer: Buffer.from('no player can read this') }
const calls = '/weixin/videru.maintain/'

test.for(Object.entries(mishaps))('nothing is lost when %s', async ([, mishap]) => {
  const startApp = await lastingPhone()
  let app = await startApp()
  const ids = {
    inspect: await startOrder(app, 'inspect', idOf('elevators', 1)),
    maintain: await startOrder(app, 'maintain', idOf('elevators', 1)),
  }
  const onServer = (typeId: keyof typeof ids) => orderOnServer(app, typeId, ids[typeId])

  async function show(typeId: OrderTypeId & keyof typeof ids): Promise<void> {
    const sheet = section(app, typeId === 'inspect' ? '巡查项目' : '保养项目')
    if (!(await sheet.isVisible())) await openOrder(app, 'work', typeId, ids[typeId])
    await sheet.waitFor()
  }

  async function meet(path: string, act: () => Promise<unknown>): Promise<void> {
    await mishap.meet(app, path, act)
    if (mishap.endsTheApp) app = await startApp()
  }

  // While ticks and notes wait
  await show('inspect')
  await tickBox(app, '制动器动作不可靠').tap()
  await top(app).getByText('[A15分] 制动器动作不可靠').tap()
  await meet('/weixin/videru.inspect/save', async () => {
    await top(app).getByLabel('问题说明').fill('单边不动作')
    if (mishap.isFull) await app.getByText('手机存储空间不足').first().waitFor()
  })

  // While a site photo is sent, and a video
  await show('maintain')
  await tickBox(app, '机房环境').tap()
  if (mishap.isFull) await top(app).getByRole('alert').getByText('手机存储空间不足').waitFor()
  const camera = await openCamera(app, button(side(app), '上传'))
  await meet(`${calls}uploadImage`, () => camera.setFiles(photo))
  await show('maintain')
  const recorder = await openCamera(app, button(top(app), '添加视频'), '拍摄')
  await meet(`${calls}uploadVideo`, () => recorder.setFiles(video))
  await show('maintain')
  await section(app, '视频').getByText('运行试验 (1)').waitFor()

  // During the end
  await button(top(app), '结束保养').tap()
  await dialogWith(app, '结束保养吗？').waitFor()
  await meet(`${calls}end`, () => button(dialogWith(app, '结束保养吗？'), '确认').tap())
  if (mishap.arrives) await button(top(app), '结束保养').waitFor({ state: 'hidden' })

  if (!mishap.endsTheApp) app = await startApp()
  await show('inspect')
  const defect = async () => (await onServer('inspect')).inspectitems?.item?.[0]?.staffs?.[0]?.info?.remark
  await expect.poll(defect, { timeout: 30_000 }).toBe('单边不动作')

  await show('maintain')
  expect(await tickBox(app, '机房环境').isChecked()).toBe(true)
  if (!mishap.isFull) {
    await button(side(app), '缓存上传').tap()
    await button(side(app), '上传').waitFor()
    await button(top(app), '上传缓存(1)').tap()
    await app.getByText(mishap.arrives ? '视频上传成功0个，重复1个！' : '视频上传成功1个！').waitFor()
  }
  if (!mishap.arrives) {
    await button(top(app), '结束保养').tap()
    await decide(app, '结束保养吗？')
    await button(top(app), '结束保养').waitFor({ state: 'hidden' })
  }

  const { endTime, maintainitems, configImage, configVideo } = await onServer('maintain')
  expect(endTime).toBeGreaterThan(0)
  expect(maintainitems?.item?.[0]?.mark).toMatchObject({ str: '已保养' })
  expect(configImage?.xc?.[0]?.before).toHaveLength(mishap.arrives && !mishap.isFull ? 2 : 1)
  expect(configVideo?.[0]?.videos).toHaveLength(1)
  expect(await app.evaluate(() => Object.keys(localStorage).join())).not.toMatch(/image_order_xc|order\/maintain/)
})
