import { expect, test, vi } from 'vitest'
import type { SpeechPlugin, Synthesizer, TTSPluginReport } from '@/platform/speech'
import { androidEngine } from './android'
import { iosEngine } from './ios'

function android(report: TTSPluginReport = { status: true, type: 9 }) {
  const plugin = {
    speak: vi.fn<SpeechPlugin['speak']>((_, tell) => tell(report)),
    stop: vi.fn(),
    dump: () => ({ ready: true, config: { appKey: 'k', secretKey: 's', mode: 'online' } }),
  }
  return { plugin, TTS: androidEngine(plugin) }
}

async function ios(...identifiers: string[]) {
  const voices = identifiers.map((identifier) => ({ identifier, name: '', language: 'zh-CN', gender: 1 }))
  const synthesizer = { speak: vi.fn<Synthesizer['speak']>(), stop: vi.fn(), voices: async () => voices }
  const TTS = iosEngine(synthesizer)
  await vi.waitUntil(() => TTS.actions?.getVoices?.().length)
  return { synthesizer, TTS }
}

test.each([
  [
    { speed: 0.5, pitch: 1, volume: 2 },
    { speed: 8, pitch: 15, volume: 30 },
  ],
  [{ gender: 'female', android: null }, { speaker: '5118' }],
  [{ gender: 'female', android: { speaker: '106' } }, { speaker: '106' }],
] as const)('Android is told %j as %j, after a stop', async (options, sent) => {
  const { plugin, TTS } = android()
  await TTS(options)
  expect(plugin.speak.mock.calls[0]?.[0]).toEqual(sent)
  expect(plugin.stop).toHaveBeenCalledBefore(plugin.speak)
})

test('a failure of the plugin, and its absence, reject', async () => {
  await expect(android({ status: false, type: 300, text: 'empty' }).TTS({})).rejects.toMatchObject({
    raw: '[TTS] plugin report "EXCEPTION_SPEAK_INVALID_OPTIONS": empty',
  })
  await expect(androidEngine(undefined)({})).rejects.toMatchObject({ source: 'core', featureNotSupported: true })
})

test('the dump holds no keys', async () => {
  expect(await android().TTS.actions?.dump?.()).toEqual({ ready: true, config: { mode: 'online' } })
})

test('an iPhone speaks with what is installed', async () => {
  const man = 'com.apple.ttsbundle.siri_male_zh-CN_compact'
  const { synthesizer, TTS } = await ios(man)
  expect(TTS.constants?.defaultVoice).toBe(man)
  const available = TTS.actions?.getFullVoices().filter(({ list }) => list.some((voice) => voice.available))
  expect(available?.map(({ name }) => name)).toEqual(['李牧'])

  await TTS({ text: '好', gender: 'female', pitch: 1 })
  await TTS({ text: '好', gender: 'male', pitch: 0, ios: { pitch: 1.2 } })
  expect(synthesizer.speak.mock.calls.flat()).toEqual([
    { text: '好', pitchMultiplier: 2 },
    { text: '好', voice: man, pitchMultiplier: 1.2 },
  ])
})
