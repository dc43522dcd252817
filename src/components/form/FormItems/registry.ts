import type { Component } from 'vue'
import { nameOf } from '@/utils/formats'
import TextareaCustom from '../TextareaCustom.vue'
import FormItemArea from './FormItemArea.vue'
import FormItemChecker from './FormItemChecker.vue'
import FormItemDate from './FormItemDate.vue'
import FormItemInput from './FormItemInput.vue'
import FormItemSelect from './FormItemSelect.vue'
import FormItemSwapper from './FormItemSwapper.vue'
import type { AnyField, FieldType } from './fields'
import LinkItem from './LinkItem.vue'
import RangeItem from './RangeItem.vue'
import SwitchItem from './SwitchItem.vue'

export interface Control<Type extends FieldType> {
  view: Component
  /** The properties that the control gets from its field */
  settings?(field: AnyField<Type>): object
  /** Stands below the label */
  stacked?: boolean | ((field: AnyField<Type>) => boolean)
  /** Draws several controls: a tap beside them is meant for none */
  several?: boolean
}

/** A picker without a title of its own is headed like its row. */
const pickerSettings = ({ label, placeholder, options, valueRender }: AnyField<'select' | 'date' | 'swapper'>) => ({
  placeholder,
  options: { title: label, ...options },
  valueRender,
})

/** The control of each type of field, for filters and forms alike. */
export const controls: { [Type in FieldType]: Control<Type> } = {
  text: {
    view: FormItemInput,
    settings: ({ placeholder, prefix, suffix, precision, options, on }) => ({
      placeholder,
      prefix,
      suffix,
      precision,
      options,
      on,
    }),
    // A whole sentence has no room beside the label.
    stacked: ({ placeholder = '' }) => placeholder.length > 11,
  },
  textRange: {
    view: RangeItem,
    settings: ({ options }) => ({ of: 'text', options }),
    stacked: true,
    several: true,
  },
  textarea: {
    view: TextareaCustom,
    settings: ({ placeholder = '请填写', options }) => ({ placeholder, ...options }),
    stacked: true,
  },
  select: { view: FormItemSelect, settings: (field) => pickerSettings({ valueRender: nameOf, ...field }) },
  area: {
    view: FormItemArea,
    settings: ({ placeholder, options, valueRender }) => ({ placeholder, options, valueRender }),
  },
  checker: {
    view: FormItemChecker,
    settings: ({ options, wrapBy }) => ({ ...options, wrapBy }),
    stacked: ({ layout = 'vertical' }) => layout === 'vertical',
    several: true,
  },
  date: {
    view: FormItemDate,
    settings: ({ keptAs, clearable, opensAt, ...field }) => ({ ...pickerSettings(field), keptAs, clearable, opensAt }),
  },
  dateRange: {
    view: RangeItem,
    settings: ({ label, options }) => ({ of: 'date', title: label, options }),
    stacked: true,
    several: true,
  },
  swapper: { view: FormItemSwapper, settings: pickerSettings },
  switch: { view: SwitchItem, settings: ({ numeric }) => ({ numeric }) },
  link: {
    view: LinkItem,
    settings: ({ placeholder, valueRender = nameOf, open }) => ({ placeholder, valueRender, onOpen: open }),
  },
}
