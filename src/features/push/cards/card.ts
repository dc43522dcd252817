import type { PushMessage } from '@/api/home'
import type { PagePath } from '@/config/pages'
import { day, second } from '@/utils/formats'
import { pageAddress } from '@/utils/helpers/openPage'

/** How a push message is shown: its title, its lines, and the page that a tap opens. */
export interface PushMessageContent {
  url?: string
  title: string
  rows: PushMessageRow[]
}

interface PushMessageRow {
  title: string
  value?: Sent
  valueClass?: 'text-green' | 'text-red'
}

/** A value that is shown as the server sent it */
export type Sent = string | number | null

/** How records point to one another */
export type Reference = { id?: string; str?: string } | null

export type Person = { name?: string } | null

/** Makes the card of one type of message. Any field of what it reports may be missing. */
export type CardMaker<Info> = (info: Partial<Info>, message: PushMessage) => PushMessageContent | undefined

export function row(title: string, value?: Sent): PushMessageRow {
  return { title, value }
}

/** How somebody has decided. Anything but the good outcome is red. */
export function resultRow(title: string, status: Reference | undefined, good: { id: string }): PushMessageRow {
  return { ...row(title, status?.str), valueClass: status?.id === good.id ? 'text-green' : 'text-red' }
}

export function timeRow(title: string, time?: Sent): PushMessageRow {
  return row(title, second(time) || '未知')
}

export function dayRow(title: string, time?: Sent): PushMessageRow {
  return row(title, day(time) || '未知')
}

/** A place in the query stays, empty, when there is no value for it. */
export function linkTo(path: PagePath, query: Record<string, Sent | undefined> = {}): string {
  return pageAddress(path, Object.fromEntries(Object.entries(query).map(([name, value]) => [name, value ?? ''])))
}

/** Servers may send an empty record, or nothing, for an empty list. */
export function listOf<Item>(list?: readonly Item[] | null): readonly Item[] {
  return Array.isArray(list) ? list : []
}
