import { expect, test } from 'vitest'
import { guideTotal, isPriced, pricesOf, sumPrice } from './prices'

test.each([
  [[{}], '0.0'],
  [[{ totalSellPrice: 10, totalInstallPrice: 5 }], '15.0'],
  [[{ totalSellPrice: 15.5, totalInstallPrice: null }], '15.50'],
  [[{ totalSellPrice: 0.1, totalInstallPrice: 0.2 }, { totalSellPrice: 12.04 }], '12.34'],
])('the prices %j come to %s', (lines, shown) => {
  expect(sumPrice(lines)).toBe(shown)
})

test.each([
  [201, 5, '1.01'],
  [1250, 20, '25'],
  [undefined, 20, '0'],
  ['****', 20, '****'],
])('a guide price of %s fen for %s tenths is %s', (fen, tenths, shown) => {
  expect(guideTotal(fen, tenths)).toBe(shown)
})

test.each([
  [{ totalSellPrice: 1250, totalInstallPrice: 0 }, [12.5, 0], true],
  [{ totalSellPrice: '****', totalInstallPrice: 100 }, [null, 1], false],
  [{ totalSellPrice: '12.50', totalInstallPrice: '' }, [12.5, null], false],
])('a line with %j is edited as %j', (money, prices, isComplete) => {
  expect(Object.values(pricesOf({ money }))).toEqual(prices)
  expect(isPriced(pricesOf({ money }))).toBe(isComplete)
})
