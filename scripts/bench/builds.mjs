// The production builds that are measured, each beside a stand-in server of its own.
import { join } from 'node:path'
import vue from '@vitejs/plugin-vue'
import { build, preview } from 'vite'

/** Gives the measurements a way into the app. */
const wayIn = {
  name: 'bench-way-in',
  enforce: 'pre',
  transform: {
    filter: { id: /\/src\/app\/main\.ts$/ },
    handler: (code) => `${code}
      import { back, open } from '@/platform/shell'
      window.bench = { open: (url) => open({ url }), back }`,
  },
}

async function serve(name, config) {
  const outDir = join(process.cwd(), 'node_modules/.cache/bench', name)
  await build({ ...config, logLevel: 'error', build: { outDir, emptyOutDir: true } })
  const server = await preview({ build: { outDir }, preview: { port: 0 } })
  return server.resolvedUrls.local[0]
}

export const addresses = {
  app: await serve('app', { plugins: [wayIn] }),
  plain: await serve('plain', { configFile: false, root: 'scripts/bench/plain', plugins: [vue()] }),
}
