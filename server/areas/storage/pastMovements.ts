/*
 * Books a history of movements for one rope so that lists and statistics have something to show.
 * It runs for its effect on the stock and returns no operations. Purchases are booked first, then
 * three stock-outs to the branch and a delivery.
 */
import { StorageDeliveryTypes } from '../../../src/utils/enums/storage/delivery'
import { StorageInstoreTypes } from '../../../src/utils/enums/storage/instore'
import { timeOf } from '../../clock'
import type { Company } from '../../company'
import type { Operations } from '../../operation'
import { refer } from '../../reference'
import { catalogueOf } from '../../stock/catalogue'
import { stockOf } from '../../stock/stock'
import { storesOf } from '../../stock/stores'
import { suppliersOf } from '../../stock/suppliers'

/** A year of the governor rope: bought every month, sent to the branch and built in. */
export default function pastMovements(company: Company): Operations {
  const { book, confirm, cancel, held } = stockOf(company)
  const { main, branch } = storesOf(company)
  const rope = catalogueOf(company).named('限速器钢丝绳')
  const staff = refer(company.staff.rows[0]!)
  const on = (daysAgo: number) => ({ goodsId: rope.id, staff, date: timeOf('10:20', daysAgo) })
  // Needs a position of the rope in the main store to exist already; the stock-outs and the
  // delivery all draw 125 from it.
  const source = [{ id: held({ goodsId: rope.id, storeId: main.id })[0]!.id, number: 125 }]

  const supplier = refer(suppliersOf(company).suppliers.rows[0]!)
  const details = { type: StorageInstoreTypes.procurement, supplier, buyStaff: staff }
  // Counts down so the oldest comes first: month 12 is 360 days ago at price 420, month 1 is 30
  // days ago at 431.
  for (let month = 12; month > 0; month--) {
    book({ ...on(month * 30), kind: 'instore', target: { storeId: main.id }, number: 200, price: 432 - month, details })
  }

  const toBranch = (daysAgo: number) =>
    book({ ...on(daysAgo), kind: 'outstore', source, target: { storeId: branch.id } })
  // The three stock-outs end differently: one confirmed a day later, one cancelled, and the last
  // left as booked.
  confirm(toBranch(20)[0]!, on(19))
  cancel(...toBranch(9))
  toBranch(2)
  book({
    ...on(5),
    kind: 'delivery',
    source,
    details: { type: StorageDeliveryTypes.install, project: rope.project[0] },
  })
  return {}
}
