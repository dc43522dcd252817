import { callGuarded } from './logError'

interface Listener {
  name: string
  // biome-ignore lint/suspicious/noExplicitAny: who listens knows what is sent under a name
  call: (payload: any) => void
  once: boolean
}

/** Replaced, never changed, so that a running emit keeps its own list. */
let listeners: readonly Listener[] = []

/** Events that reach every part of the app, covered pages too. */
export const bus = {
  on<Payload = void>(name: string, call: (payload: Payload) => void): void {
    listeners = [...listeners, { name, call, once: false }]
  },

  once<Payload = void>(name: string, call: (payload: Payload) => void): void {
    listeners = [...listeners, { name, call, once: true }]
  },

  off<Payload = void>(name: string, call: (payload: Payload) => void): void {
    listeners = listeners.filter((listener) => listener.name !== name || listener.call !== call)
  },

  emit(name: string, payload?: unknown): void {
    for (const listener of listeners) {
      // An earlier listener may have taken this one off.
      if (listener.name !== name || !listeners.includes(listener)) continue
      if (listener.once) listeners = listeners.filter((other) => other !== listener)
      callGuarded(listener.call, payload)
    }
  },
}
