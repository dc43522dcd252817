// `npm run phone`: builds the app for the company's server and makes the Android and iOS projects around it, anew.
import { execFileSync } from 'node:child_process'
import { copyFileSync, mkdirSync, rmSync, writeFileSync } from 'node:fs'
import { join, resolve } from 'node:path'
import { installPackages } from '../../scripts/machine.mjs'

/** Below phone/, where the plugins are found. The tests name another one. */
const folder = process.argv[2] ?? 'phone/build'

installPackages()
const { build } = await import('vite')
const { readSettings } = await import('./settings.mjs')
const settings = readSettings()
installPackages('phone')
const { finishAndroid } = await import('./android.mjs')
const { finishIOS } = await import('./ios.mjs')

const config = {
  appId: settings.appId,
  appName: 'Quorvel',
  webDir: 'www',
  // It would write all calls of plugins, the storage among them, into the phone's log.
  loggingBehavior: 'none',
  server: { cleartext: settings.isPlainHTTP },
  android: { minWebViewVersion: 58, allowMixedContent: settings.isPlainHTTP },
  plugins: { SystemBars: { style: 'LIGHT' }, CapacitorWechat: settings.weixin },
}

/** Capacitor's tool needs a younger Node than the project does: it runs on the one in phone/. */
function capacitor(...command) {
  const [node, tool] = ['node/bin/node', '@capacitor/cli/bin/capacitor'].map((path) =>
    resolve('phone/node_modules', path),
  )
  execFileSync(node, [tool, ...command], { cwd: folder, stdio: ['ignore', 'inherit', 'inherit'] })
}

for (const part of ['www', 'android', 'ios']) rmSync(join(folder, part), { recursive: true, force: true })
mkdirSync(folder, { recursive: true })
console.log(`Building the app for ${settings.hostname} …`)
await build({ configFile: 'phone/vite.config.ts', logLevel: 'warn', build: { outDir: join(folder, 'www') } })

copyFileSync('phone/package.json', join(folder, 'package.json'))
writeFileSync(join(folder, 'capacitor.config.json'), JSON.stringify(config, null, 2))
capacitor('add', 'android')
finishAndroid(join(folder, 'android/app'), settings)
capacitor('add', 'ios')
finishIOS(join(folder, 'ios/App'), settings)

console.log(`
Quorvel ${settings.version} (${settings.appId})${settings.weixin ? '' : ', without WeChat: VITE_WEIXIN_APP_ID is not set'}
  Android Studio: File > Open, the folder ${folder}/android
  Xcode:          open ${folder}/ios/App/App.xcodeproj, and choose your team under Signing & Capabilities
Both are made anew each time. What is to last belongs in phone/scripts/.`)
