/*
 * Checks the number helpers against tables of inputs where plain floating-point arithmetic or a
 * simpler pattern would go wrong.
 */
import { expect, test } from 'vitest'
import { digit2Price, digitReadable, digitUppercase, roundDecimal } from './number'

// Moving the point in the text turns 1.005 into 100.5, then 101 and 1.01, whereas 1.005 * 100
// falls just below the half. Up means towards positive: -12.5 gives -12.
test.each([
  [1.005, 2, 1.01],
  [12.345, 2, 12.35],
  [-1.25, 1, -1.2],
  [2.5, 0, 3],
  ['0.29', 2, 0.29],
  [1.5e-7, 7, 2e-7],
])('%s rounded to %i places is %s', (value, decimals, rounded) => {
  expect(roundDecimal(value, decimals)).toBe(rounded)
})

// The text has one place more than the amount needs, up to `decimals`: 1250 is 12.5 and reads
// 12.50, 1200 reads 12.0.
test.each<[...Parameters<typeof digit2Price>, price: string]>([
  [1200, 2, false, '12.0'],
  [1250, 2, false, '12.50'],
  [1234, 2, false, '12.34'],
  [5, 2, false, '0.05'],
  [-1250, 2, false, '-12.50'],
  ['1250', 2, false, '12.50'],
  [0, 2, false, '0.0'],
  [null, 2, false, '0.0'],
  ['', 2, false, '0.0'],
  [12, 2, true, '12.0'],
  [12.345, 2, true, '12.35'],
  [100, 0, false, '100'],
])('%s with %i decimals, in yuan: %s, costs %s', (value, decimals, isUnscaled, price) => {
  expect(digit2Price(value, decimals, isUnscaled)).toBe(price)
})

test.each([
  [1234567, ',', '1,234,567'],
  [1234567, ' ', '1 234 567'],
  [-123456, ',', '-123,456'],
  [1234.5678, ',', '1,234.5678'],
  ['1234小时56分钟', ',', '1,234小时56分钟'],
])('%s with "%s" between the groups reads %s', (value, separator, text) => {
  expect(digitReadable(value, separator)).toBe(text)
})

// 零 marks skipped places: 10010 leaves 10 after 万, less than 1000, but 105000 leaves 5000 and gets
// none.
test.each([
  [0, '零元整'],
  [1, '壹元整'],
  [1.5, '壹元伍角'],
  [0.5, '伍角'],
  [0.05, '零伍分'],
  [0.29, '贰角玖分'],
  [7.08, '柒元零捌分'],
  [10, '壹拾元整'],
  [101, '壹佰零壹元整'],
  [1005, '壹仟零伍元整'],
  [10010, '壹万零壹拾元整'],
  [105000, '壹拾万伍仟元整'],
  [100050000, '壹亿零伍万元整'],
  [1234567.89, '壹佰贰拾叁万肆仟伍佰陆拾柒元捌角玖分'],
  [1e12, '壹兆元整'],
  [-50.05, '欠伍拾元零伍分'],
  ['2008', '贰仟零捌元整'],
])('a bank writes %s as %s', (amount, text) => {
  expect(digitUppercase(amount)).toBe(text)
})
