// What billed goods have brought in against their cost. The server works out every figure.
import { createAPI, type ListRequest, type PagingReply, type Reference } from '../createAPI'
import type { StorageBillRow } from './bill'
import { type Goods, type MoneyInFen, type QuantityInTenths, typedCalls } from './common'

export interface ProfitPeriod {
  __dateType: 'year' | 'quarter' | 'month'
  /** The year, and the quarter or month of it, counted from 1 */
  __index: number[]
}

export type ProfitAmount =
  'billMoney' | 'totalCostPrice' | 'totalSellPrice' | 'totalInstallPrice' | 'happenedMoney' | 'overMoney'
export type UnitPrice = 'costPrice' | 'sellPrice' | 'installPrice'
export type ProfitCount = 'projectCount' | 'goodsCount' | 'staffCount' | 'teamCount'

/** An amount that the server hides arrives as text. */
type Amounts<Name extends string> = Partial<Record<Name, MoneyInFen | string>>

export interface ProfitSummary extends Amounts<ProfitAmount | 'profit'>, Partial<Record<ProfitCount, number>> {
  endDate?: string
}

export interface ProfitRow extends Amounts<ProfitAmount | UnitPrice | 'profit'> {
  id: string
  project?: Reference
  client?: Reference
  sellChargeMan?: Reference
  clientTeam?: Reference
  goodsCode?: Goods
  number?: QuantityInTenths
  goodsCount?: number
  billCount?: number
  billIds?: string[]
  /** 0.25 is 25 % */
  profitRate?: number | string
}

export type ProfitBillRow = StorageBillRow

const { silentSuccess } = createAPI.autoConfig
const path = (action: string) => `/v6/weixin.storage.profit/${action}`

export const init = createAPI<object, unknown>(path('init'), silentSuccess)
export const getInfo = createAPI<ProfitPeriod, ProfitSummary>(path('getInfo'), silentSuccess)

export type ProfitFilterName =
  | 'project'
  | 'client.str'
  | 'goodsCode.name'
  | 'staffName'
  | 'teamName'
  | 'profit'
  | 'profitRate'
  | 'happenedMoney'
  | 'overMoney'
  | 'billMoney'
  | 'totalCostPrice'
  | 'totalSellPrice'
  | 'totalInstallPrice'

export const getList = createAPI<
  ListRequest<ProfitPeriod & { __type: string }, ProfitFilterName>,
  PagingReply<ProfitRow>
>(path('getList'), silentSuccess)
export const getBillList = typedCalls(getList.url)<ListRequest<{ ids: string[] }>, PagingReply<ProfitBillRow>>('bill')
