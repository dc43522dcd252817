// @vitest-environment happy-dom
// What no tap in the tested package leads to, behind Android's bridge script.
import { readFileSync } from 'node:fs'
import { expect, test, vi } from 'vitest'
import { camera } from '@/platform/camera'
import { nativeToast, shown } from '@/platform/feedback'
import { makeTempPath, nameOfPath } from '@/platform/files'
import { foreignPages } from '@/platform/foreignPages'
import { keptFiles } from '@/platform/keptFiles'
import { network } from '@/platform/network'
import { push } from '@/platform/push'
import { sharing } from '@/platform/sharing'
import { openPages, relaunch } from '@/platform/shell'
import { speech } from '@/platform/speech'
import { getStorage, setStorage } from '@/platform/storage'
import { androidEngine, pluginName } from '@/services/TTS/android'
import { iosEngine } from '@/services/TTS/ios'
import { addresses, outcomeOf } from '@/utils/helpers/url.cases'
import { pluginHeaders } from './plugins'

/**
 * Shared by all the tests and emptied by just one of them, so a test may find calls of those
 * before it.
 */
const calls: { name: string; callbackId: string; options: Record<string, unknown> }[] = []
/** By "Plugin.method". Null stands for no answer, and what isn't named succeeds. */
const outcomes: Record<string, { data: object } | { error: object } | null> = {
  'TextToSpeech.speak': null,
  'LocalNotifications.addListener': null,
  'App.addListener': null,
}
const lastCall = (name: string) => calls.filter((call) => call.name === name).at(-1)

/**
 * `fromNative` has to be replaced by the bridge script, for that is where the answers of
 * `postMessage` go. The empty one would drop them.
 */
const Capacitor = { Plugins: {}, PluginHeaders: pluginHeaders('android'), fromNative(_result: object) {} }

/**
 * Plays the native side. The ids in `call` go back with the answer, because the script finds the
 * waiting promise by its `callbackId`.
 */
function postMessage(text: string): void {
  const { options, ...call } = JSON.parse(text)
  const name = `${call.pluginId}.${call.methodName}`
  calls.push({ name, callbackId: call.callbackId, options })
  // The default stands in for undefined only. A null stays null, so the next line sends nothing
  // and the caller's promise remains open.
  const { [name]: outcome = { data: {} } } = outcomes
  if (outcome) Capacitor.fromNative({ ...call, ...outcome, success: 'data' in outcome })
}

vi.stubEnv('VITE_WEIXIN_APP_ID', 'wx1')
// The order counts: first the globals, then the bridge script that builds on them, then the
// adapters. These are imported dynamically because static imports are hoisted and would run before
// there is a bridge.
Object.assign(globalThis, { Capacitor, androidBridge: { postMessage }, prompt: () => 'false', WEBVIEW_SERVER_URL: '' })
// A function made this way sees only global names, which is why the bridge's objects were put on
// `globalThis`. The path is relative to the folder from which the tests are run.
new Function(readFileSync('phone/node_modules/@capacitor/android/capacitor/src/main/assets/native-bridge.js', 'utf8'))()
;(await import('../src/accounts')).connectAccounts()
;(await import('../src/camera')).connectCamera()
;(await import('../src/device')).connectDevice()
;(await import('../src/downloads')).connectDownloads()
;(await import('../src/keptFiles')).connectKeptFiles()
;(await import('../src/notifications')).connectNotifications()
;(await import('../src/speech')).connectSpeech()

/**
 * A function, so that `expect.poll` looks again each time. It gives undefined until something has
 * been spoken.
 */
const spoken = () => lastCall('TextToSpeech.speak')?.options

// With null the plugin never settles the first speech, so `await first` at the end can finish only
// because the second text has ended it.
test('Android speaks Chinese, a new text ends the one before, and a refusal reaches the caller', async () => {
  const speak = androidEngine(speech.plugin(pluginName))
  const first = speak({ text: '第一句' })
  // The pace of 1 is the default rate of 0.5, doubled by the adapter.
  await expect.poll(spoken).toMatchObject({ text: '第一句', lang: 'zh-CN', rate: 1, pitch: 1 })
  outcomes['TextToSpeech.speak'] = { error: { message: 'This language is not supported.' } }
  await expect(speak({ text: '第二句' })).rejects.toMatchObject({ message: '语音合成失败' })
  // Outcomes outlive a test. The next one relies on speech that gets no answer.
  outcomes['TextToSpeech.speak'] = null
  await first
})

test('iOS speaks with the installed voice of the gender, at the pace that was asked for', async () => {
  const voices = [
    { voiceURI: 'com.apple.voice.compact.en-US.Samantha', name: 'Samantha', lang: 'en-US' },
    { voiceURI: 'com.apple.voice.compact.zh-CN.Tingting', name: '婷婷', lang: 'zh-CN' },
  ]
  outcomes['TextToSpeech.getSupportedVoices'] = { data: { voices } }
  const speak = iosEngine(speech.synthesizer()!)
  // The list of voices comes by a promise. A text spoken before it is there could not name a
  // voice.
  await expect.poll(() => speak.constants?.defaultVoice).toBeDefined()
  await speak({ text: '你好', gender: 'female', speed: 0.6 })
  // Tingting has index 1 because the English voice is counted too. The pace is 1 + (0.6 - 0.5) *
  // 10 = 2, and only close to it, since 0.6 - 0.5 isn't exactly 0.1 in floating point.
  await expect.poll(spoken).toMatchObject({ text: '你好', voice: 1, rate: expect.closeTo(2) })
})

test('a card of the mini program goes to a chat, and whoever cancels is told nothing', async () => {
  // The toast is shared as well. One left by an earlier test would spoil the check at the end.
  nativeToast.close()
  outcomes['CapacitorWechat.share'] = { error: { message: 'User cancelled', code: '-2' } }
  const miniProgram = { id: 'gh_1', version: 'release', path: '/pages/order?id=1' } as const
  const card = { title: '保养工单', imageUrl: 'https://a.cn/logo.png' }
  // The plugin's refusal must not come through here: a rejection would fail the test at this
  // `await`.
  await sharing.toWeixin({ ...card, scene: 'WXSceneSession', webUrl: 'https://a.cn/h5', miniProgram })
  // `toEqual` rejects surplus options too. The scene `WXSceneSession` and the version `release`
  // each have to arrive as 0.
  expect(lastCall('CapacitorWechat.share')?.options).toEqual({
    ...card,
    scene: 0,
    type: 'miniprogram',
    miniProgramUsername: 'gh_1',
    miniProgramPath: '/pages/order?id=1',
    miniProgramType: 0,
    miniProgramWebPageUrl: 'https://a.cn/h5',
  })
  expect(shown.toast).toBeUndefined()
})

test('each message gets a notification of its own, and a tap on it brings the message back', async () => {
  const heard = vi.fn()
  // This first listener is what makes the adapter listen for taps, so the `callbackId` read
  // further down exists only after it.
  push.onMessage(heard)
  for (const id of ['m1', 'm2']) await push.notify({ title: '新工单', content: '3 号梯困人', payload: { id } })
  const schedules = calls.filter(({ name }) => name === 'LocalNotifications.schedule')
  const [first, second] = schedules.flatMap(({ options }) => options.notifications as { id: number }[])
  expect(first).toMatchObject({ title: '新工单', body: '3 号梯困人', isExactNotification: false })
  expect(new Set([first?.id, second?.id]).size).toBe(2)
  // `lastId` starts below 2 ** 30 and goes up by one for each notification, which leaves more than
  // a billion numbers before the limit of a signed 32-bit id.
  expect(second?.id).toBeLessThan(2 ** 31)

  // `save` keeps the callback for further events. Without it the script would forget the listener
  // after `dismiss`, and the tap would reach nobody.
  const listener = { callbackId: lastCall('LocalNotifications.addListener')?.callbackId, success: true, save: true }
  for (const actionId of ['dismiss', 'tap'])
    Capacitor.fromNative({ ...listener, data: { actionId, notification: first } })
  // The whole list of calls is compared, so `dismiss` must have delivered nothing. The payload is
  // that of `first`, read from its `extra`.
  expect(heard.mock.calls).toEqual([[{ type: 'click', data: { payload: { id: 'm1' } } }]])
})

// Each row has the address, the name it is given, and the file name that is opened, or undefined
// where none may be. The name alone doesn't decide: `验收.apk` at an address ending in `.PDF`
// becomes `验收.apk.pdf`, while `x.apk` stays closed although it is called `report.pdf`.
test.each([
  ['https://evil.example/x.apk#.pdf', 'report.pdf', 'report.pdf'],
  ['https://evil.example/x.apk?v=1#.pdf', 'report.pdf', undefined],
  ['https://a.cn/upload/1.PDF?v=1', '验收.apk', '验收.apk.pdf'],
  ['https://a.cn/upload/1.PDF', '合同.PDF', '合同.pdf'],
  ['https://a.cn/upload/x.apk', 'report.pdf', undefined],
])('the document %s, called %s, is opened as %s and never as a package', async (address, name, file) => {
  outcomes['Filesystem.getUri'] = { data: { uri: 'file:///CACHE' } }
  // Without this, a rename or an opening of the row before would be taken for one of this row.
  calls.length = 0
  // Rows that open nothing may reject. What counts is which calls were made.
  await foreignPages.openDocument!(address, name).catch(() => {})
  // The pattern is greedy and cuts up to the last slash, so the folder of the copy doesn't matter.
  expect((lastCall('Filesystem.rename')?.options.to as string | undefined)?.replace(/.*\//, '')).toBe(file)
  expect(lastCall('FileOpener.open') !== undefined).toBe(file !== undefined)
})

// The table serves the browser's tests too. Their outcome only fills the title here.
test.each(addresses)('where a tap on %j %s in a browser, here it %s', (address, _inBrowser, inPackage) => {
  expect(outcomeOf(address)).toBe(inPackage)
})

test('a video of the album is found whatever its name', async () => {
  // Left unescaped in a URL, the `#` would begin the fragment and cut the name after the 1, and
  // the `%` followed by a dot would make decoding throw.
  outcomes['Camera.chooseFromGallery'] = { data: { results: [{ uri: '/cache/1#梯 50%.mp4' }] } }
  const path = await camera.video('album')
  expect(lastCall('Camera.chooseFromGallery')?.options).toEqual({ mediaType: 1 })
  expect(decodeURIComponent(new URL(path, 'https://localhost').pathname)).toBe('/_capacitor_file_/cache/1#梯 50%.mp4')
  expect(nameOfPath(path)).toBe('1#梯 50%.mp4')
})

// The 40 emoji take 160 bytes in UTF-8 and two UTF-16 units each. A name shortened in the middle
// of a pair would make `encodeURI` below throw.
test.each([['井道 50%.jpg'], [`${'😀'.repeat(40)}.jpeg`]])('a kept photo named %s opens again', async (name) => {
  const kept = await keptFiles.keep(makeTempPath(new Blob(['photo']), name))
  // The plugin gives the URI encoded, so the adapter has to get from this form back to the plain
  // name. The size is that of the five letters of `photo`.
  outcomes['Filesystem.stat'] = { data: { uri: encodeURI(`file:///data/${kept}`), size: 5 } }
  const opened = await keptFiles.open(kept)
  // A kept name ends in a hyphen and the name that is shown. If nothing opened, it would have to
  // end in a bare hyphen, and the test fails.
  expect(kept.endsWith(`-${nameOfPath(opened ?? '')}`)).toBe(true)
})

// Some refusals are known by their words and others, with an empty message, by their code alone.
// Undefined means no toast: whoever cancels knows it already.
test.each([
  ['getPhoto', { message: 'User cancelled photos app' }, undefined],
  ['getPhoto', { message: 'User denied access to camera' }, '无法打开相机，请检查相机权限'],
  ['recordVideo', { message: '', code: 'OS-PLUG-CAMR-0003' }, '无法打开相机，请检查相机权限'],
  ['chooseFromGallery', { message: '', code: 'OS-PLUG-CAMR-0005' }, '无法打开相册，请检查相册权限'],
])('when %s fails with %j, the user reads %s', async (method, error, text) => {
  nativeToast.close()
  outcomes[`Camera.${method}`] = { error }
  const taking =
    method === 'getPhoto' ? camera.takePicture() : camera.video(method === 'recordVideo' ? 'camera' : 'album')
  // The caller gets a rejection in each case, even where the user reads nothing, so it never waits
  // for a picture that won't come.
  await expect(taking).rejects.toThrow()
  expect(shown.toast?.text).toBe(text)
})

// `connected` is false here, so the answer has to rest on `connectionType`.
test('a network that Android could not test is a network all the same', async () => {
  outcomes['Network.getStatus'] = { data: { connected: false, connectionType: 'wifi' } }
  expect(await network.type()).toBe('wifi')
})

test('the status bar turns white over a dark title bar, and back with the next page', async () => {
  const style = () => lastCall('SystemBars.setStyle')?.options.style
  document.documentElement.style.setProperty('--status-bar-height', '24px')
  relaunch({ url: '/pages/index/login/index' })
  // The colours belong to the page. The second `relaunch` goes to the same address, yet makes a
  // new page without them, and that alone must turn the bar back.
  openPages()[0]!.bar = { color: '#ffffff', background: '#333333' }
  // The style is named after the background: `DARK` asks for light text and icons.
  await expect.poll(style).toBe('DARK')
  relaunch({ url: '/pages/index/login/index' })
  await expect.poll(style).toBe('LIGHT')
})

test('the storage file can be cut anywhere and still be read as text, and gives Chinese back', async () => {
  const { connectStorage } = await import('../src/storage')
  outcomes['Filesystem.readdir'] = { data: { files: [] } }
  await connectStorage()
  setStorage('draft', '钢丝绳\u2028磨损 👍')
  await expect.poll(() => lastCall('Filesystem.writeFile')?.options.data).toMatch(/^[ -~]+$/)

  // The first edition has the number 1, and 1 % 2 = 1 puts it into `1.json`.
  outcomes['Filesystem.readdir'] = { data: { files: [{ name: '1.json' }] } }
  outcomes['Filesystem.readFile'] = { data: { data: lastCall('Filesystem.writeFile')?.options.data } }
  // Connecting again begins with a new map, so the draft can only come from the file.
  await connectStorage()
  expect(getStorage('draft')).toBe('钢丝绳\u2028磨损 👍')
})
