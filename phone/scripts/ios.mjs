// What the iOS project has beyond Capacitor's template.
import { readFileSync } from 'node:fs'
import plist from 'plist'
import { editorOf } from './edit.mjs'

const position = '用于考勤、维修保养上传位置信息'

const explanations = {
  NSLocationWhenInUseUsageDescription: position,
  NSLocationAlwaysAndWhenInUseUsageDescription: position,
  NSCameraUsageDescription: '用于扫码，考勤、审批、维修保养拍照上传',
  NSMicrophoneUsageDescription: '用于工作日志上传、播放录音，语音提问和拍摄视频',
  NSPhotoLibraryUsageDescription: '用于从相册选择照片和视频上传',
  NSPhotoLibraryAddUsageDescription: '用于将图片保存到相册',
}

/** The App Store asks why the plugins read the times of files and the app's settings: both are the app's own. */
const reasons = { FileTimestamp: 'C617.1', UserDefaults: 'CA92.1' }

const privacy = {
  NSPrivacyTracking: false,
  NSPrivacyAccessedAPITypes: Object.entries(reasons).map(([category, reason]) => ({
    NSPrivacyAccessedAPIType: `NSPrivacyAccessedAPICategory${category}`,
    NSPrivacyAccessedAPITypeReasons: [reason],
  })),
}

/** Xcode packs what four lines of the project name. They are those of config.xml, with ids of their own. */
const withPrivacyFile = (project) =>
  project.replace(/^.*config\.xml.*\n/gm, (line) => {
    return line + line.replaceAll('config.xml', 'PrivacyInfo.xcprivacy').replace(/\b\w{4}(?=[\dA-F]{20}\b)/g, 'AAAA')
  })

export function finishIOS(folder, { version, buildNumber, weixin, hostname, isPlainHTTP }) {
  const { read, write, replace } = editorOf(folder)
  const project = 'App.xcodeproj/project.pbxproj'
  replace(project, 'MARKETING_VERSION = 1.0;', `MARKETING_VERSION = ${version};`)
  replace(project, 'CURRENT_PROJECT_VERSION = 1;', `CURRENT_PROJECT_VERSION = ${buildNumber};`)
  replace(project, 'CODE_SIGN_STYLE = Automatic;', '$&\n\t\t\t\tCODE_SIGN_ENTITLEMENTS = App/App.entitlements;')
  write(project, withPrivacyFile(read(project)))
  write('App/PrivacyInfo.xcprivacy', plist.build(privacy))

  const info = {
    ...plist.parse(read('App/Info.plist')),
    ...explanations,
    CFBundleDevelopmentRegion: 'zh_CN',
    UIUserInterfaceStyle: 'Light',
    LSApplicationQueriesSchemes: ['iosamap', 'baidumap', 'weixin', 'weixinULAPI', 'weixinURLParamsAPI'],
  }
  const entitlements = { 'com.apple.developer.applesignin': ['Default'] }
  if (weixin) {
    info.CFBundleURLTypes = [
      { CFBundleTypeRole: 'Editor', CFBundleURLName: 'weixin', CFBundleURLSchemes: [weixin.appId] },
    ]
    entitlements['com.apple.developer.associated-domains'] = [`applinks:${new URL(weixin.universalLink).host}`]
  }
  if (isPlainHTTP) {
    info.NSAppTransportSecurity = { NSExceptionDomains: { [hostname]: { NSExceptionAllowsInsecureHTTPLoads: true } } }
  }
  write('App/Info.plist', plist.build(info))
  write('App/App.entitlements', plist.build(entitlements))

  // The swipe from the edge is the back key of iOS. The page shell hears it as a step in the history.
  const swipe = '(window?.rootViewController as? CAPBridgeViewController)?.webView?.allowsBackForwardNavigationGestures'
  replace('App/SceneDelegate.swift', 'window?.makeKeyAndVisible()', `$&\n        ${swipe} = true`)

  // WeChat answers by the universal link. Its plugin waits for that under a name which Capacitor doesn't send.
  const tellWeixin =
    'NotificationCenter.default.post(name: .init("capacitorContinueUserActivity"), object: ["userActivity": userActivity])'
  replace('App/SceneDelegate.swift', 'scene(scene, continue: userActivity)', `$&\n        ${tellWeixin}`)

  write('App/Assets.xcassets/AppIcon.appiconset/AppIcon-512@2x.png', readFileSync('phone/icon.png'))
  for (const scale of ['', '-1', '-2']) {
    write(`App/Assets.xcassets/Splash.imageset/splash-2732x2732${scale}.png`, readFileSync('phone/splash.png'))
  }
}
