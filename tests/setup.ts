import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import { createServer } from 'vite'
import type { TestProject } from 'vitest/node'
import { findChromium } from '../scripts/machine.mjs'

declare module 'vitest' {
  interface ProvidedContext {
    origin: string
    browser: string
  }
}

/** One development server and one browser for all browser tests. Several runs may go on side by side. */
export default async function setup(project: TestProject): Promise<() => Promise<void>> {
  const cacheDir = await mkdtemp(join(tmpdir(), 'browser-tests-'))
  // Files that change during the run must not reload a page in mid-test.
  const server = await createServer({ cacheDir, logLevel: 'warn', server: { port: 0, hmr: false, watch: null } })
  await server.listen()
  const browser = await chromium.launchServer({ executablePath: findChromium() })

  project.provide('origin', new URL(server.resolvedUrls!.local[0]!).origin)
  project.provide('browser', browser.wsEndpoint())
  return async () => {
    await browser.close()
    await server.close()
    await rm(cacheDir, { recursive: true })
  }
}
