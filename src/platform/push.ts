export interface PushEvent {
  /** "click": a notification was tapped; "receive": a message arrived while the app runs */
  type: string
  data: { payload: unknown }
}

const listeners: ((event: PushEvent) => void)[] = []

/**
 * Push messages and notifications as far as a browser has them. The phone package brings the system's notifications. A
 * company's push service answers `getClientId` and hands in what arrives through `deliver`.
 */
export const push = {
  async getClientId(): Promise<{ cid?: string } | undefined> {
    return undefined
  },

  onMessage(listener: (event: PushEvent) => void): void {
    listeners.push(listener)
  },

  deliver(event: PushEvent): void {
    for (const listener of listeners) listener(event)
  },

  /** A tap on the notification comes back as a "click" event. Silent where notifications aren't allowed. */
  async notify({ title, content, payload }: { title: string; content: string; payload: unknown }): Promise<void> {
    try {
      await Notification.requestPermission()
      const notification = new Notification(title, { body: content })
      notification.onclick = () => {
        window.focus()
        notification.close()
        push.deliver({ type: 'click', data: { payload } })
      }
    } catch {
      // Some browsers have no notifications, others none for pages.
    }
  },

  /** The number on the app's icon; 0 removes it. Silent where icons have none. */
  setBadge(count: number): void {
    navigator.setAppBadge?.(count).catch(() => {})
  },
}
