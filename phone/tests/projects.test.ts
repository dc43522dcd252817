import { existsSync, readFileSync } from 'node:fs'
import { Window } from 'happy-dom'
import { expect, inject, test } from 'vitest'
import { settings } from '@/config/settings'
import { folder, makePackage } from './setup'

/** Phones compare it with that of the installed package: 1.2.5 is 10205. */
const buildNumber = Number(settings.version.replace(/\.\d+/g, (part) => part.slice(1).padStart(2, '0')))

const read = (file: string) => readFileSync(`${folder}/${file}`, 'utf8')

function parse(file: string) {
  const parsed = new new Window().DOMParser().parseFromString(read(file).replace(/<!DOCTYPE.*?>/, ''), 'text/xml')
  expect(parsed.querySelector('parsererror')).toBeNull()
  return parsed
}

test.each([
  [{ VITE_SERVER_HOSTNAME: '' }, 'VITE_SERVER_HOSTNAME=app.example.com npm run phone'],
  [{ VITE_SERVER_HOSTNAME: 'a.cn', VITE_APP_ID: 'my-app' }, 'VITE_APP_ID'],
  [{ VITE_SERVER_HOSTNAME: 'a.cn', VITE_WEIXIN_APP_ID: 'wx1', VITE_WEIXIN_UNIVERSAL_LINK: '' }, 'UNIVERSAL_LINK'],
])('with %j the command stops and says why', async (given, reason) => {
  await expect(makePackage(given)).rejects.toMatchObject({ code: 1, stderr: expect.stringContaining(reason) })
})

test('the Android project has its name, version, permissions, queries and the entry for WeChat', () => {
  const manifest = parse('android/app/src/main/AndroidManifest.xml')
  const values = (selector: string, name = 'android:name') =>
    [...manifest.querySelectorAll(selector)].map((element) => element.getAttribute(name))
  const needed = ['CAMERA', 'RECORD_AUDIO', 'MODIFY_AUDIO_SETTINGS', 'ACCESS_FINE_LOCATION', 'REQUEST_INSTALL_PACKAGES']

  expect(values('manifest > uses-permission')).toEqual(
    expect.arrayContaining(needed.map((name) => `android.permission.${name}`)),
  )
  expect(values('manifest > queries data', 'android:scheme')).toEqual(['androidamap', 'baidumap'])
  expect(values('manifest > queries > package')).toEqual(['com.tencent.mm'])
  expect(values('application > activity')).toEqual(['.MainActivity', '.wxapi.WXEntryActivity'])
  expect(values('application', 'android:allowBackup')).toEqual(['false'])
  expect(values('application', 'android:dataExtractionRules')).toEqual(['@xml/data_extraction_rules'])
  const rules = parse('android/app/src/main/res/xml/data_extraction_rules.xml')
  for (const way of ['cloud-backup', 'device-transfer']) {
    const kept = [...rules.querySelectorAll(`${way} > exclude`)].map((rule) => rule.getAttribute('domain'))
    expect(kept).toEqual(expect.arrayContaining(['root', 'file', 'database', 'sharedpref', 'external']))
  }
  expect(read('android/app/src/main/java/cn/example/lifts/wxapi/WXEntryActivity.java')).toContain(
    'cn.example.lifts.wxapi',
  )
  expect(read('android/app/src/main/res/values/strings.xml')).toContain('"app_name">Quorvel<')
  expect(read('android/app/build.gradle')).toContain('applicationId "cn.example.lifts"')
  expect(read('android/app/build.gradle')).toContain(`versionName "${settings.version}"`)
  expect(read('android/app/build.gradle')).toContain(`versionCode ${buildNumber}\n`)
  expect(existsSync(`${folder}/android/app/src/main/res/drawable/splash.png`)).toBe(false)

  const config = JSON.parse(read('android/app/src/main/assets/capacitor.config.json'))
  expect(config.android.minWebViewVersion).toBe(58)
  expect(read('android/app/src/main/res/values/styles.xml')).not.toContain('DayNight')
  expect(config.plugins).toEqual({
    SystemBars: { style: 'LIGHT' },
    CapacitorWechat: { appId: 'wx0123456789abcdef', universalLink: 'https://links.example.cn/weixin/' },
  })
})

test('the iOS project explains each permission in Chinese, and has its schemes and entitlements', () => {
  const valueIn = (file: string, name: string) =>
    [...parse(file).querySelectorAll('key')].find((key) => key.textContent === name)?.nextElementSibling?.textContent
  const info = (name: string) => valueIn('ios/App/App/Info.plist', name)

  for (const use of ['Camera', 'Microphone', 'PhotoLibrary', 'PhotoLibraryAdd', 'LocationWhenInUse']) {
    expect(info(`NS${use}UsageDescription`)).toMatch(/^用于/)
  }
  expect(info('CFBundleDisplayName')).toBe('Quorvel')
  expect(info('LSApplicationQueriesSchemes')).toMatch(/iosamap\s+baidumap\s+weixin\s+weixinULAPI/)
  expect(info('CFBundleURLSchemes')).toContain('wx0123456789abcdef')
  const entitled = (name: string) => valueIn('ios/App/App/App.entitlements', `com.apple.developer.${name}`)
  expect(entitled('applesignin')).toContain('Default')
  expect(entitled('associated-domains')).toContain('applinks:links.example.cn')

  const project = read('ios/App/App.xcodeproj/project.pbxproj')
  expect(project).toContain('PRODUCT_BUNDLE_IDENTIFIER = cn.example.lifts;')
  expect(project).toContain(`MARKETING_VERSION = ${settings.version};`)
  expect(project).toContain(`CURRENT_PROJECT_VERSION = ${buildNumber};`)
  expect(project).toContain('CODE_SIGN_ENTITLEMENTS = App/App.entitlements;')
})

test('the iOS project packs a privacy manifest, and hands WeChat its universal link', () => {
  const reasons = parse('ios/App/App/PrivacyInfo.xcprivacy').documentElement.textContent
  expect(reasons).toMatch(/FileTimestamp\s+\w+\s+C617\.1[\s\S]*UserDefaults\s+\w+\s+CA92\.1/)
  const project = read('ios/App/App.xcodeproj/project.pbxproj')
  const [, packed, file] = /(\w{24}) \/\* PrivacyInfo.* = {isa = PBXBuildFile; fileRef = (\w{24})/.exec(project) ?? []
  expect(project).toMatch(new RegExp(`${file} .*PBXFileReference.*path = PrivacyInfo.xcprivacy`))
  expect(project).toMatch(new RegExp(`isa = PBXResourcesBuildPhase;[^}]*${packed}`))
  const ids = project.match(/^\t\t\w{24}(?= .*= {)/gm) ?? []
  expect(new Set(ids).size).toBe(ids.length)

  const plugin =
    'phone/node_modules/@capgo/capacitor-wechat/ios/Sources/CapacitorWechatPlugin/CapacitorWechatPlugin.swift'
  const [, awaited] = /Notification\.Name\(("\w+")\)/.exec(readFileSync(plugin, 'utf8')) ?? []
  expect(read('ios/App/App/SceneDelegate.swift')).toContain(`post(name: .init(${awaited})`)
})

test.each(['https://localhost', 'capacitor://localhost'])('the stand-in server lets %s call', async (origin) => {
  const headers = { origin, 'access-control-request-method': 'POST', 'access-control-request-headers': 'token' }
  const answer = await fetch(`${inject('origin')}/weixin/login/login`, { method: 'OPTIONS', headers })
  expect(answer.headers.get('access-control-allow-origin')).toBe(origin)
  expect(answer.headers.get('access-control-allow-headers')).toBe('token')
})
