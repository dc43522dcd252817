/*
 * Starts orders at the server, swells their sheets to 300 items on the way to the page, and times
 * opening and ticking them. The maintenance is opened twice on one phone, with a video kept in
 * between, so the second opening finds its code loaded. Each `tick` works on the order opened just
 * before it.
 */
import { middle, newPhone, topPage } from '../phone.mjs'

const elevator = 'a70000000000000000000001'
const box = `${topPage} .part-row [role=checkbox]`

/** Opens a new order whose sheet has 300 items in 30 parts. */
async function openLongSheet(phone, typeId, sheet) {
  const { page } = phone
  // This request doesn't pass through the app's code, so it brings its own token. Its address is
  // derived from the page's, so the phone must have been started before.
  const started = await page.request.post(new URL(`/weixin/videru.${typeId}/start`, page.url()).href, {
    data: { id: elevator, gps: { lat: 30.2741, lng: 120.1302 } },
    headers: { token: 'a30000000000000000000001.bench' },
  })
  const { orderInfo } = (await started.json()).data
  // The first item is the pattern for all 300; only their ids and parts differ.
  const [first] = orderInfo[sheet].item
  orderInfo[sheet].item = Array.from({ length: 300 }, (_, place) => {
    // Ten items to a part: places 0 to 9 give part 1, place 299 gives part 30.
    const part = Math.floor(place / 10) + 1
    return { ...first, id: `item${place}`, part: { id: `part${part}`, str: `部位${part}` } }
  })
  // Set before the page opens, so that it receives the long sheet. At a second opening the newest
  // route wins, and with it the new order.
  await page.route(`**/videru.${typeId}/getInfo`, (route) => route.fulfill({ json: { code: 1, data: { orderInfo } } }))
  await page.route('**/videru.inspect/save', (route) => route.fulfill({ json: { code: 1 } }))
  const time = await phone.open(`/pages/order/info/work?typeId=${typeId}&orderId=${orderInfo.id}`, box)
  // The time ends at the first checkbox. The ticks need the whole sheet, so this waits for the
  // 300th, counted from 0.
  await page.locator(box).nth(299).waitFor({ state: 'attached' })
  return time
}

/** The usual time of a tick, and the most rows that one has changed. */
async function tick(phone) {
  await phone.page.evaluate(() => {
    window.changedRows = new Set()
    // A text node has no `closest`, so its parent is asked. A change outside the rows notes an
    // empty value, which is filtered out when the rows are counted.
    const note = ({ target }) => changedRows.add((target.closest ? target : target.parentElement)?.closest('.part-row'))
    const changes = { subtree: true, childList: true, attributes: true, characterData: true }
    new MutationObserver((records) => records.forEach(note)).observe(document.body, changes)
  })
  const times = []
  const rows = []
  for (const place of [1, 2, 3, 4, 5]) {
    // Places 1 to 5 become the third to the seventh child, a fresh row for each tick.
    const own = `${topPage} .part-row:nth-child(${place + 2}) [role=checkbox]`
    await phone.page.evaluate(() => changedRows.clear())
    times.push(await phone.tap(own, `${own}[aria-checked=true]`))
    rows.push(await phone.page.evaluate(() => [...changedRows].filter(Boolean).length))
  }
  return [middle(times), Math.max(...rows)]
}

/** Megabytes by which the script's memory grows while a video of 100 MB is kept and shown. */
async function keepVideo({ page, devTools }) {
  const used = async () => (await devTools.send('Runtime.getHeapUsage')).usedSize / 1e6
  await page.getByRole('button', { name: '添加视频' }).tap()
  // While someone listens for it, Playwright holds back the file chooser; the file is put into the
  // input by script instead.
  page.once('filechooser', () => {})
  await page.getByRole('button', { name: '拍摄', exact: true }).tap()
  // Without a link the video can't be sent, so it stays in the cache whose label is awaited below.
  await page.context().setOffline(true)
  const before = await used()
  await page.locator('input[type=file]').evaluate((input) => {
    // One blob of 1 MB stands in the file a hundred times, so the script itself fills only one
    // megabyte.
    const megabyte = new Blob([new Uint8Array(1e6)])
    const chosen = new DataTransfer()
    chosen.items.add(new File(Array(100).fill(megabyte), 'video.mp4', { type: 'video/mp4' }))
    input.files = chosen.files
    // Files set by script raise no event of their own.
    input.dispatchEvent(new Event('change'))
  })
  await page.getByText('上传缓存(1)').waitFor({ timeout: 60_000 })
  const grown = (await used()) - before
  await page.context().setOffline(false)
  return Math.max(0, grown)
}

export default async () => {
  const phone = await newPhone()
  await phone.signIn()
  const opening = await openLongSheet(phone, 'maintain', 'maintainitems')
  const [maintainTick, maintainRows] = await tick(phone)
  const memory = await keepVideo(phone)
  await phone.back()
  const reopening = await openLongSheet(phone, 'maintain', 'maintainitems')
  await phone.back()
  await openLongSheet(phone, 'inspect', 'inspectitems')
  const [inspectTick, inspectRows] = await tick(phone)
  return {
    'first opening of a maintenance of 300 items, with its calls, ms': [opening],
    'the same once its code is loaded, ms': [reopening],
    'a tick in it, ms (under 50)': [maintainTick],
    'a tick in an inspection of 30 parts, ms (under 50)': [inspectTick],
    'rows that a tick changes (1)': [Math.max(maintainRows, inspectRows)],
    'script memory for keeping a video of 100 MB, MB (as text: over 100)': [memory],
  }
}
