import { createAPI } from '../createAPI'
import type { callsOfAllOrders, callsOfServiceOrders } from './calls'
import { inspectAPI } from './inspect'
import { maintainAPI } from './maintain'
import type { ById, OrderTypeId, StaffLog } from './records'
import { repairAPI } from './repair'

/** The calls of an order of any type. What its type lacks is absent. */
export type OrderAPI = ReturnType<typeof callsOfAllOrders> & Partial<ReturnType<typeof callsOfServiceOrders>>

export const orderAPIs: Record<OrderTypeId, OrderAPI> = {
  maintain: maintainAPI,
  repair: repairAPI,
  inspect: inspectAPI,
}

/** Answers the one entry of the logs whose position was taken at this time. */
export const getLocationProof = createAPI<{ type: string; order: string; time: number }, { logs?: ById<StaffLog> }>(
  '/weixin/common.locationProof/getLocationProof',
  createAPI.autoConfig.silentSuccess,
)
