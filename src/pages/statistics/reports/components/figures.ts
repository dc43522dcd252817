// What the phone works out of a report.
import type { InspectHistory, ReportSummary, Tally } from '@/api/statistics/reports'
import type { ColumnData } from '@/components/record/Chart/chartData'
import { OrderInspectResult } from '@/utils/enums/order/inspect'

/** Without inspections there is no rate. */
export function passRate({ inspectOk = 0, inspectCount }: ReportSummary): string {
  // 7 of 8 gives 87.50%. A missing `inspectCount` becomes NaN and fails the comparison, so nothing
  // is divided by it.
  return Number(inspectCount) > 0 ? `${((inspectOk / Number(inspectCount)) * 100).toFixed(2)}%` : '0%'
}

/** A band that the server leaves out is a gap. */
export function bandChart(name: string, bands: readonly string[], counts: Tally): ColumnData {
  // Mapping over `bands` fixes the order and drops counts under other keys.
  return { categories: bands, series: [{ name, data: bands.map((band) => counts[band]) }] }
}

/**
 * Holds no entry for bad, because each id that is missing here counts as 差.
 */
const gradeNames: Record<string, string | undefined> = {
  [OrderInspectResult.good.id]: '好',
  [OrderInspectResult.normal.id]: '中',
}

export function historyChart(history: InspectHistory): ColumnData {
  // The sum starts as undefined, so a grade without results stays a gap, while one with a recorded
  // 0 gives 0.
  const countOf = (name: string, results: Tally = {}) =>
    Object.entries(results)
      .filter(([id]) => (gradeNames[id] ?? '差') === name)
      .reduce<number | undefined>((sum, [, count]) => (sum ?? 0) + Number(count ?? 0), undefined)
  // Categories and data both follow the key order of `history`, which keeps each count beside its
  // month.
  return {
    categories: Object.keys(history),
    series: ['好', '中', '差'].map((name) => ({
      name,
      data: Object.values(history).map((results) => countOf(name, results)),
    })),
  }
}
