/*
 * Pins when guide prices replace the totals of a line, and how lines are summed up. Guide prices
 * are in fen, totals in yuan.
 */
import { expect, test } from 'vitest'
import { goodsCodeStatistics, repriced } from './prices'

const guides = { sellGuidePrice: 1250, installGuidePrice: 300 }
const both = ['totalSellPrice', 'totalInstallPrice'] as const

// Totals that were not typed follow the guide price: 3 × 12.50 is 37.5. Typed ones are replaced
// only with the right and with both guide prices present, where 0 counts as present.
test.each([
  [guides, 2.5, true, both, [31.25, 7.5]],
  [{ sellGuidePrice: 201, installGuidePrice: 0 }, 0.5, true, both, [1.01, 0]],
  [guides, 0, true, both, [0, 0]],
  [{ sellGuidePrice: 1250 }, 3, true, both, [10, 1]],
  [{ sellGuidePrice: 1250 }, 3, true, [], [37.5, 0]],
  [guides, 3, false, both, [10, 1]],
  [guides, 3, undefined, [both[1]], [37.5, 1]],
  [guides, 3, false, [], [37.5, 9]],
])('guide prices %j for %d, with the right %s, after typing %j', (goods, number, right, typed, expected) => {
  const before = { goodsCode: { id: 'goods', ...goods }, totalSellPrice: 10, totalInstallPrice: 1, typed }
  const line = repriced({ ...before, number }, right)
  expect([line.totalSellPrice, line.totalInstallPrice]).toEqual(expected)
})

// Each half of 201 fen is 100.5; rounding per line would make 202 and not 201.
test('sums are exact, and guide prices are not rounded line by line', () => {
  const goodsCode = { sellGuidePrice: 201 }
  expect(
    goodsCodeStatistics([
      { goodsCode, number: 0.5, totalSellPrice: 0.1, totalInstallPrice: 0.07 },
      { goodsCode, number: 0.5, totalSellPrice: 0.2, totalInstallPrice: 0.5 },
    ]),
  ).toEqual({ sell: { guide: 201, current: 0.3 }, install: { guide: 0, current: 0.57 }, total: 0.87 })
})
