import { type WatchHandle, watch } from 'vue'
import { reportCoordinate } from '@/api/common'
import { dialog } from '@/platform/feedback'
import { useLaunchSequenceStore } from '@/stores/launchSequence'
import { useSystemStore } from '@/stores/system'
import { ServiceHelper } from './ServiceHelper'
import type { Fix } from './serviceStore'

export interface ReportedLocation {
  latest?: Fix
}

/** Sends each new position fix to the server while somebody is signed in whose company asks for it. */
export class ReportGeoLocationService extends ServiceHelper<ReportedLocation> {
  private fixWatch?: WatchHandle
  private request = 0
  private noticeOpen = false

  attach(...args: Parameters<ServiceHelper<ReportedLocation>['attach']>) {
    super.attach(...args)
    const launchSequence = useLaunchSequenceStore()
    const system = useSystemStore()
    this.scope.run(() =>
      watch(
        [
          () => launchSequence.completed,
          () => system.remotePreferences?.reportStaffGpsLocation,
          () => system.remotePreferences?.reportStaffGpsInterval,
        ] as const,
        ([launched, required, interval]) => {
          // Whatever changes overtakes a start that still waits for the notice, signing out above all.
          const request = ++this.request
          if (!launched) this.endReporting()
          else if (required) this.beginReporting(request, interval)
        },
      ),
    )
  }

  start() {
    this.stop()
    this.fixWatch = this.scope.run(() =>
      watch(
        () => this.$store['geolocation.latest'],
        (fix) => fix && this.report(fix),
      ),
    )
  }

  stop() {
    this.fixWatch?.()
  }

  private async beginReporting(request: number, interval?: number) {
    if (!(await this.isAllowed()) || request !== this.request) return
    this.$store.startService({ name: 'geolocation', args: { interval } })
    this.$store.startService({ name: 'reportGeoLocation' })
  }

  private endReporting() {
    this.$store.stopService({ name: 'geolocation' })
    this.$store.stopService({ name: 'reportGeoLocation' })
  }

  private async isAllowed() {
    if (this.$store['devicePermissionGranted.geolocation']) return true
    if (this.noticeOpen) return false
    this.noticeOpen = true
    const { confirm } = await dialog({
      title: '提示',
      content: '公司已应用Quorvel管理系统提升公司运营效率，为保证相关信息的准确性与及时性，请开启相关位置授权。',
      showCancel: false,
    })
    this.noticeOpen = false
    return confirm
  }

  private report(fix: Fix) {
    const { latest } = this.state
    if (latest && Math.abs(fix.time - latest.time) < 500) return
    this.state.latest = { ...fix }
    reportCoordinate({ amap: { latitude: fix.gps.lat, longitude: fix.gps.lng } }, false)
  }
}
