// How the fund reports word their periods and amounts.

import type { AccountTotal, AppLimit, FundReportRecord, PeriodKey, ReportPeriod } from '@/api/count/cashRecords'
import { toYuan } from '@/utils/amounts'
import type { Tag } from '@/utils/enums/colors'
import { timeFormat } from '@/utils/formats'

export const periods: readonly { key: PeriodKey; text: string }[] = [
  { key: 'day', text: '日报' },
  { key: 'month', text: '月报' },
  { key: 'month_3', text: '季报' },
  { key: 'year', text: '年报' },
]

export const tools_getCountType = (key?: string) => periods.find((period) => period.key === key)

/** Of fen: two decimals, but a bare "0" for nothing */
export const tools_moneyToShow = (fen?: number) => (Number(fen) ? toYuan(fen).toFixed(2) : '0')

/** A rise is red, a fall green. */
export function changeClass(fen?: number) {
  if (!Number(fen)) return undefined
  return Number(fen) > 0 ? 'text-red' : 'text-green'
}

export function changeTag(fen?: number): Tag | undefined {
  const color = changeClass(fen)
  return color && { str: `${Number(fen) > 0 ? '+' : ''} ${toYuan(fen)}`, class: color }
}

/** A quarter is told by its first and last month, any other period in the server's words. */
export function periodTitle({ type, dateStr, timeRange }: ReportPeriod = {}, monthPattern = 'YYYY-MM'): string {
  if (type !== 'month_3') return (type && dateStr?.[type]) ?? ''
  return (timeRange ?? []).map(timeFormat(monthPattern)).join(' - ')
}

export const periodLines = ({ timeRangeStr }: Partial<FundReportRecord>) => timeRangeStr?.join('\n')

/** Who has no answer yet is limited. An answer that names no limit has none. */
export const isLimited = (answer?: { appLimit?: AppLimit }) => !answer || Boolean(answer.appLimit?.isLimit)

export function visibleAccounts(accounts: AccountTotal[] = [], { isLimit, selfTotalConfig = [] }: AppLimit = {}) {
  return accounts.filter(({ id }) => id && (!isLimit || selfTotalConfig.some((own) => own.id === id)))
}
