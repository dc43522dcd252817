/*
 * Checks the scaling of fen for the charts, and how reports become categories and one series for
 * each account.
 */
import { expect, test } from 'vitest'
import { chartsOf, chartValue } from './charts'

// 12,345,678 fen shift by six places to 12.345678 and round to 12.35. A tiny amount may round to
// 0, but an amount of 0 itself becomes null.
test.each([
  [12_345_678, 12.35],
  [-12_345_678, -12.35],
  [4999, 0],
  [5000, 0.01],
  [0, null],
  [undefined, null],
])('%s fen are drawn as %s', (fen, value) => {
  expect(chartValue(fen)).toBe(value)
})

const report = (day: string, account: string) => ({
  id: day,
  dateStr: { day },
  timeRange: [new Date(2025, 0, 1), new Date(2025, 2, 31)].map((date) => +date / 1000),
  totalConfigList: [{ id: account, money_end_total: 2_000_000 }],
})
const [main, petty] = [
  { id: 'main', name: '基本户' },
  { id: 'petty', name: '备用金' },
]
/**
 * The newest comes first, as chartsOf expects, since it reverses the list. Each report holds a
 * total for one account only, which causes the gaps.
 */
const day = [report('3日', 'main'), report('2日', 'petty'), report('1日', 'petty')]
const data = { day, month_3: day.slice(2), titleMsg: [main, petty, { id: '' }] }

test('periods run from the oldest, every second day is named, and an account without a total has a gap', () => {
  expect(chartsOf(data, 'day').accounts).toEqual({
    categories: ['1日', '', '3日'],
    series: [
      { name: '基本户', data: [null, null, 2] },
      { name: '备用金', data: [2, 2, null] },
    ],
  })
  // The label of a quarter comes from timeRange, so it needs no dateStr for that period.
  expect(chartsOf(data, 'month_3').totals.categories).toEqual(['2025.01~03'])
})

test('a limited user gets their own accounts, whatever else is sent', () => {
  const { accounts } = chartsOf({ ...data, appLimit: { isLimit: true, selfTotalConfig: [petty] } }, 'day')
  expect(accounts.series.map(({ name }) => name)).toEqual(['备用金'])
})
