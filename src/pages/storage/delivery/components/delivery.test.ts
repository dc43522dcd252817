import { expect, test, vi } from 'vitest'
import { mockAPI } from '@/api/derivedCalls'
import { delivery } from '@/api/storage/delivery'
import { keyed } from '@/features/goods/formLines'
import { StorageDeliveryTypes } from '@/utils/enums/storage/delivery'
import { linesFromCart } from './lines'
import { stockRowsOf } from './stock'
import { type Target, toElevators, toOrder, toProject } from './target'

test('two shelves of one goods code stay two lines, each with its own remark', () => {
  const entry = (id: string, number: number, storeShelf: string) => ({
    number,
    renderData: { id, number: 5, submit: { id, goodsCode: { id: 'rope' }, storeShelf } },
  })
  const [first, second] = linesFromCart([], [entry('a', 1, 'A-1'), entry('b', 2, 'B-2')])
  const before = [{ ...first!, remark: { content: '整根' } }, second!]

  const after = linesFromCart(before, [entry('b', 900, '库房暂存区'), entry('a', 1, 'A-1')])
  expect(after).toEqual([{ ...second, source: [{ id: 'b', number: 5, maximum: 5, storeShelf: 'B-2' }] }, before[0]])
  expect(first?.__id__).not.toBe(second?.__id__)
})

test('the stock of the lines is leafed through to the last of them, and unknown without an answer', async () => {
  const pages = [[{ id: 'a', number: 10 }, { id: 'x' }], [{ id: 'b', number: 0 }], [{ id: 'y' }]]
  const find = vi.spyOn(delivery, 'getGoodsSearch').mockImplementation(
    mockAPI((status, { data }) => {
      status.success = Boolean(pages[data!._page! - 1])
      return { list: pages[data!._page! - 1], count: 4 }
    }),
  )
  const store = { id: 's', str: '总库' }
  const lineOf = (id: string) => keyed({ id: 'rope', source: [{ id, number: 1 }] })
  expect(await stockRowsOf(store, [lineOf('a'), lineOf('b')])).toEqual([pages[0]![0], pages[1]![0]])
  expect(find).toHaveBeenCalledTimes(2)
  expect(await stockRowsOf(store, [lineOf('gone')])).toEqual([])
  pages.length = 1
  expect(await stockRowsOf(store, [lineOf('gone')])).toBeUndefined()
})

test('stock on the second page is found also when the server counts only the first one', async () => {
  const pages = [Array.from({ length: 100 }, (_, place) => ({ id: `${place}` })), [{ id: 'a', number: 10 }]]
  vi.spyOn(delivery, 'getGoodsSearch').mockImplementation(
    mockAPI((status, { data }) => {
      status.success = true
      const list = pages[data!._page! - 1]!
      return { list, count: list.length }
    }),
  )
  const line = keyed({ id: 'rope', source: [{ id: 'a', number: 1 }] })
  expect(await stockRowsOf({ id: 's', str: '总库' }, [line])).toEqual(pages[1])
})

const plot = { id: 'p', str: '翠湖花园' }
const [east, west] = [
  { id: 'e', str: '东梯' },
  { id: 'w', str: '西梯' },
]
const order = { id: 'o', plot, elevator: { id: 'e', info: { position: '东梯' } } }
const target: Target = {
  type: StorageDeliveryTypes.install,
  project: { ...plot, source: 'plot' },
  elevator: [east],
  relevancy: { orderList: [order] },
}
const noOrder = { relevancy: { orderList: [] } }
const other = { id: 'q', str: '别处' }

test.each([
  ['an order', toOrder(order), target],
  ['no order', toOrder(), noOrder],
  ['the same project', toProject(target, { ...plot, source: 'plot' }), {}],
  ['another project', toProject(target, other), { project: other, elevator: null, ...noOrder }],
  ['another elevator', toElevators(target, [west]), { elevator: [west] }],
  ['more elevators', toElevators(target, [east, west]), { elevator: [east, west], ...noOrder }],
  ['no elevator', toElevators(target, []), { elevator: null, ...noOrder }],
])('choosing %s', (_, changes, expected) => {
  expect(changes).toEqual(expected)
})
