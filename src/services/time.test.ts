import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { watch } from 'vue'
import { useServiceStore } from '.'

const at = (time: string) => new Date(`2024-05-06T${time}`)

beforeEach(() => {
  vi.useFakeTimers()
  setActivePinia(createPinia())
})

afterEach(() => {
  vi.useRealTimers()
})

test('the clock ticks at once and then on every whole second, each tick as one change', async () => {
  vi.setSystemTime(at('12:00:00.300'))
  const store = useServiceStore()
  const ticks: unknown[] = []
  watch(
    () => store.time,
    (time) => ticks.push(time),
  )

  store.initialize()
  await vi.advanceTimersByTimeAsync(2000)

  const seconds = [at('12:00:00.300'), at('12:00:01'), at('12:00:02')]
  expect(ticks).toEqual(seconds.map((date) => ({ unix: Math.floor(date.getTime() / 1000), date })))
})

test('a clock stopped or started anew before its first whole second leaves no second timer', async () => {
  vi.setSystemTime(at('12:00:00.300'))
  const store = useServiceStore()
  store.initialize()
  store.startService({ name: 'time' })
  await vi.advanceTimersByTimeAsync(100)
  expect(vi.getTimerCount()).toBe(1)

  store.stopService({ name: 'time' })
  expect(vi.getTimerCount()).toBe(0)
})

test.each([
  { opened: '12:00:00', next: '12:00:59', diffs: [0, 0, 0] },
  { opened: '12:00:00', next: '12:01:00', diffs: [60, 0, 0] },
  { opened: '12:59:00', next: '13:00:00', diffs: [60, 60, 0] },
  { opened: '00:00:00', next: '23:59:59', diffs: [86399, 86399, 0] },
  { opened: '10:00:00', next: '10:07:10', diffs: [430, 0, 0] },
  { opened: '11:00:00', next: '10:00:30', diffs: [3570, 3570, 0] },
])('from $opened to $next the minute, hour and day records open after $diffs seconds', async (row) => {
  vi.setSystemTime(at(row.opened))
  const store = useServiceStore()
  store.initialize()
  await vi.advanceTimersByTimeAsync(500)

  vi.setSystemTime(at(row.next).getTime() - 500)
  await vi.advanceTimersByTimeAsync(510)

  const { minutes, hours, date } = store.timeChanges
  expect([minutes?.diff, hours?.diff, date?.diff]).toEqual(row.diffs)
  if (row.diffs[0]) expect(store['timeChanges.minutes']).toBe(at(row.next).getTime() / 1000)
})
