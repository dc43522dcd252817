/*
 * Checks which quarter or month ends the second wheel, while the first always shows the same four
 * years.
 */
import { expect, test } from 'vitest'
import { periodColumns } from './periods'

// Days in the middle of a month keep the month the same in every time zone.
test.each([
  ['year', 2025, '2025-06-15', undefined],
  ['quarter', 2025, '2025-01-15', '第1季度'],
  ['quarter', 2025, '2025-09-15', '第3季度'],
  ['quarter', 2025, '2025-10-15', '第4季度'],
  ['quarter', 2024, '2025-01-15', '第4季度'],
  ['month', 2025, '2025-01-15', '1月'],
  ['month', 2022, '2025-03-15', '12月'],
] as const)('by %s, %i seen on %s ends with %s', (kind, year, today, last) => {
  const [years, parts] = periodColumns(kind, year, new Date(today))
  expect(years?.map(({ text }) => text)).toEqual(['2025年', '2024年', '2023年', '2022年'])
  expect(parts?.at(-1)?.text).toBe(last)
})
