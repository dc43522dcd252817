/*
 * Shows the maintenance plan as rows per elevator and as a calendar, and supplies counts for the
 * home panel. The calendar narrows down from the late days of a month, through the counts of one
 * day, to the elevators in one state on that day. Each request gets its plans from plansOf, in the
 * calendar for the given staff, and show shapes them alike for the table and the calendar.
 */
import { OrderMaintainDefaultSpaceDays as space } from '../../../src/utils/enums/order/constants'
import { day, now, spanOf, timeOf } from '../../clock'
import type { Company } from '../../company'
import { type Operations, Reply } from '../../operation'
import { ordersOf } from '../../orders'
import type { Order } from '../../orders/order'
import { countsOn, type ElevatorPlan, inState, lateOrdersFor, ordersOn, plansOf, startOfDay } from '../../orders/plan'
import { overdueCounts, runningRepairs } from '../../orders/unfinished'
import { onPanel } from '../panels'
import { forTypes } from './paths'

/**
 * Times are cut to the start of the day to match calendar days, and the status is true once the
 * order has ended.
 */
const logOf = ({ startTime, endTime }: Order) => ({ time: startOfDay(startTime), status: endTime > 0 })

function show({ elevator, maintenances }: ElevatorPlan) {
  const { id, plot, info, clientgroup, nextMaintain } = elevator
  return {
    id,
    plot: { id: plot.id, str: plot.str },
    info: { position: info.position },
    clientgroup: { staff: clientgroup.staff },
    contract: { space },
    nextMaintain,
    servicelog: maintenances.map(logOf),
    exceedlog: maintenances.filter(({ wbExceed }) => wbExceed).map(logOf),
  }
}

/** The plan as a table and as a calendar, and today's figures on the home page. */
export default function plan(company: Company): Operations {
  const orders = ordersOf(company)
  // An order that has not ended has no end time past midnight, so it drops out here.
  const endedToday = (typeId: Order['typeId']) =>
    orders.ofType(typeId).filter(({ endTime }) => endTime >= timeOf('00:00')).length

  return {
    ...forTypes(['maintain'], () => ({
      getPlanElevators: () => plansOf(company).map(show),
      getOrderId({ data: { elevator, time, type } }) {
        const own = plansOf(company).find((one) => one.elevator.id === elevator)
        // EXCEED_ORDER asks for a late order, ended or not; DONE asks for an ended one, and any
        // other type for one still open. If several fit on that day, the last is taken.
        const fits = ({ wbExceed, endTime }: Order) =>
          type === 'EXCEED_ORDER' ? wbExceed : Boolean(endTime) === (type === 'DONE')
        const order =
          own &&
          ordersOn(own, startOfDay(Number(time)))
            .filter(fits)
            .at(-1)
        return order?.id ?? new Reply({ data: '', msg: '未找到对应的工单' })
      },
      getPlanCalendarExceedInfo({ data: { year, month, staff } }) {
        const plans = plansOf(company, staff)
        // If no span comes back, both ends are 0, there are no days and the answer is an empty
        // object.
        const { first = 0, last = 0 } = spanOf(`${year}-${month}`) ?? {}
        // A span of 30 days gives places 0 to 29, which become the keys 1 to 30 below. Rounding
        // keeps the count right even if the span ends a second before midnight.
        const days = Array.from({ length: Math.round((last - first) / day) }, (_, place) => first + place * day)
        return Object.fromEntries(days.map((date, place) => [place + 1, inState(plans, 'EXCEED', date).length > 0]))
      },
      getPlanCalendarDateInfo: ({ data }) => countsOn(plansOf(company, data.staff), Number(data.date)),
      getPlanCalendarElevators({ data: { type, time, staff } }) {
        const date = startOfDay(Number(time))
        const found = inState(plansOf(company, staff), type, date)
        // Going through the plots rather than the elevators names each plot once, however many of
        // its elevators were found.
        const plots = company.plots.rows.filter(({ id }) => found.some(({ elevator }) => elevator.plot.id === id))
        return new Reply({
          data: found.map((one) => ({ ...show(one), exceedlog: lateOrdersFor(one, date).map(logOf) })),
          plotData: plots.map(({ id, unitPhone, unitPhoneBox }) => ({
            id,
            unitPhoneBox: [...new Set([unitPhone, ...(unitPhoneBox ?? [])])].filter(Boolean),
          })),
        })
      },
    })),
    ...onPanel('videru', () => ({
      overview: {
        planElevators: countsOn(plansOf(company), now()).plan,
        repairOrderCount: endedToday('repair'),
        maintainOrderCount: endedToday('maintain'),
      },
      repairOverview: overdueCounts(runningRepairs(orders)),
    })),
  }
}
