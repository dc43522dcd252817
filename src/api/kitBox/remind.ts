import type { Business } from '@/utils/enums/kitBox/remind'
import { createAPI, type ListRequest, type PagingReply, type Reference } from '../createAPI'
import type { ProjectSearch, Projects } from './dispatch'

interface AlarmRecord {
  id: string
  title?: string
  content?: string
  /** Unix seconds */
  time?: number
}

/** A memo: a note for one day, with or without an amount. */
export interface RemindRecord {
  id: string
  content?: string
  project?: Reference
  /** Fen */
  money?: number | string
  /** The id of a `MoneyType`, which may come as a number */
  moneyType?: string | number
  /** Unix seconds */
  date?: number
}

export interface NewAlarm {
  title: string
  content: string
  /** "YYYY-MM-DD HH:mm" each */
  time: string[]
}

export interface WrittenRemind {
  id?: string
  content?: string
  project: Reference | ''
  /** Yuan, as typed */
  money?: number | string
  moneyType?: string
  /** "YYYY-MM-DD" */
  date: string
}

/** Whether a day holds alarms, and memos: anything but false, 0 and an empty text says so. */
interface DayEntry {
  date?: number
  alarm?: boolean | number | string
  remind?: boolean | number | string
}

export type MonthAnswer = DayEntry[] | Record<string, DayEntry | undefined>

interface DayAnswer {
  alarm?: AlarmRecord[]
  remind?: RemindRecord[]
}

/** In fen */
export interface Totals {
  inMoney?: number
  outMoney?: number
}

/** The kind that was asked for tells which of the two it is. */
export type Reminder = AlarmRecord & RemindRecord

const { silentSuccess, silentWrite } = createAPI.autoConfig
const path = '/v5/weixin.kitbox.remind/'

export const init = createAPI<ProjectSearch, Projects>(`${path}init`, silentSuccess)
/** Of a month, "2024-03" or "2024-3-1" */
export const getCalendar = createAPI<{ date: string; __type: 'calendar' }, MonthAnswer>(
  `${path}getCalendar`,
  silentSuccess,
)
export const getCalendarDay = createAPI<{ date: string; __type: 'info' }, DayAnswer>(getCalendar.url, silentSuccess)
export const getList = createAPI<ListRequest<{ __type: Business }>, PagingReply<Reminder> & { total?: Totals }>(
  `${path}getList`,
  silentSuccess,
)
export const getInfo = createAPI<{ id: string; __type?: Business }, { data?: Reminder }>(
  `${path}getInfo`,
  silentSuccess,
)
export const addAlarm = createAPI<NewAlarm, unknown>(`${path}addAlarm`, silentWrite)
export const addRemind = createAPI<WrittenRemind, unknown>(`${path}addRemind`, silentWrite)
export const editRemind = createAPI<WrittenRemind, unknown>(`${path}editRemind`, silentWrite)
export const delAlarm = createAPI<{ id: string }, unknown>(`${path}delAlarm`, silentWrite)
export const delRemind = createAPI<{ id: string }, unknown>(`${path}delRemind`, silentWrite)
