// The plan of this month and the next, worked out on the phone's own calendar. Times are unix seconds.
import dayjs, { type ConfigType } from 'dayjs'
import type { PlanElevator, PlanLog } from '@/api/order/plan'
import type { EnumKeys } from '@/utils/enums/EnumMaker'
import { OrderMaintainDefaultSpaceDays } from '@/utils/enums/order/constants'
import type { MaintainPlanStatus } from '@/utils/enums/order/plan'

export type PlanState = (typeof MaintainPlanStatus)[typeof EnumKeys][number]
export type DayState = Exclude<PlanState, 'All'>
export type PlanMonth = 'current' | 'next'

export interface PlanRange {
  min: number
  today: number
  nextMonth: number
  max: number
}

export interface PlanEntry {
  elevator: PlanElevator
  /** Earliest first, each with all that is true of it */
  days: [day: number, states: Set<DayState>][]
  /** It was due before this month. */
  exceedOutRange: boolean
}

export interface PlanCell {
  time: number
  state: DayState
}

export interface PlanLine extends Omit<PlanEntry, 'days'> {
  cells: PlanCell[]
}

export interface PlanFilter {
  /** A part of its name */
  plot?: string
  position?: string
  staffId?: string
  state?: PlanState
}

export function rangeAround(now?: ConfigType): PlanRange {
  const month = dayjs(now).startOf('month')
  return {
    min: month.unix(),
    today: dayjs(now).startOf('day').unix(),
    nextMonth: month.add(1, 'month').unix(),
    max: month.add(2, 'month').unix() - 1,
  }
}

/** Merges the days on which an elevator is due with those of its orders. */
export function project(elevator: PlanElevator, range: PlanRange): PlanEntry {
  const days = new Map<number, Set<DayState>>()
  const mark = (day: number, state: DayState) => days.set(day, (days.get(day) ?? new Set<DayState>()).add(state))
  const inRange = (logs: PlanLog[] = []) => logs.filter((log) => isWithin(log?.time, range))

  // A late order stands in both logs, as the first of its day.
  const lateDays = new Set(inRange(elevator.exceedlog).map(({ time }) => Number(time)))
  for (const day of lateDays) mark(day, 'EXCEED_ORDER')
  for (const { time, status } of inRange(elevator.servicelog)) {
    const isTheLateOne = lateDays.delete(Number(time))
    if (!isTheLateOne && typeof status === 'boolean') mark(Number(time), status ? 'DONE' : 'WIP')
  }
  for (const day of dueDays(elevator, range)) mark(day, day < range.today ? 'EXCEED' : 'PLAN')

  const next = Number(elevator.nextMaintain)
  return { elevator, days: [...days].sort(([a], [b]) => a - b), exceedOutRange: next > 0 && next < range.min }
}

const isWithin = (time: number | undefined, { min, max }: PlanRange) => Number(time) >= min && Number(time) <= max

function dueDays({ nextMaintain, contract }: PlanElevator, range: PlanRange): number[] {
  if (!isWithin(nextMaintain, range)) return []
  const space = Math.floor(Number(contract?.space))
  const step = space >= 1 ? space : OrderMaintainDefaultSpaceDays
  const days: number[] = []
  // By the calendar, for a day need not have 24 hours.
  const day = new Date(Number(nextMaintain) * 1000)
  while (day.setHours(0, 0, 0, 0) / 1000 <= range.max) {
    days.push(day.getTime() / 1000)
    day.setDate(day.getDate() + step)
  }
  return days
}

/** Among all states, a running order hides an ended one, and any order hides that the day was due. */
function shownOf(states: Set<DayState>, wanted: PlanState): DayState[] {
  const those = (...names: DayState[]) => names.filter((name) => states.has(name))
  if (wanted !== 'All') return those(wanted)
  const orders = [...those('EXCEED_ORDER'), ...those('WIP', 'DONE').slice(0, 1)]
  return orders.length > 0 ? orders : those('EXCEED', 'PLAN')
}

function passes({ plot, info, clientgroup }: PlanElevator, filter: PlanFilter): boolean {
  return (
    (plot?.str ?? '').includes(filter.plot ?? '') &&
    String(info?.position ?? '').includes(filter.position ?? '') &&
    (!filter.staffId || Boolean(clientgroup?.staff?.some((member) => member?.id === filter.staffId)))
  )
}

/** The lines of a month's table. An elevator that was due before the range stands in both months, without cells. */
export function linesOf(entries: readonly PlanEntry[], filter: PlanFilter, month: PlanMonth, range: PlanRange) {
  const { state: wanted = 'All' } = filter
  const monthOf = ({ time }: PlanCell): PlanMonth => (time < range.nextMonth ? 'current' : 'next')

  return entries.flatMap(({ elevator, days, exceedOutRange }): PlanLine[] => {
    if (!passes(elevator, filter)) return []
    const all = days.flatMap(([time, states]) => shownOf(states, wanted).map((state) => ({ time, state })))
    const cells = exceedOutRange ? [] : all.filter((cell) => monthOf(cell) === month)
    const isShown = exceedOutRange ? all.length > 0 || wanted === 'All' || wanted === 'EXCEED' : cells.length > 0
    return isShown ? [{ elevator, exceedOutRange, cells }] : []
  })
}
