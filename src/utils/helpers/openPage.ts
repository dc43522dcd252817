import type { PagePath } from '@/config/pages'
import { open, replace } from '@/platform/shell'
import {
  defineNavigationEvents,
  generateAlternativeModeNavigationEventsToken,
  type NavigationEmit,
  type NavigationEventsDefinition,
} from './navigationEvents'

/** Records travel as JSON text, missing values not at all. */
export type PageQuery = Record<string, string | number | boolean | object | null | undefined>

export function pageAddress(path: PagePath, query: PageQuery = {}): string {
  const fields = Object.entries(query)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => {
      const text = typeof value === 'object' ? JSON.stringify(value) : String(value)
      return `${encodeURIComponent(name)}=${encodeURIComponent(text)}`
    })
  return `/${path}${fields.length > 0 ? '?' : ''}${fields.join('&')}`
}

export function openPage(path: PagePath, query?: PageQuery, events?: NavigationEventsDefinition): void {
  openAddress(pageAddress(path, query), events)
}

/** Opens an address that the server sent. One that is no page of the app opens nothing. */
export function openAddress(url: string, events?: NavigationEventsDefinition): void {
  open({ url, ...defineNavigationEvents(events) })
}

/** Puts another page in the place of this one and sends it events. They can carry plain data only. */
export function replacePage(path: PagePath, query?: PageQuery, emits: NavigationEmit[] = []): void {
  const address = pageAddress(path, query)
  const token = generateAlternativeModeNavigationEventsToken()
  const url = `${address}${address.includes('?') ? '&' : '?'}${token}`
  replace({ url, ...defineNavigationEvents({ emits }, { token }) })
}

/** The record that a page finds as JSON text in its query. */
export function recordFromQuery<Value extends object>(text = ''): Partial<Value> {
  try {
    return Object(JSON.parse(text))
  } catch {
    return {}
  }
}
