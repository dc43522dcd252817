// What the push messages tell of the plan and the orders.
import { now, timeOf, timeText } from '../clock'
import type { Company } from '../company'
import { ordersOf } from '.'
import { knownOrders } from './known'
import { inList, type Order } from './order'
import { countsOn, inState, plansOf } from './plan'
import { overdueOf, runningRepairs, unfinishedToday } from './unfinished'

/**
 * `timeOf` counts days back, so the minus looks ahead; 0 is today.
 */
const dueIn = (company: Company, days: number) => countsOn(plansOf(company), timeOf('00:00', -days)).plan

export const dueNotice = (days: number) => (company: Company) => ({ count: dueIn(company, days) })

/**
 * Waiting means that no order has begun that day, so nothing counts twice in `notfinishcount`. An
 * elevator with both an ended and a running order is in `finishcount` as well, though.
 */
export function dayNotice(company: Company) {
  const { plan, wip, done } = countsOn(plansOf(company), now())
  return { finishcount: done, notfinishcount: plan + wip, count: plan }
}

/**
 * What is due today is not overdue yet, and an elevator without a next date is left out.
 */
export function overdueNotice({ elevators }: Company) {
  return { count: elevators.rows.filter(({ nextMaintain }) => nextMaintain && nextMaintain < timeOf('00:00')).length }
}

export function nextMonthNotice(company: Company) {
  const plans = plansOf(company)
  const monthOf = (time: number) => Number(timeText(time).slice(5, 7))
  // Counted from the first of a month with 31 days, 62 days just reach the end of a next month
  // that has 31 too.
  const days = Array.from({ length: 62 }, (_, ahead) => timeOf('00:00', -ahead))
  // In December, 12 % 12 + 1 gives 1 for January.
  const nextMonth = days.filter((day) => monthOf(day) === (monthOf(now()) % 12) + 1)
  // An elevator can be due twice in a month. The set counts it once because `inState` hands back
  // the same plan objects, so `plans` must not be made anew for each day.
  return { count: new Set(nextMonth.flatMap((day) => inState(plans, 'PLAN', day))).size }
}

export function unfinishedNotice(company: Company) {
  const orders = ordersOf(company)
  return {
    repairCount: unfinishedToday(orders, 'repair').length,
    maintainCount: unfinishedToday(orders, 'maintain').length,
  }
}

export const lateRepair = (grade: 'general' | 'severe') => (company: Company) => {
  // Takes the first match; without one, both fields of the answer are undefined.
  const order = runningRepairs(ordersOf(company)).find((one) => overdueOf(one) === grade)
  return { repairOrder: order && inList(order), concerns: order?.clientgroup.staff }
}

export const aboutReport = ({ id, elevator }: Order) => ({
  id,
  position: `${elevator.plot?.str} ${elevator.info?.position}`,
  wygroup: elevator.wygroup,
})

/** What every message about an order has: its place, and the mechanics of its elevator, to whom it goes */
function about(order: Order, { elevators }: Company) {
  const { id, position } = aboutReport(order)
  const { elevator } = order
  // The order holds only a summary of its elevator, without the mechanics, so they are looked up
  // in the company. An elevator no longer there gives an empty list.
  return { id, position, concerns: elevators.rows.find((one) => one.id === elevator.id)?.clientgroup.staff ?? [] }
}

export const pushedOrder = (name: keyof typeof knownOrders) => (company: Company) => {
  const order = ordersOf(company).find(knownOrders[name])
  const { clientgroup, endTime, diffTime, score } = order
  // From seconds to whole minutes; an order that has not ended reads 0分钟.
  const length = `${Math.round(diffTime / 60)}分钟`
  return { ...about(order, company), staff: clientgroup.staff, time: endTime, diffTime: length, score }
}

export function pushedRectification(company: Company) {
  const order = ordersOf(company).find(knownOrders.rectifiedInspection)
  // Relies on `writePast` having rectified this order; the time is three hours after the
  // inspection ended.
  const { staff, time } = order.changeHistory![0]!
  return { ...about(order, company), staff, time }
}

/** Of a reported fault, with one of the people who have to do with it. With `step`, of one that has come so far. */
export const pushedReport =
  (who: 'manager' | 'reporter' | 'mechanic', step?: 'manager' | 'cancel') => (company: Company) => {
    const orders = ordersOf(company)
    // If no repair has come as far as `step`, the known report stands in. It lacks the field of
    // that step, so its time falls back to `inTime`.
    const order = (step && orders.ofType('repair').find((one) => one[step])) ?? orders.find(knownOrders.report)
    const known = about(order, company)
    const people = {
      manager: company.staff.rows[0]?.name,
      reporter: order.report?.name,
      mechanic: known.concerns[0]?.str,
    }
    return {
      ...known,
      staff: people[who],
      wygroup: order.elevator.wygroup,
      time: (step && order[step]?.time) ?? order.inTime,
    }
  }
