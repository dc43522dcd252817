import { expect, test } from 'vitest'
import { goodsCodeStatistics, repriced } from './prices'

const typed = { totalSellPrice: 10, totalInstallPrice: 1 }

test.each([
  [{ sellGuidePrice: 1250, installGuidePrice: 300 }, 2.5, true, [31.25, 7.5]],
  [{ sellGuidePrice: 201, installGuidePrice: 0 }, 0.5, true, [1.01, 0]],
  [{ sellGuidePrice: 1250, installGuidePrice: 300 }, 0, true, [0, 0]],
  [{ sellGuidePrice: 1250 }, 3, true, [10, 1]],
  [{ sellGuidePrice: 1250, installGuidePrice: 300 }, 3, undefined, [10, 1]],
])('guide prices %j for %d, with the right %s', (guides, number, right, expected) => {
  const line = repriced({ goodsCode: { id: 'goods', ...guides }, number, ...typed }, right)
  expect([line.totalSellPrice, line.totalInstallPrice]).toEqual(expected)
})

test('sums are exact, and guide prices are not rounded line by line', () => {
  const goodsCode = { sellGuidePrice: 201 }
  expect(
    goodsCodeStatistics([
      { goodsCode, number: 0.5, totalSellPrice: 0.1, totalInstallPrice: 0.07 },
      { goodsCode, number: 0.5, totalSellPrice: 0.2, totalInstallPrice: 0.5 },
    ]),
  ).toEqual({ sell: { guide: 201, current: 0.3 }, install: { guide: 0, current: 0.57 }, total: 0.87 })
})
