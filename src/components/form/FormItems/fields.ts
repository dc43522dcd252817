import dayjs from 'dayjs'
import type { InTable, ListModalSettings } from '@/components/dialog/ListModal/settings'
import type { ActionSheetSettings } from '@/components/dialog/UActionSheetCustom/sheet'
import type { DateMode, TimeLimits } from '@/components/dialog/UDatetimePickerCustom/wheels'
import type { PickerSettings } from '@/components/dialog/UPickerCustom/picker'
import { EnumMaker } from '@/utils/enums/EnumMaker'
import { getDefaultValue, type Path } from '@/utils/helpers/value'
import type { InputEventRecord } from '../InputCustom/inputText'
import type { PrecisionSettings } from '../PrecisionModel/precisionText'

export const FormItemCheckerThemes = EnumMaker(['default', 'button'])

/** How a value is shown: a path into it, or a function of it. */
type ValueRender<More extends unknown[] = []> = string | InTable<[value: unknown, ...more: More]>

export interface InputSettings {
  placeholder?: string
  prefix?: string
  /** Such as the unit */
  suffix?: string
  /** With the type "precision", whose value is a number */
  precision?: PrecisionSettings
  options?: {
    type?: 'text' | 'number' | 'digit' | 'idcard' | 'tel' | 'password' | 'precision'
    maxlength?: number
    disabled?: boolean
    confirmType?: 'send' | 'search' | 'next' | 'go' | 'done'
  }
  on?: { [Event in 'input' | 'focus' | 'blur' | 'confirm']?: (event: InputEventRecord) => void }
}

export type DateSettings = Omit<PickerSettings, 'show'> & TimeLimits

export interface CheckerSettings {
  /** Records with an `id`, or bare values */
  items: readonly unknown[]
  multiple?: boolean
  theme?: 'default' | 'button'
  /** Answers a text, or `{ title, description }` */
  valueRender?: ValueRender<[index: number]>
  disabled?: boolean
  disableAutoCutContent?: boolean
}

/** Both ends of a range have settings of their own. `prop` names the end in the value, "min" and "max" by default. */
export interface RangeSettings<Side> {
  min?: Side & { prop?: string }
  max?: Side & { prop?: string }
  separator?: string
}

export interface DateSide {
  placeholder?: string
  options?: DateSettings
  valueRender?: ValueRender<[mode: DateMode]>
}

export interface DateExtras {
  /** The value is a text of this pattern, such as "YYYY-MM-DD", instead of unix seconds */
  keptAs?: string
  /** The picker has a button "清除", which gives null */
  clearable?: boolean
  /** Where the picker opens while there is no date, in milliseconds. By default now. */
  opensAt?: () => number
}

/** For `minDate`, `maxDate` and `opensAt` */
export const endOfToday = (): number => dayjs().endOf('day').valueOf()

/** What a row with each control may say beyond the common fields. */
interface Controls {
  text: InputSettings
  textRange: { options?: RangeSettings<InputSettings> }
  textarea: { placeholder?: string; options?: { maxlength?: number } }
  select: { placeholder?: string; options: ListModalSettings; valueRender?: ValueRender }
  area: { placeholder?: string; options?: ListModalSettings; valueRender?: ValueRender }
  checker: {
    options: CheckerSettings
    /** Choices stand below the label, unless said otherwise */
    layout?: 'vertical' | 'horizontal'
    /** Choices per line */
    wrapBy?: 1 | 2 | 3 | 4
  }
  date: DateSide & DateExtras
  dateRange: { options?: RangeSettings<DateSide> }
  swapper: { placeholder?: string; options: ActionSheetSettings; valueRender?: ValueRender }
  /** Its value is true or false, or with `numeric` 1 or 0 */
  switch: { numeric?: boolean }
  /** Its value is chosen elsewhere, such as on another page, and set by the form */
  link: { placeholder?: string; valueRender?: ValueRender; open: () => unknown }
}

interface CommonFields<Type, Prop> {
  type: Type
  /** In a form the path to the value. In a filter its key, even when it holds a dot. */
  prop: Prop
  label?: string
  required?: boolean
  /** Shown, but can't be changed */
  disabled?: boolean
  /** Not shown, but the value stays */
  hide?: boolean
  /** The value at first, or a function that makes it from the field */
  defaultValue?: unknown
  /** Hears of the user's changes, never of a record being filled in: the place to reset other fields. */
  changed?: InTable<[value: unknown]>
}

export type FieldType = keyof Controls

/** One row of a form or a filter: what it is called, where its value stands and the control that edits it. */
export type AnyField<Type extends FieldType = FieldType, Prop extends string = string> = {
  [Name in Type]: CommonFields<Name, Prop> & Controls[Name]
}[Type]

/** A row of the form that edits such a record. */
export type Field<Data> = AnyField<FieldType, Path<Data>>

/** What a field holds when nothing was entered or chosen yet. */
export function defaultValueOf(field: AnyField): unknown {
  if ('defaultValue' in field) return getDefaultValue(field.defaultValue, field) ?? null
  if (field.type === 'textRange' || field.type === 'dateRange') {
    const { min, max } = field.options ?? {}
    return { [min?.prop ?? 'min']: null, [max?.prop ?? 'max']: null }
  }
  return field.type === 'checker' && field.options.multiple ? [] : null
}

/** What a form makes of a record's value: the default where it is missing, and the shape that the field keeps. */
export function keptValue(field: AnyField, stored: unknown): unknown {
  if (stored === undefined) return 'defaultValue' in field ? defaultValueOf(field) : undefined
  if (field.type === 'switch' && field.numeric && stored !== null) return Number(stored) ? 1 : 0
  if (field.type === 'date' && field.keptAs && stored !== null && stored !== '' && !Number.isNaN(Number(stored))) {
    return Number(stored) ? dayjs.unix(Number(stored)).format(field.keptAs) : defaultValueOf(field)
  }
  return stored
}
