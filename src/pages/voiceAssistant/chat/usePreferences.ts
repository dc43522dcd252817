import { reactive, watch } from 'vue'
import { VoiceAssistantInteractionFlavorTypes, VoiceAssistantVoiceAccentTypes } from '@/utils/enums/voiceAssistant'
import { type Preferences, recall, remember } from './memory'

/** Stored as soon as they change */
export function usePreferences(): Preferences {
  const { theme, interactionFlavor, voiceAccent, voiceFlavor } = recall()
  const preferences = reactive<Preferences>({
    theme: theme ?? 'default',
    interactionFlavor: interactionFlavor ?? VoiceAssistantInteractionFlavorTypes.professional.id,
    voiceAccent: voiceAccent ?? VoiceAssistantVoiceAccentTypes.mandarin.id,
    voiceFlavor,
  })
  watch(preferences, () => remember(preferences), { flush: 'sync' })
  return preferences
}
