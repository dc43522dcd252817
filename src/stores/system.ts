import { defineStore } from 'pinia'
import type { APIStatus } from '@/api/createAPI'
import type { RemotePreferences } from '@/api/login'
import { editAppPushCid } from '@/api/staff'
import { push } from '@/platform/push'

interface SystemState {
  /** The push service's id of this phone. */
  uniPushCid: string
  /** How the last report of that id to the server went. */
  uniPushCidUpdateStatus?: APIStatus
  remotePreferences?: RemotePreferences
  unreadCount: number
}

export const useSystemStore = defineStore('system', {
  state: (): SystemState => ({
    uniPushCid: '',
    uniPushCidUpdateStatus: undefined,
    remotePreferences: undefined,
    unreadCount: 0,
  }),
  actions: {
    async initializeUniPushCid() {
      this.uniPushCid = (await push.getClientId())?.cid ?? ''
    },
    async updateUniPushCid() {
      const { status } = await editAppPushCid({ cid: this.uniPushCid })
      this.uniPushCidUpdateStatus = status
    },
    updateRemotePreferences(preferences: RemotePreferences) {
      this.remotePreferences = preferences
    },
    updateUnreadCount(count = 0) {
      this.unreadCount = Math.max(0, count)
    },
    increaseUnreadCount() {
      this.updateUnreadCount(this.unreadCount + 1)
    },
    decreaseUnreadCount() {
      this.updateUnreadCount(this.unreadCount - 1)
    },
  },
})
