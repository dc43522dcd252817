import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { shown } from '@/platform/feedback'
import { getPosition } from '@/platform/position'
import { relaunch } from '@/platform/shell'
import { leaveLoading, showLoading } from '@/utils/helpers/common'
import { useServiceStore } from '.'
import { getLocation } from './geolocation'

vi.mock('@/platform/position', () => ({ getPosition: vi.fn() }))

const position = { latitude: 30.25, longitude: 120.17 }
const gps = { lat: 30.25, lng: 120.17, type: 'autonavi' }
const noAnswer = () => new Promise<never>(() => {})

beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2024-05-06T12:00:00') })
  vi.mocked(getPosition).mockReset().mockResolvedValue(position)
  setActivePinia(createPinia())
})

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

describe('getLocation', () => {
  test.each([
    {
      answer: 'a position',
      take: async () => position,
      result: { status: { success: true, fail: false, timeout: false }, ...gps, gps, raw: [position] },
    },
    {
      answer: 'a refusal',
      take: () => Promise.reject(new Error('refused')),
      result: { status: { success: false, fail: true, timeout: false } },
    },
    { answer: 'nothing', take: noAnswer, result: { status: { success: false, fail: true, timeout: true } } },
  ])('answers when the phone gives $answer, silently and without leaving a timer', async ({ take, result }) => {
    vi.mocked(getPosition).mockImplementation(take)

    const location = getLocation(true)
    expect(shown.loading).toBeUndefined()
    await vi.advanceTimersByTimeAsync(20_000)

    expect(await location).toEqual(result)
    expect(vi.getTimerCount()).toBe(0)
  })

  test('stops waiting soon after nobody wants the position any more', async () => {
    vi.mocked(getPosition).mockImplementation(noAnswer)
    let isWanted = true
    const location = getLocation(false, 20, () => isWanted)
    isWanted = false
    await vi.advanceTimersByTimeAsync(1000)
    expect((await location).status.success).toBe(false)
    expect(shown.loading).toBeUndefined()
  })

  test('shows nothing more to a user who has gone on', async () => {
    vi.mocked(getPosition).mockImplementation(noAnswer)
    relaunch({ url: '/pages/index/index/index' })
    const location = getLocation(false, 3)
    leaveLoading()
    await vi.advanceTimersByTimeAsync(3000)
    await location
    expect(shown.loading).toBeUndefined()
  })

  test('counts down in the title and leaves the indicator of its caller up', async () => {
    vi.mocked(getPosition).mockImplementation(noAnswer)
    const hideLoading = showLoading({ title: '加载中' })
    const location = getLocation(false, 3)
    for (const left of [3, 2, 1]) {
      expect(shown.loading?.title).toBe(`定位中(${left})`)
      await vi.advanceTimersByTimeAsync(1000)
    }
    await location
    expect(shown.loading?.title).toBe('加载中')
    hideLoading()
    expect(shown.loading).toBeUndefined()
  })
})

describe('the geolocation service', () => {
  async function startedStore(interval?: number) {
    const store = useServiceStore()
    store.initialize()
    await vi.advanceTimersByTimeAsync(10)
    store.startService({ name: 'geolocation', args: { interval } })
    await vi.advanceTimersByTimeAsync(10)
    return store
  }

  test.each([
    { interval: undefined, signal: true, minutes: [0, 5, 10] },
    { interval: 2, signal: true, minutes: [0, 2, 4, 6, 8, 10] },
    { interval: 0, signal: true, minutes: [0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10] },
    { interval: 5, signal: false, minutes: [0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10] },
  ])('with the interval $interval and signal: $signal it asks in the minutes $minutes', async (row) => {
    const minutes: number[] = []
    vi.mocked(getPosition).mockImplementation(async () => {
      minutes.push(new Date().getMinutes())
      if (!row.signal) throw new Error('no signal')
      return position
    })

    await startedStore(row.interval)
    await vi.advanceTimersByTimeAsync(10.5 * 60_000)

    expect(minutes).toEqual(row.minutes)
  })

  test('takes a fix as soon as the phone wakes from a sleep longer than the interval', async () => {
    const store = await startedStore(5)
    vi.setSystemTime(new Date('2024-05-06T12:07:10'))
    await vi.advanceTimersByTimeAsync(1010)

    expect(getPosition).toHaveBeenCalledTimes(2)
    expect(store['geolocation.latest']?.time).toBeGreaterThan(new Date('2024-05-06T12:07:10').getTime())
  })

  test('ignores a fix that lands after it was stopped', async () => {
    let land = (_: typeof position) => {}
    vi.mocked(getPosition).mockReturnValue(
      new Promise((resolve) => {
        land = resolve
      }),
    )
    const store = await startedStore()
    expect(store['geolocation.running']).toBe(true)

    store.stopService({ name: 'geolocation' })
    land(position)
    await vi.advanceTimersByTimeAsync(10)

    expect(store.geolocation).toEqual({ latest: null, running: false })
  })

  test('does nothing before the services are initialized', async () => {
    useServiceStore().startService({ name: 'geolocation' })
    await vi.advanceTimersByTimeAsync(10)
    expect(getPosition).not.toHaveBeenCalled()
  })
})
