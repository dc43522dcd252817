import { readdirSync, readFileSync } from 'node:fs'
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join, relative } from 'node:path'
import { chromium } from 'playwright-core'
import { build, type InlineConfig, preview, type Rolldown } from 'vite'
import type { TestProject } from 'vitest/node'
import { findChromium } from '../scripts/machine.mjs'

declare module 'vitest' {
  interface ProvidedContext {
    origin: string
    browser: string
  }
}

/** The modules that tests reach into from within the page, by importing their path in the project. */
function reachedModules(): string[] {
  const tests = readdirSync('tests', { recursive: true, encoding: 'utf8' }).filter((file) => file.endsWith('.ts'))
  const imports = tests.flatMap((file) => [
    ...readFileSync(join('tests', file), 'utf8').matchAll(/'\/(src\/\S+\.ts)'/g),
  ])
  return [...new Set(imports.map(([, path]) => path!))]
}

/** A file that stands for one module keeps its path, so that a test can import it or hold it back. */
function fileName({ facadeModuleId }: Rolldown.PreRenderedChunk): string {
  const path = relative('.', facadeModuleId ?? '.').replaceAll('\\', '/')
  return /^src\/.*\.(ts|vue)$/.test(path) ? path : 'assets/[name]-[hash].js'
}

/**
 * The app as in development, but bundled: every test starts it with an empty cache, and hundreds of single modules
 * would take longer than the test itself.
 */
function testBuild(outDir: string): InlineConfig {
  const rolldownOptions: Rolldown.RolldownOptions = {
    input: ['index.html', 'kit.html', ...reachedModules()],
    preserveEntrySignatures: 'allow-extension',
    output: { entryFileNames: fileName, chunkFileNames: fileName },
  }
  return {
    base: '/',
    mode: 'development',
    logLevel: 'error',
    build: { outDir, minify: false, reportCompressedSize: false, rolldownOptions },
    preview: { port: 0 },
    plugins: [
      {
        name: 'sources-are-scripts',
        configurePreviewServer({ middlewares }) {
          middlewares.use('/src', (_request, response, next) => {
            response.setHeader('content-type', 'text/javascript')
            next()
          })
        },
      },
    ],
  }
}

/** One server and one browser for all browser tests. Several runs may go on side by side. */
export default async function setup(project: TestProject): Promise<() => Promise<void>> {
  const outDir = await mkdtemp(join(tmpdir(), 'browser-tests-'))
  await build(testBuild(outDir))
  const server = await preview(testBuild(outDir))
  const browser = await chromium.launchServer({ executablePath: findChromium() })

  project.provide('origin', new URL(server.resolvedUrls!.local[0]!).origin)
  project.provide('browser', browser.wsEndpoint())
  return async () => {
    await browser.close()
    await server.close()
    await rm(outDir, { recursive: true })
  }
}
