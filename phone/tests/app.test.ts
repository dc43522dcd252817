// The package's own build on a played phone. All tests share one company on the server.
import { idOf } from '@server/ids'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { PushMessageTypes } from '@/utils/enums/push'
import { signIn, topPage as top } from '../../tests/browser'
import { waitForHome } from '../../tests/onSite'
import { button, dialogWith, openMenuEntry, sees, tap } from '../../tests/steps'
import { makePhone, never, type Phone, refuse } from './native'
import { signedIn, told } from './steps'

/**
 * Needs a page on which the tab `我的` can be tapped. The entry is matched by its beginning, so what
 * follows `关于` may differ.
 */
async function openAbout(app: Page, entry: string): Promise<void> {
  await tap(app, '我的')
  await top(app).getByText(/^关于/).tap()
  await tap(app, entry)
}

/**
 * The payload lies in `extra`, where `push.notify` has put it. With no listener yet, the phone
 * keeps the event until there is one.
 */
const tapNotification = (phone: Phone, payload: object) =>
  phone.emit('LocalNotifications.localNotificationActionPerformed', {
    actionId: 'tap',
    notification: { extra: { payload } },
  })

test('the back key closes a popup, then the page, and then leaves the app', async () => {
  const phone = makePhone()
  const app = await signedIn(phone)
  const back = () => phone.emit('App.backButton', { canGoBack: true })
  await openMenuEntry(app, '文件柜')
  await tap(app, '新建文件夹')
  await tap(app, '密码')
  await app.getByRole('dialog').waitFor()

  // One press may close only the popup. The form below it must still be there, which the count of
  // 1 shows.
  await back()
  await app.getByRole('dialog').waitFor({ state: 'hidden' })
  expect(await top(app).getByPlaceholder('请输入名称').count()).toBe(1)
  // The first round leaves the form for the file cabinet, where `新建文件夹` can be seen again. The
  // second leaves the cabinet for the menu with its entry `文件柜`.
  for (const text of ['新建文件夹', '文件柜']) {
    await back()
    await top(app).getByPlaceholder('请输入名称').waitFor({ state: 'hidden' })
    await sees(app, text)
  }
  await back()
  await waitForHome(app)
  // Checked before the last press, so that an exit asked for too early isn't mistaken for the
  // right one.
  expect(phone.asked('App.exitApp')).toEqual([])
  await back()
  await expect.poll(() => phone.asked('App.exitApp')).toHaveLength(1)
})

test('WeChat: cancelled, left without an answer, answered by a stranger, and at last granted', async () => {
  const phone = makePhone()
  const app = await phone.start()
  // The answer is looked up when the call arrives, so it has to be in place before the tap.
  const ask = (answer: Phone['answers'][string]) => {
    phone.answers['CapacitorWechat.auth'] = answer
    return button(top(app), '使用微信登录').tap()
  }
  await ask(refuse('User cancelled', '-2'))
  await told(app, '取消授权')
  // On Android there is no sign-in with an Apple ID.
  expect(await button(top(app), '使用Apple ID登录').count()).toBe(0)

  // The `state` isn't the one that was sent with the request, so the code must not be used, though
  // it is the same that signs in at the end.
  await ask(() => ({ code: 'weixin-liming', state: 'of a stranger' }))
  await told(app, '获取Code失败')

  await ask(never)
  // This is the third request. The return to the app may come only once it is out, or there would
  // be nothing to give up.
  await expect.poll(() => phone.asked('CapacitorWechat.auth')).toHaveLength(3)
  // Coming back without an answer counts as a cancellation. Otherwise the sign-in would wait
  // forever.
  await phone.emit('App.resume')
  await told(app, '取消授权')

  // Echoing the `state` is all that sets this answer apart from the stranger's.
  await ask(({ state }) => ({ code: 'weixin-liming', state }))
  await waitForHome(app)
  await tap(app, '我的')
  await top(app).locator('strong').getByText('李明').waitFor()
})

test('a notification that has started the app opens its page, and the badge counts what is unread', async () => {
  const phone = makePhone()
  const messageType = PushMessageTypes.user_inform_notice
  const message = { id: 'm1', messageType, info: { id: idOf('announcements', 1) } }
  const page = '[data-page="pages/user/announce/info"]'
  // Sent before the app runs: the phone holds the event back and delivers it when the app adds its
  // listener. `start()` drops old listeners but not such events.
  await tapNotification(phone, message)
  const app = await phone.start()
  await signIn(app)
  await app.locator(page).waitFor()

  const badge = () => phone.asked('Badge.set').at(-1)?.count
  await expect.poll(badge).toBeGreaterThan(0)
  // Taken as a number now, because `badge()` reads the latest call and will change with the next
  // tap.
  const unread = badge()
  // Any sooner, the app would take the same address for a double tap.
  await app.clock.fastForward(1000)
  await tapNotification(phone, message)
  await expect.poll(badge).toBe(unread - 1)
  // The second tap opens the page anew on top of the first, so both are in the document.
  await expect.poll(() => app.locator(page).count()).toBe(2)
})

test('the map app that is there shows the elevator, and without one the user reads why', async () => {
  const phone = makePhone()
  const app = await signedIn(phone)
  await openMenuEntry(app, '电梯')
  phone.answers['AppLauncher.openUrl'] = () => ({ completed: true })
  // Only Baidu's app is there, so the app has to go on to it when the other is missing.
  phone.answers['AppLauncher.canOpenUrl'] = ({ url }) => ({ value: url.startsWith('baidumap:') })
  await tap(app, '导航')
  // `gcj02` is the coordinate system of Chinese maps. An address that left it out could put the
  // elevator some hundred metres away.
  await expect
    .poll(() => phone.asked('AppLauncher.openUrl'))
    .toEqual([{ url: expect.stringMatching(/^baidumap:.*gcj02/) }])

  // One app is reported missing and the question about the other gets no answer. Silence has to
  // count as missing too, or the user would never read why.
  phone.answers['AppLauncher.canOpenUrl'] = ({ url }) => (url.startsWith('baidumap:') ? { value: false } : never())
  await tap(app, '导航')
  await told(app, '导航失败，未安装高德地图或百度地图APP！')
  expect(phone.asked('AppLauncher.openUrl')).toHaveLength(1)

  // The user declines the system's question: the second app is not offered in its place.
  phone.answers['AppLauncher.canOpenUrl'] = () => ({ value: true })
  phone.answers['AppLauncher.openUrl'] = () => ({ completed: false })
  // At least `count`, because a surplus call should show in the exact list below, where it can be
  // seen which app it went to.
  for (const count of [2, 3]) {
    await tap(app, '导航')
    await expect.poll(() => phone.asked('AppLauncher.openUrl').length).toBeGreaterThanOrEqual(count)
  }
  const amap = { url: expect.stringMatching(/^androidamap:/) }
  // `slice(1)` leaves out Baidu's opening from the start. With both apps there, each tap asks for
  // Amap once and for nothing else.
  expect(phone.asked('AppLauncher.openUrl').slice(1)).toEqual([amap, amap])
})

test('a reading voice of the assistant is spoken by the system, and stopped when it is chosen', async () => {
  const phone = makePhone()
  // The speech goes on for the rest of the test, so there is something to stop.
  phone.answers['TextToSpeech.speak'] = never
  const app = await signedIn(phone)
  await app.getByRole('button', { name: '语音助手' }).first().tap()
  await button(top(app), '更多设置').tap()
  await tap(app, '朗读声音')
  await tap(app, '男声')
  await expect
    .poll(() => phone.asked('TextToSpeech.speak'))
    .toMatchObject([{ text: expect.stringMatching(/^Pello祝你/), lang: 'zh-CN' }])
  // Speech may have been stopped before it began, so only a rise in the number proves that `应用`
  // stops it.
  const stops = phone.asked('TextToSpeech.stop').length
  await tap(app, '应用')
  await expect.poll(() => phone.asked('TextToSpeech.stop').length).toBeGreaterThan(stops)
})

test('an update is fetched by the system and handed to the installer, each again after a failure or a no', async () => {
  const phone = makePhone()
  const app = await signedIn(phone)
  // The download hangs, so that progress and then silence can be played by hand.
  phone.answers['FileTransfer.downloadFile'] = never
  phone.answers['FileOpener.open'] = refuse('Activity not found')
  await openAbout(app, '检查更新')
  await button(app, '立即更新').tap()
  await expect.poll(() => phone.asked('FileTransfer.downloadFile')).toHaveLength(1)
  const { url } = phone.asked('FileTransfer.downloadFile')[0]!
  // Progress carries the address of its download, so the test passes on the one that was asked
  // for. 40 of 100 bytes are the 40% on the screen.
  await phone.emit('FileTransfer.progress', { type: 'download', url, bytes: 40, contentLength: 100 })
  await sees(app, '正在下载...(40%)')
  // With no further progress for 31 seconds the download counts as failed, although the system has
  // reported no error.
  await app.clock.fastForward(31_000)

  phone.answers['FileTransfer.downloadFile'] = ({ path }) => ({ path })
  await button(dialogWith(app, '下载更新失败'), '重新下载').tap()
  await dialogWith(app, '安装更新失败').waitFor()
  // A call without an entry in `answers` succeeds.
  delete phone.answers['FileOpener.open']
  await button(app, '重新安装').tap()
  const { from, to } = phone.asked('Filesystem.rename')[0]!
  // The second download writes under the name `from`, and the file gets its final name `to` by the
  // rename, before it is handed over.
  expect(phone.asked('FileTransfer.downloadFile')[1]?.path).toBe(`file:///CACHE/${from}`)
  const filePath = `file:///CACHE/${to}`
  const handed = { filePath, contentType: 'application/vnd.android.package-archive' }
  // Both attempts name the same file: installing again needs no new download.
  await expect.poll(() => phone.asked('FileOpener.open')).toEqual([handed, handed])

  await sees(app, '正在安装...')
  // The installer doesn't tell whether the user agreed. If the app is still running three seconds
  // after it came back, the update wasn't installed.
  await phone.emit('App.resume')
  await app.clock.fastForward(3000)
  await button(dialogWith(app, '安装更新失败'), '下次再说').tap()
  await waitForHome(app)
})

test('no foreign script gets at the bridge: the privacy page runs none, and documents open outside', async () => {
  const phone = makePhone()
  const app = await signedIn(phone)
  // If the script ran, it would leave a call of `App.exitApp` behind. The phone puts the bridge's
  // door into every frame, so only the app can keep the page from using it.
  const attack = `androidBridge.postMessage('{"pluginId":"App","methodName":"exitApp","options":{}}')`
  const body = `<script>${attack}</script><p>Our policy`
  // Has to be in place before the page is opened, which loads the policy in a frame.
  await app.route('**/privacyPolicy.html', (route) => route.fulfill({ contentType: 'text/html', body }))
  await openAbout(app, '隐私政策')
  await top(app).frameLocator('iframe').getByText('Our policy').waitFor()
  await phone.emit('App.backButton')
  await phone.emit('App.backButton')

  // Collected from here on, after the policy's own frame has loaded. A document shown inside the
  // app would add its address.
  const frames: string[] = []
  app.on('framenavigated', (frame) => frame.parentFrame() && frames.push(frame.url()))
  await top(app).getByRole('button', { name: '工作面板' }).tap()
  await openMenuEntry(app, '文件柜')
  await tap(app, '技术资料')
  phone.answers['FileOpener.open'] = refuse('Activity not found')
  await tap(app, '困人救援操作规程.txt')
  await sees(app, '暂时无法预览此文件')
  delete phone.answers['FileOpener.open']
  await tap(app, '点击重试')
  await sees(app, '控制柜图纸')
  // Index 1 is the second try, after the refusal. The file keeps its readable name for the viewer,
  // inside a folder whose name ends in a digit.
  expect(decodeURI(phone.asked('FileOpener.open')[1]?.filePath)).toMatch(/\d\/困人救援操作规程\.txt$/)
  // Nothing was loaded into a frame, and neither the script nor the two presses of the back key
  // have asked to leave the app.
  expect([frames, phone.asked('App.exitApp')]).toEqual([[], []])
})
