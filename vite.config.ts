import { fileURLToPath } from 'node:url'
import { VantResolver } from '@vant/auto-import-resolver'
import legacy from '@vitejs/plugin-legacy'
import vue from '@vitejs/plugin-vue'
import Components from 'unplugin-vue-components/vite'
import { defineConfig } from 'vitest/config'
import { standInServer } from './server/plugin.ts'

const folder = (relative: string) => fileURLToPath(new URL(relative, import.meta.url))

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
    // Web views that are never updated get a second build with polyfills.
    legacy({ targets: ['chrome >= 58', 'ios >= 11'], modernTargets: ['chrome >= 87', 'ios >= 14'] }),
    standInServer(),
  ],
  resolve: { alias: { '@': folder('./src'), '@server': folder('./server') } },
  optimizeDeps: { include: ['vant/es'] },
  build: { cssTarget: 'chrome58' },
  server: { host: '127.0.0.1' },
  preview: { host: '127.0.0.1' },
  test: {
    projects: [
      {
        extends: true,
        test: {
          name: 'unit',
          include: ['src/**/*.test.ts', 'server/**/*.test.ts'],
          environment: 'happy-dom',
        },
      },
      {
        extends: true,
        test: {
          name: 'browser',
          include: ['tests/**/*.test.ts'],
          environment: 'node',
          globalSetup: 'tests/setup.ts',
          testTimeout: 30_000,
          hookTimeout: 60_000,
        },
      },
    ],
  },
})
