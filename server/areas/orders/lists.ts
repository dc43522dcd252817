/*
 * Answers requests for lists of orders. Each order is first widened into a record with the names
 * that the filters use, then pageOf filters, sorts and pages these records, and finally the plain
 * row is taken out again for the answer. The lists by type leave out cancelled orders and send no
 * total, while the two lists under videru.wxmsg send one.
 */
import type { OrderTypeId } from '../../../src/api/order/records'
import { OrderRepairReportStatus } from '../../../src/utils/enums/order/repair'
import type { Company } from '../../company'
import { pageOf } from '../../list'
import type { Operations } from '../../operation'
import { ordersOf } from '../../orders'
import { inList, type Order } from '../../orders/order'
import { lacksOf, rectificationOf, unfinishedToday } from '../../orders/unfinished'
import type { Fields } from '../../request'
import { allTypes, forTypes } from './paths'

/** An order with what the filters ask about it, under their names */
function searchable(order: Order) {
  // The row is both spread, for the filters, and kept whole, for the answer. The added status
  // comes after the spread, so a filter on status asks what the order lacks.
  const row = inList(order)
  const lacks = lacksOf(order)
  return {
    ...row,
    row,
    isOrderStatus: order.startTime ? row.progress : order.status?.id,
    completeStatus: Number(lacks.length === 0),
    isExceed: order.wbExceed,
    image: { gdList: Number(row.image.gdCount > 0) },
    changeHistory: { id: rectificationOf(order) },
    wygroup: order.elevator.wygroup,
    plot: order.elevator.plot,
    status: lacks,
  }
}

function search(orders: Order[], { _staff, changeHistory, ...request }: Fields) {
  const wanted = { 'clientgroup.staff': _staff, 'changeHistory.id': changeHistory }
  // A sort order in the request replaces the newest first, but the renamed filters come last and
  // win over the request.
  const { list, count } = pageOf(orders.map(searchable), { _sort: 'inTime desc', ...request, ...wanted })
  return { list: list.map(({ row }) => row), total: count }
}

/** The lists of the three types of order, and of what is unfinished today. */
export default function lists(company: Company): Operations {
  const orders = ordersOf(company)
  const standing = (typeId: OrderTypeId) =>
    orders.ofType(typeId).filter(({ status }) => status?.id !== OrderRepairReportStatus.cancel.id)
  const toRectify = () => orders.ofType('inspect').filter((order) => rectificationOf(order) === 'pending')

  return {
    ...forTypes(allTypes, (typeId) => ({ getList: ({ data }) => ({ list: search(standing(typeId), data).list }) })),
    '/weixin/videru.wxmsg/getNotFinishList': ({ data }) => search(unfinishedToday(orders, data._type), data),
    '/weixin/videru.wxmsg/getWaitChangeList': ({ data }) => search(toRectify(), data),
  }
}
