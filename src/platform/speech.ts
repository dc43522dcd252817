/** Speed, volume and pitch run from 0 to 15. */
export interface PluginSpeech {
  text?: string
  /** The number of a voice */
  speaker?: string
  speed?: number
  volume?: number
  pitch?: number
}

export interface TTSPluginReport {
  status: boolean
  /** A report code */
  type: number
  text?: string
}

/** The engine of Android */
export interface SpeechPlugin {
  speak(speech: PluginSpeech, report: (report: TTSPluginReport) => void): void
  stop(): void
  /** What the engine says about itself, for the people who help a user */
  dump(): unknown
}

interface Utterance {
  text: string
  /** Without one, or with one that is not installed, the system chooses. */
  voice?: string
  /** From 0 to 1; 0.5 is the usual pace. */
  rate?: number
  volume?: number
  /** From 0.5 to 2 */
  pitchMultiplier?: number
}

interface SystemVoice {
  identifier: string
  name: string
  language: string
  /** 0 unspecified, 1 male, 2 female */
  gender: number
}

/** The engine of iOS */
export interface Synthesizer {
  speak(utterance: Utterance): void
  stop(): void
  voices(): Promise<SystemVoice[]>
}

/** Each is asked once in a run. No engine is a normal state. */
export interface Speech {
  plugin(name: string): SpeechPlugin | undefined
  synthesizer(): Synthesizer | undefined
}

const browserSpeaks = () => typeof speechSynthesis !== 'undefined'

/** In milliseconds: a browser without voices never says so. */
const longestWaitForVoices = 3000

function say({ text, voice, rate = 0.5, volume = 1, pitchMultiplier = 1 }: Utterance): void {
  const utterance = new SpeechSynthesisUtterance(text)
  Object.assign(utterance, { lang: 'zh-CN', rate: rate * 2, volume, pitch: pitchMultiplier })
  utterance.voice = speechSynthesis.getVoices().find(({ voiceURI }) => voiceURI === voice) ?? null
  speechSynthesis.speak(utterance)
}

const browserSynthesizer: Synthesizer = {
  speak: say,
  stop: () => speechSynthesis.cancel(),
  async voices() {
    if (speechSynthesis.getVoices().length === 0) {
      await new Promise((resolve) => {
        speechSynthesis.onvoiceschanged = resolve
        setTimeout(resolve, longestWaitForVoices)
      })
    }
    return speechSynthesis
      .getVoices()
      .map(({ voiceURI, name, lang }) => ({ identifier: voiceURI, name, language: lang, gender: 0 }))
  },
}

const maleSpeaker = '106'
/** A report code */
export const speakCalled = 8

/** For engines that don't tell the gender of their voices: the man is the same voice, lower. */
export function utteranceOf({ text = '', speaker, speed = 7.5, volume = 15, pitch = 5 }: PluginSpeech) {
  const pitchMultiplier = (0.5 + pitch / 10) * (speaker === maleSpeaker ? 0.6 : 1)
  return { text, rate: speed / 15, volume: volume / 15, pitchMultiplier }
}

const browserPlugin: SpeechPlugin = {
  speak(speech, report) {
    say(utteranceOf(speech))
    report({ status: true, type: speakCalled })
  },
  stop: browserSynthesizer.stop,
  dump: () => ({ engine: 'browser', voices: speechSynthesis.getVoices().length, speaking: speechSynthesis.speaking }),
}

/** An iPhone lets a page speak only after it has done so within a tap, and answers come later than that. */
function speakWithinTap(): void {
  for (const end of ['touchend', 'click']) addEventListener(end, () => say({ text: '' }), { capture: true, once: true })
}

/** The browser's own speech in the shape of both engines. The phone package replaces the two methods. */
export const speech: Speech = {
  plugin: () => (browserSpeaks() ? browserPlugin : undefined),
  synthesizer() {
    if (!browserSpeaks()) return undefined
    speakWithinTap()
    return browserSynthesizer
  },
}
