// What the daily push messages tell of the plan and the orders.
import { now, timeOf, timeText } from '../clock'
import type { Company } from '../company'
import { ordersOf } from '.'
import { inList } from './order'
import { countsOn, inState, plansOf } from './plan'
import { overdueOf, runningRepairs, unfinishedToday } from './unfinished'

const dueIn = (company: Company, days: number) => countsOn(plansOf(company), timeOf('00:00', -days)).plan

export const dueNotice = (days: number) => (company: Company) => ({ count: dueIn(company, days) })

export function dayNotice(company: Company) {
  const { plan, wip, done } = countsOn(plansOf(company), now())
  return { finishcount: done, notfinishcount: plan + wip, count: plan }
}

export function overdueNotice({ elevators }: Company) {
  return { count: elevators.rows.filter(({ nextMaintain }) => nextMaintain && nextMaintain < timeOf('00:00')).length }
}

export function nextMonthNotice(company: Company) {
  const plans = plansOf(company)
  const monthOf = (time: number) => Number(timeText(time).slice(5, 7))
  const days = Array.from({ length: 62 }, (_, ahead) => timeOf('00:00', -ahead))
  const nextMonth = days.filter((day) => monthOf(day) === (monthOf(now()) % 12) + 1)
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
  const order = runningRepairs(ordersOf(company)).find((one) => overdueOf(one) === grade)
  return { repairOrder: order && inList(order) }
}
