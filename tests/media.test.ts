/*
 * Tests what the app does with the camera, the microphone and large files, using made-up input.
 * The scan gets a code held before a fake camera, the recorder a tone from an oscillator, and the
 * upload a blob over a throttled line. The last two call the app's own modules inside the page and
 * judge the bytes or the seconds that come back.
 */
import { expect, test } from 'vitest'
import { openApp, openPage, topPage as top } from './browser'
import { holdCameraOver } from './camera'
import { goBack } from './steps'

test('the code at an elevator leads to what can be done there', async () => {
  const app = await openPage('/pages/user/announce/index')
  await goBack(app)
  // The code is in view before the scanner opens, so the first picture can already be read.
  await holdCameraOver(app, 'https://app.example.com/elevator/a70000000000000000000001')
  await top(app).getByRole('button', { name: '扫一扫' }).tap()
  await app.getByRole('dialog').getByText('翠湖花园 - 1幢1单元').waitFor()
})

/** What the second byte of an mp3 says of its sampling, and the bits of its third one. */
const rates = { 44100: [0xfb, 0], 16000: [0xf3, 2] }

test('a recording is an mp3 at the asked rate, with the sound from the start', async () => {
  const app = await openApp('/kit.html?AudioRecorder')
  await app.getByText('开始录音').waitFor()
  // Keys that look like integers come in ascending order, so 16000 is recorded first.
  for (const [sampleRate, header] of Object.entries(rates)) {
    // A browser may keep an `AudioContext` suspended until the page has been touched, and the tone
    // would stay silent.
    await app.getByText('停止').tap()
    // As text, for the tests' own compiler would change the imports.
    const { bytes, loudness } = (await app.evaluate(`(async () => {
      const { createRecorder } = await import('/src/platform/recorder.ts')
      const speaker = new AudioContext()
      const tone = speaker.createOscillator()
      const microphone = speaker.createMediaStreamDestination()
      tone.connect(microphone)
      tone.start()
      navigator.mediaDevices.getUserMedia = async () => microphone.stream

      const recorder = createRecorder()
      const recording = await new Promise((resolve, reject) => {
        recorder.start({ format: 'mp3', sampleRate: ${sampleRate} })
        recorder.onStop(resolve)
        recorder.onError(reject)
        setTimeout(recorder.stop, 1000)
      })
      const file = await (await fetch(recording.tempFilePath)).arrayBuffer()
      const bytes = [...new Uint8Array(file, 0, 3)]
      const sound = (await speaker.decodeAudioData(file)).getChannelData(0)
      const quarter = sound.subarray(0, sound.length / 4)
      return { bytes, loudness: Math.max(...quarter) }
    })()`)) as { bytes: [number, number, number]; loudness: number }
    // Two bits of the third byte hold the index of the rate. Index 2 alone is not enough, since
    // its meaning depends on the MPEG version in the second byte.
    expect([bytes[1], (bytes[2] >> 2) & 3]).toEqual(header)
    // Measured in the first quarter, so a recording that starts with silence fails even if the
    // tone comes later.
    expect(loudness).toBeGreaterThan(0.3)
  }
})

test('a photo arrives over a slow line, though that takes longer than the time limit', async () => {
  const app = await openApp()
  const network = await app.context().newCDPSession(app)
  // 400,000 bytes at 100,000 a second take about 4 seconds, well over the timeout of 1.5. The -1
  // leaves downloads unthrottled.
  const slow = { offline: false, latency: 0, downloadThroughput: -1, uploadThroughput: 100_000 }
  await network.send('Network.emulateNetworkConditions', slow)
  const { seconds, outcome } = (await app.evaluate(`(async () => {
    const { makeTempPath } = await import('/src/platform/files.ts')
    const { requestFunctions } = await import('/src/platform/http.ts')
    const uri = makeTempPath(new Blob([new Uint8Array(400_000)]), 'photo.jpg')
    const start = Date.now()
    const address = location.origin + '/weixin/common/getFiles'
    const { raw } = await requestFunctions.upload(address, {}, { request: { timeout: 1500 } }, [{ name: 'file[]', uri }])
    return { seconds: (Date.now() - start) / 1000, outcome: raw[0].errMsg }
  })()`)) as { seconds: number; outcome: string }
  expect(outcome).toBe('uploadFile:ok')
  // Proves that the line really was slow; a fast upload would say nothing about the time limit.
  expect(seconds).toBeGreaterThan(2)
})
