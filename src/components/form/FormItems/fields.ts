import type { InTable, ListModalSettings } from '@/components/dialog/ListModal/settings'
import type { ActionSheetSettings } from '@/components/dialog/UActionSheetCustom/sheet'
import type { DateMode, TimeLimits } from '@/components/dialog/UDatetimePickerCustom/wheels'
import type { PickerSettings } from '@/components/dialog/UPickerCustom/picker'
import { EnumMaker } from '@/utils/enums/EnumMaker'
import { getDefaultValue } from '@/utils/helpers/value'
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
  date: DateSide
  dateRange: { options?: RangeSettings<DateSide> }
  swapper: { placeholder?: string; options: ActionSheetSettings; valueRender?: ValueRender }
  /** Its value is true or false */
  switch: object
}

interface CommonFields<Type> {
  type: Type
  /** The key of the value: one key, even when it holds a dot */
  prop: string
  label?: string
  required?: boolean
  /** Shown, but can't be changed */
  disabled?: boolean
  /** Not shown, but the value stays */
  hide?: boolean
  /** The value at first, or a function that makes it from the field */
  defaultValue?: unknown
}

export type FieldType = keyof Controls

/** One row of a form or a filter: what it is called, where its value stands and the control that edits it. */
export type Field<Type extends FieldType = FieldType> = {
  [Name in Type]: CommonFields<Name> & Controls[Name]
}[Type]

/** What a field holds when nothing was entered or chosen yet. */
export function defaultValueOf(field: Field): unknown {
  if ('defaultValue' in field) return getDefaultValue(field.defaultValue, field) ?? null
  if (field.type === 'textRange' || field.type === 'dateRange') {
    const { min, max } = field.options ?? {}
    return { [min?.prop ?? 'min']: null, [max?.prop ?? 'max']: null }
  }
  return field.type === 'checker' && field.options.multiple ? [] : null
}
