// Where iOS answers otherwise than Android.
import { expect, test } from 'vitest'
import { signIn, topPage as top } from '../../tests/browser'
import { waitForHome } from '../../tests/onSite'
import { button, openMenuEntry, sees, sentBy, tap } from '../../tests/steps'
import { makePhone, refuse } from './native'
import { signedIn, told } from './steps'

test('refusals are known by their words, and an Apple ID signs in', async () => {
  const phone = makePhone('ios')
  const app = await phone.start()
  // Unlike Android's refusal in the other tests, this one has no code, so the cancellation can
  // only be read from the message.
  phone.answers['CapacitorWechat.auth'] = refuse('User cancelled the WeChat operation.')
  await button(top(app), '使用微信登录').tap()
  await told(app, '取消授权')

  const signInByApple = () => button(top(app), '使用Apple ID登录').tap()
  // The system writes this in the user's language. English words such as "cancelled" can't be
  // relied on.
  phone.answers['SignInWithApple.authorize'] = refuse('未能完成操作。（AuthorizationError错误1001。）')
  await signInByApple()
  await told(app, '授权失败(取消授权)')

  const response = { user: 'apple-chen', identityToken: 'signed by Apple' }
  phone.answers['SignInWithApple.authorize'] = () => ({ response })
  // The server gets the plugin's `response` as it is, with nothing added or left out.
  expect(await sentBy(app, '/appleLogin', signInByApple)).toEqual(response)
  await waitForHome(app)
})

test('a sign-in is not given up while WeChat leads through the app and back to itself', async () => {
  const phone = makePhone('ios')
  const app = await phone.start()
  // Filled when the request arrives, so the test decides when WeChat answers. Calling it sooner
  // would do nothing.
  let grant = () => {}
  phone.answers['CapacitorWechat.auth'] = ({ state }) =>
    new Promise((resolve) => (grant = () => resolve({ code: 'weixin-liming', state })))
  await button(top(app), '使用微信登录').tap()
  // The app must be listening first. Events without a listener are kept one per name, and the
  // order of the three below would be lost.
  await expect.poll(() => phone.asked('App.addListener').map(({ eventName }) => eventName)).toContain('pause')
  // The clock stands still from here, so no timer can run between the events, however slow the
  // machine is.
  await app.clock.pauseAt(await app.evaluate(() => Date.now() + 60_000))
  // The app is in front only for a moment and ends in the background. That short return must not
  // be taken for the user giving up.
  for (const event of ['pause', 'resume', 'pause']) await phone.emit(`App.${event}`)
  // Whatever the return has set going would run out within these 20 seconds.
  await app.clock.fastForward(20_000)
  await app.clock.resume()
  grant()
  await waitForHome(app)
})

test('the first unread message asks for notifications as a whole, and an installed voice reads aloud', async () => {
  const phone = makePhone('ios')
  const voices = [
    { voiceURI: 'com.apple.voice.compact.en-US.Samantha', name: 'Samantha', lang: 'en-US' },
    { voiceURI: 'com.apple.voice.compact.zh-CN.Binbin', name: '彬彬', lang: 'zh-CN' },
  ]
  phone.answers['TextToSpeech.getSupportedVoices'] = () => ({ voices })
  phone.answers['LocalNotifications.requestPermissions'] = () => ({ display: 'granted' })
  const app = await phone.start()
  await button(top(app), '使用Apple ID登录').waitFor()
  // `set` is the badge's method. Both kinds are kept in one list, because their order is what
  // matters.
  const asking = () => phone.calls.filter(({ methodName }) => ['requestPermissions', 'set'].includes(methodName))
  // Before the sign-in nothing is unread, so the user must not be asked yet.
  expect(asking()).toEqual([])
  await signIn(app)
  await expect.poll(() => phone.asked('Badge.set')).not.toEqual([])
  // Had the badge come first, its plugin would have asked for the badge alone.
  expect(asking()[0]?.pluginId).toBe('LocalNotifications')

  await app.getByRole('button', { name: '语音助手' }).first().tap()
  await button(top(app), '更多设置').tap()
  await tap(app, '朗读声音')
  await tap(app, '[普通话] 彬彬')
  // The voice is sent as its index in the full list, in which 彬彬 comes second. The default rate of
  // 0.5 becomes 1.
  await expect.poll(() => phone.asked('TextToSpeech.speak')).toMatchObject([{ lang: 'zh-CN', voice: 1, rate: 1 }])
})

test('a document may be read for long: the viewer answers only when it is closed', async () => {
  const phone = makePhone('ios')
  const app = await signedIn(phone)
  let close = () => {}
  // The call stays open as long as the document does, and `close` is set only once it has been
  // made.
  phone.answers['FileOpener.open'] = () => new Promise<void>((resolve) => (close = resolve))
  await openMenuEntry(app, '文件柜')
  await tap(app, '技术资料')
  await tap(app, '困人救援操作规程.txt')
  await expect.poll(() => phone.asked('FileOpener.open')).toHaveLength(1)
  // Two minutes of reading. A time limit on this call would report a failure while the document is
  // still open.
  await app.clock.fastForward(120_000)
  close()
  await sees(app, '控制柜图纸')
})
