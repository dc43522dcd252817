/*
 * Works out the days, months, quarters and years that have a cash report. Each period is found by
 * stepping back from the current one, and its last second is the one before the next period
 * starts. Ids follow the number of steps, so an id means "so many periods ago" and not a fixed
 * date.
 */
import type { PeriodKey } from '../../../src/api/count/cashRecords'
import { dayOf, now, timeOf, timeOn, timeText } from '../../clock'
import { idOf } from '../../ids'

export interface Period {
  /** Of its report */
  id: string
  type: PeriodKey
  title: string
  first: number
  last: number
}

const kept = { day: 30, month: 12, month_3: 6, year: 3 }
const monthsIn = { month: 1, month_3: 3, year: 12 }

/** Months are counted from the year 0. */
const startOfMonth = (month: number) => timeOn(`${Math.floor(month / 12)}-${(month % 12) + 1}`)

function periodBefore(type: PeriodKey, steps: number): Omit<Period, 'id' | 'type'> {
  if (type === 'day') {
    const first = timeOf('00:00', steps)
    return { title: dayOf(first), first, last: first + 86399 }
  }
  const [thisYear = 0, thisMonth = 1] = timeText(now()).split('-').map(Number)
  const size = monthsIn[type]
  // In February 2024, one quarter back: month 24289 lies in quarter 8096, the one before starts at
  // month 24285, and that is October 2023, titled 2023年第4季度.
  const start = (Math.floor((thisYear * 12 + thisMonth - 1) / size) - steps) * size
  const [year, month] = [Math.floor(start / 12), start % 12]
  const within = { month: `${month + 1}月`, month_3: `第${month / 3 + 1}季度`, year: '' }[type]
  return { title: `${year}年${within}`, first: startOfMonth(start), last: startOfMonth(start + size) - 1 }
}

/** The periods that have a report: the running one, then those before it. */
export function periodsOf(type: PeriodKey): Period[] {
  return Array.from({ length: kept[type] }, (_, steps) => ({
    id: idOf(`${type} reports`, steps + 1),
    type,
    ...periodBefore(type, steps),
  }))
}

export const periodKeys: PeriodKey[] = ['day', 'month', 'month_3', 'year']
/**
 * Place 0 is today.
 */
export const yesterday = () => periodsOf('day')[1]!
