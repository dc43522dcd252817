import type { AppLimit, FundReportChartData, FundReportRecord, PeriodKey } from '@/api/count/cashRecords'
import type { ColumnData } from '@/components/record/Chart/chartData'
import { timeFormat } from '@/utils/formats'
import { roundDecimal, shiftDecimal } from '@/utils/helpers/number'

/** Fen as ten-thousands of yuan with two decimals. Nothing draws no column. */
export function chartValue(fen?: number): number | null {
  return Number(fen) ? roundDecimal(shiftDecimal(Math.round(Number(fen)), -6), 2) : null
}

function labelOf({ dateStr, timeRange: [first, last] = [] }: FundReportRecord, key: PeriodKey, place: number): string {
  if (key === 'month_3') return `${timeFormat('YYYY.MM')(first)}~${timeFormat('MM')(last)}`
  // Days are too wide to be named all.
  return key === 'day' && place % 2 === 1 ? '' : (dateStr?.[key] ?? '')
}

/** The balances of the company and those of each account over the periods of one kind, the oldest first. */
export function chartsOf(
  { appLimit, titleMsg, ...lists }: FundReportChartData & { appLimit?: AppLimit },
  key: PeriodKey,
): { totals: ColumnData; accounts: ColumnData } {
  const reports = [...(lists[key] ?? [])].reverse()
  const categories = reports.map((report, place) => labelOf(report, key, place))
  const seriesOf = (name: string, amount: (report: FundReportRecord) => number | undefined) => ({
    name,
    data: reports.map((report) => chartValue(amount(report))),
  })

  const totals = [seriesOf('期初', (one) => one.money_start_total), seriesOf('期末', (one) => one.money_end_total)]
  const accounts = ((appLimit?.isLimit ? appLimit.selfTotalConfig : titleMsg) ?? [])
    .filter(({ id }) => id)
    .map(({ id, name = '' }) =>
      seriesOf(name, ({ totalConfigList }) => totalConfigList?.find((one) => one.id === id)?.money_end_total),
    )
  return { totals: { categories, series: totals }, accounts: { categories, series: accounts } }
}
