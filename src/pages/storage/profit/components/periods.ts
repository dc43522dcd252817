import type { ProfitPeriod } from '@/api/storage/profit'

export type PeriodKind = ProfitPeriod['__dateType']

export interface PeriodEntry {
  index: number
  text: string
}

const parts = {
  quarter: { months: 3, text: (index: number) => `第${index}季度` },
  month: { months: 1, text: (index: number) => `${index}月` },
}

/** The wheels of a picker: four years, and the quarters or months of the chosen one that have begun. */
export function periodColumns(kind: PeriodKind, year: number, today: Date): PeriodEntry[][] {
  const years = [0, 1, 2, 3].map((ago) => today.getFullYear() - ago).map((index) => ({ index, text: `${index}年` }))
  if (kind === 'year') return [years]

  const { months, text } = parts[kind]
  const begunMonths = year === today.getFullYear() ? today.getMonth() + 1 : 12
  const length = Math.ceil(begunMonths / months)
  return [years, Array.from({ length }, (_, place) => ({ index: place + 1, text: text(place + 1) }))]
}
