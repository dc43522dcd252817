import { isReadonly, nextTick } from 'vue'
import type { EventChannel, Page } from '@/platform/shell'
import type { AnyOpening, EventName, EventPayload } from '@/platform/shell/opening'
import { getStorage, removeStorage, setStorage } from '@/platform/storage'
import { warn } from '@/utils/log'

type Handler<Data> = {
  // As a method, so that the opener of a picker may name the kind of rows that it has handed in.
  handle(data: Data, channel?: EventChannel, isOpenedSide?: boolean): void
}['handle']

const ListenType = { Once: 'once', Every: 'every' } as const
type ListenType = (typeof ListenType)[keyof typeof ListenType]

type Listener<Data = unknown> = Handler<Data> | [handler: Handler<Data>, listenType?: ListenType]

/** The handlers of the events that a page has declared. */
export type NavigationListeners<Events = AnyOpening['replies']> = [Events] extends [never]
  ? Record<string, never>
  : { [Name in EventName<Events>]?: Listener<EventPayload<Events, Name>> }

/** `data` is the value to send, or a function that is called for it at the moment of sending. */
export interface NavigationEmit {
  name: string
  data?: unknown
}

interface NavigationResult {
  eventChannel?: EventChannel
}

/** What one of two pages hears from the other, and what it sends as soon as they are connected. */
export interface NavigationEventsDefinition {
  events?: NavigationListeners
  emits?: NavigationEmit[]
  onEstablished?(channel: EventChannel, isOpenedSide: boolean): void
  success?(result: NavigationResult): void
}

/** A page that replaces another has no channel to it. The old page gives its token, the new one itself. */
interface AlternativeMode {
  token?: string
  $page?: Page
}

interface NavigationOptions {
  success?(result: NavigationResult, page?: Page): void
}

const alternativeModeQuery = 'navigationEventsUseAlternativeMode'
const storagePrefix = 'helpers/component/navigationEvent'
let tokenCount = 0
/** What a page has taken from the storage, for its further listeners and for a retry. */
const takenEvents = new WeakMap<Page, unknown>()

export function generateAlternativeModeNavigationEventsToken(): string {
  tokenCount += 1
  return `${alternativeModeQuery}=${storagePrefix}_${tokenCount}`
}

/** Makes the options that connect two pages: merge them into those of `open` or `replace`, or hook them into a page. */
export function defineNavigationEvents(
  definition?: NavigationEventsDefinition,
  { token, $page }: AlternativeMode = {},
): NavigationOptions {
  if (!definition) return {}
  return {
    success(result, page) {
      const channel = result.eventChannel
      const storageKey = storageKeyOf($page)
      const connect = () => {
        if (channel) connectChannel(definition, channel, page !== undefined)
        definition.success?.(result)
      }
      if ($page && storageKey) {
        void nextTick()
          .then(() => deliverStoredEvents(definition, $page, storageKey))
          .then(connect)
        return
      }
      if (token && !channel) storeEvents(definition, token)
      connect()
    },
  }
}
defineNavigationEvents.ListenType = ListenType

/** Connects an opened page to its opener. */
export function hookNavigationEvents(page: Page | undefined, options: NavigationOptions): void {
  if (page) options.success?.({ eventChannel: page.channel }, page)
}

function connectChannel(definition: NavigationEventsDefinition, channel: EventChannel, isOpenedSide: boolean): void {
  for (const [name, listener] of Object.entries(definition.events ?? {})) {
    if (!listener) continue
    const handle = (data: unknown) => handlerOf(listener)(data, channel, isOpenedSide)
    if (Array.isArray(listener) && listener[1] === ListenType.Once) channel.once(name, handle)
    else channel.on(name, handle)
  }
  for (const emit of namedEmits(definition)) channel.emit(emit.name, dataOf(emit))
  definition.onEstablished?.(channel, isOpenedSide)
}

function storeEvents(definition: NavigationEventsDefinition, token: string): void {
  const storageKey = token.slice(token.lastIndexOf('=') + 1)
  const events = namedEmits(definition).map((emit) => ({ name: emit.name, data: dataOf(emit) }))
  try {
    setStorage(storageKey, events)
  } catch (error) {
    warn(`The next page won't receive its events: ${error}`)
  }
}

function deliverStoredEvents({ events = {} }: NavigationEventsDefinition, page: Page, storageKey: string): void {
  const stored = takenEvents.get(page) ?? getStorage(storageKey)
  takenEvents.set(page, stored)
  removeStorage(storageKey)
  if (!Array.isArray(stored)) return
  for (const { name, data } of stored as NavigationEmit[]) {
    const listener = events[name]
    if (listener) handlerOf(listener)(data)
  }
}

/** The query may come from outside, so it can name no other record of the storage. */
function storageKeyOf(page?: Page): string | undefined {
  const key = page?.query[alternativeModeQuery] ?? ''
  return /^helpers\/component\/navigationEvent_\d+$/.test(key) ? key : undefined
}

function handlerOf(listener: Listener): Handler<unknown> {
  return Array.isArray(listener) ? listener[0] : listener
}

function namedEmits({ emits = [] }: NavigationEventsDefinition): NavigationEmit[] {
  return emits.filter((emit) => emit.name)
}

function dataOf({ data }: NavigationEmit): unknown {
  return typeof data === 'function' ? data() : data
}

/** Copies values, as a rule the query of a page, into the fields of the same names. */
export function mapValueToComponentData(
  component: object | undefined,
  values: Readonly<Record<string, unknown>>,
  excludedKeys: readonly string[] = [],
): void {
  for (const [key, value] of Object.entries(values)) {
    if (isDataField(component, key) && !excludedKeys.includes(key)) component[key] = value
  }
}

/** Whether a value from outside may be written there: no operation, computed value or inner field ("__…"). */
export function isDataField(record: unknown, name: string): record is Record<string, unknown> {
  if (typeof record !== 'object' || record === null || name.startsWith('__')) return false
  const field = Object.getOwnPropertyDescriptor(record, name)
  return Boolean(field?.writable) && typeof field?.value !== 'function' && !isReadonly(field?.value)
}
