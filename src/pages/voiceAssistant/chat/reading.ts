// Reading aloud. Without an engine all of it does nothing.
import { TTS, TTSCompatible } from '@/services/TTS'
import type { TTSVoice, TTSVoiceGroup } from '@/services/TTS/engine'
import { ignorePromiseReject } from '@/utils/helpers/common'
import { normalizeVoiceText } from '../speakable'
import type { Preferences } from './memory'

export const readingVoice = ({ voiceFlavor }: Preferences) => voiceFlavor ?? TTS.constants?.defaultVoice

export function readAloud(text: string, voice?: string): void {
  if (!TTSCompatible || !TTS.constants) return
  const speech = TTS({
    text: normalizeVoiceText(text),
    gender: TTS.constants.genders.female,
    ios: voice ? { voice: { identifier: voice } } : null,
    android: voice ? { speaker: voice } : null,
  })
  void ignorePromiseReject(speech)
}

export function stopReading(): void {
  if (TTSCompatible) TTS.actions?.stop()
}

export interface VoiceEntry extends Omit<TTSVoiceGroup, 'list'> {
  voice: TTSVoice
}

/** Each group by its best voice that is installed; those that have one come first. */
export function voiceEntries(groups = TTS.actions?.getFullVoices() ?? []): VoiceEntry[] {
  const entries = groups.flatMap(({ list, ...group }) => {
    const voice = list.find(({ available }) => available) ?? list[0]
    return voice ? [{ ...group, voice }] : []
  })
  return [...entries.filter(({ voice }) => voice.available), ...entries.filter(({ voice }) => !voice.available)]
}
