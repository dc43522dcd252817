import { shiftDecimal } from '../src/utils/helpers/number'
import { spanOf } from './clock'
import { isId } from './ids'
import type { Fields } from './request'

export interface Page<R> {
  list: R[]
  count: number
  /** Number of pages. */
  links: number
}

/**
 * Fields that begin with "_" and `keywords` steer the list; each other field is a filter, by name or dotted path.
 * A text finds what contains it, also among the texts of a linked record; ids, states and types are compared whole; a
 * list asks for any of its values. Ranges are `name: { min, max }` or "name-min" and "name-max", of numbers, months,
 * days or minutes. `_sort` reads "plot.str asc, inTime desc".
 */
export function pageOf<R>(all: readonly R[], request: Fields = {}): Page<R> {
  const filters = Object.entries(request).filter(([name]) => !name.startsWith('_') && name !== 'keywords')
  const keywords = String(request.keywords ?? '')
  const rows = all.filter((row) => (!keywords || textOf(row).includes(keywords)) && passes(row, filters))
  sort(rows, String(request._sort ?? ''))
  const size = Number(request._limit) || rows.length || 1
  const start = (Number(request._page ?? 1) - 1) * size
  return { list: rows.slice(start, start + size), count: rows.length, links: Math.ceil(rows.length / size) }
}

type Range = { min?: number | string | null; max?: number | string | null } | null | undefined

const shifted = (places: number) => (range: Range) => {
  const shift = (bound?: number | string | null) => (isBlank(bound) ? null : shiftDecimal(bound!, places))
  return { min: shift(range?.min), max: shift(range?.max) }
}

/** Filters ask in yuan and pieces for what records hold in fen and tenths. */
export const rangeInFen = shifted(2)
export const rangeInTenths = shifted(1)

/** Filters of months send the first day of the last month, and mean all of it. */
export function wholeMonths(range: Range) {
  return { min: range?.min, max: /^\d{4}[-/]\d+/.exec(String(range?.max))?.[0] }
}

/** A path that leads through a list gives the values of all its members. */
function valueAt(record: unknown, path: string): unknown {
  const step = (value: unknown, name: string): unknown =>
    Array.isArray(value) ? value.map((one) => step(one, name)) : (value as Fields | undefined)?.[name]
  return path.split('.').reduce(step, record)
}

function isRecord(value: unknown): value is Fields {
  return typeof value === 'object' && value !== null
}

function isBlank(value: unknown): boolean {
  return isRecord(value) ? Object.values(value).every(isBlank) : value === undefined || value === null || value === ''
}

/** Every text that a person can read in a record. */
function textOf(value: unknown): string {
  if (!isRecord(value)) return typeof value === 'string' && !isId(value) ? value : ''
  return Object.entries(value)
    .map(([name, inner]) => (idNames.test(name) ? '' : textOf(inner)))
    .join(' ')
}

const idNames = /(^|\.)[fpa_]?id$|Ids?$/
const codeNames = /(^|\.)(status|type|nature|progress)$|(Status|Type)$/

function passes(record: unknown, filters: [string, unknown][]): boolean {
  return filters.every(([name, wanted]) => {
    const [, path = name, bound] = /^(.+)-(min|max)$/.exec(name) ?? []
    return matches(valueAt(record, path), bound ? { [bound]: wanted } : wanted, path)
  })
}

function matches(value: unknown, wanted: unknown, path: string): boolean {
  if (isBlank(wanted)) return true
  if (Array.isArray(value)) return value.some((one) => matches(one, wanted, path))
  if (Array.isArray(wanted)) return wanted.some((one) => !isBlank(one) && matches(value, one, 'id'))
  if (isRecord(wanted)) {
    if ('id' in wanted) return matches(value, wanted.id, 'id')
    return 'min' in wanted || 'max' in wanted ? isWithin(value, wanted) : passes(value, Object.entries(wanted))
  }

  const text = String(typeof wanted === 'boolean' ? Number(wanted) : wanted)
  if (isRecord(value)) {
    const isCode = idNames.test(path) || (codeNames.test(path) && /^\w+$/.test(text))
    return String(value.id) === text || (!isCode && textOf(value).includes(text))
  }
  // A flag that was never set is off.
  if (typeof value !== 'string') return String(Number(value ?? 0)) === text
  return idNames.test(path) || codeNames.test(path) || isId(value) ? value === text : value.includes(text)
}

/** Records hold times in seconds, seldom as texts. A time that was never set lies in no range. */
function isWithin(value: unknown, { min, max }: Fields): boolean {
  const [from, to] = [spanOf(min), spanOf(max)]
  if (isBlank(value) || ((from || to) && !value)) return false
  const number = spanOf(value)?.first ?? Number(value)
  return (
    (isBlank(min) || number >= (from?.first ?? Number(min))) && (isBlank(max) || number <= (to?.last ?? Number(max)))
  )
}

function sort(rows: unknown[], order: string): void {
  const keys = [...order.matchAll(/([^\s,]+)(?: +(asc|desc)\b)?/gi)]
  rows.sort((a, b) => {
    for (const [, path, direction] of keys) {
      const difference = compare(valueAt(a, path!), valueAt(b, path!))
      if (difference) return direction?.toLowerCase() === 'desc' ? -difference : difference
    }
    return 0
  })
}

const byPinyin = new Intl.Collator('zh').compare

function compare(a: unknown, b: unknown): number {
  if (typeof a === 'number' || typeof b === 'number') return Number(a ?? 0) - Number(b ?? 0)
  const [first, second] = [a, b].map((value) => (isRecord(value) ? textOf(value) : String(value ?? '')))
  return byPinyin(first!, second!)
}
