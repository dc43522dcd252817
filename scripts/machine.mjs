// What the commands need on the machine, installed when it is missing.
import { execSync } from 'node:child_process'
import { existsSync, statSync } from 'node:fs'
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
const lookForChromium = () => process.env.CHROMIUM_PATH ?? findProgram(browsers)

/** The full path of the browser that the tests drive. */
export function findChromium() {
  const path = lookForChromium()
  if (!path) throw new Error('This needs Chromium: install it, or give its path in CHROMIUM_PATH.')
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
