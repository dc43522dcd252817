import type { CashStatisticsFilter } from '@/api/accountant/cashstatistics'

/** The amount of a fund type whose records are to be listed */
export interface CashStatisticsDrillItem {
  id: string
  children?: unknown
  name?: string
  /** Yuan */
  money?: number
  filterData?: CashStatisticsFilter
}

export const amountTitles = { receive: '收款', pay: '付款', total: '小计' }
export type AmountType = keyof typeof amountTitles

/** The item comes from an address: nothing of it but the fields of the filter may reach the server. */
export function drillRequest(type: string | undefined, { id, children, filterData }: Partial<CashStatisticsDrillItem>) {
  const { client, project, payway, unitName } = filterData ?? {}
  const __listType = type === 'total' ? 'receiveAndPay' : type
  return { __source: 'cashstatistics', __listType, client, project, payway, unitName, id, fundType: children }
}
