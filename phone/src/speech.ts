/*
 * Puts the system's voice behind the two interfaces through which the app speaks. On Android the
 * outcome goes back through `report`, on iOS no outcome is told. `voices()` has to run before an
 * iOS voice can be chosen, since it fills the list in which `speak()` looks the voice up.
 */
import { TextToSpeech } from '@capacitor-community/text-to-speech'
import { type SpeechPlugin, type Synthesizer, speakCalled, speech, utteranceOf } from '@/platform/speech'
import { ignore, inTime } from './answers'

const lang = 'zh-CN'
const speakComplete = 9

const stop = () => void TextToSpeech.stop().catch(ignore)

let lastFailure: string | undefined
/** The system says nothing more about speech that was cut short. */
let reportEnd = ignore

const android: SpeechPlugin = {
  speak(wanted, report) {
    const { text, rate, volume, pitchMultiplier: pitch } = utteranceOf(wanted)
    reportEnd = () => report({ status: true, type: speakComplete })
    // `then` takes `reportEnd` as it stands now, so a later `speak()` can't turn this end to its
    // own caller. A rate of 0.5 becomes the plugin's 1.
    TextToSpeech.speak({ text, lang, rate: rate * 2, volume, pitch }).then(reportEnd, ({ message }: Error) => {
      lastFailure = message
      report({ status: false, type: speakCalled, text: message })
    })
  },
  stop() {
    stop()
    reportEnd()
  },
  dump: () => ({ engine: 'system', lastFailure }),
}

/** The plugin knows a voice by its place in this list. */
let identifiers: string[] = []

/** Undoes the plugin's own scale, on which 1 is the usual pace. */
const pluginRate = (rate: number) => (rate < 0.5 ? rate * 2 : 1 + (rate - 0.5) * 10)

const ios: Synthesizer = {
  speak({ text, voice = '', rate = 0.5, volume = 1, pitchMultiplier: pitch = 1 }) {
    // 0.25 becomes 0.5, and 0.6 becomes 2. A voice that isn't listed gives -1.
    const options = { text, lang, rate: pluginRate(rate), volume, pitch, voice: identifiers.indexOf(voice) }
    TextToSpeech.speak({ ...options, category: 'playback' }).catch(ignore)
  },
  stop,
  async voices() {
    // A failed query counts as no voices.
    const { voices } = await inTime(TextToSpeech.getSupportedVoices()).catch(() => ({ voices: [] }))
    identifiers = voices.map(({ voiceURI }) => voiceURI)
    return voices.map(({ voiceURI, name, lang }) => ({ identifier: voiceURI, name, language: lang, gender: 0 }))
  },
}

export function connectSpeech(): void {
  speech.plugin = () => android
  speech.synthesizer = () => ios
}
