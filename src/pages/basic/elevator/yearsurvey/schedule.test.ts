import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { nextDate, scheduleYear } from './schedule'

const at = (day: string) => dayjs(day).unix()

test.each<[type: 'test' | 'selfTest', supervised: string | undefined, date: string, next: string]>([
  ['test', '2020-11-30', '2024-05-10', '2027-05-10'],
  ['selfTest', '2020-11-30', '2024-05-10', '2025-05-10'],
  ['test', '2024-01-01', '2024-05-10', '2025-05-10'],
  ['selfTest', '2024-01-01', '2024-05-10', '2026-05-10'],
  ['selfTest', '2010-01-01', '2024-05-10', '2025-05-10'],
  ['test', '2000-01-01', '2024-02-29', '2025-02-28'],
  ['test', undefined, '2024-02-29', '2025-02-28'],
  // Dated before the supervision inspection: the first one after it.
  ['selfTest', '2026-01-01', '2024-05-10', '2028-05-10'],
])('%s, supervised %s, done %s: next %s', (type, supervised, date, next) => {
  const year = scheduleYear(supervised ? at(supervised) : undefined, at(date))
  expect(dayjs.unix(nextDate(type, at(date), year)).format('YYYY-MM-DD')).toBe(next)
})
