import type { PluginSpeech, SpeechPlugin, TTSPluginReport } from '@/platform/speech'
import { type Engine, genders, missingEngine, speechFailure, type TTSSpeakOptions, type TTSVoiceGroup } from './engine'

export const pluginName = 'vornex-integrateBaiduTTS'

const speakers = { male: '106', female: '5118' }

const catalogue: TTSVoiceGroup[] = [
  { name: '女声', list: [{ name: '女声', identifier: speakers.female, available: true }] },
  { name: '男声', list: [{ name: '男声', identifier: speakers.male, available: true }] },
]

const reportNames: Record<number, string | undefined> = {
  0: 'ACTION_LOGGER_SET',
  1: 'ACTION_INVOKED',
  2: 'ACTION_INITIALIZE_START',
  3: 'ACTION_INITIALIZE_COMPLETE',
  4: 'ACTION_REQUIRE_PERMISSIONS_START',
  5: 'ACTION_REQUIRE_PERMISSIONS_COMPLETE',
  6: 'ACTION_SET_TTS_PARAM',
  7: 'ACTION_SPEAK_INVOKED',
  8: 'ACTION_SPEAK_CALL_API',
  9: 'ACTION_SPEAK_COMPLETE',
  10: 'ACTION_SPEAK_SPLIT_LINES',
  100: 'EXCEPTION_INITIALIZE_INVALID_CONFIGURATION',
  200: 'EXCEPTION_REQUEST_CODE_MISMATCH',
  300: 'EXCEPTION_SPEAK_INVALID_OPTIONS',
}

function speechOf({ text, gender, android, ...levels }: TTSSpeakOptions): PluginSpeech {
  const speech: PluginSpeech = { text, ...(gender && { speaker: speakers[gender] }) }
  for (const name of ['speed', 'volume', 'pitch'] as const) {
    const level = levels[name]
    if (level !== undefined) speech[name] = Math.round(level * 15)
  }
  return { ...speech, ...android }
}

function failureOf({ type, text }: TTSPluginReport) {
  return speechFailure(`[TTS] plugin report "${reportNames[type] ?? type}"${text ? `: ${text}` : ''}`, pluginName)
}

/** The dump ends up on the clipboard, and the engine knows the keys of its service. */
function withoutSecrets(dump: unknown): unknown {
  const text = JSON.stringify(dump, (name, value) => (/key|secret|token|password|^sn$/i.test(name) ? undefined : value))
  return text && JSON.parse(text)
}

export function androidEngine(plugin: SpeechPlugin | undefined): Engine {
  if (!plugin) return missingEngine(`[TTS] plugin "${pluginName}" not found.`)

  const speak = (options: TTSSpeakOptions) =>
    new Promise<void>((resolve, reject) => {
      plugin.stop()
      plugin.speak(speechOf(options), (report) => (report.status ? resolve() : reject(failureOf(report))))
    })

  return Object.assign(speak, {
    actions: {
      stop: () => plugin.stop(),
      dump: async () => withoutSecrets(await plugin.dump()),
      getFullVoices: () => catalogue,
    },
    constants: { genders, defaultVoice: speakers.female },
  })
}
