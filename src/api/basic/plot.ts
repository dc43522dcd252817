import type { AreaChoice } from '../common'
import { createAPI, type ListRequest, type PagingReply, type Reference } from '../createAPI'

interface Person {
  name?: string
  mobile?: string
}

/** A site with elevators that the company serves for a property unit. */
export interface PlotRecord {
  id: string
  name?: string
  wygroup?: Reference
  /** A reference with the full name of the region, or the row picked in the area list. */
  area?: Reference | AreaChoice
  address?: string
  unitPhone?: string
  /** Shown instead of `unitPhone` when there are any. */
  unitPhoneBox?: string[]
  gps?: PlotPosition
  /** End of the contract in unix seconds. */
  date?: number
  /** What each maintenance company serves, by the company's id. */
  elevator?: Record<string, { count?: number } | undefined>
  allElevator?: number
  staffElevatorCount?: number
  /** Its maintenance companies, each with its own managers in charge */
  client?: { id: string; wbChargeMan?: Reference[] }[]
  wbstaff?: Person[]
  wystaff?: Person[]
  contract?: PlotContract
}

export interface PlotPosition {
  /** GCJ-02 degrees. */
  location?: { lat?: number; lng?: number }
  formatted_address?: string
  /** When it was chosen, in unix seconds. */
  time?: number
}

export interface PlotContract {
  name?: string
  elevatorCount?: number
  /** Fen. */
  price?: number
  /** Unix seconds, like `endTime`. */
  startTime?: number
  endTime?: number
  wbStaff?: Reference[]
  repairPhone?: string
  type?: Reference
  /** Days between two maintenances. */
  maintainSpace?: number
  support?: { staff?: Reference[] }
  remark?: string
}

type Id = Pick<PlotRecord, 'id'>

const { silentSuccess } = createAPI.autoConfig
const path = '/weixin/videru.basic.plot/'

export const getList = createAPI<ListRequest<{ wygroup: Id }, 'area' | 'name'>, PagingReply<PlotRecord>>(
  `${path}getList`,
  silentSuccess,
)
export const find = createAPI<Id, PlotRecord>(`${path}find`, silentSuccess)
export const add = createAPI<Partial<PlotRecord>, unknown>(`${path}add`, true)
export const edit = createAPI<Partial<PlotRecord>, unknown>(`${path}edit`, true)
export const del = createAPI<Id, unknown>(`${path}del`, true)
