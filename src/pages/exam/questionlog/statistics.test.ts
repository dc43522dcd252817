/*
 * Checks the order of rows within a page and the text for a time spent.
 */
import { expect, test } from 'vitest'
import { sortedBy, timeSpent } from './statistics'

// Rows with equal values keep their order in both directions. A missing number counts as 0, which
// puts 丙 first when ascending.
test.each([
  [undefined, '甲乙丙'],
  ['percentSort desc', '乙甲丙'],
  ['percentSort asc', '甲丙乙'],
  ['number asc', '丙乙甲'],
])('a page ordered by %s reads %s', (order, names) => {
  const rows = [
    { name: '甲', number: 100, percentSort: 50 },
    { name: '乙', number: 9, percentSort: 100 },
    { name: '丙', percentSort: 50 },
  ]
  expect(sortedBy(rows, order).reduce((text, { name }) => text + name, '')).toBe(names)
})

test('the time spent has no leading zeros and no days', () => {
  expect([303, 90_000, 0, -1, undefined].map(timeSpent)).toEqual(['0:5:3', '25:0:0', '暂无', '暂无', '暂无'])
})
