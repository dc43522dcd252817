import dayjs from 'dayjs'
import { type WatchHandle, watch } from 'vue'
import { ServiceHelper } from './ServiceHelper'
import type { Clock } from './time'

export interface TimeChange extends Clock {
  /** Seconds since the previous record of the same kind, 0 for the first */
  diff: number
}

export type TimeChanges = Partial<Record<'minutes' | 'hours' | 'date', TimeChange>>

const kinds = [
  ['minutes', 'minute'],
  ['hours', 'hour'],
  ['date', 'day'],
] as const

/** Keeps the moment at which the current minute, hour and day were first seen. */
export class TimeChangesService extends ServiceHelper<TimeChanges> {
  autoStart = true
  private clockWatch?: WatchHandle

  start() {
    this.stop()
    this.clockWatch = this.scope.run(() =>
      watch(
        () => this.$store.time,
        (clock) => this.record(clock as Clock),
      ),
    )
  }

  stop() {
    this.clockWatch?.()
  }

  private record({ unix, date }: Clock) {
    for (const [kind, unit] of kinds) {
      const previous = this.state[kind]
      if (previous && dayjs(previous.date).isSame(date, unit)) continue
      this.state[kind] = { unix, date, diff: previous ? Math.abs(unix - previous.unix) : 0 }
    }
  }
}
