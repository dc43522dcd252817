// The maintenance plan, which follows from the orders and from when each elevator is due next.
import { OrderMaintainDefaultSpaceDays as space } from '../../src/utils/enums/order/constants'
import type { Elevator } from '../buildings'
import { day, timeOf } from '../clock'
import type { Company } from '../company'
import { ordersOf } from '.'
import type { Order } from './order'

export function startOfDay(time: number): number {
  const today = timeOf('00:00')
  return today + Math.floor((time - today) / day) * day
}

export interface ElevatorPlan {
  elevator: Elevator
  maintenances: Order[]
}

/** Of all elevators, or of those that somebody looks after */
export function plansOf(company: Company, staffId?: string): ElevatorPlan[] {
  const plans = new Map<string, ElevatorPlan>(
    company.elevators.rows
      .filter(({ clientgroup }) => !staffId || clientgroup.staff.some(({ id }) => id === staffId))
      .map((elevator) => [elevator.id, { elevator, maintenances: [] }]),
  )
  for (const order of ordersOf(company).ofType('maintain')) plans.get(order.elevator.id)?.maintenances.push(order)
  return [...plans.values()]
}

export function ordersOn({ maintenances }: ElevatorPlan, date: number): Order[] {
  return maintenances.filter(({ startTime }) => startTime >= date && startTime < date + day)
}

/** The orders that have made up for what was due on this day */
export function lateOrdersFor({ maintenances }: ElevatorPlan, date: number): Order[] {
  return maintenances.filter(({ wbExceed, oldplandate = 0 }) => wbExceed && startOfDay(oldplandate) === date)
}

/** It is due on this day, and nobody has begun on it that day. */
function isWaiting(plan: ElevatorPlan, date: number): boolean {
  const { nextMaintain } = plan.elevator
  const days = nextMaintain ? (date - startOfDay(nextMaintain)) / day : -1
  return days >= 0 && days % space === 0 && ordersOn(plan, date).length === 0
}

const isPast = (date: number) => date < timeOf('00:00')

const rules: Record<string, (plan: ElevatorPlan, date: number) => boolean> = {
  PLAN: (plan, date) => !isPast(date) && isWaiting(plan, date),
  WIP: (plan, date) => ordersOn(plan, date).some(({ endTime }) => !endTime),
  DONE: (plan, date) => ordersOn(plan, date).some(({ endTime }) => endTime),
  EXCEED: (plan, date) => isPast(date) && (isWaiting(plan, date) || lateOrdersFor(plan, date).length > 0),
}

/** Those that are in a state of the plan on the day of this time */
export function inState(plans: ElevatorPlan[], state: string, time: number): ElevatorPlan[] {
  const date = startOfDay(time)
  return plans.filter((plan) => rules[state]?.(plan, date))
}

export function countsOn(plans: ElevatorPlan[], time: number) {
  const count = (state: string) => inState(plans, state, time).length
  return { plan: count('PLAN'), wip: count('WIP'), done: count('DONE'), exceed: count('EXCEED') }
}
