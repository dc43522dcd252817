/*
 * Checks the exact text that the two duration formatters and the relative time give. Each row of a
 * table holds the arguments and then the expected text, and takes its types from the function's
 * own parameters. Amounts are in seconds, built from the constants below.
 */
import { expect, test, vi } from 'vitest'
import { dateFromNow, durationFormat, momentDurationFormat } from './date'

vi.spyOn(console, 'warn').mockReturnValue()

const minute = 60
const hour = 60 * minute
const day = 24 * hour

// The largest unit named takes in what bigger ones would count: 90061 seconds read as 25 hours
// when the template has no days. At 125 the hours are zero and go together with their words.
test.each<[...Parameters<typeof durationFormat>, text: string]>([
  [59, undefined, false, '59秒'],
  [hour, undefined, false, '1小时0分钟0秒'],
  [day + hour + minute + 1, undefined, false, '1天1小时1分钟1秒'],
  [390 * day, undefined, false, '1年1个月0天0小时0分钟0秒'],
  [hour + 2 * minute + 5, 'hh小时mm分钟ss秒', false, '01小时02分钟05秒'],
  [125, 'hh小时mm分钟ss秒', false, '02分钟05秒'],
  [day + hour + minute + 1, 'hh小时mm分钟ss秒', false, '25小时01分钟01秒'],
  [75, 'mm:ss', true, '01:15'],
  [hour + 2 * minute + 5, 'mm:ss', true, '62:05'],
  ['60', undefined, false, '1分钟0秒'],
  [0, undefined, false, '0秒'],
  [12.5, undefined, false, ''],
  [-5, undefined, false, ''],
  [null, undefined, false, ''],
])('%s seconds as "%s", all units: %s, read "%s"', (seconds, template, keepsAll, text) => {
  expect(durationFormat(seconds, template, keepsAll)).toBe(text)
})

const toMinutes = 'D[天]h[小时]m[分钟]'

// Rounding comes before splitting: 3599 seconds are 59.98 minutes, so 60, which read as one hour.
// Passing `{}` turns grouping on, leaving the options out doesn't.
test.each<[...Parameters<typeof momentDurationFormat>, text: string]>([
  [hour + 5, undefined, undefined, '1小时0分钟5秒'],
  [0, undefined, undefined, '0秒'],
  [40 * day, 'D[天]h[小时]', { trim: 'both' }, '40天'],
  [day + 5 * minute, toMinutes, { trim: 'both' }, '1天0小时5分钟'],
  [day + 5 * minute, toMinutes, { trim: 'all' }, '1天5分钟'],
  [0, toMinutes, { trim: 'all' }, ''],
  [0, toMinutes, { trim: 'both' }, '0分钟'],
  [59, toMinutes, { trim: 'both', trunc: true }, '0分钟'],
  [hour - 1, toMinutes, {}, '1小时0分钟'],
  [75, 'h:m:s', { trim: false }, '0:1:15'],
  [1234 * hour, 'h[小时]', {}, '1,234小时'],
  [1234 * hour, 'h[小时]', { useGrouping: false }, '1234小时'],
])('%i seconds as "%s" with %j read "%s"', (seconds, template, options, text) => {
  expect(momentDurationFormat(seconds, template, options)).toBe(text)
})

test('times are told in Chinese', () => {
  expect(dateFromNow(Date.now() / 1000 - 3 * day)).toBe('3 天前')
})
