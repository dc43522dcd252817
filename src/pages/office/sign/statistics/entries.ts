// The lines of a person's signs.
import type { FigureFilter } from '@/api/office/sign'
import type { JudgedDay, JudgedSign } from '@/api/office/signRecords'
import { wayAt } from '@/features/attendance/signSteps'
import type { Tag } from '@/utils/enums/colors'
import { SignStatusStyles } from '@/utils/enums/office/sign'
import { timeFormat } from '@/utils/formats'
import { clockSecond, dayAndWeekday } from '../signTexts'

export interface SignEntry {
  text: string
  tag?: Tag
  /** None where nobody signed */
  sign?: JudgedSign
}

function entryOf(sign: JudgedSign, text: string): SignEntry {
  const { status } = sign
  return {
    text,
    tag: status ? (SignStatusStyles[status] ?? { str: status }) : undefined,
    sign: sign.time ? sign : undefined,
  }
}

const momentOf = ({ time, configTime }: JudgedSign) => time || configTime

export function calendarEntries({ log = [] }: JudgedDay): SignEntry[] {
  return log.map((sign, place) => entryOf(sign, `${clockSecond(momentOf(sign))}（${wayAt(place)}）`))
}

const fullTime = timeFormat('YYYY-MM-DD 周dd HH:mm:ss')

function listEntry(sign: JudgedSign, place: number): SignEntry {
  const { time, configTime, status, gps } = sign
  return entryOf({ time, configTime, status, gps }, `${fullTime(momentOf(sign))}(${wayAt(place)})`)
}

/** What stands behind a figure: of a day the points that have come, of a month only what was wrong. */
export function figureEntries(days: readonly JudgedDay[], { dateType, type }: FigureFilter, now: number): SignEntry[] {
  return days.flatMap(({ date, invalidDays, log = [] }) => {
    if (dateType !== 'month') return log.filter(({ configTime = 0 }) => configTime < now).map(listEntry)
    if (type === 'invalid')
      return entryOf({ status: '缺卡' }, `${dayAndWeekday(date)}(缺勤${invalidDays?.total ?? 0}天)`)
    return log.flatMap((sign, place) => (sign.isNormal ? [] : listEntry(sign, place)))
  })
}
