// @vitest-environment node
import { expect, test } from 'vitest'
import { timeOn } from './clock'
import { idOf } from './ids'
import { pageOf, rangeInFen, wholeMonths } from './list'

const garden = { id: idOf('plots', 1), str: '翠湖花园' }
const tower = { id: idOf('plots', 2), str: '文溪大厦' }
/**
 * The id "1" is contained in "11", so a state filter that looked for part of an id would find
 * both.
 */
const [open, ended] = [
  { id: '1', str: '处理中' },
  { id: '11', str: '1小时内完成' },
]
const rope = { goodsCode: { name: '钢丝绳' } }

/**
 * The rows sit on edges: the first falls one minute before May, the last has a time of 0, which
 * counts as never set, and `type` and `isOver` are absent from some.
 */
const rows = [
  {
    title: '门机',
    plot: garden,
    status: open,
    type: 'pay',
    price: 29,
    inTime: timeOn('2026-04-30', '23:59'),
    lines: [],
  },
  { title: '困人', plot: tower, status: ended, type: 'repay', price: 0, inTime: timeOn('2026-05-02'), isOver: true },
  { title: '按钮', plot: garden, status: ended, price: 1200, inTime: timeOn('2026-05-31', '18:00'), lines: [rope] },
  { title: '平层', plot: tower, isOver: false, price: 30, inTime: 0 },
]

// Each case pairs a request with the titles expected, in order. Blank filters drop out, so the
// first case finds all rows. 0.29 yuan becomes 29 fen, which lets in 门机 at exactly that price. In
// the last case the sorted order is 困人, 平层, 门机, 按钮, and page 2 at three a page holds just the
// fourth.
test.each<[object, string]>([
  [
    { plot: null, title: '', price: { min: null, max: '' }, lines: { goodsCode: null }, type: [''] },
    '门机 困人 按钮 平层',
  ],
  [{ keywords: '花园' }, '门机 按钮'],
  [{ keywords: '2' }, ''],
  [{ plot: tower.id }, '困人 平层'],
  [{ plot: '大厦' }, '困人 平层'],
  [{ plot: garden, title: '按' }, '按钮'],
  [{ status: '1' }, '门机'],
  [{ status: open }, '门机'],
  [{ 'status.id': '1' }, '门机'],
  [{ status: { id: ['1', '2'] } }, '门机'],
  [{ type: 'pay' }, '门机'],
  [{ isOver: '1' }, '困人'],
  [{ isOver: '0' }, '门机 按钮 平层'],
  [{ lines: '钢丝' }, '按钮'],
  [{ 'lines.goodsCode.name': '钢丝' }, '按钮'],
  [{ plot: [garden, tower], price: { min: '30', max: 100 } }, '平层'],
  [{ 'price-max': 0 }, '困人'],
  [{ price: rangeInFen({ min: '0.29', max: '' }) }, '门机 按钮 平层'],
  [{ inTime: { min: '2026-05-02', max: '2026-05-02' } }, '困人'],
  [{ 'inTime-min': '2026/05/01', 'inTime-max': '2026/5/30' }, '困人'],
  [{ inTime: { min: '2026-05', max: '2026/05' } }, '困人 按钮'],
  [{ inTime: wholeMonths({ min: '2026-05-01', max: '2026-05-01' }) }, '困人 按钮'],
  [{ 'inTime-max': '2026-05-31 17:59' }, '门机 困人'],
  [{ _sort: 'price desc' }, '按钮 平层 门机 困人'],
  [{ _sort: 'plot.str asc, price desc' }, '按钮 门机 平层 困人'],
  [{ _sort: 'plot desc,price', _page: 2, _limit: 3 }, '按钮'],
])('the list asked for with %j', (request, titles) => {
  const { list } = pageOf(rows, request)
  // Joining the titles checks selection and order at once.
  expect(list.map(({ title }) => title).join(' ')).toBe(titles)
})
