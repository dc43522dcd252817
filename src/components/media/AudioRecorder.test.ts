import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Recorder, Recording } from '@/platform/recorder'
import AudioRecorder from './AudioRecorder.vue'

interface Session {
  options: unknown
  isStopped: boolean
  stop(recording: Recording): void
  error(failure: { errMsg: string }): void
}
const sessions: Session[] = []

/** Like the phone's, each recording reports to the callbacks registered for it. */
vi.mock('@/platform/recorder', () => ({
  createRecorder: (): Recorder => ({
    start: (options) => sessions.push({ options, isStopped: false, stop: () => {}, error: () => {} }),
    stop: () => (sessions.at(-1)!.isStopped = true),
    onStop: (report) => (sessions.at(-1)!.stop = report),
    onError: (report) => (sessions.at(-1)!.error = report),
  }),
}))

beforeEach(() => {
  sessions.length = 0
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

const sound: Recording = { tempFilePath: 'blob:sound#recording.mp3', duration: 1200 }
const success = { status: { success: true, fail: false, busy: false }, state: sound }
const failure = (state: object) => ({ status: { success: false, fail: true, busy: false }, state })

function mountRecorder(component = AudioRecorder) {
  const recorder = mount(component)
  const { start, stop } = recorder.vm as unknown as Pick<Recorder, 'stop'> & { start(options?: object): void }
  const told = (event: string) => (recorder.emitted(event) ?? []).map(([value]) => value)
  return { recorder, start, stop, told }
}

test('tells the duration while recording, then the file', async () => {
  const { start, stop, told } = mountRecorder()
  start({ sampleRate: 16000 })
  await vi.advanceTimersByTimeAsync(1200)
  stop()
  await vi.advanceTimersByTimeAsync(1000)
  sessions[0]!.stop(sound)

  expect(sessions).toMatchObject([{ options: { sampleRate: 16000, format: 'mp3' }, isStopped: true }])
  expect(told('update:currentDuration')).toEqual([500, 1000])
  expect(told('updateCurrentDuration')).toEqual([500, 1000])
  expect(told('result')).toEqual([success])
})

test('a replaced recording gives no result', async () => {
  const { start, told } = mountRecorder()
  start()
  start()
  expect(sessions.map(({ isStopped }) => isStopped)).toEqual([true, false])
  sessions[0]!.stop({ ...sound, tempFilePath: 'stale' })
  sessions[0]!.error({ errMsg: 'stale' })
  await vi.advanceTimersByTimeAsync(500)
  expect(told('update:currentDuration')).toEqual([500])
  expect(told('result')).toEqual([])

  sessions[1]!.stop(sound)
  expect(told('result')).toEqual([success])
})

test('a refused microphone is a failure, and the next recording starts anew', () => {
  const { start, told } = mountRecorder()
  start()
  sessions[0]!.error({ errMsg: '无法录音，请检查麦克风权限' })
  start()
  sessions[1]!.stop(sound)
  expect(told('result')).toEqual([failure({ errMsg: '无法录音，请检查麦克风权限' }), success])
})

test('going away while recording frees the microphone and tells nothing', () => {
  const { recorder, start, told } = mountRecorder()
  start()
  recorder.unmount()
  expect(sessions[0]!.isStopped).toBe(true)
  expect(vi.getTimerCount()).toBe(0)
  sessions[0]!.stop(sound)
  expect(told('result')).toEqual([])
})

test('stopping without a recording does nothing', () => {
  const { stop, told } = mountRecorder()
  stop()
  expect(told('result')).toEqual([])
})

test('where the app is no phone app, recording fails at once', async () => {
  vi.resetModules()
  vi.doMock('@/utils/environments', () => ({ Platform: { APP: false } }))
  const { start, told } = mountRecorder((await import('./AudioRecorder.vue')).default)
  start()
  expect(told('result')).toEqual([failure({})])
  expect(sessions).toEqual([])
})
