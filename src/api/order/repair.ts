/*
 * Gathers the calls about repair orders in one object, `repairAPI`, and declares the shapes they
 * send and receive. Two helpers first supply the calls that orders have in common, built on the
 * same `path`, and the repair-only calls are added after them. A history entry is read in two
 * steps: the list gives short rows, then `getRepairHistoryInfo` takes an `id` and fills the rest
 * of the same record type.
 */
import { createAPI, type ListRequest, type PagingReply } from '../createAPI'
import { needsData } from '../derivedCalls'
import { callsOfAllOrders, callsOfServiceOrders } from './calls'
import type { LinkedDocuments, OrderRecord } from './records'

/**
 * Two flat lists, not a tree. A brand { id: "a", sourceId: "7" } owns the categories whose
 * `brandId` is "7"; matching on "a" would find none of them.
 */
export interface FaultLibModels {
  brand?: { id: string; text?: string; sourceId?: string }[]
  /** `brandId` is the `sourceId` of its brand. */
  category?: { id: string; text?: string; brandId?: string; sourceId?: string }[]
}

/** Three pieces of HTML */
export interface FaultLibEntry {
  fault_code?: string
  fault_info?: string
  fault_solution?: string
}

/** What was written down when a repair was signed off. Lists hold the first four fields. */
export interface RepairHistoryRecord {
  id: string
  /** YYYY-MM-DD HH:mm:ss */
  inTime?: string
  fault?: string
  clientgroup?: { staff?: { name?: string } }
  reason?: string
  resolve?: string
  result?: string
  startTime?: number
  endTime?: number
}

export interface RepairOverviewRecord extends OrderRecord, LinkedDocuments {
  /** "general" or "severe" while a running repair is overdue */
  expireStatus?: string
}

/**
 * The counters travel in the same reply as the rows. Every field is optional, so a reader needs a
 * fallback for a missing `total` as well as for a missing `list`.
 */
export interface RepairOverview {
  currentPage?: number
  total?: { unFinishedNumber?: number; severeExpireNumber?: number; generalExpireNumber?: number }
  list?: RepairOverviewRecord[]
}

const { silentSuccess } = createAPI.autoConfig
/**
 * Must keep its closing slash, because names are appended directly: `${path}overview` gives
 * "/weixin/videru.repair/overview".
 */
const path = '/weixin/videru.repair/'

type OverviewFilterName = 'plot' | 'position' | 'staff' | 'startTime' | 'endTime' | 'status'

/**
 * Order matters here: with object spread a later key replaces an earlier one of the same name, so
 * a call written below would silently take the place of a shared one.
 */
export const repairAPI = {
  ...callsOfAllOrders(path),
  ...callsOfServiceOrders(path),
  faultLibInit: createAPI<undefined, FaultLibModels>(`${path}faultLibInit`, silentSuccess),
  faultLibSearch: createAPI<{ brandId?: string; categoryId?: string; code: string | null }, FaultLibEntry>(
    `${path}faultLibSearch`,
    silentSuccess,
  ),
  /** `id` is the elevator's. */
  getRepairHistoryList: createAPI<
    ListRequest<{ id: string; type: 'current' | 'same'; keyword?: string }>,
    PagingReply<RepairHistoryRecord>
  >(`${path}getRepairHistoryList`, silentSuccess),
  getRepairHistoryInfo: createAPI<{ id: string }, RepairHistoryRecord>(`${path}getRepairHistoryInfo`, silentSuccess),
  getOverviewList: needsData(
    createAPI<ListRequest<{ __type?: 'history' }, OverviewFilterName>, RepairOverview>(
      `${path}overview`,
      silentSuccess,
    ),
  ),
}
