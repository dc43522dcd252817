// The monthly reports are counted from the orders whenever they are asked for.
import type { OrderTypeId } from '../../../src/api/order/records'
import type { ReportKind, ReportSummary } from '../../../src/api/statistics/reports'
import { OrderInspectResult } from '../../../src/utils/enums/order/inspect'
import { spanOf, timeText } from '../../clock'
import type { Company } from '../../company'
import { idOf } from '../../ids'
import { pageOf } from '../../list'
import { type Operation, type Operations, refuse, variants } from '../../operation'
import { ordersOf } from '../../orders'
import { inList, type Order } from '../../orders/order'
import { refer } from '../../reference'
import type { Fields } from '../../request'
import { byElevator, byStaff, groupOrders } from './groups'

const path = '/weixin/videru.statistics.reports/'

/** Each with the highest value that it takes */
const durationBands = { '0~0.5小时': 1800, '0.5~1小时': 3600, '1~3小时': 10800, '3小时以上': Infinity }
/**
 * Whole scores are expected by the labels: 40 falls into the second band and 41 into the third.
 */
const scoreBands = { '0分以下': -1, '0~40分': 40, '41~60分': 60, '61~80分': 80, '80分以上': Infinity }

/**
 * Counts the values in each band, and keeps bands without any at 0. Durations of 1800, 1801 and
 * 9000 give 1, 1, 1 and 0.
 */
function tally(bands: Record<string, number>, values: number[]) {
  // The server's empty record
  if (values.length === 0) return []
  // Takes the first band whose limit reaches the value, so bands must be written in rising order.
  // A value equal to a limit belongs to the lower band, and Infinity catches the rest.
  const bandOf = (value: number) => Object.keys(bands).find((label) => value <= bands[label]!)
  return Object.fromEntries(
    Object.keys(bands).map((label) => [label, values.filter((value) => bandOf(value) === label).length]),
  )
}

/**
 * The first seven characters are the year and month, in the same form as the months in requests.
 */
const monthOf = (time: number) => timeText(time).slice(0, 7)
const spanOfMonth = (month: unknown) => spanOf(month) ?? refuse('请选择月份')
/**
 * Derived from the kind and the month without its dash, so that no report has to be stored: `main`
 * works the ids out again and compares.
 */
const reportId = (kind: ReportKind, month: unknown) => idOf(`${kind} reports`, Number(String(month).replace('-', '')))

/**
 * An order that is still open has no end time above 0. Its duration and score mustn't enter the
 * figures.
 */
const ended = (orders: Order[]) => orders.filter(({ endTime }) => endTime > 0)
/**
 * An ended order without a score counts as 0 and so lowers the average.
 */
const scoresOf = (orders: Order[]) => ended(orders).map(({ score = 0 }) => score)
/**
 * Elevators are counted once each: three orders on two elevators give 2 and 3.
 */
const countsOf = (orders: Order[]) => ({
  elevatorCount: groupOrders(orders, byElevator).length,
  orderCount: orders.length,
})
/**
 * Math.max of nothing is -Infinity, so no values give an empty array, and both results are then
 * undefined for the caller.
 */
const extremes = (values: number[]) => (values.length > 0 ? [Math.max(...values), Math.min(...values)] : [])

const atPlace = (orders: Order[], { plot, info }: Fields) => pageOf(orders, { elevator: { plot, info } }).list
/**
 * Takes nothing but paging and sorting from the request, so that fields such as `month` or `_type`
 * aren't mistaken for filters. A caller passes real filters separately.
 */
const pageFrom = <Row>(rows: Row[], { _page, _limit, _sort }: Fields, filter?: Fields) =>
  pageOf(rows, { _page, _limit, _sort, ...filter }).list

export default function reports(company: Company): Operations {
  const book = ordersOf(company)

  function ordersIn(typeId: OrderTypeId, month: unknown): Order[] {
    // Both ends belong to the month. What counts is the order's `inTime`, not the time at which it
    // ended.
    const { first, last } = spanOfMonth(month)
    return book.ofType(typeId).filter(({ inTime }) => inTime >= first && inTime <= last)
  }

  const reportedIn = (month: unknown) => ordersIn('repair', month).filter(({ report }) => report)

  // One row per elevator with its number of orders, the highest first. The first order is sure to
  // exist, since groupOrders creates a group together with its first order.
  const elevatorRows = (orders: Order[]) =>
    groupOrders(orders, byElevator).map(({ orders: own }) => ({ ...own[0]!.elevator, orderCount: own.length }))

  // Two maintenances a month are planned, so an elevator is over from the third on.
  const overIn = (month: unknown) =>
    elevatorRows(ordersIn('maintain', month)).filter(({ orderCount }) => orderCount > 2)

  /** Those that end in the month after */
  function contractsDue(month: unknown) {
    // One past the end of this month falls into the next, which also works from December to
    // January.
    const next = monthOf(spanOfMonth(month).last + 1)
    return company.plots.rows
      .filter(({ date }) => date && monthOf(date) === next)
      .map((plot) => ({
        name: `${plot.name}电梯维护保养合同`,
        plot: refer(plot),
        elevatorCount: plot.allElevator,
        endTime: plot.date,
      }))
  }

  // Repairs return early with the counts of those that have a report. Inspections, contracts and
  // elevators over plan belong to the maintenance report alone.
  function summary(kind: ReportKind, month: unknown): ReportSummary {
    const orders = ordersIn(kind, month)
    const [diffTimeMax, diffTimeMin] = extremes(ended(orders).map(({ diffTime }) => diffTime))
    const common = { ...countsOf(orders), diffTimeMax, diffTimeMin }
    if (kind === 'repair') return { ...common, report: countsOf(reportedIn(month)) }

    const inspections = ended(ordersIn('inspect', month))
    // Scores of 80, 85 and 88 give an average of 84.3. Without inspections the sum is divided by
    // 1, so the average is 0 and not NaN. An inspection counts as passed unless its status is the
    // bad result.
    const scores = scoresOf(inspections)
    const [scoreMax, scoreMin] = extremes(scores)
    return {
      ...common,
      overCount: overIn(month).length,
      scoreMax,
      scoreMin,
      inspectAvg: Number((scores.reduce((sum, score) => sum + score, 0) / (scores.length || 1)).toFixed(1)),
      inspectOk: inspections.filter(({ status }) => status?.id !== OrderInspectResult.bad.id).length,
      inspectCount: inspections.length,
      contractCount: contractsDue(month).length,
    }
  }

  const kinds = ['maintain', 'repair'] as const

  /** Two maintenances a month are planned for each elevator in somebody's care. */
  const plannedFor = (staffId: string) =>
    2 * company.elevators.rows.filter(({ clientgroup }) => clientgroup.staff.some(({ id }) => id === staffId)).length

  const staffList =
    (kind: ReportKind): Operation =>
    ({ data }) => {
      // An order with two staff members counts in full for both, so the rows can add up to more
      // than the month's orders. Maintenance rows also carry the plan: five elevators in a
      // member's care make 10. For repairs the spread of false adds nothing.
      const rows = groupOrders(ordersIn(kind, data.month), byStaff).map(({ orders, ...member }) => ({
        ...member,
        ...countsOf(orders),
        ...(kind === 'maintain' && { planCount: plannedFor(member.id) }),
      }))
      return { data: pageFrom(rows, data, { name: data.name }) }
    }

  const durationList =
    (kind: ReportKind): Operation =>
    ({ data }) => {
      // The chart covers all orders that match, while `data` holds one page of them.
      const orders = atPlace(ended(ordersIn(kind, data.month)), data)
      const durations = orders.map(({ diffTime }) => diffTime)
      return { data: pageFrom(orders, data).map(inList), chartData: tally(durationBands, durations) }
    }

  /** The last six months with inspections, up to that of the report */
  function inspectHistory(data: Fields) {
    const { last } = spanOfMonth(data.month)
    // There is no lower bound. Months without inspections are simply absent, so the six that are
    // shown may reach back more than half a year.
    const orders = atPlace(ended(book.ofType('inspect')), data).filter(({ inTime }) => inTime <= last)
    const months = groupOrders(orders, ({ inTime }) => [{ id: monthOf(inTime), name: '' }])
    // Groups a second time, by result, giving pairs of result id and count that become an object
    // per month.
    const resultsOf = (own: Order[]) =>
      groupOrders(own, ({ status }) => [status && { id: status.id, name: status.str }]).map((result) => [
        result.id,
        result.orders.length,
      ])
    // groupOrders sorts by size, so the months have to be put in order before the last six are
    // taken. Year first and month in two digits, they sort correctly as text.
    months.sort((a, b) => a.id.localeCompare(b.id))
    return Object.fromEntries(months.slice(-6).map((month) => [month.id, Object.fromEntries(resultsOf(month.orders))]))
  }

  return {
    ...variants(
      `${path}main_init`,
      {
        // An empty id tells that the month has no orders of this kind, and so no report to open.
        orderCheck: ({ data: { month } }) =>
          Object.fromEntries(
            kinds.map((kind) => [kind, ordersIn(kind, month).length > 0 ? reportId(kind, month) : '']),
          ),
        // The kind isn't sent but found from the id, by working out the ids of both kinds for the
        // given month. An id that fits neither is refused.
        main: ({ data: { id, month } }) =>
          summary(kinds.find((kind) => reportId(kind, month) === id) ?? refuse('报表不存在'), month),
      },
      '_activeType',
    ),
    [`${path}orderlist_component`]: ({ data }) => {
      // Any type other than 'repair' is treated as maintenance.
      const kind = data._type === 'repair' ? 'repair' : 'maintain'
      const isStaff = data.isStaff === '1'
      // Repairs of an elevator are limited to those with a report, so that the list agrees with
      // the counts in `repair_over_component`. A staff member's list has all repairs, as
      // `repair_staff_component` counts them.
      const orders = kind === 'repair' && !isStaff ? reportedIn(data.month) : ordersIn(kind, data.month)
      const own = orders.filter((order) => (isStaff ? byStaff : byElevator)(order).some(({ id }) => id === data.id))
      // The report's own fields come last, so a `staff` that it already has replaces the one made
      // from its name. Applied after paging, to the rows that are sent.
      const withReporter = (order: Order) => ({
        ...inList(order),
        report: order.report && { staff: { name: order.report.name }, ...order.report },
      })
      return { data: pageFrom(own, data).map(withReporter) }
    },
    [`${path}maintain_staff_component`]: staffList('maintain'),
    [`${path}repair_staff_component`]: staffList('repair'),
    // The rows are elevators, so place filters apply to their own fields, after the counting.
    [`${path}maintain_over_component`]: ({ data }) => ({
      data: pageFrom(overIn(data.month), data, { plot: data.plot, info: data.info }),
    }),
    // Here the orders are filtered by place first and then grouped, so just the matching ones are
    // counted.
    [`${path}repair_over_component`]: ({ data }) => ({
      data: pageFrom(elevatorRows(atPlace(reportedIn(data.month), data)), data),
    }),
    [`${path}maintain_contract_component`]: ({ data }) => ({
      data: pageFrom(contractsDue(data.month), data, { plot: data.plot }),
    }),
    [`${path}maintain_difftime_component`]: durationList('maintain'),
    [`${path}repair_difftime_component`]: durationList('repair'),
    // A request for the chart gets the history over several months and nothing else; any other
    // gets the month's inspections.
    [`${path}maintain_inspect_component`]: ({ data }) => {
      if (data._type === 'chart') return inspectHistory(data)
      const orders = atPlace(ordersIn('inspect', data.month), data)
      // The list includes inspections that are still open, but `scoresOf` leaves these out of the
      // chart.
      return { data: pageFrom(orders, data).map(inList), chartData: tally(scoreBands, scoresOf(orders)) }
    },
  }
}
