/*
 * Covers the numbers worked out for the reports: the pass rate, the wording of durations, the
 * chart by bands and the history of inspection grades. The cases centre on missing and odd input,
 * where zero and absent must stay apart.
 */
import { expect, test } from 'vitest'
import { OrderInspectResult } from '@/utils/enums/order/inspect'
import { durationBands, durationFigures } from './durations'
import { bandChart, historyChart, passRate } from './figures'

// With inspections but no passes the rate has two decimals, 0.00%; with no inspections at all it
// is a bare 0%.
test.each([
  [{ inspectOk: 7, inspectCount: 8 }, '87.50%'],
  [{ inspectOk: 8, inspectCount: 8 }, '100.00%'],
  [{ inspectCount: 8 }, '0.00%'],
  [{ inspectOk: 0, inspectCount: 0 }, '0%'],
  [{}, '0%'],
])('the pass rate of %j is %s', (summary, rate) => {
  expect(passRate(summary)).toBe(rate)
})

// Hours are not carried over into days, so 360,000 seconds read as 100 hours. Negative and
// fractional seconds fall back like a missing value.
test.each([
  [3725, '01小时02分钟05秒'],
  [125, '02分钟05秒'],
  [360_000, '100小时00分钟00秒'],
  [0, '0秒'],
  [-5, '00:00'],
  [1.5, '00:00'],
  [undefined, '00:00'],
])('the longest duration %s reads %s', (diffTimeMax, text) => {
  expect(durationFigures({ diffTimeMax })[0]?.value).toBe(text)
})

test('counts go to the places of their bands, and a band left out is a gap', () => {
  // The counts come in another order and include a band that is not charted, 其他, which is ignored.
  // A count of 0 stays 0, unlike the band that is absent.
  const { series } = bandChart('工单', durationBands, { '3小时以上': 2, 其他: 9, '0.5~1小时': 0, '0~0.5小时': 5 })
  expect(series[0]?.data).toEqual([5, 0, undefined, 2])
})

test('the history keeps the order of its months, and counts unknown results as bad', () => {
  const { good, normal, bad } = OrderInspectResult
  // In the second month the bad results and the unknown ones add up: 2 + 3 = 5. A month without
  // results still keeps its place.
  const chart = historyChart({
    '2024-05': { [good.id]: 4 },
    '2024-04': { [normal.id]: 1, [bad.id]: 2, other: 3 },
    '2024-03': undefined,
  })
  expect(chart.categories).toEqual(['2024-05', '2024-04', '2024-03'])
  expect(chart.series).toEqual([
    { name: '好', data: [4, undefined, undefined] },
    { name: '中', data: [undefined, 1, undefined] },
    { name: '差', data: [undefined, 5, undefined] },
  ])
})
