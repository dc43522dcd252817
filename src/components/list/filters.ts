// Makers of a filter's rows. Those called optional send nothing when they are empty. A dotted `prop` is sent as nested
// records, unless the row is made `flat`.
import type { Reference } from '@/api/createAPI'
import type { RequestConversion } from '@/utils/helpers/convert2Request'
import type { ListModalSettings } from '../dialog/ListModal/settings'
import { several } from '../dialog/pickLists'
import type { DateSettings } from '../form/FormItems/fields'
import type { FilterPopupItem } from './FilterPopup/filterItems'

/** Sends fields of the request itself: "a.b" under that very name, a range as "time-min" and "time-max". */
export function flat<const Prop extends string>(item: FilterPopupItem<Prop>): FilterPopupItem<Prop> {
  return { ...item, convert: { ...item.convert, path2Object: false, oldStyleRangeFormat: true } }
}

/** Sends what the function makes of the value, an empty one too: `sentAs(plotFilter, idOf)`. */
export function sentAs<const Prop extends string>(
  item: FilterPopupItem<Prop>,
  custom: RequestConversion['custom'],
): FilterPopupItem<Prop> {
  return { ...item, convert: { ...item.convert, custom } }
}

interface Choice {
  id: string | number
  str: string
}

export const idOf = (picked?: Choice | null) => picked?.id

/** Nothing for an empty list, which could mean "in none of them". */
export const idsOf = (picked?: readonly Choice[] | null) => (picked?.length ? picked.map(idOf) : undefined)

export function optionalTextFilter<Prop extends string>(label: string, prop: Prop): FilterPopupItem<Prop> {
  return { type: 'text', label, prop, convert: { path2Object: true, custom: (text) => text || undefined } }
}

/** Sent as typed, also when it is empty: as null before the first letter. */
export function textFilter<Prop extends string>(label: string, prop: Prop): FilterPopupItem<Prop> {
  return { type: 'text', label, prop, convert: { path2Object: true } }
}

function buttons<Prop extends string>(
  label: string,
  prop: Prop,
  items: readonly Choice[],
  multiple = false,
): FilterPopupItem<Prop> {
  const options = { items, multiple, theme: 'button', valueRender: 'str' } as const
  return { type: 'checker', label, prop, options, convert: { path2Object: true } }
}

/** One of some buttons, sent by its id. At first none is chosen. */
export function optionalChoiceFilter<Prop extends string>(
  label: string,
  prop: Prop,
  choices: readonly Choice[],
): FilterPopupItem<Prop> {
  return sentAs(buttons(label, prop, choices), idOf)
}

/** Any number of buttons, sent by their ids */
export function buttonsFilter<Prop extends string>(
  label: string,
  prop: Prop,
  choices: readonly Choice[],
): FilterPopupItem<Prop> {
  return sentAs(buttons(label, prop, choices, true), idsOf)
}

export const all: Reference = { id: '', str: '全部' }
export const yesOrNo: readonly Reference[] = [
  { id: '1', str: '是' },
  { id: '0', str: '否' },
]

/** One of some buttons, sent by its id. At first it is "全部", whose id is empty. */
export function choiceFilter<Prop extends string>(
  label: string,
  prop: Prop,
  choices: readonly Choice[],
): FilterPopupItem<Prop> {
  const item = { ...buttons(label, prop, [all, ...choices]), defaultValue: all }
  return sentAs(item, (choice?: Choice | null) => choice?.id ?? '')
}

/** Picks one record from a list, and sends it as the list gives it. */
export function pickFilter<Prop extends string>(
  label: string,
  prop: Prop,
  options: ListModalSettings,
): FilterPopupItem<Prop> {
  return { type: 'select', label, prop, options, convert: { path2Object: true } }
}

/** Picks several records from a list of single choice, and sends their ids. Null asks for all. */
export function severalFilter<Prop extends string>(
  label: string,
  prop: Prop,
  list: ListModalSettings,
): FilterPopupItem<Prop> {
  return sentAs(pickFilter(label, prop, several(list)), (picked?: Choice[] | null) => idsOf(picked) ?? null)
}

/** Sends `{ min, max }` as typed, an empty bound as null. `noun` makes the hints: "最小金额" and "最大金额". */
export function numberRangeFilter<Prop extends string>(
  label: string,
  prop: Prop,
  noun: string,
  decimals = 0,
): FilterPopupItem<Prop> {
  const bound = (hint: string) =>
    ({ placeholder: hint + noun, options: { type: 'precision' }, precision: { length: decimals } }) as const
  const options = { min: bound('最小'), max: bound('最大') }
  return { type: 'textRange', label, prop, options, convert: { path2Object: true } }
}

/** In yuan */
export const moneyRangeFilter = <Prop extends string>(label: string, prop: Prop) =>
  numberRangeFilter(label, prop, '金额', 2)

interface DateRangeSettings extends DateSettings {
  placeholders?: [min: string, max: string]
  /** How a bound is sent, when not as the picker's mode shows it */
  pattern?: string
}

/** Sends `{ min, max }` as texts, an empty bound as null. Days, unless the `mode` says otherwise. */
export function dateRangeFilter<Prop extends string>(
  label: string,
  prop: Prop,
  settings: DateRangeSettings = {},
): FilterPopupItem<Prop> {
  const { placeholders: [min, max] = ['起始日期', '结束日期'], pattern, ...picker } = settings
  const options = { min: { placeholder: min, options: picker }, max: { placeholder: max, options: picker } }
  return { type: 'dateRange', label, prop, options, convert: { path2Object: true, timestamp2String: pattern ?? true } }
}

/** From one month to another, each sent as its first day */
export const monthsFilter = <Prop extends string>(label: string, prop: Prop) =>
  dateRangeFilter(label, prop, { mode: 'year-month', pattern: 'YYYY-MM-01' })
