/*
 * Visits the app's pages twice from the home page: first unslowed, to load their code, then
 * slowed, to time each against a model list. Memory is taken at the start, between the two rounds
 * and at the end. Since the code is already there in the second round, the growth over it shows
 * what closed pages leave behind.
 */
import { resolve } from 'node:path'
import { runnerImport } from 'vite'
import { home, newPhone, topPage, usualTime } from '../phone.mjs'

/** One takes some minutes. */
export const rounds = 1

const alias = { '@': resolve('src'), '@server': resolve('server') }
/**
 * Vite runs these TypeScript files directly, outside the measured builds, so the aliases are given
 * here.
 */
const load = async (file) => (await runnerImport(resolve(file), { resolve: { alias } })).module
const { addressOf, ways } = await load('tests/everyPage/ways.ts')
const { press } = await load('tests/everyPage/press.ts')
const { pageTitles } = await load('src/config/pages.ts')

const model = 'pages/basic/wygroup/index'
/** All but those that lead into the app */
const paths = Object.keys(pageTitles).filter((path) => !/^pages\/index\/(launch|update|login|index\/index)/.test(path))

/** Milliseconds from its address, or from the last tap on its opener, until the page shows its content */
async function open(phone, path) {
  const { page, pause } = phone
  // A page without an entry is opened by its own address, with no taps.
  const { opener, taps } = ways[path] ?? {}
  const shown = `${topPage}[data-page="${path}"]:not(:has([aria-label=加载中], [aria-busy=true]))`
  // Openers may have openers themselves. The whole chain is on the screen before this page's clock
  // starts, and their times are dropped.
  if (opener) await open(phone, opener)
  // Not awaited yet: the watch has to run while the taps below are made. Each click sets the clock
  // back, so the pauses between taps don't count. Listening in the capture phase starts the clock
  // before the page's own handlers work.
  const time = page.evaluate(
    async ([url, shown]) => {
      let start = performance.now()
      const restart = () => (start = performance.now())
      addEventListener('click', restart, true)
      // With an opener `url` is false, and the taps alone lead to the page.
      if (url) bench.open(url)
      const end = await whenShown(shown)
      removeEventListener('click', restart, true)
      return end - start
    },
    [!opener && addressOf(path), shown],
  )
  for (const tap of taps ?? []) {
    await pause(500)
    await press(page.locator(topPage), tap)
  }
  return time
}

async function visit(phone, path) {
  const time = await open(phone, path)
  await phone.pause(250)
  // A page may lie on top of several openers, so no fixed number of steps would do.
  await phone.page.evaluate(() => bench.back({ delta: Infinity }))
  await phone.pause(250)
  return time
}

/** Megabytes of the script's objects and texts. The rest of its memory is code, of which the engine makes more as it runs. */
async function dataSize(devTools) {
  const chunks = []
  // The snapshot arrives as pieces of text, which are valid JSON only once joined.
  const keep = ({ chunk }) => chunks.push(chunk)
  devTools.on('HeapProfiler.addHeapSnapshotChunk', keep)
  await devTools.send('HeapProfiler.takeHeapSnapshot')
  devTools.off('HeapProfiler.addHeapSnapshotChunk', keep)

  const { nodes, snapshot } = JSON.parse(chunks.join(''))
  const { node_fields: fields, node_types: types } = snapshot.meta
  let size = 0
  // `nodes` is one flat list of numbers, `fields.length` of them for each node. With seven fields
  // the second node starts at 7. The first number is the type, an index into `types[0]`.
  for (let start = 0; start < nodes.length; start += fields.length)
    if (!['code', 'native'].includes(types[0][nodes[start]])) size += nodes[start + fields.indexOf('self_size')]
  return size / 1e6
}

async function memory({ page, pause, devTools }) {
  await page.locator(home).first().waitFor()
  // Toasts and timers of the last page run out.
  await pause(5000)
  // Collected before the reading, and repeatedly, since one pass may leave things that only a
  // later one can free.
  for (let times = 0; times < 3; times++) await devTools.send('HeapProfiler.collectGarbage')
  const { usedSize } = await devTools.send('Runtime.getHeapUsage')
  const counters = await devTools.send('Memory.getDOMCounters')
  return { megabytes: usedSize / 1e6, ...counters, data: await dataSize(devTools) }
}

export default async function measure() {
  const phone = await newPhone()
  await phone.signIn()
  const atStart = await memory(phone)
  process.stdout.write(`${paths.length} pages are opened once for their files, whose code stays, and then timed\n`)
  await phone.slowDown(1)
  for (const path of paths) await visit(phone, path)
  const before = await memory(phone)

  await phone.slowDown(4)
  const modelTime = await usualTime(() => visit(phone, model))
  const times = []
  for (const path of paths) {
    const time = await visit(phone, path)
    // A single slow time may be chance. With a model of 100 ms, a page of 150 ms keeps its time,
    // while one of 230 ms is visited five times more and gets the middle.
    times.push([path, time > 2 * modelTime ? await usualTime(() => visit(phone, path)) : time])
    process.stdout.write(`${path} ${Math.round(times.at(-1)[1])} ms\n`)
  }
  const after = await memory(phone)
  times.sort((a, b) => b[1] - a[1])

  // The slowest page comes first and is shown even when it keeps within the limit.
  const slow = times.filter(([, time], place) => place === 0 || time > 2 * modelTime)
  return {
    'the model list among all pages, ms': [modelTime],
    ...Object.fromEntries(slow.map(([path, time]) => [`${path}, times the model (at most 2)`, [time / modelTime]])),
    'memory of the script on the home page, MB': [atStart.megabytes],
    [`the same with the code of ${paths.length} pages`]: [before.megabytes],
    'the same after all were opened and closed again': [after.megabytes],
    'of that growth, objects and texts, MB': [after.data - before.data],
    'elements that they left behind': [after.nodes - before.nodes],
    'listeners that they left behind': [after.jsEventListeners - before.jsEventListeners],
  }
}
