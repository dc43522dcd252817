import { makeTempPath } from './files'
import { invoke } from './invoke'
import { closeMedia, openMedia } from './media'
import type { Sound } from './mp3.worker'

export interface Recording {
  tempFilePath: string
  /** In milliseconds. */
  duration: number
}

export interface RecorderOptions {
  format: 'mp3'
  /** In hertz; 44100 when absent. */
  sampleRate?: Sound['sampleRate']
}

interface Reports {
  stop?(recording: Recording): void
  error?(failure: { errMsg: string }): void
}

export interface Recorder {
  start(options: RecorderOptions): void
  stop(): void
  /** Like `onError`, listens to the recording that was started last. */
  onStop(report: (recording: Recording) => void): void
  onError(report: (failure: { errMsg: string }) => void): void
}

/** In milliseconds; a shorter sound can't be decoded. */
const shortestRecording = 200

const loadEncoder = () => import('./mp3.worker?worker&inline')

const silence = 'data:audio/wav;base64,UklGRiQAAABXQVZFZm10IBAAAAABAAEARKwAAIhYAQACABAAZGF0YQAAAAA='

export function createRecorder(): Recorder {
  // Some browsers take up to a second to start their sound system: the first words of a recording would be lost.
  new Audio(silence)
  let reports: Reports = {}
  let stop = () => {}
  let confirmStart = () => {}
  void invoke('createRecorder', undefined, () => new Promise<void>((resolve) => (confirmStart = resolve)))

  return {
    start({ sampleRate = 44100 }) {
      stop()
      const own: Reports = {}
      reports = own
      const stopped = new Promise<void>((resolve) => (stop = resolve))
      record(sampleRate, stopped, confirmStart).then(
        (recording) => own.stop?.(recording),
        ({ message }: Error) => own.error?.({ errMsg: message }),
      )
    },
    stop: () => stop(),
    onStop(report) {
      reports.stop = report
    },
    onError(report) {
      reports.error = report
    },
  }
}

async function record(
  sampleRate: Sound['sampleRate'],
  stopped: Promise<void>,
  onStart: () => void,
): Promise<Recording> {
  const microphone = await openMedia({ audio: true }, '无法录音，请检查麦克风权限')
  // The encoder loads while the recording runs. A failure matters only once it is needed.
  loadEncoder().catch(() => undefined)
  try {
    const sound = await capture(microphone, stopped, onStart).finally(() => closeMedia(microphone))
    return await toMp3(sound, sampleRate)
  } catch {
    throw new Error('录音失败，请稍后再试')
  }
}

function capture(microphone: MediaStream, stopped: Promise<void>, onStart: () => void): Promise<Blob> {
  return new Promise((resolve, reject) => {
    const recorder = new MediaRecorder(microphone)
    const parts: Blob[] = []
    recorder.ondataavailable = ({ data }) => parts.push(data)
    recorder.onstop = () => resolve(new Blob(parts))
    recorder.onerror = reject
    recorder.start()
    onStart()
    const longEnough = new Promise((resolve) => setTimeout(resolve, shortestRecording))
    Promise.all([stopped, longEnough]).then(() => recorder.state === 'recording' && recorder.stop())
  })
}

async function toMp3(recorded: Blob, sampleRate: Sound['sampleRate']): Promise<Recording> {
  const content = await new Response(recorded).arrayBuffer()
  // Decoding brings the sound to the sample rate of the context.
  const audio = await new OfflineAudioContext(1, 1, sampleRate).decodeAudioData(content)
  const mp3 = await encode({ samples: audio.getChannelData(0), sampleRate })
  return { tempFilePath: makeTempPath(mp3, 'recording.mp3'), duration: Math.round(audio.duration * 1000) }
}

async function encode(sound: Sound): Promise<Blob> {
  const { default: Mp3Worker } = await loadEncoder()
  const worker = new Mp3Worker()
  try {
    return await new Promise((resolve, reject) => {
      worker.onmessage = ({ data }) => (data ? resolve(data) : reject())
      worker.onerror = reject
      worker.postMessage(sound, [sound.samples.buffer])
    })
  } finally {
    worker.terminate()
  }
}
