/*
 * Holds the calls for attendance: signing at the points of a day, the statistics on those signs,
 * and the rules for signing. Reads use `silentSuccess`, while the two calls that write are set up
 * differently.
 */
import type { ListSearch } from '../common'
import { createAPI, type ListRequest, type PagingReply, RequestMethods } from '../createAPI'
import type { OfficeApplicationRecord } from './applicationRecords'
import type {
  JudgedDay,
  MonthlyStatistics,
  RealtimeStatistics,
  SignClassReference,
  SignConfigRecord,
  SignDays,
  SignFigure,
  SignStaff,
  SignTeam,
  SpecialDay,
} from './signRecords'

const { silentSuccess, silentWrite } = createAPI.autoConfig

export interface SignRequest {
  date: number
  /** Which of the day's points */
  index: number
  /** JSON text of a `SignGpsReport` */
  gps?: string
  remark?: string
  /** JSON text of the earlier photos that stay */
  images?: string
}

export const signPrepare = createAPI<{ date: number }, SignDays>('/weixin/videru.office.sign/prepare', silentSuccess)
/**
 * Goes as an upload. The request type takes `gps` and `images` only as text, so the caller has to
 * serialise them first.
 */
export const signSubmit = createAPI<SignRequest, unknown>(
  '/weixin/videru.office.sign/submit',
  RequestMethods.upload,
  silentWrite,
)

export interface StatisticsFilter {
  /** The day, or the first day of the month */
  date: number
  clientTeam?: SignTeam
}

/**
 * Unlike in `StatisticsFilter`, the date is text here and each field can be left out.
 */
export interface FigureFilter {
  dateType?: 'date' | 'month'
  date?: string
  type?: SignFigure
  clientTeam?: Partial<SignTeam>
}

/**
 * `action` becomes the last part of the path: "getMonthly" gives
 * /weixin/videru.office.signstatistics/getMonthly.
 */
const statistics = <Request, Answer>(action: string) =>
  createAPI<Request, Answer>(`/weixin/videru.office.signstatistics/${action}`, silentSuccess)

export const getRealtime = statistics<StatisticsFilter, RealtimeStatistics>('getRealtime')
export const getMonthly = statistics<StatisticsFilter, MonthlyStatistics>('getMonthly')
export const getCalendar = statistics<{ staff: string; date: number }, JudgedDay[]>('getCalendar')
/**
 * Each entry wraps its person in `client.staff`, and either level can be absent.
 */
export const getStaffs = statistics<FigureFilter, { client?: { staff?: SignStaff } }[]>('getStaffs')
/** Answers one day, or the days of a month. */
export const getSignInfo = statistics<FigureFilter & { id: string }, JudgedDay | JudgedDay[]>('getSignInfo')
export const getApplicationList = statistics<{ date?: string; applicationType?: string }, OfficeApplicationRecord[]>(
  'getApplicationList',
)

/** Special days go back with their dates written out. */
export type SignConfigRequest = Omit<SignConfigRecord, 'specialDays'> & {
  /**
   * A loaded `SpecialDay` has a numeric `setDay` or none, so it must be converted before
   * `signconfigEdit` accepts it.
   */
  specialDays: (Omit<SpecialDay, 'setDay'> & { setDay: string })[]
}

/**
 * Ends in a slash, because the action names are appended directly.
 */
const rules = '/weixin/videru.office.signconfig/'

export const signconfigList = createAPI<ListRequest, PagingReply<SignConfigRecord>>(`${rules}getList`, silentSuccess)
export const signconfigEdit = createAPI<SignConfigRequest, unknown>(`${rules}edit`, true)
export const signConfigGetInfo = createAPI<{ id?: string }, SignConfigRecord>(`${rules}getInfo`, silentSuccess)
export const getSignClassList = createAPI<ListSearch, PagingReply<SignClassReference>>(
  `${rules}getSignClassList`,
  silentSuccess,
)
