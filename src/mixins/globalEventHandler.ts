import { onScopeDispose } from 'vue'
import { bus } from '@/platform/bus'
import type { GlobalEventPayloads } from '@/utils/enums/frame'

type Callback<Payload> = (payload: Payload) => void
type Handler<Payload> = Callback<Payload> | { callback: Callback<Payload>; once?: boolean }

type GlobalEventHandlers = { [Name in keyof GlobalEventPayloads]?: Handler<GlobalEventPayloads[Name]> }

/** Tells all open pages, the sender too, that shared data has changed. */
export function broadcast<Name extends keyof GlobalEventPayloads>(
  name: Name,
  payload: GlobalEventPayloads[Name],
): void {
  bus.emit(name, payload)
}

/**
 * Hears the broadcasts about changed data as long as the calling page or component lives, also while it is covered:
 *
 *     globalEventHandler({ order_data_update: ({ orderId, data }) => orderId === id && merge(data) })
 */
export function globalEventHandler(handlers: GlobalEventHandlers): void {
  for (const [name, handler] of Object.entries<Handler<never>>(handlers)) {
    const { callback, once = false } = typeof handler === 'function' ? { callback: handler } : handler
    if (once) bus.once(name, callback)
    else bus.on(name, callback)
    onScopeDispose(() => bus.off(name, callback))
  }
}
