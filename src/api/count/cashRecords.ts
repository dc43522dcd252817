// Fund reports and loans. Times are unix seconds and amounts fen, unless said otherwise.
import type { Reference } from '../createAPI'

export type PeriodKey = 'day' | 'month' | 'month_3' | 'year'
export type CashLineKind = 'income' | 'pay' | 'lend' | 'back'

interface NamedAccount {
  id: string
  name?: string
}

export interface AccountTotal extends NamedAccount {
  money_end_total?: number
  money_change?: number
}

export interface ReportPeriod {
  type?: PeriodKey
  /** The title of the period, under the report's own type */
  dateStr?: { [Key in PeriodKey]?: string }
  /** Its first and its last moment */
  timeRange?: number[]
}

export interface FundReportRecord extends ReportPeriod {
  id: string
  timeRangeStr?: string[]
  money_start_total?: number
  money_end_total?: number
  money_change?: number
  inTime?: number
  /** Once somebody has checked the report */
  checkResId?: string
  total?: { [Kind in CashLineKind]?: number }
  totalConfigList?: AccountTotal[]
}

/** A limited user sees only the accounts of `selfTotalConfig`, and no sums of the company. */
export interface AppLimit {
  isLimit?: boolean
  selfTotalConfig?: NamedAccount[]
}

export interface FundReportCheckRecord {
  dataDay?: string
  /** Who checked */
  wbgroup?: { staff?: Reference }
  inTime?: number
  content?: string
  remark?: string
  images?: { url?: string }[]
}

export interface FundReportCashLine {
  id: string
  inTime?: number
  money?: number
  fundType?: Reference
  unitName?: string
  project?: Reference
  client?: Reference
  remark?: string
}

/** The report that cash lines belong to, with its accounts by their ids */
export interface CashLinesConfig extends ReportPeriod {
  totalConfigList?: Record<string, NamedAccount | undefined>
}

export type FundReportChartData = { [Key in PeriodKey]?: FundReportRecord[] } & { titleMsg?: NamedAccount[] }

/** Its dates and rates are texts. */
export interface LoanRecord {
  id: string
  moneyType?: { str: string }
  borrowName?: string
  borrowBank?: string
  borrowBankNum?: string
  loanName?: string
  loanBank?: string
  loanBankNum?: string
  /** Shown where there is no `allMoney_num` */
  allMoney?: string
  allMoney_num?: number
  usedMoney_num?: number
  noUsedMoney_num?: number
  rate?: string
  rateDayMoney?: string
  startTime?: string
  endTime?: string
  isEnd?: boolean
  isEnd_staff?: Reference
  isEnd_time?: string
  isEnd_remark?: string
  chargeMan?: Reference[]
  remark?: string
  images?: { url?: string }[]
}

export interface CreditAmounts {
  in_all?: number
  in_used?: number
  in_noUsed?: number
}

export interface LoanSummary {
  /** The lenders */
  data?: (NamedAccount & CreditAmounts)[]
  total?: CreditAmounts
  isLimit?: boolean
}

export interface LoanStatistics {
  in?: { all?: number; used?: number; notUsed?: number }
  out?: { all?: number }
}
