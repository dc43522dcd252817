// All that can go wrong at an elevator, met at each moment at which work is only on the phone.
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { setTimeout as sleep } from 'node:timers/promises'
import type { Fault } from '@server/faults'
import { idOf } from '@server/ids'
import { knownOrders } from '@server/orders/known'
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
import { button, decide, dialogWith, openAbove, tickBox } from './steps'

/** A phone whose storage outlives its browser. */
async function lastingPhone() {
  // The directory is made once per phone and given to each start, so what the app wrote into
  // localStorage or IndexedDB is there for the next browser. Two phones never share one.
  const profile = await mkdtemp(join(tmpdir(), 'phone-'))
  // One value for the whole phone, so that a restarted browser calls with the same cookie as the
  // one before it.
  const sandbox = { name: 'sandbox', value: crypto.randomUUID(), url: inject('origin') }
  let browser: BrowserContext | undefined
  // Runs after a failed test as well. The browser has to be closed first, since it holds files in
  // the profile open and would go on writing while they are removed. The retries cover files that
  // are let go a little late.
  onTestFinished(async () => {
    await browser?.close()
    await rm(profile, { recursive: true, maxRetries: 5 })
  })

  /** Ends the browser, if it runs, and starts the app in a new one. */
  return async function startApp(): Promise<Page> {
    // Has to be read before the launch below fills `browser`. From the second start on it is
    // false.
    const isFirstStart = !browser
    // Chromium lets only one process use a profile, so the old one must be gone before the next
    // launch.
    await browser?.close()
    browser = await chromium.launchPersistentContext(profile, {
      ...phone,
      ...atTheElevator,
      executablePath: findChromium(),
    })
    browser.setDefaultTimeout(30_000)
    await browser.addCookies([sandbox])
    // Installed before the page exists, so timers that the app sets while starting belong to this
    // clock too. The mishaps move it on with `fastForward`, and until then it runs at normal
    // speed.
    await browser.clock.install()
    const app = await browser.newPage()
    await tapLikeAFinger(app)
    await app.goto('/', { timeout: 60_000 })
    // The first start finds an empty profile and must sign in. A later one goes straight to
    // waiting for the home page, which also proves that the login has outlived the browser.
    await (isFirstStart ? signIn(app) : waitForHome(app))
    return app
  }
}

/**
 * A way to make a call go wrong, with flags for what follows from it. A missing flag means no: the
 * app goes on running, the phone keeps the work and the server has not got it. The tests choose
 * their expected counts, and the steps to be repeated, by these flags.
 */
interface Mishap {
  /** Lets it come upon the next call of this path, which `act` sets off, and waits until the app has taken it in. */
  meet(app: Page, path: string, act: () => Promise<unknown>): Promise<void>
  /**
   * The page given to `meet` is dead afterwards. The caller has to start the app again and use the
   * new page.
   */
  endsTheApp?: boolean
  /** The phone keeps nothing, so the app says so and sends at once. */
  isFull?: boolean
  /** The server has done the work all the same. */
  arrives?: boolean
}

/**
 * The wait is set up before `act` runs, as a request sent at once would otherwise be missed. It
 * returns when the request has been issued and `act` is done, not when an answer is there.
 */
async function calling(app: Page, path: string, act: () => Promise<unknown>) {
  const [request] = await Promise.all([app.waitForRequest(`**${path}`), act()])
  return request
}

/** A toast tells of it, or the tile of a photo. The toast of the moment before must not pass for this one's. */
async function toldOfFailure(app: Page): Promise<void> {
  await app
    .getByText(/操作(失败|成功)|待上传|点此重传/)
    .last()
    .waitFor()
  // A call still running could bring up its toast later, in the middle of the next moment, so the
  // loading texts must be gone before the clock moves on.
  await expect.poll(() => app.getByText(/加载中|上传中/).count()).toBe(0)
  await app.clock.fastForward(3000)
}

/**
 * Builds a `meet` from a fault and from the way the app shows that it has noticed. The fault is in
 * place before the action, so the call cannot slip through. An expired token ends in a new sign-in
 * instead of a toast, hence the second parameter.
 */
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
      // Cuts off the whole browser context, so the path does not matter. The network returns only
      // after the failure has been told, as an earlier return could let the call succeed.
      await app.context().setOffline(true)
      await act()
      await toldOfFailure(app)
      await app.context().setOffline(false)
    },
  },
  'no answer comes': {
    async meet(app, path, act) {
      // A handler that neither answers, aborts nor passes on leaves the request hanging. With
      // `times: 1` the next call of this path goes through again.
      await app.route(`**${path}`, () => {}, { times: 1 })
      await calling(app, path, act)
      // Moves the page's clock on by 61 seconds, so the app gives up waiting without the test
      // sitting through that time.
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
        // Replaced on the prototypes, so storage objects that the app already holds are hit as
        // well. This lasts as long as the document does: a restarted app can store again.
        Storage.prototype.setItem = full
        IDBObjectStore.prototype.put = full
      })
      // Waits for the whole body of the answer, because here the call succeeds and no failure is
      // told. `response()` gives null for a failed request, hence the `?.`.
      await (await (await calling(app, path, act)).response())?.finished()
    },
  },
  'the app is closed without warning': {
    endsTheApp: true,
    async meet(app, path, act) {
      // Without a limit on its use, so a repeated call hangs too, until the crash. Nothing on this
      // path reaches the server, and `arrives` stays unset.
      await app.route(`**${path}`, () => {})
      await calling(app, path, act)
      // No handler of the page runs any more.
      const devTools = await app.context().newCDPSession(app)
      const crashed = app.waitForEvent('crash')
      // The page dies while it handles this command, so an answer may never come or the call may
      // be rejected. It is therefore not awaited, and its error is swallowed lest it fail the run.
      // The crash event is what counts, and it is listened for beforehand.
      void devTools.send('Page.crash').catch(() => {})
      await crashed
    },
  },
}

const video = { name: '试验.mp4', mimeType: 'video/mp4', buffer: Buffer.from('no player can read this') }
const calls = '/weixin/videru.maintain/'

// Each mishap gets a test and a phone of its own, and strikes at six calls in turn: two saves of
// the inspection, a photo, a video, the end of the maintenance and a rectification. After that the
// work is finished with a working network and compared with what the server holds.
test.for(Object.entries(mishaps))('nothing is lost when %s', async ([, mishap]) => {
  const startApp = await lastingPhone()
  let app = await startApp()
  const ids = {
    inspect: await startOrder(app, 'inspect', idOf('elevators', 1)),
    maintain: await startOrder(app, 'maintain', idOf('elevators', 1)),
  }
  // Reads `app` when called, as do the other helpers here, so they work with the new page after a
  // restart.
  const onServer = (typeId: keyof typeof ids) => orderOnServer(app, typeId, ids[typeId])

  // Some mishaps leave the order open, others end at the home page. The order is opened only when
  // its sheet is not in sight, so the same call fits both.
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

  // While a photo of the defect is sent
  await show('inspect')
  const folded = top(app).getByRole('button', { name: '制动器动作不可靠', expanded: false })
  // The defect is folded after the order has been opened anew, but may still be open otherwise. A
  // tap on an open one would fold it and hide the button for the photo.
  if (await folded.isVisible()) await folded.tap()
  const finder = await openCamera(app, button(section(app, '巡查项目'), '添加图片'))
  await meet('/weixin/videru.inspect/save', () => finder.setFiles(photo))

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
  // One that has arrived without an answer shows beside the one that still waits.
  await section(app, '视频')
    .getByText(`运行试验 (${mishap.arrives && !mishap.isFull ? 2 : 1})`)
    .waitFor()

  // During the end
  await button(top(app), '结束保养').tap()
  await dialogWith(app, '结束保养吗？').waitFor()
  await meet(`${calls}end`, () => button(dialogWith(app, '结束保养吗？'), '确认').tap())
  // With a lost answer the order has ended on the server all the same, so the button must go. In
  // the other cases the end is repeated further down.
  if (mishap.arrives) await button(top(app), '结束保养').waitFor({ state: 'hidden' })

  // While a rectification is handed in
  const rectify = () =>
    openAbove(app, `/pages/order/info/actions/inspectChangeHistory?orderId=${knownOrders.badInspection}&typeId=submit`)
  const submit = () =>
    button(top(app), '提交')
      .tap()
      .then(() => decide(app, '确定要提交整改吗？'))
  const rectification = () => top(app).getByLabel('整改说明').first()
  await rectify()
  await rectification().fill('杂物已清走')
  await meet('/weixin/videru.inspect/submitChangeHistory', submit)

  // The crash has already led to a restart within `meet`. The other mishaps get theirs here, so
  // the text below can only come from storage or from the server, not from a page left open.
  if (!mishap.endsTheApp) app = await startApp()
  await rectify()
  if (mishap.arrives) await app.getByText('整改记录已更新').waitFor()
  else {
    // What did not arrive must stand in the field as it was typed, and can be handed in again.
    expect(await rectification().inputValue()).toBe('杂物已清走')
    await submit()
  }

  // The photo of a defect that nobody has unfolded goes with the end.
  await show('inspect')
  await button(top(app), '结束巡查').tap()
  await decide(app, '结束巡查吗？')
  await button(top(app), '结束巡查').waitFor({ state: 'hidden' })
  const [defect] = (await onServer('inspect')).inspectitems?.item ?? []
  // Arrays within `toMatchObject` must agree in length, so this also fails if the photo was stored
  // twice.
  expect(defect?.staffs?.[0]?.info).toMatchObject({ remark: '单边不动作', images: [expect.any(String)] })
  const rectified = await orderOnServer(app, 'inspect', knownOrders.badInspection)
  expect(Object.values(rectified.changeHistory?.at(-1)?.inspectitems ?? {})).toMatchObject([{ remark: '杂物已清走' }])

  await show('maintain')
  expect(await tickBox(app, '机房环境').isChecked()).toBe(true)
  // A full phone has kept neither the photo nor the video, so nothing is waiting to be sent.
  if (!mishap.isFull) {
    await button(side(app), '缓存上传').tap()
    await button(side(app), '上传').waitFor()
    await button(top(app), '上传缓存(1)').tap()
    // A video whose answer was lost is already on the server, so sending it again counts 0 as new
    // and 1 as repeated. In the other cases it is the first to arrive.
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
  // With a lost answer the photo arrived once, and the copy kept on the phone was sent again,
  // which makes 2. With full storage it arrived once and no copy was kept, which makes 1.
  // Otherwise only the later sending arrived, also 1. The repeated video is not stored twice, so
  // its count below stays at 1.
  expect(configImage?.xc?.[0]?.before).toHaveLength(mishap.arrives && !mishap.isFull ? 2 : 1)
  expect(configVideo?.[0]?.videos).toHaveLength(1)
  // Once everything has arrived, no entry for this work may remain on the phone.
  expect(await app.evaluate(() => Object.keys(localStorage).join())).not.toMatch(/image_order|pages\/order/)
})

test('an inspection in a pit without a network, where the app ends twice, is whole on the server', async () => {
  const startApp = await lastingPhone()
  let app = await startApp()
  const id = await startOrder(app, 'inspect', idOf('elevators', 1))

  /** With the network of the way down, which is gone once the order is open */
  async function goDown(): Promise<void> {
    // The route set below belongs to the page. Each restart therefore brings the network back, and
    // the order can be opened before the next cut.
    await openOrder(app, 'work', 'inspect', id)
    await section(app, '巡查项目').waitFor()
    // A phone holds the app itself. Here its parts are still to be fetched.
    await app.route('**/weixin/**', (route) => route.abort())
  }
  async function find(defect: string, words: string): Promise<void> {
    await tickBox(app, defect).tap()
    await button(top(app), new RegExp(defect)).last().tap()
    await top(app).getByLabel('问题说明').last().fill(words)
    await (await openCamera(app, button(section(app, '巡查项目'), '添加图片').last())).setFiles(photo)
    await app.getByText('点此重传').last().waitFor()
  }

  await goDown()
  await find('制动器动作不可靠', '单边不动作')
  await section(app, '巡查备注').getByRole('textbox').fill('底坑有积水')
  // Follows the typing at once and without a network, so the remark must already be stored by
  // then.
  app = await startApp()
  await goDown()
  await find('紧急报警装置失效', '无人应答')
  await (await openCamera(app, button(section(app, '现场照片'), '添加图片'))).setFiles([photo])
  await button(section(app, '现场照片'), '点此重传').waitFor()
  await (await openCamera(app, button(top(app), '添加视频').first(), '拍摄')).setFiles(video)
  await section(app, '视频').getByText('待上传').waitFor()

  await button(top(app), '结束巡查').tap()
  // The end is refused as long as files have not been sent.
  await app.getByText('有图片或文件上传失败').waitFor()

  app = await startApp()
  // No `goDown` this time, so calls get through. Only the video is sent by a button of its own;
  // the notes and photos must reach the server without one.
  await openOrder(app, 'work', 'inspect', id)
  await button(top(app), '上传缓存(1)').tap()
  await app.getByText('视频上传成功1个！').waitFor()
  await button(top(app), '结束巡查').tap()
  await decide(app, '结束巡查吗？')
  await button(top(app), '结束巡查').waitFor({ state: 'hidden' })

  const { inspectitems, image, logs, configVideo } = await orderOnServer(app, 'inspect', id)
  const found = inspectitems?.item?.flatMap(({ staffs }) =>
    staffs?.map(({ info }) => [info?.remark, info?.images?.length]),
  )
  expect(found).toEqual([
    ['单边不动作', 1],
    ['无人应答', 1],
  ])
  expect(Object.values(logs ?? {})).toMatchObject([{ remark: '底坑有积水' }])
  expect([image?.xcList?.length, configVideo?.[0]?.videos?.length]).toEqual([1, 1])
})

/**
 * These must be keys of `mishaps`. The compiler does not check it, so a misspelt name fails only
 * when its test runs.
 */
const atTheProof = [
  'the network is gone',
  'the answer is lost',
  'the token has expired',
  'the app is closed without warning',
]

test.for(atTheProof)('a forced proof of location outlasts its window, but not the work, when %s', async (name) => {
  const { meet, endsTheApp, arrives } = mishaps[name]!
  const startPhone = await lastingPhone()
  let availableTimeout = 5
  async function startApp(): Promise<Page> {
    const app = await startPhone()
    // The window has closed by the next start.
    const locationProof = { options: { maintain: true }, force: true, availableTimeout }
    // The object above has already taken the old value: the first start answers with 5, later ones
    // with 0.
    availableTimeout = 0
    await app.route('**/findClient', (route) => route.fulfill({ json: { code: 1, data: { locationProof } } }))
    return app
  }
  const report = (app: Page) =>
    button(top(app), '确认上报')
      .tap()
      .then(() => decide(app, '确定要上报吗？'))

  let app = await startApp()
  const id = await startOrder(app, 'maintain', idOf('elevators', 1))
  await openOrder(app, 'work', 'maintain', id)
  await (await openCamera(app, button(top(app), '添加图片'), null)).setFiles(photo)
  await meet(app, `${calls}uploadProof`, () => report(app))

  if (!arrives) {
    if (endsTheApp) app = await startApp()
    // Who is bound by the proof is known later than the order.
    await app.route('**/getList', (route) =>
      sleep(route.request().postDataJSON().target ? 500 : 0).then(() => route.fallback()),
    )
    // Without a network the app has stayed on the order. A new sign-in or a restart has led to the
    // home page, so the order must be opened again.
    if (name !== 'the network is gone') await openOrder(app, 'work', 'maintain', id)
    await top(app).getByText('未收到上报结果').waitFor()
    await button(top(app), '取消').tap()
    // Cancelling the report must leave the sheet usable.
    await tickBox(app, '机房环境').tap()

    app = await startApp()
    await openOrder(app, 'work', 'maintain', id)
    await top(app).getByText('00:00').waitFor()
    // The time has run out, yet the report is still accepted.
    await report(app)
  }
  await section(app, '保养项目').waitFor()
  const { logs } = await orderOnServer(app, 'maintain', id)
  // Exactly one photo, although it may have been sent twice.
  expect(Object.values(logs ?? {})[0]?.log?.[0]?.gps?.proof).toHaveLength(1)
  expect(await app.evaluate(() => Object.keys(localStorage).join())).not.toMatch(/image_order|order\/proof/)
})
