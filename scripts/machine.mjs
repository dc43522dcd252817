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

/** By preference: the shell without a window needs a third of the computing time. */
const browsers = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome']

function lookForChromium() {
  const folders = process.env.PATH.split(delimiter)
  const places = browsers.flatMap((name) => folders.map((folder) => join(folder, name)))
  return process.env.CHROMIUM_PATH ?? places.find(existsSync)
}

/** The full path of the browser that the tests drive. */
export function findChromium() {
  const path = lookForChromium()
  if (!path) throw new Error('This needs Chromium: install it, or give its path in CHROMIUM_PATH.')
  return path
}

/** Only where Debian's packages can be installed without a question. */
export function installChromium() {
  if (lookForChromium() || process.getuid?.() !== 0 || !existsSync('/usr/bin/apt-get')) return
  const install = 'apt-get install --yes --no-install-recommends'
  // Older releases have the whole browser only.
  run(`apt-get update && (${install} chromium-headless-shell || ${install} chromium)`)
}
