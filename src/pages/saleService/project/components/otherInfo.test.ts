import { expect, test } from 'vitest'
import { asBefore, emptyBlock, profitOf, withNextPage } from './otherInfo'

test.each([
  [{ receiveMoney: 10000, payMoney: 15000 }, '亏损', -50, 'text-green'],
  [{ receiveMoney: 30, payMoney: 10 }, '盈利', 0.2, 'text-red'],
  [{ receiveMoney: 500, payMoney: 500 }, '盈利', 0, 'text-red'],
  [{ payMoney: 1250 }, '亏损', -12.5, 'text-green'],
  [undefined, '', 0, 'text-red'],
])('the totals %o read %s %d', (total, label, difference, color) => {
  expect(profitOf(total)).toMatchObject({ label, difference, class: color })
})

test('a block grows to its last page and keeps the totals of the first', () => {
  const total = { payMoney: 1 }
  const first = withNextPage(emptyBlock, { links: 2, list: [{ id: 'a' }], total })
  expect(first.hasMore).toBe(true)
  const last = withNextPage(first, { links: 2, list: [{ id: 'b' }] })
  expect(last).toEqual({ page: 2, hasMore: false, list: [{ id: 'a' }, { id: 'b' }], total })
})

test('loaded anew, a block shows as many pages as before', () => {
  const rows = (count: number) => Array.from({ length: count }, (_, place) => ({ id: `${place}` }))
  const block = { page: 2, hasMore: true, list: rows(10) }
  expect(asBefore(block, { links: 2, list: rows(15) })).toMatchObject({ page: 2, hasMore: true, list: rows(10) })
  expect(asBefore(block, { links: 1, list: rows(11) }).hasMore).toBe(true)
  expect(asBefore(block, { links: 1, list: rows(9) })).toMatchObject({ hasMore: false, list: rows(9) })
  // Asked for before the second page had come: that is the next one to load again.
  expect(asBefore(block, { links: 3, list: rows(5) })).toMatchObject({ page: 1, hasMore: true, list: rows(5) })
})
