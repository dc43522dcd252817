// What the cards of lists and the heads of documents say.
import type { Reference } from '@/api/createAPI'
import { minute, nameOf } from '@/utils/formats'

export interface Fact {
  label: string
  value?: string | number
  isBold?: boolean
}

/** One fact at the left, and maybe one at the right. A row that is false is left out. */
export type FactRow = readonly Fact[] | false | undefined

export const fact = (label: string, value?: string | number): Fact => ({ label, value })

/** 李明（2026-06-02 08:30） */
export function doneBy(label: string, staff?: Partial<Reference>, time?: number): FactRow {
  return [fact(label, nameOf(staff) + (time ? `（${minute(time)}）` : ''))]
}
