import { shallowRef } from 'vue'
import type { Synthesizer } from '@/platform/speech'
import { ignorePromiseReject } from '@/utils/helpers/common'
import { type Engine, type Gender, genders, type TTSInstalledVoice, type TTSSpeakOptions } from './engine'
import { catalogue, voicesByGender } from './iosVoices'

const genderNames = ['unspecified', 'male', 'female'] as const

export function iosEngine(synthesizer: Synthesizer): Engine {
  /** Read once, and it may come late: whatever is computed from it follows. */
  const installed = shallowRef<TTSInstalledVoice[]>([])
  void ignorePromiseReject(synthesizer.voices()).then((voices = []) => {
    installed.value = voices.map((voice) => ({ ...voice, gender: genderNames[voice.gender] ?? 'unspecified' }))
  })

  const isInstalled = (identifier: string) => installed.value.some((voice) => voice.identifier === identifier)
  const voiceOf = (gender: Gender) => voicesByGender[gender].find(isInstalled)

  async function speak({ text = '', gender, speed, volume, pitch, ios }: TTSSpeakOptions): Promise<void> {
    synthesizer.stop()
    synthesizer.speak({
      text,
      voice: ios?.voice?.identifier ?? (gender && voiceOf(gender)),
      rate: ios?.rate ?? speed,
      volume: ios?.volume ?? volume,
      pitchMultiplier: ios?.pitch ?? (pitch === undefined ? undefined : 0.5 + 1.5 * pitch),
    })
  }

  return Object.assign(speak, {
    actions: {
      stop: () => synthesizer.stop(),
      getVoices: (language?: string) => installed.value.filter((voice) => !language || voice.language === language),
      getFullVoices: () =>
        catalogue.map((group) => ({
          ...group,
          list: group.list.map((voice) => ({ ...voice, available: isInstalled(voice.identifier) })),
        })),
    },
    constants: {
      genders,
      get defaultVoice() {
        return voiceOf('female') ?? voiceOf('male')
      },
    },
  })
}
