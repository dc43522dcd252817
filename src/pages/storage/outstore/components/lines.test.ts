/*
 * Checks how the lines of a stock-out are made from a cart and from the lines of sheets, against a
 * stock of three shelf rows. Stored numbers are ten times the units on a line, so 125 becomes
 * 12.5.
 */
import { expect, test } from 'vitest'
import { keyed } from '@/features/goods/formLines'
import { linesFromCart, linesFromSheets } from './lines'

/**
 * `gone` has no row in the stock, so it must never become a line.
 */
const [rope, oil, gone] = [{ id: 'rope' }, { id: 'oil' }, { id: 'gone' }]
const stock = [
  { id: 'r1', goodsCode: rope, number: 125, storeShelf: { id: 's', str: 'A-1' } },
  { id: 'r2', goodsCode: rope, number: 20 },
  { id: 'o1', goodsCode: oil, number: 30 },
]
/**
 * The id is that of the shelf row, not of the goods.
 */
const entry = (id: string, goodsCode: { id: string }, number: number) => ({
  number,
  renderData: { id, submit: { goodsCode } },
})
const entered = { remark: { content: '整根' }, toStoreShelf: { id: 't', str: 'B-2' }, relevancy: { orderList: [] } }
/**
 * Oil stands before rope here, so the expected order proves that goods of the cart move to the
 * front.
 */
const before = [keyed({ id: 'oil', goodsCode: oil, source: [] }), keyed({ id: 'rope', source: [], ...entered })]

test('a cart gives all shelves of its goods, no more than lies there, and keeps what was entered or imported', () => {
  // This line has a quantity but isn't in the cart, so it disappears, while the oil line without
  // any quantity stays.
  const emptied = keyed({ id: 'emptied', source: [{ id: 'e1', number: 1 }] })
  // The 500 asked of `r2` is cut to the 2 that lie there, and `r1` is listed with 0 although the
  // cart doesn't name it.
  expect(linesFromCart([emptied, ...before], [entry('r2', rope, 500), entry('g1', gone, 1)], stock)).toEqual([
    {
      ...before[1],
      goodsCode: rope,
      source: [
        { id: 'r1', number: 0, maximum: 12.5, storeShelf: 'A-1' },
        { id: 'r2', number: 2, maximum: 2, storeShelf: '库房暂存区' },
      ],
    },
    before[0],
  ])
})

test('an import replaces what it has imported before, and leaves the older lines alone', () => {
  const list = [{ id: 'line', number: 2 }]
  const selected = [oil, gone].map(({ id }) => ({ id, list }))
  // Only rope is named as disabled, so the older oil line gives way to the newly imported one.
  expect(linesFromSheets(before, 'applysheet', { disabledGoodsCode: ['rope'], selected }, stock)).toMatchObject([
    before[1],
    { id: 'oil', relevancy: { applysheetInfo: { list } }, source: [{ id: 'o1', number: 0, maximum: 3 }] },
  ])
})
