// The records of attendance. Times are unix seconds; a day is named by its local midnight.
import type { Reference } from '../createAPI'

/** A work class as rules name it. With all texts empty it marks a weekday without work. */
export interface SignClassReference {
  id: string
  name?: string
  signTimeStr?: string
}

export interface SignClass {
  /** Sign-ins and sign-outs by turns. `time` is the clock time on 1 January 1970: 3600 for 09:00 in China. */
  signTime?: { time?: number; isNextDay?: boolean; isMust?: boolean }[]
  /** Minutes on each side of a point in which it is signed */
  space?: number
  /** A level in force (`isMust`) begins `space` minutes after a point. */
  lateLevel?: { isMust?: boolean; space?: number }[]
}

export interface WorkDay {
  dayId?: number | string
  dayName?: string
  isMust?: boolean
  signClass?: SignClassReference
}

export interface SpecialDay {
  /** Its date, in a form */
  id?: string
  setDay?: number
  isRestDay?: boolean
  /** An empty text on a rest day */
  signClass?: SignClassReference | ''
  str?: string
}

export interface SignPlace {
  /** Of its `location`, in a form */
  id?: string
  name?: string
  address?: string
  /** Longitude and latitude in GCJ-02 */
  location?: (number | string)[]
  /** Metres, as they were typed */
  radius?: number | string
}

interface SignLimit {
  photoNumber?: number
  photoMust?: number | boolean
  /** How long a sign can still be changed */
  photoMinute?: number
  remarkMust?: number | boolean
}

export interface SignConfigRecord {
  id: string
  name?: string
  staff?: Reference[]
  defaultSignClass?: SignClassReference
  workDays?: WorkDay[]
  /** Only in the copy that comes with a day */
  workDayStr?: string
  specialDays?: SpecialDay[]
  signPlace?: SignPlace[]
  signLimit?: SignLimit
}

export interface SignImage {
  id: string
  url?: string
}

export interface SignLogEntry {
  /** Missing or 0 while the point is not signed */
  time?: number
  gps?: { address?: string }
  remark?: string
  images?: SignImage[]
}

export interface SignDayRecord {
  date?: number
  signClass?: SignClass
  signConfig?: SignConfigRecord
  /** One entry for each point of the class */
  log?: SignLogEntry[]
}

/** The day that was asked for is `today`. The server names the days around it as it likes. */
export type SignDays = Record<string, SignDayRecord | undefined>

/** Goes with each sign, as JSON text. */
export interface SignGpsReport {
  lng: number
  lat: number
  address?: string
  /** Whole metres to the closest place, null without one */
  distance: number | null
  inRange: 0 | 1
  time: number
  relative: Omit<SignPlace, 'location'> & { location?: { lat: number; lng: number } }
}

/** A point of a day as the server has judged it */
export interface JudgedSign extends SignLogEntry {
  /** A key of `SignStatusStyles` */
  status?: string
  /** When it was due */
  configTime?: number
  isNormal?: boolean
}

export interface JudgedDay {
  date?: number
  log?: JudgedSign[]
  /** The days of absence that it counts as */
  invalidDays?: { total?: number }
}

export type SignFigure = 'normal' | 'late' | 'early' | 'missing' | 'invalid'
export type SignNumbers = Partial<Record<SignFigure | 'valid', number>>

export interface SignTeam {
  id: string
  name?: string
  number?: SignNumbers
}

export interface SignStaff {
  id: string
  name?: string
  mobile?: string
  headimgurl?: string
  clientTeam?: { name?: string }
  number?: SignNumbers
}

export interface RealtimeStatistics {
  sign?: { sum?: { actual?: number; total?: number }; number?: SignNumbers; clientTeam?: SignTeam[] }
  applications?: { id: string; name?: string; number?: number }[]
}

export interface MonthlyStatistics {
  number?: SignNumbers
  staffs?: SignStaff[]
}
