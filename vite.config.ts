import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { dirname } from 'node:path'
import { fileURLToPath } from 'node:url'
import { VantResolver } from '@vant/auto-import-resolver'
import legacy from '@vitejs/plugin-legacy'
import vue from '@vitejs/plugin-vue'
import Components from 'unplugin-vue-components/vite'
import type { Plugin } from 'vite'
import { defineConfig } from 'vitest/config'
import { chunkGroups } from './scripts/chunks.ts'
import { standInServer } from './server/plugin.ts'
import { pageTitles } from './src/config/pages.ts'
import { colorStyles } from './src/utils/enums/colors.ts'

const folder = (relative: string) => fileURLToPath(new URL(relative, import.meta.url))

const { version } = JSON.parse(readFileSync(folder('./package.json'), 'utf8'))

/** The browser tests make a quicker build of their own: see tests/setup.ts. */
const isShipped = !process.env.VITEST

/** Styles hold up the first screen, a font doesn't: the kit's icons become a file of their own. */
function iconFontFile(): Plugin {
  return {
    name: 'icon-font-file',
    enforce: 'pre',
    transform: {
      filter: { id: /vant\/lib\/index\.css$/ },
      handler(css) {
        const [sources, font] = /url\("?data:font\/woff2[^,]*,([^")]+)[^;}]*/.exec(css)!
        const file = folder('./node_modules/.cache/vant-icons.woff2')
        mkdirSync(dirname(file), { recursive: true })
        writeFileSync(file, font!, 'base64')
        return css.replace(sources, `url(${file}) format("woff2")`)
      },
    },
  }
}

/** The table of named colours becomes styles here, so that the first load needs no script for them. */
function namedColors(): Plugin {
  return {
    name: 'named-colors',
    enforce: 'pre',
    transform: { filter: { id: /src\/app\/styles\.css$/ }, handler: (css) => css + colorStyles() },
  }
}

/** A registered path without its file would fail only when somebody taps it. */
function allPages(): Plugin {
  return {
    name: 'all-pages',
    apply: 'build',
    buildStart() {
      const missing = Object.keys(pageTitles).filter((path) => !existsSync(folder(`./src/${path}.vue`)))
      if (missing.length) this.error(`Registered pages without a file: ${missing.join(', ')}`)
    },
  }
}

/** With either mistake a build would look right until a phone has it. */
function companySettings(): Plugin {
  return {
    name: 'company-settings',
    apply: 'build',
    configResolved({ env, logger }) {
      if (!/^[\w.-]*$/.test(env.VITE_SERVER_HOSTNAME ?? ''))
        throw new Error('VITE_SERVER_HOSTNAME is a name alone, without https:// or a port, like app.example.com')
      if (!env.VITE_MAP_TILES && isShipped) logger.warn('Maps will be grey: VITE_MAP_TILES is not set (see README.md).')
    },
  }
}

export default defineConfig({
  base: './',
  // Several development servers may run side by side, each with a folder of its own.
  cacheDir: process.env.VITE_CACHE_DIR ?? 'node_modules/.vite',
  plugins: [
    vue(),
    // Components and the kit's controls are used in templates without an import.
    Components({
      resolvers: [VantResolver({ importStyle: false })],
      dirs: ['src/components'],
      extensions: ['vue'],
      dts: 'src/components.d.ts',
    }),
    iconFontFile(),
    namedColors(),
    allPages(),
    companySettings(),
    // Web views older than Chrome 105 get a second build with polyfills.
    isShipped && legacy({ targets: ['chrome >= 58', 'ios >= 11'] }),
    standInServer(),
  ],
  define: { 'import.meta.env.VERSION': JSON.stringify(version) },
  resolve: { alias: { '@': folder('./src'), '@server': folder('./server') } },
  // Found late, a library would reload the page in the middle of work.
  optimizeDeps: { include: ['vant/es', 'cropperjs', 'dompurify', 'leaflet', 'chart.js', 'chartjs-plugin-datalabels'] },
  build: {
    cssTarget: ['chrome58', 'ios11'],
    rolldownOptions: { output: { codeSplitting: { groups: isShipped ? chunkGroups : [] } } },
  },
  // The legacy plugin translates no workers, so both halves of the build share these.
  worker: { rolldownOptions: { transform: { target: ['chrome58', 'ios11'] } } },
  server: { host: '127.0.0.1' },
  preview: { host: '127.0.0.1' },
  test: {
    // As long as a locator waits: the default of a second depends on the speed of the machine.
    expect: { poll: { timeout: 20_000 } },
    projects: [
      {
        extends: true,
        test: {
          name: 'unit',
          include: ['src/**/*.test.ts', 'server/**/*.test.ts'],
          environment: 'happy-dom',
          // Nothing fails by the clock: on a busy machine a first import alone takes seconds.
          testTimeout: 60_000,
        },
      },
      {
        extends: true,
        test: {
          name: 'browser',
          include: ['tests/**/*.test.ts'],
          environment: 'node',
          globalSetup: 'tests/setup.ts',
          // Tests wait for taps and slides most of the time, but each start of the app keeps two processors busy.
          maxWorkers: '75%',
          testTimeout: 240_000,
          hookTimeout: 60_000,
        },
      },
    ],
  },
})
