/*
 * Groups orders by keys that the caller derives from each order, and provides the two common
 * derivations, by staff and by elevator. An order with several different keys counts in full under
 * each.
 */
import type { Order } from '../../orders/order'

export interface Named {
  id: string
  name: string
}

/** The orders under each of the records that they count for, the largest group first */
export function groupOrders(orders: readonly Order[], keysOf: (order: Order) => (Named | undefined)[]) {
  const groups = new Map<string, Named & { orders: Order[] }>()
  for (const order of orders) {
    for (const key of keysOf(order)) {
      if (!key) continue
      // The name that comes with an id first stays the group's name.
      const group = groups.get(key.id) ?? { id: key.id, name: key.name, orders: [] }
      groups.set(key.id, group)
      // An order can yield the same key twice, as with two faults in one part. Orders are handled
      // one after another, so comparing with the last entry is enough to count it once.
      if (group.orders.at(-1) !== order) group.orders.push(order)
    }
  }
  return [...groups.values()].sort((a, b) => b.orders.length - a.orders.length)
}

export const byStaff = ({ clientgroup }: Order): Named[] => clientgroup.staff

export const byElevator = ({ elevator: { id, plot, info } }: Order): Named[] => [
  { id, name: [plot?.str, info?.position].join(' ') },
]
