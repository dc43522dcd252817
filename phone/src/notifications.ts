// A company's push service plugs in here: it replaces `push.getClientId` and hands its messages to `push.deliver`.
import { Capacitor } from '@capacitor/core'
import { LocalNotifications } from '@capacitor/local-notifications'
import { Badge } from '@capawesome/capacitor-badge'
import { push } from '@/platform/push'
import { ignore } from './answers'

/** Android takes 32 bits, and replaces a notification that has the same. */
let lastId = Date.now() % 2 ** 30

export function connectNotifications(): void {
  const isIOS = Capacitor.getPlatform() === 'ios'

  // The plugin asks for the permission itself.
  push.notify = async ({ title, content, payload }) => {
    // An exact one would need the permission for alarms.
    const notification = { id: ++lastId, title, body: content, extra: { payload }, isExactNotification: false }
    // Without the name of a sound iOS stays silent.
    const sound = isIOS ? 'default' : undefined
    await LocalNotifications.schedule({ notifications: [{ ...notification, sound }] }).catch(ignore)
  }

  // iOS asks the user only once. Left to the badge, it would ask for that alone, and never show a notification. For no
  // number nobody is asked: without the permission there is none to remove.
  async function mayShow(count: number): Promise<boolean> {
    if (!isIOS) return true
    const permission = count ? LocalNotifications.requestPermissions() : LocalNotifications.checkPermissions()
    return (await permission).display === 'granted'
  }

  let unread = 0
  push.setBadge = (count) => {
    unread = count
    mayShow(count)
      .then((may) => (may ? Badge.set({ count: unread }) : undefined))
      .catch(ignore)
  }

  // The phone holds back the tap that has started the app until somebody listens, so that waits for the app.
  const { onMessage } = push
  push.onMessage = (listener) => {
    push.onMessage = onMessage
    onMessage(listener)
    void LocalNotifications.addListener('localNotificationActionPerformed', ({ actionId, notification }) => {
      if (actionId === 'tap') push.deliver({ type: 'click', data: { payload: notification.extra?.payload } })
    })
  }
}
