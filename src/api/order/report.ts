// A reported fault is a repair order in its early life.
import type { ElevatorRecord } from '../basic/elevator'
import type { Gps, ListSearch } from '../common'
import { createAPI, type ListRequest, type PagingReply, type Reference } from '../createAPI'
import { needsData } from '../derivedCalls'
import type { OrderElevator, OrderRecord, OrderStaff } from './records'

export type PositionRecord = NonNullable<ElevatorRecord['gps']>

export interface RepairReportRecord extends OrderRecord {
  elevator?: OrderElevator & { gps?: PositionRecord; plot?: Reference & { gps?: PositionRecord } }
  /** Who is in charge at the property unit */
  wyinfo?: { chargeMan?: string; phone?: string }
}

export interface NewRepairReport {
  plot?: (Reference & { area?: Reference }) | null
  elevator?: Reference | null
  /** To whom it is dispatched */
  staff?: OrderStaff[] | null
  remark?: string
  /** Of the reporter */
  name?: string
  mobile?: string
  /** YYYY-MM-DD HH:mm */
  time?: string
  isNoticeWystaff: 0 | 1
}

type Id = { id: string }
type Acceptance = Id & { gps: Gps; go: 0 | 1 }

const { silentSuccess, silentWrite } = createAPI.autoConfig
const path = '/weixin/videru.repair/'

type ReportFilterName =
  'wygroup' | 'elevator.plot' | 'elevator.info.position' | 'manager' | 'report.type' | 'status' | 'inTimeArea'

export const assignGetList = needsData(
  createAPI<ListRequest<{ report: object }, ReportFilterName>, PagingReply<RepairReportRecord>>(
    `${path}assignGetList`,
    silentSuccess,
  ),
)
export const assignFind = createAPI<Id, RepairReportRecord>(`${path}assignFind`, silentSuccess)
/** With `go` 1 the user sets out at once. */
export const assignReceive = createAPI<Acceptance, unknown>(`${path}assignReceive`, true)
export const assignGo = createAPI<Acceptance, unknown>(`${path}assignGo`, true)
/** Takes only those who are added to the dispatch. */
export const assignStaff = createAPI<Id & { wbstaff: OrderStaff[] }, unknown>(`${path}assignStaff`, true)
export const assignCancel = createAPI<Id & { remark: string }, unknown>(`${path}assignCancel`, true)
export const assignBack = createAPI<Id, unknown>(`${path}assignBack`, true)
export const assignRepair = createAPI<NewRepairReport, unknown>(`${path}assignRepair`, silentWrite)
export const getFaultDescriptionList = createAPI<ListSearch & { content?: string }, PagingReply<{ content?: string }>>(
  `${path}getFaultDescriptionList`,
  silentSuccess,
)
export const getElevator = createAPI<object, unknown>(`${path}getElevator`, silentSuccess)
