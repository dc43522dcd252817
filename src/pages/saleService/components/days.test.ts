import { expect, test } from 'vitest'
import { daysOfWork } from './days'

test.each([
  ['begun a second ago', {}, 1, 1],
  ['begun 25 hours ago', { diffDay: 9 }, 25 * 3600, 2],
  ['finished', { isOver: true, diffDay: 9 }, 1, 9],
  ['not begun', { diffDay: 9 }, undefined, 0],
])('the days of work that is %s', (_name, work, secondsAgo, days) => {
  expect(daysOfWork(work, secondsAgo && Date.now() / 1000 - secondsAgo)).toBe(days)
})
