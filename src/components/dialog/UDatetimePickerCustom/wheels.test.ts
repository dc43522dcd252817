import dayjs from 'dayjs'
import { expect, test, vi } from 'vitest'
import { makeWheels, type TimeLimits, toParts, toValue } from './wheels'

const at = (time: string) => dayjs(time).valueOf()
const span = { minDate: at('2020-03-15 10:30'), maxDate: at('2028-02-10 08:15') }
const ends = (options: number[]) => `${options[0]}-${options[options.length - 1]}`

test.each<{ wanted: number[]; limits: TimeLimits; stand: number[]; offered: string[] }>([
  { wanted: [2023, 2, 31], limits: span, stand: [2023, 2, 28], offered: ['2020-2028', '1-12', '1-28'] },
  { wanted: [2024, 2, 31], limits: span, stand: [2024, 2, 29], offered: ['2020-2028', '1-12', '1-29'] },
  { wanted: [2024, 4, 31], limits: span, stand: [2024, 4, 30], offered: ['2020-2028', '1-12', '1-30'] },
  { wanted: [2020, 1, 1], limits: span, stand: [2020, 3, 15], offered: ['2020-2028', '3-12', '15-31'] },
  { wanted: [2028, 5, 20], limits: span, stand: [2028, 2, 10], offered: ['2020-2028', '1-2', '1-10'] },
  { wanted: [2028, 5], limits: { ...span, mode: 'year-month' }, stand: [2028, 2], offered: ['2020-2028', '1-2'] },
  {
    wanted: [2020, 3, 15, 10, 0],
    limits: { ...span, mode: 'datetime' },
    stand: [2020, 3, 15, 10, 30],
    offered: ['2020-2028', '3-12', '15-31', '10-23', '30-59'],
  },
  {
    wanted: [2020, 3, 16, 9, 0],
    limits: { ...span, mode: 'datetime' },
    stand: [2020, 3, 16, 9, 0],
    offered: ['2020-2028', '3-12', '15-31', '0-23', '0-59'],
  },
  {
    wanted: [5, 50],
    limits: { mode: 'time', minHour: 6, maxHour: 20, maxMinute: 30 },
    stand: [6, 30],
    offered: ['6-20', '0-30'],
  },
  {
    wanted: [8, 12],
    limits: { mode: 'time', filter: (unit, values) => values.filter((value) => unit === 'hour' || value % 15 === 0) },
    stand: [8, 15],
    offered: ['0-23', '0-45'],
  },
])('$limits.mode: $wanted stands at $stand', ({ wanted, limits, stand, offered }) => {
  const wheels = makeWheels(wanted, limits)
  expect(wheels.map((wheel) => wheel.value)).toEqual(stand)
  expect(wheels.map((wheel) => ends(wheel.options))).toEqual(offered)
})

test.each<{ value: number | string; limits: TimeLimits; picked: number | string }>([
  { value: at('2024-05-06 07:08'), limits: span, picked: at('2024-05-06') },
  { value: at('2031-01-01'), limits: { ...span, maxDate: () => span.maxDate }, picked: at('2028-02-10') },
  { value: '2024-05-06', limits: span, picked: at('2024-05-06') },
  { value: at('2024-05-06 07:08'), limits: { ...span, mode: 'year-month' }, picked: at('2024-05-01') },
  { value: at('2024-05-06 07:08'), limits: { ...span, mode: 'datetime' }, picked: at('2024-05-06 07:08') },
  { value: at('2035-01-01'), limits: { ...span, mode: 'datetime' }, picked: span.maxDate },
  // The earliest day began before the earliest moment.
  { value: at('2020-03-15 23:00'), limits: span, picked: span.minDate },
  { value: 0, limits: { minDate: 0 }, picked: 0 },
  { value: '08:05', limits: { mode: 'time' }, picked: '08:05' },
])('$limits.mode: $value comes back as $picked', ({ value, limits, picked }) => {
  expect(toValue(makeWheels(toParts(value, limits), limits), limits)).toBe(picked)
})

test.each([
  { mode: 'date', picked: at('2026-12-26') },
  { mode: 'datetime', picked: at('2026-12-26 15:27') },
  { mode: 'time', picked: '15:27' },
] as const)('without a value, $mode begins at the present', ({ mode, picked }) => {
  vi.setSystemTime('2026-12-26 15:27:40')
  expect(toValue(makeWheels(toParts(null, { mode }), { mode }), { mode })).toBe(picked)
  vi.useRealTimers()
})
