import { nextTick, shallowReactive } from 'vue'
import { callGuarded } from '../logError'

/** One of the two ends of a channel. What it emits reaches the listeners of the other end, by reference. */
export interface EventChannel {
  /** Missing where no other page is at the other end. */
  readonly id?: string
  on<Payload>(name: string, fn: (payload: Payload) => void): void
  once<Payload>(name: string, fn: (payload: Payload) => void): void
  off<Payload>(name: string, fn: (payload: Payload) => void): void
  emit(name: string, payload?: unknown): void
  /** Whether the other end listens for it. A page that a menu has opened has a channel too, but nobody to pick for. */
  isHeard(name: string): boolean
}

interface Listener {
  fn: (payload: never) => void
  once: boolean
}

export class ChannelEnd implements EventChannel {
  other = this
  private readonly listeners = shallowReactive(new Map<string, readonly Listener[]>())
  /** Events that came before anybody listened for their name. */
  private readonly held = new Map<string, unknown[]>()
  private readonly received: [name: string, payload: unknown][] = []

  constructor(readonly id?: string) {}

  on<Payload>(name: string, fn: (payload: Payload) => void): void {
    this.listen(name, { fn, once: false })
  }

  once<Payload>(name: string, fn: (payload: Payload) => void): void {
    this.listen(name, { fn, once: true })
  }

  off<Payload>(name: string, fn: (payload: Payload) => void): void {
    this.drop(name, (listener) => listener.fn === fn)
  }

  emit(name: string, payload?: unknown): void {
    this.other.received.push([name, payload])
    this.other.receive(name, payload)
  }

  isHeard(name: string): boolean {
    return this.other.listeners.has(name)
  }

  /** For a page that is set up anew: its old listeners go, and the new ones will hear all that was sent. */
  async rewind(): Promise<void> {
    this.listeners.clear()
    this.held.clear()
    const sent = [...this.received]
    await nextTick()
    for (const [name, payload] of sent) this.receive(name, payload)
  }

  private listen(name: string, listener: Listener): void {
    this.listeners.set(name, [...(this.listeners.get(name) ?? []), listener])
    const held = this.held.get(name) ?? []
    this.held.delete(name)
    for (const payload of held) this.receive(name, payload)
  }

  private drop(name: string, isMeant: (listener: Listener) => boolean): void {
    const listeners = this.listeners.get(name)
    if (listeners)
      this.listeners.set(
        name,
        listeners.filter((listener) => !isMeant(listener)),
      )
  }

  private receive(name: string, payload: unknown): void {
    const listeners = this.listeners.get(name)
    if (!listeners) this.held.set(name, [...(this.held.get(name) ?? []), payload])
    for (const listener of listeners ?? []) {
      if (listener.once) this.drop(name, (other) => other === listener)
      callGuarded(listener.fn, payload as never)
    }
  }
}

export function createChannel(id?: string): [ChannelEnd, ChannelEnd] {
  const ends: [ChannelEnd, ChannelEnd] = [new ChannelEnd(id), new ChannelEnd(id)]
  ends[0].other = ends[1]
  ends[1].other = ends[0]
  return ends
}
