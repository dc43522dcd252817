import type { OfElevatorFilterName } from '../basic/elevator'
import { createAPI, type ListRequest, type PagingReply } from '../createAPI'
import { needsData } from '../derivedCalls'
import type { OrderRecord } from '../order/records'

export interface FaultShare {
  faultpoints?: { name?: string }
  name?: string
  total?: number
}

/** The faults of one fault point, property unit, plot, elevator or staff member */
export interface FaultStatisticsRow {
  _id?: string
  /** A record on the list of faults, a text on all others */
  name?: string | { name?: string }
  total?: number
  percent?: number | string
}

export interface DrillDownFields {
  type?: string
  listType?: string
  /** Of the fault */
  id?: string
  wygroupId?: string
  plotId?: string
}

const { silentSuccess } = createAPI.autoConfig
const path = '/weixin/videru.statistics.fault/'

/** `time` is a month, or null for all time. */
export const getFaultInfo = needsData(
  createAPI<{ type?: string; time: string | null }, { list?: FaultShare[] }>(`${path}getFaultInfo`, silentSuccess),
)

export type LevelFilterName = 'name' | 'wygroup' | 'plot' | 'info.position' | '_staff' | 'time'

export const getFaultsList = needsData(
  createAPI<ListRequest<DrillDownFields, LevelFilterName>, PagingReply<FaultStatisticsRow>>(
    `${path}getFaultsList`,
    silentSuccess,
  ),
)

type OrderFilterName = OfElevatorFilterName | '_staff' | 'isOrderStatus' | 'wysign' | 'time'

/** `id` names an elevator with the `type` "elevator", else a staff member. */
export const getOrderList = needsData(
  createAPI<
    ListRequest<{ faultType: string; type: string; id: string; faultId: string }, OrderFilterName>,
    PagingReply<OrderRecord>
  >(`${path}getOrderList`, silentSuccess),
)
