import { dateRangeFilter } from '@/components/list/filters'

/** From one month to another, each sent as its first day */
export const monthsFilter = (label: string, prop: string) =>
  dateRangeFilter(label, prop, { mode: 'year-month', pattern: 'YYYY-MM-01' })
