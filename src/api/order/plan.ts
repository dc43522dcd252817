// The maintenance plan. A day travels as the unix seconds of its start.
import { createAPI, type Reference } from '../createAPI'
import { needsData } from '../derivedCalls'

export interface PlanLog {
  time?: number
  /** True once the order has ended, false while it runs */
  status?: boolean
}

export interface PlanElevator {
  id: string
  plot?: Reference
  info?: { position?: string }
  clientgroup?: { staff?: { id: string }[] }
  /** Days between two maintenances */
  contract?: { space?: number | string }
  nextMaintain?: number
  /** Of its maintenance orders, and of those among them that came late */
  servicelog?: PlanLog[]
  exceedlog?: PlanLog[]
}

/** Numbers of elevators */
export type PlanCounts = Partial<Record<'plan' | 'wip' | 'done' | 'exceed', number>>

export interface PlanPlot {
  id: string
  unitPhoneBox?: string[]
}

/** `type` is a key of `MaintainPlanStatus`. */
export interface PlanOrderRequest {
  elevator: string
  time: string | number
  type: string
}

const { silentSuccess } = createAPI.autoConfig
const path = '/weixin/videru.maintain/'

export const getPlanElevators = needsData(
  createAPI<undefined, PlanElevator[]>(`${path}getPlanElevators`, silentSuccess),
)
/** Where there is no order, the answer is empty and `msg` says why. */
export const getOrderId = createAPI<PlanOrderRequest, string>(`${path}getOrderId`, silentSuccess)
/** Answers, by the day of the month, whether a maintenance was overdue. */
export const getPlanCalendarExceedInfo = needsData(
  createAPI<{ year: string | number; month: string | number; staff?: string }, Record<string, boolean | undefined>>(
    `${path}getPlanCalendarExceedInfo`,
    silentSuccess,
  ),
)
export const getPlanCalendarDateInfo = needsData(
  createAPI<{ date: number; staff?: string }, PlanCounts>(`${path}getPlanCalendarDateInfo`, silentSuccess),
)
export const getPlanCalendarElevators = needsData(
  createAPI<{ type: string; time: string; staff: string }, PlanElevator[], { plotData: PlanPlot[] }>(
    `${path}getPlanCalendarElevators`,
    silentSuccess,
  ),
)
