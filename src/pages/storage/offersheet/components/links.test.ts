/*
 * Pins how the project, the elevators and the orders of a quotation affect one another. The tests
 * share `linked`, a quotation filled in from one order with one elevator, and none of them changes
 * it.
 */
import { expect, test } from 'vitest'
import { withElevators, withOrders, withProject } from './links'

const named = (id: string) => ({ id, str: id })
const order = {
  id: 'order',
  plot: named('plot'),
  wygroup: named('unit'),
  elevator: { id: 'a', info: { position: 'a' } },
}
const linked = withOrders({ project: null, elevator: null, relevancy: { orderList: [] } }, [order])

test('an order brings its plot and its elevator, which stay when it goes', () => {
  const project = { ...named('plot'), source: 'plot', wygroup: named('unit') }
  expect(linked).toEqual({ project, elevator: [named('a')], relevancy: { orderList: [order] } })
  expect(withOrders(linked, [])).toEqual({ ...linked, relevancy: { orderList: [] } })
})

test('another project has neither the elevators nor the orders', () => {
  const project = named('other')
  expect(withProject(linked, project)).toEqual({ project, elevator: null, relevancy: { orderList: [] } })
})

// Only the number of elevators counts: `b` alone replaces `a` and the order stays, while two or
// none drop it.
test.each([
  [['b'], 1],
  [['a', 'b'], 0],
  [[], 0],
])('with the elevators %j, %d orders are left', (ids, left) => {
  expect(withElevators(linked, ids.map(named)).relevancy.orderList).toHaveLength(left)
})
