import { shared } from '../shared'
import { OrderBook } from './book'
import { writePast } from './past'

/** The one set of orders: maintenances, repairs with the reported faults, and inspections. */
export const ordersOf = shared((company) => {
  const orders = new OrderBook(company)
  writePast(orders, company)
  return orders
})
