import { type WatchHandle, watch } from 'vue'
import type { Gps } from '@/api/common'
import { getPosition, type Position } from '@/platform/position'
import { Device } from '@/utils/environments'
import { sameWrite } from '@/utils/helpers/callContext'
import { showLoading } from '@/utils/helpers/common'
import { ServiceHelper } from './ServiceHelper'
import type { Fix, TimeChange } from './serviceStore'

/** All but `status` only after a success */
export interface LocationResult extends Partial<Gps> {
  status: { success: boolean; fail: boolean; timeout: boolean }
  gps?: Gps
  raw?: [Position]
}

/** Takes one position fix within the given seconds, or gives up when nobody wants it any more. Never rejects. */
export async function getLocation(silent = false, seconds = 20, isWanted = () => true): Promise<LocationResult> {
  const andThen = sameWrite()
  let hideLoading = () => {}
  function show(left: number): void {
    hideLoading()
    if (!silent) hideLoading = andThen(() => showLoading({ title: `定位中(${left})`, mask: true }))
  }
  show(seconds)

  const start = Date.now()
  let countdown: ReturnType<typeof setInterval> | undefined
  const timeLimit = new Promise<LocationResult>((resolve) => {
    countdown = setInterval(() => {
      const left = Math.ceil(seconds - (Date.now() - start) / 1000)
      show(left)
      if (left <= 0 || !isWanted()) resolve({ status: { success: false, fail: true, timeout: true } })
    }, 1000)
  })

  const result = await Promise.race([timeLimit, takeFix()])
  clearInterval(countdown)
  hideLoading()
  return result
}

async function takeFix(): Promise<LocationResult> {
  try {
    const position = await getPosition({ type: 'gcj02', highAccuracy: !Device.ios })
    const gps: Gps = { lat: position.latitude, lng: position.longitude, type: 'autonavi' }
    return { status: { success: true, fail: false, timeout: false }, ...gps, gps, raw: [position] }
  } catch {
    return { status: { success: false, fail: true, timeout: false } }
  }
}

export interface Geolocation {
  latest?: Fix | null
  running?: boolean
}

interface Settings {
  /** Minutes between two fixes */
  interval: number
}

/** Takes a position fix at start and again whenever the interval has passed. */
export class GeolocationService extends ServiceHelper<Geolocation, Settings> {
  private minuteWatch?: WatchHandle
  private minutes = 0
  private run = 0

  parseProps(props?: Partial<Settings>) {
    return { interval: props?.interval ?? 5 }
  }

  start(args?: Partial<Settings>) {
    this.stop()
    this.props = this.parseProps(args)
    this.minuteWatch = this.scope.run(() =>
      watch(
        () => this.$store.timeChanges.minutes,
        (minute) => this.countMinute(minute),
        { immediate: true },
      ),
    )
    this.state.running = true
  }

  stop() {
    this.minuteWatch?.()
    this.run++
    this.minutes = 0
    this.state.latest = null
    this.state.running = false
  }

  private async countMinute(minute?: TimeChange) {
    // One record may stand for many minutes: the phone has slept.
    this.minutes += Math.max(1, Math.round((minute?.diff ?? 0) / 60))
    if (this.state.latest && this.minutes < this.props.interval) return

    this.minutes = 0
    const run = this.run
    const { gps } = await getLocation(true)
    if (gps && run === this.run) this.state.latest = { time: Date.now(), gps }
  }
}
