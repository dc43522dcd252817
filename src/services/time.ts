import { ServiceHelper } from './ServiceHelper'
import type { Clock } from './serviceStore'

interface Settings {
  /** Milliseconds between two ticks */
  interval: number
}

/** The app's clock: ticks at once, then on every whole second. */
export class TimeService extends ServiceHelper<Partial<Clock>, Settings> {
  autoStart = true
  private nextTick?: ReturnType<typeof setTimeout>

  parseProps({ interval = 1000 }: Partial<Settings> = {}) {
    return { interval }
  }

  start(args?: Partial<Settings>) {
    this.stop()
    this.props = this.parseProps(args)
    this.tick()
  }

  stop() {
    clearTimeout(this.nextTick)
  }

  private tick() {
    const now = Date.now()
    this.state.unix = Math.floor(now / 1000)
    this.state.date = new Date(now)
    // Measured anew each time, so that the clock is back on the whole second after the phone has slept.
    this.nextTick = setTimeout(() => this.tick(), this.props.interval - (now % this.props.interval))
  }
}
