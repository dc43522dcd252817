// What the commands need on the machine, installed when it is missing.
import { execSync } from 'node:child_process'
import { existsSync, statSync } from 'node:fs'
import { delimiter, join } from 'node:path'

const run = (command) => execSync(command, { stdio: 'inherit' })
const changed = (file) => statSync(file, { throwIfNoEntry: false })?.mtimeMs ?? 0

export function installPackages() {
  if (changed('node_modules/.package-lock.json') < changed('package-lock.json')) run('npm ci')
}

/** The full path of the browser that the tests drive. */
export function findChromium() {
  const folders = process.env.PATH.split(delimiter)
  const places = ['chromium', 'chromium-browser', 'google-chrome'].flatMap((name) =>
    folders.map((folder) => join(folder, name)),
  )
  return process.env.CHROMIUM_PATH ?? places.find(existsSync)
}

export function installChromium() {
  if (findChromium()) return
  const isRoot = process.getuid?.() === 0
  if (!isRoot || !existsSync('/usr/bin/apt-get')) {
    throw new Error('The browser tests need Chromium: install it, or give its path in CHROMIUM_PATH.')
  }
  run('apt-get update && apt-get install --yes --no-install-recommends chromium')
}
