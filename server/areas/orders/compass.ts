/*
 * Shows repairs in two views, running and ended, and takes remarks on them. Both views come
 * together in overview, which filters and pages the orders and adds to each its linked documents,
 * its overdue grade and the reminders that have fallen due. The reminders are worked out from the
 * times of the order at each request, whereas remarks are written to the order itself.
 */
import type { LinkedDocument } from '../../../src/api/order/records'
import { now } from '../../clock'
import type { Company } from '../../company'
import { pageOf } from '../../list'
import { type Operations, refuse, variants } from '../../operation'
import { ordersOf } from '../../orders'
import { inList, type Order } from '../../orders/order'
import { overdueCounts, overdueLimits, overdueOf, runningRepairs } from '../../orders/unfinished'
import { refer } from '../../reference'
import type { Fields } from '../../request'

const path = '/weixin/videru.repair/'

/** The repairs that run, and those that have ended, with all that has followed them up. */
export default function compass(company: Company): Operations {
  const orders = ordersOf(company)

  /** The crew is reminded at each limit, the managers too at the second. */
  function remindersOf({ startTime, endTime, clientgroup }: Order) {
    const crew = clientgroup.staff.map(refer)
    const managers = company.staff.rows.filter(({ isManager }) => isManager).map(refer)
    // Each limit counts from the start of the repair, and limits not yet reached are dropped. For
    // an ended repair its end counts instead of the present, so one that ended after the first
    // limit but before the second keeps showing a single reminder.
    return [
      { time: startTime + overdueLimits.general, staffList: crew },
      { time: startTime + overdueLimits.severe, staffList: [...crew, ...managers] },
    ].filter(({ time }) => time <= (endTime || now()))
  }

  function documentsOf(order: Order) {
    // The date and isConfirm come before the spread, so a document that has fields of these names
    // keeps its own.
    const show = (document: LinkedDocument) => ({
      date: document.inTime,
      isConfirm: Boolean(document.confirm),
      ...document,
    })
    // Each source gives lists by name. If two sources used the same name, the later list would
    // replace the earlier one.
    const lists = orders.documentSources.flatMap((find) => Object.entries(find(order)))
    return Object.fromEntries(lists.map(([name, documents]) => [name, documents.map(show)]))
  }

  function overview(repairs: Order[], request: Fields) {
    // Pages first, so documents and reminders are gathered only for the orders that go out. The
    // total below still counts all repairs passed in.
    const list = pageOf(repairs, request).list.map((order) => ({
      ...inList(order),
      ...documentsOf(order),
      expireStatus: overdueOf(order),
      repairOverviewConfig: {
        ...order.repairOverviewConfig,
        status: overdueOf(order),
        push: { log: remindersOf(order) },
      },
    }))
    return { currentPage: request._page, total: overdueCounts(repairs), list }
  }

  function history({ plot, position, staff, status, startTime, endTime, ...page }: Fields) {
    const ended = orders.ofType('repair').filter((order) => order.endTime)
    const wanted = { 'elevator.plot': plot, 'elevator.info.position': position, 'clientgroup.staff': staff }
    const found = pageOf(ended, { ...wanted, startTime, endTime }).list
    // The grade comes from overdueOf and is no field of the order, so it is compared here and not
    // among the filters above.
    const graded = found.filter((order) => !status?.id || overdueOf(order) === status.id)
    // The total is replaced by the counts from before the choice of a grade, so choosing one does
    // not empty the others. A sort in the request wins over endTime, unlike in the running view,
    // where the sort is fixed.
    return { ...overview(graded, { _sort: 'endTime desc', ...page }), total: overdueCounts(found) }
  }

  return {
    [`${path}overview`]: ({ data }) =>
      data.__type === 'history'
        ? history(data)
        : overview(runningRepairs(orders), { ...data, _sort: 'startTime desc' }),
    ...variants(`${path}remark`, {
      repairOverview({ data, staff }) {
        const order = orders.findOfType('repair', data.id)
        // An empty remark is refused while the note is being built, before the order is touched.
        const note = { remark: data.remark || refuse('请填写补充说明'), staff: refer(staff), time: now() }
        order.repairOverviewConfig = { remark: [...(order.repairOverviewConfig?.remark ?? []), note] }
      },
    }),
  }
}
