import type { SignClassReference } from '@/api/office/signRecords'
import { timeFormat } from '@/utils/formats'

/** 2026-06-02 周二 */
export const dayAndWeekday = timeFormat('YYYY-MM-DD 周dd')
export const clockSecond = timeFormat('HH:mm:ss')

type ClassOrNone = SignClassReference | '' | null

/** In the place of a class, a rest day holds an empty text. */
export const classOf = (signClass?: ClassOrNone) => signClass || undefined

/** Empty for a day without work */
export function classText(signClass?: ClassOrNone): string {
  const { id, name = '', signTimeStr = '' } = classOf(signClass) ?? {}
  return id ? `${name}【${signTimeStr}】` : ''
}
