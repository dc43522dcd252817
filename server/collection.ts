import { timeOn } from './clock'
import { type Operations, Reply, refuse } from './operation'
import type { Fields } from './request'

interface Row {
  id: string
}

/** How records point to one another. */
export interface Reference {
  id: string
  str: string
}

export function refer({ id, name }: { id: string; name: string }): Reference {
  return { id, str: name }
}

interface Page<R> {
  list: R[]
  count: number
  /** Number of pages. */
  links: number
}

/** Records of one kind with the operations that nearly every business area has. */
export class Collection<R extends Row> {
  readonly rows: R[] = []
  private added = 0

  /** Ids begin with the two hexadecimal digits of their kind. */
  constructor(private readonly kind: string) {}

  add(fields: Omit<R, 'id'>): R {
    this.added += 1
    const row = { ...fields, id: this.kind + this.added.toString(16).padStart(22, '0') } as R
    this.rows.push(row)
    return row
  }

  find(id: unknown): R {
    return this.rows.find((row) => row.id === id) ?? refuse('记录不存在')
  }

  edit(fields: Fields): R {
    return Object.assign(this.find(fields.id), fields)
  }

  remove(id: unknown): void {
    this.rows.splice(this.rows.indexOf(this.find(id)), 1)
  }

  list(request?: Fields): Page<R> {
    return pageOf(this.rows, request)
  }

  /** The usual calls below a server path such as "/weixin/videru.basic.plot/". */
  operations(path: string): Operations {
    return {
      [`${path}getList`]: ({ data }) => this.list(data),
      [`${path}getInfo`]: ({ data }) => this.find(data.id),
      [`${path}find`]: ({ data }) => this.find(data.id),
      [`${path}add`]: ({ data }) => new Reply({ id: this.add(data as Omit<R, 'id'>).id }),
      [`${path}edit`]: ({ data }) => this.edit(data),
      [`${path}del`]: ({ data }) => this.remove(data.id),
    }
  }
}

/** Fields that begin with "_" and `keywords` steer the list; each other field is a filter. */
export function pageOf<R>(all: readonly R[], request: Fields = {}): Page<R> {
  const filters = Object.entries(request).filter(([name]) => !name.startsWith('_') && name !== 'keywords')
  const keywords = String(request.keywords ?? '')
  const rows = all.filter(
    (row) => textOf(row).includes(keywords) && filters.every(([path, wanted]) => matches(valueAt(row, path), wanted)),
  )
  sort(rows, String(request._sort ?? ''))
  const size = Number(request._limit) || rows.length || 1
  const start = (Number(request._page ?? 1) - 1) * size
  return { list: rows.slice(start, start + size), count: rows.length, links: Math.ceil(rows.length / size) }
}

function valueAt(record: unknown, path: string): unknown {
  return path.split('.').reduce((value, name) => (value as Fields | undefined)?.[name], record)
}

function isRecord(value: unknown): value is Fields {
  return typeof value === 'object' && value !== null
}

/** Everything that a person can read in a record. */
function textOf(value: unknown): string {
  if (!isRecord(value)) return String(value ?? '')
  return Object.entries(value)
    .map(([name, inner]) => (name === 'id' ? '' : textOf(inner)))
    .join(' ')
}

function matches(value: unknown, wanted: unknown): boolean {
  if (wanted === undefined || wanted === null || wanted === '') return true
  if (Array.isArray(value)) return value.some((one) => matches(one, wanted))
  if (Array.isArray(wanted)) return wanted.length === 0 || wanted.some((one) => matches(value, one))
  if (isRecord(wanted)) {
    if ('id' in wanted) return matches(value, wanted.id)
    if ('min' in wanted || 'max' in wanted) return isWithin(Number(value), wanted)
    return Object.entries(wanted).every(([path, inner]) => matches(valueAt(value, path), inner))
  }
  if (isRecord(value)) return String(value.id) === String(wanted)
  return typeof value === 'string' ? value.includes(String(wanted)) : String(value) === String(wanted)
}

function isWithin(value: number, { min, max }: Fields): boolean {
  return value >= (bound(min, '00:00:00') ?? -Infinity) && value <= (bound(max, '23:59:59') ?? Infinity)
}

/** Bounds come as numbers or as days; records hold times in seconds. */
function bound(value: unknown, timeOfDay: string): number | undefined {
  if (value === undefined || value === null || value === '') return undefined
  return /^\d{4}-\d\d-\d\d$/.test(String(value)) ? timeOn(value, timeOfDay) : Number(value)
}

function sort(rows: unknown[], order: string): void {
  const [path, direction] = order.split(' ')
  if (!path) return
  const sign = direction === 'desc' ? -1 : 1
  rows.sort((a, b) => sign * compare(valueAt(a, path), valueAt(b, path)))
}

function compare(a: unknown, b: unknown): number {
  return typeof a === 'number' && typeof b === 'number' ? a - b : String(a ?? '').localeCompare(String(b ?? ''), 'zh')
}
