// What the commands need on the machine, installed when it is missing.
import { execSync } from 'node:child_process'
import { existsSync, statSync } from 'node:fs'
import { createRequire } from 'node:module'
import { delimiter, join } from 'node:path'

const run = (command, cwd) => execSync(command, { stdio: 'inherit', cwd })
const changed = (file) => statSync(file, { throwIfNoEntry: false })?.mtimeMs ?? 0

export function installPackages(folder = '.') {
  const isBehind = changed(join(folder, 'node_modules/.package-lock.json')) < changed(join(folder, 'package-lock.json'))
  if (isBehind) run('npm ci', folder)
}

function findProgram(names) {
  const folders = process.env.PATH.split(delimiter)
  return names.flatMap((name) => folders.map((folder) => join(folder, name))).find(existsSync)
}

/** By preference: the shell without a window needs a third of the computing time. */
const browsers = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome']
/** Where Macs and Windows keep it, out of the path. */
const usualPlaces = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  ...['ProgramFiles', 'ProgramFiles(x86)', 'LOCALAPPDATA'].map((name) =>
    join(process.env[name] ?? '', 'Google/Chrome/Application/chrome.exe'),
  ),
]
/** What the command of the message below brings */
const ownChromium = () => createRequire(import.meta.url)('playwright-core').chromium.executablePath()

const lookForChromium = () =>
  process.env.CHROMIUM_PATH ?? findProgram(browsers) ?? [...usualPlaces, ownChromium()].find(existsSync)

/** The full path of the browser that the tests drive. */
export function findChromium() {
  const path = lookForChromium()
  if (!path) throw new Error('This needs Chrome or Chromium. To get one: npx playwright-core install chromium')
  return path
}

/** The engine of every iPhone, with a screen for its window. */
export const hasWebKit = () => Boolean(findProgram(['WebKitWebDriver']) && findProgram(['Xvfb']))

const install = 'apt-get install --yes --no-install-recommends'
/** Only where Debian's packages can be installed without a question. */
const canInstall = () => process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')

export function installChromium() {
  // Older releases have the whole browser only.
  if (!lookForChromium() && canInstall())
    run(`apt-get update && (${install} chromium-headless-shell || ${install} chromium)`)
}

/** One test drives it, which is skipped without it. */
export function installWebKit() {
  if (!hasWebKit() && canInstall()) run(`apt-get update && ${install} webkit2gtk-driver xvfb || true`)
  if (!hasWebKit()) console.log('The back gesture of iPhones is not tested: that needs WebKitWebDriver and Xvfb.')
}
