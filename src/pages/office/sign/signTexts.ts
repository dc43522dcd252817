import type { SignClassReference } from '@/api/office/signRecords'
import { wayAt } from '@/features/attendance/signSteps'
import { clockTime, day, timeFormat } from '@/utils/formats'
import type { SignTimelineSlot } from './timeline'

/** 2026-06-02 周二 */
export const dayAndWeekday = timeFormat('YYYY-MM-DD 周dd')
export const clockSecond = timeFormat('HH:mm:ss')

/** Names the point: once one is signed, the round button stands for the next one, perhaps tomorrow's. */
export function signQuestion(slot?: SignTimelineSlot): string {
  const point = slot && `\n${day(slot.unix)} ${wayAt(slot.inDateIndex)} ${clockTime(slot.unix)}`
  return `确定要打卡吗？${point ?? ''}`
}

type ClassOrNone = SignClassReference | '' | null

/** In the place of a class, a rest day holds an empty text. */
export const classOf = (signClass?: ClassOrNone) => signClass || undefined

/** Empty for a day without work */
export function classText(signClass?: ClassOrNone): string {
  const { id, name = '', signTimeStr = '' } = classOf(signClass) ?? {}
  return id ? `${name}【${signTimeStr}】` : ''
}
