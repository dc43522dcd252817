/*
 * Checks the tag for a loan's due date against a fixed moment, and which rows the sums of the
 * register include.
 */
import { expect, test } from 'vitest'
import { dueTag, summaryOf } from './loans'

const afternoon = new Date(2026, 5, 10, 15)

// Due dates start at midnight, so from 15:00 the next day is 0.375 days away: plus 1 and rounded
// up, that reads 2天. An interval of 0, '' or undefined means 30 days, and July 11 at 30.375 is
// just beyond it.
test.each([
  ['2026-06-10', 0, { str: '今日', class: 'bg-yellow' }],
  ['2026-06-11', 0, { str: '2天', class: 'bg-green' }],
  ['2026/07/10', '', { str: '31天', class: 'bg-green' }],
  ['2026-07-11', undefined, undefined],
  ['2026-06-20', '7', undefined],
  ['2026-06-09', 7, { str: '0天', class: 'bg-red' }],
  ['2026-06-08', 7, { str: '-1天', class: 'bg-red' }],
  ['长期', 0, undefined],
  [undefined, 0, undefined],
])('a loan due on %s, with a warning %s days ahead', (endTime, interval, tag) => {
  expect(dueTag({ endTime }, interval, afternoon)).toEqual(tag)
})

test('a closed loan is never due', () => {
  expect(dueTag({ isEnd: true, endTime: '2026-06-09' }, 0, afternoon)).toEqual({ str: '已完结' })
})

test("the total is that of the lenders shown, and the server's only without any", () => {
  const total = { in_all: 999 }
  const data = [
    { id: 'a', in_all: 100, in_used: 30 },
    { id: 'b', in_all: 50 },
    { id: '', in_all: 7 },
  ]
  expect(summaryOf({ data, total }).total).toEqual({ in_all: 150, in_used: 30, in_noUsed: 0 })
  expect(summaryOf({ total }).total).toEqual({ in_all: 999, in_used: 0, in_noUsed: 0 })
})
