import { createAPI, type ListRequest, type PagingReply, type Reference } from '../createAPI'
import type { CashChoices } from './cash'
import type { CashRecord } from './cashRecords'
import { lookup, type ProjectRow } from './finance'

const path = '/v5/weixin.accountant.cashstatistics/'
const { silentSuccess } = createAPI.autoConfig

/** A fund type with its sums in fen. Each is followed by those below it. */
export interface CashStatisticsNode {
  id: string
  name?: string
  /** 0 at the top */
  level?: number
  /** Goes back to the server as it came. */
  children?: unknown
  receiveMoney?: number
  payMoney?: number
  totalMoney?: number
  /** Without the types below */
  receiveSelfMoney?: number
  paySelfMoney?: number
}

export interface CashStatisticsFilter {
  client?: string | null
  project?: Reference | null
  payway?: Reference | null
  fundType?: Reference | null
  unitName?: string | null
}

type RecordsRequest = ListRequest<
  Omit<CashStatisticsFilter, 'fundType'> & { __source: string; __listType: string; id: string; fundType: unknown }
>

export const cashstatistics_init = createAPI<{ __page: 'list' }, CashChoices>(`${path}init`, silentSuccess)
export const projects = lookup<ProjectRow>(path, { __type: 'project', __page: 'list' })
export const cashstatistics_getList = createAPI<CashStatisticsFilter, CashStatisticsNode[]>(
  `${path}getList`,
  silentSuccess,
)
export const cashstatistics_getInfo = createAPI<RecordsRequest, PagingReply<CashRecord>>(
  `${path}getInfo`,
  silentSuccess,
)
