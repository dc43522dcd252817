import dayjs from 'dayjs'
import { isEmptyInput } from './common'
import { withValue } from './value'

/** How the value of a filter item is sent. */
export interface RequestConversion {
  /** Unix seconds become text: as the picker's mode shows them, by a pattern, or by a function. */
  timestamp2String?: boolean | string | ((value: number, item: ConvertibleItem) => unknown)
  /** Both sides of a range become fields of their own, such as "time-min" and "time-max". */
  oldStyleRangeFormat?: boolean
  /** A name such as "elevator.plot" becomes nested records. */
  path2Object?: boolean
  /** Has the last word on each value, empty ones included. */
  custom?(value: unknown, index: number, entries: RequestEntry[]): unknown
}

interface ConvertibleItem {
  type: string
  prop: string
  options?: object
  convert?: RequestConversion
}

interface SideOptions {
  prop?: string
  mode?: string
  /** Settings of the picker, where one side of a range has its mode. */
  options?: { mode?: string }
}

/** A value on its way into the request. A range has one for each side. */
interface RequestEntry {
  key: string
  value: unknown
  options?: SideOptions
  isRange: boolean
  subKey?: string
  isPath: boolean
}

type Fields = Record<string, unknown>

/** How a time is written, by the picker's mode. */
export const datePatterns: Record<string, string> = {
  date: 'YYYY-MM-DD',
  'year-month': 'YYYY-MM',
  datetime: 'YYYY-MM-DD HH:mm',
  time: 'HH:mm',
}

/** Turns what was picked in a filter into the fields of a list request. Items without `convert` pass unchanged. */
export function convert2Request<Values extends object | null | undefined>(
  values: Values,
  items: readonly (ConvertibleItem | null | undefined)[],
): Fields | Extract<Values, null | undefined> {
  if (!values) return values as Extract<Values, null | undefined>
  const converted = items.flatMap((item) => (item?.convert ? [item] : []))
  const request: Fields = { ...values }
  for (const { prop } of converted) delete request[prop]
  return (
    converted
      .flatMap((item) => convertItem(item, (values as Fields)[item.prop]))
      // "elevator.plot" goes into what "elevator" has given, whichever item comes first.
      .sort((a, b) => pathOf(a).length - pathOf(b).length)
      .reduce((fields, entry) => withValue(fields, pathOf(entry), entry.value), request)
  )
}

function convertItem(item: ConvertibleItem, value: unknown): RequestEntry[] {
  const { timestamp2String, custom } = item.convert!
  const entries = makeEntries(item, value)
  if (timestamp2String && (item.type === 'date' || item.type === 'dateRange')) {
    for (const entry of entries) entry.value = dateText(entry, item)
  }
  if (custom) {
    for (const [index, entry] of entries.entries()) entry.value = custom(entry.value, index, entries)
  }
  return entries
}

function makeEntries({ type, prop, options, convert }: ConvertibleItem, value: unknown): RequestEntry[] {
  const isPath = Boolean(convert?.path2Object)
  if (type !== 'textRange' && type !== 'dateRange') return [{ key: prop, value, options, isRange: false, isPath }]

  return (['min', 'max'] as const).map((side) => {
    const sideOptions = (options as { min?: SideOptions; max?: SideOptions } | undefined)?.[side]
    const subKey = sideOptions?.prop ?? side
    const entry = { value: (value as Fields | null | undefined)?.[subKey], options: sideOptions, subKey, isPath }
    return convert?.oldStyleRangeFormat
      ? { ...entry, key: `${prop}-${subKey}`, isRange: false }
      : { ...entry, key: prop, isRange: true }
  })
}

function dateText({ value, options }: RequestEntry, item: ConvertibleItem): unknown {
  if (isEmptyInput(value)) return value
  const form = item.convert?.timestamp2String
  if (typeof form === 'function') return form(value as number, item)
  const pattern = typeof form === 'string' ? form : datePatterns[options?.options?.mode ?? options?.mode ?? 'date']
  return pattern ? dayjs.unix(value as number).format(pattern) : value
}

function pathOf({ key, subKey, isRange, isPath }: RequestEntry): string[] {
  const path = isPath ? key.split('.') : [key]
  return isRange ? [...path, subKey!] : path
}
