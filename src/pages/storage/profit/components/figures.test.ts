/*
 * Pins the sign, the rounding and the mask of a shown profit.
 */
import { expect, test } from 'vitest'
import { outcomeOf } from './figures'

// Profits are fen and rates are fractions: -0.12344 is -12.344 percent, shown as -12.34%.
test.each([
  [1250, 0.29, { isGain: true, profit: '+12.50', rate: '+29%' }],
  [0, 0, { isGain: false, profit: '0.0', rate: '0%' }],
  [-1200, -0.12344, { isGain: false, profit: '-12.0', rate: '-12.34%' }],
  ['****', '****', { isGain: false, profit: '****', rate: '****%' }],
  [100, undefined, { isGain: true, profit: '+1.0', rate: '+%' }],
])('a profit of %s at the rate %s', (profit, profitRate, shown) => {
  expect(outcomeOf({ profit, profitRate })).toEqual(shown)
})
