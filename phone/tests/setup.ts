import { execFile } from 'node:child_process'
import { promisify } from 'node:util'
import { chromium } from 'playwright-core'
import { preview } from 'vite'
import type { TestProject } from 'vitest/node'
import { findChromium } from '../../scripts/machine.mjs'

export const folder = 'phone/.cache'
export const hostname = 'server.test'

const settings = {
  VITE_SERVER_HOSTNAME: hostname,
  VITE_SERVER_PROTOCOL: 'http',
  VITE_SERVER_PORT: '80',
  VITE_APP_ID: 'cn.example.lifts',
  VITE_WEIXIN_APP_ID: 'wx0123456789abcdef',
  VITE_WEIXIN_UNIVERSAL_LINK: 'https://links.example.cn/weixin/',
}

/** `npm run phone` as a user gives it, into a folder of the tests. */
export function makePackage(given: Record<string, string>) {
  const { VITEST, NODE_ENV, ...env } = process.env
  return promisify(execFile)(process.execPath, ['phone/scripts/make.mjs', folder], { env: { ...env, ...given } })
}

/**
 * Serves the very files that went into the Android project. As on a phone, the app and the company's server have
 * different origins. With KEEP_PACKAGE=1 the package of the last run is used again.
 */
export default async function setup(project: TestProject): Promise<() => Promise<void>> {
  if (!process.env.KEEP_PACKAGE) await makePackage(settings)
  const server = await preview({
    build: { outDir: `${folder}/android/app/src/main/assets/public` },
    preview: { port: 0, allowedHosts: [hostname] },
  })
  const { origin, host } = new URL(server.resolvedUrls!.local[0]!)
  const browser = await chromium.launchServer({
    executablePath: findChromium(),
    args: [`--host-resolver-rules=MAP localhost ${host}, MAP ${hostname} ${host}`],
  })

  project.provide('origin', origin)
  project.provide('browser', browser.wsEndpoint())
  return async () => {
    await browser.close()
    await server.close()
  }
}
