import { nativeToast } from '@/platform/feedback'
import { intercept, type PhoneCall } from '@/platform/invoke'
import { Device } from '@/utils/environments'
import { getPersistedState } from '@/utils/helpers/persistedState'
import { ServiceHelper } from './ServiceHelper'

type Permission = 'geolocation' | 'camera' | 'microphone'

export type GrantedPermissions = Partial<Record<Permission, boolean>>

const guards: { permission: Permission; use: string; calls: PhoneCall[]; once?: boolean }[] = [
  // Asked for in the background, every minute for as long as it is refused.
  { permission: 'geolocation', use: '用于考勤、维修保养上传位置信息', calls: ['getPosition'], once: true },
  {
    permission: 'camera',
    use: '用于扫码，考勤、审批、维修保养拍照上传',
    calls: ['pickImages', 'pickVideo', 'scan'],
  },
  { permission: 'microphone', use: '用于工作日志上传、播放录音', calls: ['createRecorder'] },
]

/**
 * Remembers which permissions have been used successfully. Until then, Android users read what a permission is for
 * before each call that needs it; of the position, once in a run of the app.
 */
export class DevicePermissionGrantedService extends ServiceHelper<GrantedPermissions> {
  autoStart = true

  start() {
    const granted = getPersistedState<GrantedPermissions>(`${ServiceHelper.prefix}/${this.name}`)
    Object.assign(this.state, granted.state)

    for (const { permission, use, calls, once } of guards) {
      if (granted.state[permission]) continue
      let isExplained = false
      const before = () => {
        if (!Device.android || granted.state[permission] || (once && isExplained)) return
        isExplained = true
        explain(use)
      }
      const success = () => {
        if (granted.state[permission]) return
        granted.state[permission] = true
        Object.assign(this.state, granted.state)
      }
      for (const call of calls) intercept(call, { before, success })
    }
  }
}

function explain(use: string) {
  nativeToast.show(use, {
    heading: '权限使用说明：',
    color: '#000',
    background: '#f1f1f1',
    duration: 'long',
    verticalAlign: 'top',
  })
}
