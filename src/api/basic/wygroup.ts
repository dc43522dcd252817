import type { AreaChoice } from '../common'
import { createAPI, type ListRequest, type PagingReply, type Reference } from '../createAPI'

/** A property unit: the company that owns or runs the buildings. Several maintenance companies can share it. */
export interface WygroupRecord {
  id: string
  name?: string
  /** A reference with the full name of the region, or the row picked in the area list. */
  area?: Reference | AreaChoice
  address?: string
  /** The unit's own person in charge. */
  chargeMan?: string
  phone?: string
  /** Phone of the customer service. */
  unitPhone?: string
  /** Number of its plots. */
  plot?: number
  /** What each maintenance company serves, by the company's id. */
  elevator?: Record<string, { count?: number } | undefined>
  /** Its maintenance companies, each with its own staff in charge */
  client?: { id: string; wbChargeMan?: Reference[] }[]
}

export interface WygroupContractRecord {
  id: string
  plot?: Reference
  name?: string
  chargeMan?: Reference
  elevatorCount?: number
  maintainSpace?: number | string
  type?: Reference
  /** Unix seconds, 0 when not set, like `endTime`. */
  startTime?: number
  endTime?: number
}

/** Somebody of the property unit who looks after its elevators. */
export interface WyStaffRecord {
  id: string
  name?: string
  mobile?: string
  role?: Reference
  status?: Reference
  place?: Reference
  /** 1 for the head of the department. */
  isManager?: number
  plot?: Reference[]
  card?: WyStaffCard[]
  remark?: string
  /** The accounts bound on each platform. */
  openid?: Record<string, { status?: unknown } | undefined>
  /** The property unit. */
  wygroup?: string | Reference
}

interface CardType {
  id: string
  title?: string
}

/** A certificate to operate elevators. */
export interface WyStaffCard {
  type?: CardType
  code?: string
  /** Unix seconds as the server sends it, "YYYY-MM-DD" or empty as it wants it. */
  endTime?: number | string
}

interface WyStaffOptions {
  place?: { id: string; name?: string }[]
  cardType?: CardType[]
}

type Id = Pick<WygroupRecord, 'id'>

const { silentSuccess, silentWrite } = createAPI.autoConfig
const path = '/weixin/videru.basic.wygroup/'

export const getList = createAPI<ListRequest<unknown, 'area' | 'name'>, PagingReply<WygroupRecord>>(
  `${path}getList`,
  silentSuccess,
)
export const find = createAPI<Id, WygroupRecord>(`${path}find`, silentSuccess)
export const add = createAPI<Partial<WygroupRecord>, unknown>(`${path}add`, true)
export const edit = createAPI<Partial<WygroupRecord>, unknown>(`${path}edit`, true)
export const del = createAPI<Id, unknown>(`${path}del`, silentWrite)
export const contractGetList = createAPI<ListRequest<Id>, PagingReply<WygroupContractRecord>>(
  `${path}contractGetList`,
  silentSuccess,
)
export const staffInit = createAPI<{ __page: 'list' }, WyStaffOptions>(`${path}staffInit`, silentSuccess)
export const staffGetList = createAPI<ListRequest<Id, 'name' | 'mobile'>, PagingReply<WyStaffRecord>>(
  `${path}staffGetList`,
  silentSuccess,
)
export const staffFind = createAPI<Id, WyStaffRecord>(`${path}staffFind`, silentSuccess)
export const staffAdd = createAPI<Partial<WyStaffRecord>, unknown>(`${path}staffAdd`, true)
export const staffEdit = createAPI<Partial<WyStaffRecord>, unknown>(`${path}staffEdit`, true)
export const staffDel = createAPI<Id, unknown>(`${path}staffDel`, true)
