import { createAPI, type ListRequest, type PagingReply, type Reference } from '../createAPI'
import { injectAPIData } from '../derivedCalls'
import type { PaperLog } from './paperlog'
import type { AnswerLog, Paper } from './records'

export interface AnswerDayMark {
  /** "YYYY-MM-DD" */
  date?: string
  daily?: boolean | number
  paper?: boolean | number
}

export interface AnswerDayRecords {
  daily?: (AnswerLog & { config?: { label?: Reference } })[]
  paper?: PaperLog[]
}

export interface DailyStatisticsRow {
  name?: string
  number?: number
  /** The rate of right answers as it is shown, before `suffix` */
  percent?: number | string
  suffix?: string
  percentSort?: number
}

export type PaperStatisticsRow = PaperLog

export interface MissedPaperRow {
  staff?: Reference
  paper?: Paper
  startTime?: number
}

const { silentSuccess } = createAPI.autoConfig
const path = '/weixin/videru.exam.questionlog/'

type DiaryRequest = { __type: string; staff: string; month?: string; date?: string }

const my = <Answer>(__type: string) =>
  injectAPIData(createAPI<DiaryRequest, Answer>(`${path}my`, silentSuccess), { __type })
type Request = ListRequest<{ __type: string }, 'name' | 'staff' | 'team' | 'time' | 'paperTitle'>

const statistics = <Answer>(__type: string) =>
  injectAPIData(createAPI<Request, Answer>(`${path}statistics`, silentSuccess), {
    __type,
  })

export const getMonthData = my<AnswerDayMark[]>('month')
export const getCalendarData = my<AnswerDayRecords>('calendar')
export const getDailyList = statistics<PagingReply<DailyStatisticsRow>>('daily')
export const getPaperList = statistics<PagingReply<PaperStatisticsRow>>('paper')
export const getMissList = statistics<PagingReply<MissedPaperRow>>('miss')
