// The one place in the app that speaks text.
import { speech } from '@/platform/speech'
import { Device, Platform } from '@/utils/environments'
import { androidEngine, pluginName } from './android'
import { type Engine, missingEngine } from './engine'
import { iosEngine } from './ios'

function findEngine(): Engine | undefined {
  if (Device.ios) {
    const synthesizer = speech.synthesizer()
    return synthesizer && iosEngine(synthesizer)
  }
  // On a computer the browser's own speech stands in for the plugin.
  const plugin = speech.plugin(pluginName)
  return Device.android || plugin ? androidEngine(plugin) : undefined
}

export const TTS = findEngine() ?? missingEngine('[TTS] not supported platform.')

/** On a phone an engine is expected, whether or not one was found: reach `actions` and `constants` by `?.`. */
export const TTSCompatible = Platform.APP && (Device.android || Device.ios || Boolean(TTS.actions))
