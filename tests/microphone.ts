import type { Page } from 'playwright-core'

/**
 * Lets the phone's microphone hear a tone, unless `isRefused` is set in the page. There `sounds` is the context of the
 * latest recording, and `tracks` are those of all.
 */
export const plugInMicrophone = (app: Page) =>
  app.evaluate(`window.tracks = []
    navigator.mediaDevices.getUserMedia = async () => {
      if (window.isRefused) throw new Error('refused')
      window.sounds = new AudioContext()
      const tone = sounds.createOscillator()
      const microphone = sounds.createMediaStreamDestination()
      tone.connect(microphone)
      tone.start()
      tracks.push(...microphone.stream.getTracks())
      return microphone.stream
    }; undefined`)
