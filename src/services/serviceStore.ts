import type { Gps } from '@/api/common'

export interface Clock {
  /** Whole seconds since 1970 */
  unix: number
  date: Date
}

export interface TimeChange extends Clock {
  /** Seconds since the previous record of the same kind, 0 for the first */
  diff: number
}

export type TimeChanges = Partial<Record<'minutes' | 'hours' | 'date', TimeChange>>

export interface Fix {
  /** Milliseconds since 1970 */
  time: number
  gps: Gps
}

interface ServiceRequest {
  name: string
  args?: { interval?: number }
}

/** What the services see of one another */
export interface ServiceStore {
  readonly time: Partial<Clock>
  readonly timeChanges: TimeChanges
  readonly 'geolocation.latest': Fix | null | undefined
  readonly 'devicePermissionGranted.geolocation': boolean | undefined
  startService(request: ServiceRequest): void
  stopService(request: ServiceRequest): void
}
