import { createPinia, setActivePinia } from 'pinia'
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'

const phone = vi.hoisted(() => ({ osName: 'android', osVersion: '10', appVersion: '1.2.5', safeAreaBottom: 0 }))
vi.mock('@/platform/system', () => ({ system: phone }))

const works = async () => ({})
const isCancelled = () => Promise.reject(new Error())

/** Starts the app anew: only what was stored on the phone is left. */
async function launch() {
  vi.resetModules()
  const { nativeToast } = await import('@/platform/feedback')
  const { invoke } = await import('@/platform/invoke')
  const { useServiceStore } = await import('.')
  const notice = vi.spyOn(nativeToast, 'show').mockReset()
  setActivePinia(createPinia())
  const store = useServiceStore()
  store.initialize()
  return { invoke, notice, store }
}

// The first launch reads all modules, which takes its time on a busy machine.
beforeAll(async () => {
  await launch()
}, 60_000)

beforeEach(() => {
  localStorage.clear()
  phone.osName = 'android'
})

test('a notice explains the camera before each call until one has succeeded, in this run and later ones', async () => {
  const { invoke, notice, store } = await launch()

  await invoke('pickImages', {}, isCancelled).catch(() => {})
  expect(notice).toHaveBeenCalledTimes(1)
  await invoke('pickImages', {}, works)
  expect(notice).toHaveBeenCalledTimes(2)
  await invoke('scan', {}, works)
  expect(notice).toHaveBeenCalledTimes(2)

  await expect.poll(() => store.devicePermissionGranted).toEqual({ camera: true })

  const later = await launch()
  await later.invoke('pickVideo', {}, works)
  expect(later.notice).not.toHaveBeenCalled()
  await expect.poll(() => later.store['devicePermissionGranted.camera']).toBe(true)
})

test.each([
  { call: 'getPosition', use: '用于考勤、维修保养上传位置信息' },
  { call: 'pickVideo', use: '用于扫码，考勤、审批、维修保养拍照上传' },
  { call: 'createRecorder', use: '用于工作日志上传、播放录音' },
] as const)('before $call the notice reads $use', async ({ call, use }) => {
  const { invoke, notice } = await launch()
  await invoke(call, {}, works)
  expect(notice).toHaveBeenCalledExactlyOnceWith(use, expect.objectContaining({ heading: '权限使用说明：' }))
})

test('whoever refuses the position reads its notice once in each run', async () => {
  for (const _ of ['first run', 'second run']) {
    const { invoke, notice } = await launch()
    await invoke('getPosition', {}, isCancelled).catch(() => {})
    await invoke('getPosition', {}, isCancelled).catch(() => {})
    expect(notice).toHaveBeenCalledOnce()
  }
})

test('iPhones show no notice, but remember the permission', async () => {
  phone.osName = 'ios'
  const { invoke, notice, store } = await launch()
  await invoke('getPosition', {}, works)
  expect(notice).not.toHaveBeenCalled()
  await expect.poll(() => store['devicePermissionGranted.geolocation']).toBe(true)
})
