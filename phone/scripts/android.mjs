// What the Android project has beyond Capacitor's template.
import { readdirSync, readFileSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import { editorOf } from './edit.mjs'

/**
 * The app explains them itself, in a notice before the first use. The file plugin asks for reading and writing together,
 * and fails where only one is named.
 */
const permissions = `
    <uses-permission android:name="android.permission.ACCESS_COARSE_LOCATION" />
    <uses-permission android:name="android.permission.ACCESS_FINE_LOCATION" />
    <uses-permission android:name="android.permission.CAMERA" />
    <uses-permission android:name="android.permission.RECORD_AUDIO" />
    <uses-permission android:name="android.permission.MODIFY_AUDIO_SETTINGS" />
    <uses-permission android:name="android.permission.REQUEST_INSTALL_PACKAGES" />
    <uses-permission android:name="android.permission.READ_EXTERNAL_STORAGE" android:maxSdkVersion="32" />
    <uses-permission android:name="android.permission.WRITE_EXTERNAL_STORAGE" android:maxSdkVersion="32" />
    <uses-permission android:name="android.permission.SCHEDULE_EXACT_ALARM" tools:node="remove" />`

const viewer = (scheme) =>
  `<intent><action android:name="android.intent.action.VIEW" /><data android:scheme="${scheme}" /></intent>`

const queries = `
    <queries>
        <package android:name="com.tencent.mm" />
        ${viewer('androidamap')}
        ${viewer('baidumap')}
        <intent><action android:name="android.media.action.IMAGE_CAPTURE" /></intent>
        <intent><action android:name="android.media.action.VIDEO_CAPTURE" /></intent>
    </queries>`

/** WeChat answers to an activity of this name. */
const weixinEntry = `
        <activity android:name=".wxapi.WXEntryActivity" android:exported="true" android:launchMode="singleTask"
            android:theme="@android:style/Theme.Translucent.NoTitleBar" />`

const splash = `<layer-list xmlns:android="http://schemas.android.com/apk/res/android">
    <item android:drawable="@android:color/white" />
    <item android:drawable="@mipmap/ic_launcher_foreground" android:gravity="center" android:width="96dp" android:height="96dp" />
</layer-list>`

/** Since Android 12 `allowBackup` stops only the cloud, and a new phone would be given the app's files. */
const domains = ['root', 'file', 'database', 'sharedpref', 'external']
const excluded = [...domains, ...domains.slice(0, 4).map((domain) => `device_${domain}`)]
  .map((domain) => `\n        <exclude domain="${domain}" path="." />`)
  .join('')
const extractionRules = `<?xml version="1.0" encoding="utf-8"?>
<data-extraction-rules>
    <cloud-backup>${excluded}
    </cloud-backup>
    <device-transfer>${excluded}
    </device-transfer>
</data-extraction-rules>
`

export function finishAndroid(folder, { appId, version, buildNumber, weixin }) {
  const { write, replace } = editorOf(folder)
  replace('build.gradle', 'versionCode 1', `versionCode ${buildNumber}`)
  replace('build.gradle', 'versionName "1.0"', `versionName "${version}"`)

  const manifest = 'src/main/AndroidManifest.xml'
  replace(manifest, '<manifest ', '$&xmlns:tools="http://schemas.android.com/tools" ')
  replace(manifest, '</manifest>', `${permissions}\n${queries}\n$&`)
  // A backup would carry the company's records to the user's cloud, or to a phone that nobody has signed in on.
  const noBackup = 'android:allowBackup="false" android:dataExtractionRules="@xml/data_extraction_rules"'
  const wins = 'tools:replace="android:allowBackup,android:dataExtractionRules"'
  replace(manifest, 'android:allowBackup="true"', `${noBackup} ${wins}`)
  write('src/main/res/xml/data_extraction_rules.xml', extractionRules)

  if (weixin) {
    replace(manifest, '</application>', `${weixinEntry}\n    $&`)
    write(
      `src/main/java/${appId.replaceAll('.', '/')}/wxapi/WXEntryActivity.java`,
      `package ${appId}.wxapi;\n\npublic class WXEntryActivity extends ee.forgr.plugin.capacitor_wechat.WechatResponseActivity {}\n`,
    )
    // The plugin keeps WeChat's library to itself, but the compiler needs it for that class.
    const plugin = readFileSync('phone/node_modules/@capgo/capacitor-wechat/android/build.gradle', 'utf8')
    const [library] = /com\.tencent\.mm\.opensdk:[\w-]+:[\d.]+/.exec(plugin)
    replace('build.gradle', "implementation project(':capacitor-android')", `$&\n    compileOnly "${library}"`)
  }

  // The pages are light on a dark phone too, and so is the strip behind the status bar.
  replace('src/main/res/values/styles.xml', 'Theme.AppCompat.DayNight', 'Theme.AppCompat.Light')

  const pictures = join(folder, 'src/main/res')
  for (const file of readdirSync(pictures, { recursive: true })) if (file.endsWith('.png')) rmSync(join(pictures, file))
  for (const name of ['ic_launcher', 'ic_launcher_round', 'ic_launcher_foreground']) {
    write(`src/main/res/mipmap-xxxhdpi/${name}.png`, readFileSync('phone/icon.png'))
  }
  write('src/main/res/drawable/splash.xml', splash)
}
