// Shows how fast the production build starts, beside a bare page of the same control kit. It judges nothing.
import { existsSync } from 'node:fs'
import { join } from 'node:path'
import { gzipSync } from 'node:zlib'
import { findChromium, installChromium, installPackages } from './machine.mjs'

installPackages()
installChromium()
// Else the first server started here turns the later builds into development builds.
process.env.NODE_ENV = 'production'
const { chromium } = await import('playwright-core')
const { build, preview, runnerImport } = await import('vite')

const signInPage = 'pages/index/login/index'
/** A list, a record and a form. */
const openedPages = ['/pages/basic/wygroup/index?', '/pages/basic/wygroup/info?id=1', '/pages/basic/wygroup/form?']
const rounds = 5

/** Gives the app exactly these pages, and this script a way in. One line stands in for a page that isn't written yet. */
const withPages = (paths) => ({
  name: 'bench-pages',
  enforce: 'pre',
  resolveId: (id) => (id.startsWith('/src/pages/') && !existsSync(`.${id}`) ? `\0${id}.js` : undefined),
  load: (id) => (id.startsWith('\0/src/pages/') ? `export default { render: () => '${id.slice(1)}' }` : undefined),
  transform(code, id) {
    const list = /\/shell\/(pageFiles|furtherPageFiles)\.ts$/.exec(id)?.[1]
    if (list) {
      const files = paths
        .filter((path) => path.startsWith('pages/index/') === (list === 'pageFiles'))
        .map((path) => `'/src/${path}.vue': async () => (await import('/src/${path}.vue')).default`)
      return code.replace(/import\.meta\.glob[^)]*\)/, `{ ${files} }`)
    }
    if (id.endsWith('/src/app/main.ts')) {
      return `${code}
        import * as shell from '@/platform/shell'
        import { useStaffStore } from '@/stores/staff'
        Object.assign(window, { shell, useStaffStore })`
    }
  },
})

async function serve(name, config) {
  const outDir = join(process.cwd(), 'node_modules/.cache/bench', name)
  await build({ ...config, logLevel: 'error', build: { outDir, emptyOutDir: true } })
  const server = await preview({ build: { outDir }, preview: { port: 0 } })
  return server.resolvedUrls.local[0]
}

const browser = await chromium.launch({ executablePath: findChromium() })

/** The first visit of a phone that is four times slower than this machine. */
async function visit(address, usable) {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true })
  const devTools = await page.context().newCDPSession(page)
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  const bodies = { script: [], stylesheet: [] }
  page.on('response', (response) => bodies[response.request().resourceType()]?.push(response.body()))
  await page.goto(address)
  const shown = await page.waitForFunction((selector) => document.querySelector(selector) && performance.now(), usable)
  const size = async (loaded) =>
    (await Promise.all(loaded)).reduce((sum, body) => sum + gzipSync(body).length / 1000, 0)
  return {
    page,
    ready: await shown.jsonValue(),
    script: await size(bodies.script),
    styles: await size(bodies.stylesheet),
  }
}

/** Milliseconds from the call to the first picture of the page. */
function open(page, url) {
  return page.evaluate(
    (url) =>
      new Promise((resolve) => {
        const start = performance.now()
        const success = () => requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - start)))
        window.shell.open({ url, success })
      }),
    url,
  )
}

const middle = (numbers) => numbers.toSorted((a, b) => a - b)[Math.floor(numbers.length / 2)]

const { pageTitles } = (await runnerImport('./src/config/pages.ts')).module
const paths = Object.keys(pageTitles)
const bareAddress = await serve('bare', { configFile: false, root: 'scripts/bare' })
const smallAddress = await serve('one-page', { plugins: [withPages([signInPage])] })
const address = await serve('all-pages', { plugins: [withPages(paths)] })

const times = { app: [], bare: [], firstOpening: [], opening: [] }
const small = await visit(smallAddress, '[type=submit]')
let app
let bare
for (let round = 0; round < rounds; round++) {
  bare = await visit(bareAddress, 'button')
  app = await visit(address, '[type=submit]')
  times.bare.push(bare.ready)
  times.app.push(app.ready)
  await app.page.evaluate(() =>
    window.useStaffStore().loginWithMobileAndPassword({ mobile: '13800000001', password: 'quorvel' }),
  )
  for (const url of openedPages) times.firstOpening.push(await open(app.page, url))
  for (const url of openedPages) times.opening.push(await open(app.page, `${url}&again`))
  await Promise.all([bare.page.close(), app.page.close()])
}

const row = (quorvel, barePage) => ({
  Quorvel: Math.round(quorvel),
  ...(barePage && { 'bare page': Math.round(barePage) }),
})
console.table({
  'script of the first load, kB (at most 90)': row(app.script, bare.script),
  [`the same with 1 page instead of ${paths.length}`]: row(small.script),
  'styles of the first load, kB (at most 35)': row(app.styles, bare.styles),
  'first usable page, ms': row(middle(times.app), middle(times.bare)),
  'opening a page, ms (at most 100)': row(middle(times.opening)),
  'the same when its files have to be fetched first': row(middle(times.firstOpening)),
})
process.exit()
