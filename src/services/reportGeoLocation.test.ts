import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { reportCoordinate } from '@/api/common'
import { dialog } from '@/platform/feedback'
import { invoke } from '@/platform/invoke'
import { getPosition } from '@/platform/position'
import { useLaunchSequenceStore } from '@/stores/launchSequence'
import { useSystemStore } from '@/stores/system'
import { useServiceStore } from '.'

vi.mock('@/api/common', () => ({ reportCoordinate: vi.fn() }))
vi.mock('@/platform/position', () => ({ getPosition: vi.fn() }))
vi.mock('@/platform/feedback', async (original) => ({ ...(await original<object>()), dialog: vi.fn() }))

let confirmNotice: () => void

const settle = () => vi.advanceTimersByTimeAsync(10)

async function launch({ granted }: { granted: boolean }) {
  useServiceStore().initialize()
  if (granted) await invoke('getPosition', {}, async () => ({}))
  await settle()
  await prefer(5)
  useLaunchSequenceStore().complete()
  await settle()
}

async function prefer(reportStaffGpsInterval: number, reportStaffGpsLocation = true) {
  useSystemStore().updateRemotePreferences({ reportStaffGpsLocation, reportStaffGpsInterval })
  await settle()
}

async function signOut() {
  useLaunchSequenceStore().reset()
  await settle()
}

beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2024-05-06T12:00:00') })
  vi.clearAllMocks()
  localStorage.clear()
  setActivePinia(createPinia())
  vi.mocked(getPosition).mockResolvedValue({ latitude: 30.25, longitude: 120.17 })
  vi.mocked(dialog).mockImplementation(
    () =>
      new Promise((resolve) => {
        confirmNotice = () => resolve({ confirm: true })
      }),
  )
})

afterEach(() => {
  vi.useRealTimers()
})

test('reports from the completed launch until signing out, without any feedback', async () => {
  await launch({ granted: true })
  expect(dialog).not.toHaveBeenCalled()
  expect(vi.mocked(reportCoordinate).mock.calls).toEqual([[{ amap: { latitude: 30.25, longitude: 120.17 } }, false]])

  await signOut()
  await vi.advanceTimersByTimeAsync(10 * 60_000)
  expect(useServiceStore().geolocation).toEqual({ latest: null, running: false })
  expect(reportCoordinate).toHaveBeenCalledOnce()
})

test.each([
  { later: 300, reports: 1 },
  { later: 500, reports: 2 },
])('a fix $later ms after the reported one makes $reports reports', async ({ later, reports }) => {
  await launch({ granted: true })
  const { time } = useServiceStore()['geolocation.latest']!
  vi.setSystemTime(time + later)
  useServiceStore().startService({ name: 'geolocation' })
  await settle()

  expect(useServiceStore()['geolocation.latest']?.time).toBe(time + later)
  expect(reportCoordinate).toHaveBeenCalledTimes(reports)
})

test.each([
  { meanwhile: 'nothing changes', change: async () => {}, running: true },
  { meanwhile: 'the interval changes', change: () => prefer(10), running: false },
  { meanwhile: 'the company no longer asks for it', change: () => prefer(5, false), running: false },
  { meanwhile: 'the user is signed out', change: signOut, running: false },
])('a notice asks first when location was never granted; $meanwhile: running $running', async (row) => {
  await launch({ granted: false })
  expect(useServiceStore()['geolocation.running']).toBe(false)

  await row.change()
  confirmNotice()
  await settle()

  expect(dialog).toHaveBeenCalledOnce()
  expect(useServiceStore()['geolocation.running']).toBe(row.running)
})
