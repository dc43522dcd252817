import { existsSync, readFileSync } from 'node:fs'
import { Window } from 'happy-dom'
import { expect, inject, test } from 'vitest'
import { settings } from '@/config/settings'
import { folder, makePackage } from './setup'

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
  expect(read('android/app/src/main/java/cn/example/lifts/wxapi/WXEntryActivity.java')).toContain(
    'cn.example.lifts.wxapi',
  )
  expect(read('android/app/src/main/res/values/strings.xml')).toContain('"app_name">Quorvel<')
  expect(read('android/app/build.gradle')).toContain('applicationId "cn.example.lifts"')
  expect(read('android/app/build.gradle')).toContain(`versionName "${settings.version}"`)
  expect(existsSync(`${folder}/android/app/src/main/res/drawable/splash.png`)).toBe(false)

  const config = JSON.parse(read('android/app/src/main/assets/capacitor.config.json'))
  expect(config.android.minWebViewVersion).toBe(58)
  expect(config.plugins).toEqual({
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
  expect(project).toContain('CODE_SIGN_ENTITLEMENTS = App/App.entitlements;')
})

test.each(['https://localhost', 'capacitor://localhost'])('the stand-in server lets %s call', async (origin) => {
  const headers = { origin, 'access-control-request-method': 'POST', 'access-control-request-headers': 'token' }
  const answer = await fetch(`${inject('origin')}/weixin/login/login`, { method: 'OPTIONS', headers })
  expect(answer.headers.get('access-control-allow-origin')).toBe(origin)
  expect(answer.headers.get('access-control-allow-headers')).toBe('token')
})
