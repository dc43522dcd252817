import dayjs from 'dayjs'
import { type WatchHandle, watch } from 'vue'
import { ServiceHelper } from './ServiceHelper'
import type { Clock, TimeChanges } from './serviceStore'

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
