// The monthly reports. A month has at most one of its maintenances and one of its repairs.
import { type APICall, createAPI, type ListRequest, type Reference } from '../createAPI'
import { convertAPIResult, needsData } from '../derivedCalls'
import type { OrderRecord } from '../order/records'

export type ReportKind = 'maintain' | 'repair'

/** The ids of a month's reports. An empty text stands for none. */
export type MonthReports = Partial<Record<ReportKind, string>>

interface Counts {
  elevatorCount?: number
  orderCount?: number
}

/** Durations are seconds. */
export interface ReportSummary extends Counts {
  diffTimeMax?: number
  diffTimeMin?: number

  // Maintenances
  /** Elevators that were maintained more than twice */
  overCount?: number
  scoreMax?: number
  scoreMin?: number
  inspectAvg?: number
  inspectOk?: number
  inspectCount?: number
  /** Contracts that are due for renewal */
  contractCount?: number

  // Repairs
  /** Of those that were reported */
  report?: Counts
}

export interface StaffRow extends Counts {
  id: string
  name?: string
  planCount?: number
}

export interface ElevatorRow {
  id: string
  plot?: Reference
  info?: { position?: string }
  orderCount?: number
}

export interface ContractRow {
  name?: string
  plot?: Reference
  elevatorCount?: number
  endTime?: number
}

/** The reports of one elevator name who made them. */
export type OrderRow = OrderRecord & { report?: { staff?: { name?: string } } }

/** Numbers of orders, by the label of a band or the id of a result */
export type Tally = Record<string, number | undefined>

export type ReportFilterName = 'name' | 'plot' | 'info.position'

export type ReportListRequest = ListRequest<{ logId: string; month: string; _type: string }, ReportFilterName>
/** `id` names a staff member or an elevator. */
export type OrderListRequest = ReportListRequest & { id?: string; isStaff?: string }

const { silentSuccess } = createAPI.autoConfig
const path = '/weixin/videru.statistics.reports/'

interface Rows<Row> {
  data?: Row[]
  chartData?: Tally
}

const listCall = <Row, Request = ReportListRequest>(address: string) =>
  needsData(createAPI<Request, Rows<Row>>(address, silentSuccess))

/** These lists answer their rows in `data` where all others say `list`. */
function asList<Request, Row>(call: APICall<Request, Rows<Row>>) {
  return convertAPIResult(
    call,
    (answer) => answer,
    (answer) => ({ ...answer, list: answer?.data }),
  )
}

export const main_init = needsData(
  createAPI<
    { _activeType: 'orderCheck'; month: string } | { _activeType: 'main'; id?: string; month?: string },
    MonthReports & ReportSummary
  >(`${path}main_init`, silentSuccess),
)

export const orderlist = asList(listCall<OrderRow, OrderListRequest>(`${path}orderlist_component`))
export const maintain_staff = asList(listCall<StaffRow>(`${path}maintain_staff_component`))
export const maintain_over = asList(listCall<ElevatorRow>(`${path}maintain_over_component`))
export const maintain_contract = asList(listCall<ContractRow>(`${path}maintain_contract_component`))
export const maintain_difftime = asList(listCall<OrderRecord>(`${path}maintain_difftime_component`))
export const maintain_inspect = asList(listCall<OrderRecord>(`${path}maintain_inspect_component`))
export const repair_staff = asList(listCall<StaffRow>(`${path}repair_staff_component`))
export const repair_over = asList(listCall<ElevatorRow>(`${path}repair_over_component`))
export const repair_difftime = asList(listCall<OrderRecord>(`${path}repair_difftime_component`))

/** The results of inspections, month by month */
export type InspectHistory = Record<string, Tally | undefined>

export const inspectHistory = needsData(
  createAPI<ReportListRequest & { _type: 'chart' }, InspectHistory>(`${path}maintain_inspect_component`, silentSuccess),
)
