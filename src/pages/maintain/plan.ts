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
  /** Earliest first. Until `linesOf` has chosen among them, a day has one for each state that is true of it. */
  cells: PlanCell[]
  /** It was due before this month. */
  exceedOutRange: boolean
}

export interface PlanCell {
  time: number
  state: DayState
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

/** Of the cells of one day */
const rank: Record<DayState, number> = { EXCEED_ORDER: 0, WIP: 1, DONE: 2, EXCEED: 3, PLAN: 3 }

/** Merges the days on which an elevator is due with those of its orders. */
export function project(elevator: PlanElevator, range: PlanRange): PlanEntry {
  const cells: PlanCell[] = []
  function mark(time: number, state: DayState): void {
    if (!cells.some((cell) => cell.time === time && cell.state === state)) cells.push({ time, state })
  }
  const inRange = (logs: PlanLog[] = []) => logs.filter((log) => isWithin(log?.time, range))

  // A late order stands in both logs, as the first of its day.
  const lateDays = new Set(inRange(elevator.exceedlog).map(({ time }) => Number(time)))
  for (const day of lateDays) mark(day, 'EXCEED_ORDER')
  for (const { time, status } of inRange(elevator.servicelog)) {
    const isTheLateOne = lateDays.delete(Number(time))
    if (!isTheLateOne && typeof status === 'boolean') mark(Number(time), status ? 'DONE' : 'WIP')
  }
  for (const day of dueDays(elevator, range)) mark(day, day < range.today ? 'EXCEED' : 'PLAN')

  cells.sort((a, b) => a.time - b.time || rank[a.state] - rank[b.state])
  const next = Number(elevator.nextMaintain)
  return { elevator, cells, exceedOutRange: next > 0 && next < range.min }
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
function isHidden({ time, state }: PlanCell, before?: PlanCell): boolean {
  return before?.time === time && (before.state === 'WIP' || state === 'EXCEED' || state === 'PLAN')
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
  const isWanted = (cell: PlanCell, place: number, cells: PlanCell[]) =>
    wanted === 'All' ? !isHidden(cell, cells[place - 1]) : cell.state === wanted
  const isInMonth = ({ time }: PlanCell) => (time < range.nextMonth ? 'current' : 'next') === month

  const lines: PlanEntry[] = []
  for (const { elevator, cells: known, exceedOutRange } of entries) {
    if (!passes(elevator, filter)) continue
    const all = known.filter(isWanted)
    const cells = exceedOutRange ? [] : all.filter(isInMonth)
    const isShown = exceedOutRange ? all.length > 0 || wanted === 'All' || wanted === 'EXCEED' : cells.length > 0
    if (isShown) lines.push({ elevator, exceedOutRange, cells })
  }
  return lines
}
