import dayjs, { type ConfigType } from 'dayjs'
import type { ColorName } from '@/utils/enums/colors'

/** The dots below a day. Its date may come without leading zeros: "2024-3-5". */
export interface DayMark {
  date: string
  dots: readonly ColorName[]
}

/** `month` counts from 1. */
export interface Month {
  year: number
  month: number
}

/** A day as the calendar takes and tells it: "2024-03-05". Without a date, today. */
export const dayText = (date?: ConfigType): string => dayjs(date).format('YYYY-MM-DD')

export function monthOf(date?: ConfigType): Month {
  const day = dayjs(date)
  return { year: day.year(), month: day.month() + 1 }
}

/** The month's first midnight, to be formatted as a call wants it */
export const startOfMonth = ({ year, month }: Month) => dayjs(new Date(year, month - 1))

export function daysOfMonth(month: Month): string[] {
  const first = startOfMonth(month)
  return Array.from({ length: first.daysInMonth() }, (_, index) => dayText(first.add(index, 'day')))
}
