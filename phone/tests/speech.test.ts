// @vitest-environment happy-dom
import { readFileSync } from 'node:fs'
import { expect, test, vi } from 'vitest'
import { speech } from '@/platform/speech'
import { androidEngine, pluginName } from '@/services/TTS/android'
import { iosEngine } from '@/services/TTS/ios'
import { pluginHeaders } from './plugins'

const voices = [
  { voiceURI: 'com.apple.voice.compact.en-US.Samantha', name: 'Samantha', lang: 'en-US' },
  { voiceURI: 'com.apple.voice.compact.zh-CN.Tingting', name: '婷婷', lang: 'zh-CN' },
]
const spoken: object[] = []
let refusal: object | undefined

const Capacitor = { Plugins: {}, PluginHeaders: pluginHeaders('android'), fromNative(_result: object) {} }

/** Speech that is not refused goes on for ever. */
function postMessage(text: string): void {
  const { options, ...call } = JSON.parse(text)
  if (call.methodName !== 'speak') Capacitor.fromNative({ ...call, success: true, data: { voices } })
  else if (refusal) Capacitor.fromNative({ ...call, success: false, error: refusal })
  else spoken.push(options)
}

Object.assign(globalThis, { Capacitor, androidBridge: { postMessage }, prompt: () => 'false' })
new Function(readFileSync('phone/node_modules/@capacitor/android/capacitor/src/main/assets/native-bridge.js', 'utf8'))()
const { connectSpeech } = await import('../src/speech')
connectSpeech()

test('Android speaks Chinese, a new text ends the one before, and a refusal reaches the caller', async () => {
  const speak = androidEngine(speech.plugin(pluginName))
  const first = speak({ text: '第一句' })
  await vi.waitFor(() => expect(spoken.at(-1)).toMatchObject({ text: '第一句', lang: 'zh-CN', rate: 1, pitch: 1 }))
  refusal = { message: 'This language is not supported.' }
  await expect(speak({ text: '第二句' })).rejects.toMatchObject({ message: '语音合成失败' })
  refusal = undefined
  await first
})

test('iOS speaks with the installed voice of the gender, at the pace that was asked for', async () => {
  const speak = iosEngine(speech.synthesizer()!)
  await vi.waitFor(() => expect(speak.constants?.defaultVoice).toBeDefined())
  await speak({ text: '你好', gender: 'female', speed: 0.6 })
  await vi.waitFor(() => expect(spoken.at(-1)).toMatchObject({ text: '你好', voice: 1, rate: expect.closeTo(2) }))
})
