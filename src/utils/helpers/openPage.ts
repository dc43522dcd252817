import type { PagePath } from '@/config/pages'
import { open, replace } from '@/platform/shell'
import {
  defineNavigationEvents,
  generateAlternativeModeNavigationEventsToken,
  type NavigationEmit,
  type NavigationEventsDefinition,
} from './navigationEvents'

/** Records travel as JSON text; what is undefined is left out. */
export type PageQuery = Record<string, string | number | boolean | object | undefined>

export function openPage(path: PagePath, query: PageQuery = {}, events?: NavigationEventsDefinition): void {
  openAddress(addressOf(path, encodeQuery(query)), events)
}

/** Opens an address that the server sent. One that is no page of the app opens nothing. */
export function openAddress(url: string, events?: NavigationEventsDefinition): void {
  open({ url, ...defineNavigationEvents(events) })
}

/** Puts another page in the place of this one and sends it events. They can carry plain data only. */
export function replacePage(path: PagePath, query: PageQuery = {}, emits: NavigationEmit[] = []): void {
  const token = generateAlternativeModeNavigationEventsToken()
  replace({ url: addressOf(path, [...encodeQuery(query), token]), ...defineNavigationEvents({ emits }, { token }) })
}

function addressOf(path: PagePath, query: string[]): string {
  return query.length > 0 ? `/${path}?${query.join('&')}` : `/${path}`
}

function encodeQuery(query: PageQuery): string[] {
  return Object.entries(query)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => {
      const text = typeof value === 'object' ? JSON.stringify(value) : String(value)
      return `${encodeURIComponent(name)}=${encodeURIComponent(text)}`
    })
}
