import dayjs from 'dayjs'
import type { AnswerLog } from '@/api/exam/records'

/** A time that was never set never passes. */
export const hasPassed = (time?: number): boolean => Boolean(time) && Date.now() / 1000 > Number(time)

/** Issued on an earlier day, or answered in full. */
export function isFinished({ inTime, questions }: AnswerLog): boolean {
  const isOfEarlierDay = Boolean(inTime) && dayjs.unix(Number(inTime)).isBefore(dayjs(), 'day')
  return isOfEarlierDay || questions?.number === questions?.answeredNumber
}
