import type { PluginSpeech } from '@/platform/speech'
import { EnumMaker } from '@/utils/enums/EnumMaker'

export const genders = EnumMaker(['male', 'female'])
export type Gender = 'male' | 'female'

/** Speed, volume and pitch run from 0 to 1. What is given for a system wins there. */
export interface TTSSpeakOptions {
  text?: string
  gender?: Gender
  speed?: number
  volume?: number
  pitch?: number
  android?: PluginSpeech | null
  ios?: { voice?: { identifier?: string }; rate?: number; volume?: number; pitch?: number } | null
}

export interface TTSInstalledVoice {
  identifier: string
  name: string
  language: string
  gender: Gender | 'unspecified'
}

export interface TTSVoice {
  name: string
  identifier: string
  available: boolean
}

export interface TTSVoiceGroup {
  name: string
  /** Its dialect */
  language?: string
  text?: { unavailable: string; downloadManual: string }
  /** Best quality first */
  list: TTSVoice[]
}

export interface Engine {
  /** Takes the place of whatever is being spoken. */
  (options: TTSSpeakOptions): Promise<void>
  /** Absent, like `constants`, where no engine was found */
  actions?: {
    stop(): void
    getFullVoices(): TTSVoiceGroup[]
    /** Android only */
    dump?(): Promise<unknown>
    /** iOS only */
    getVoices?(language?: string): TTSInstalledVoice[]
  }
  constants?: { genders: typeof genders; readonly defaultVoice?: string }
}

export interface NativeFeatureError {
  message: string
  raw: string
  source: string
  featureNotSupported?: boolean
}

export const speechFailure = (raw: string, source: string): NativeFeatureError => ({
  message: '语音合成失败',
  raw,
  source,
})

export function missingEngine(raw: string): Engine {
  return () => Promise.reject({ ...speechFailure(raw, 'core'), featureNotSupported: true })
}
