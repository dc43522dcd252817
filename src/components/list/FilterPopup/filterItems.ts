import type { InTable } from '@/components/dialog/ListModal/settings'
import type { AnyField } from '@/components/form/FormItems/fields'
import { EnumMaker } from '@/utils/enums/EnumMaker'
import type { RequestConversion } from '@/utils/helpers/convert2Request'

export const FilterPopupItemTypes = EnumMaker(['text', 'textRange', 'select', 'area', 'checker', 'date', 'dateRange'])
export const FilterPopupCheckerLayout = EnumMaker(['vertical', 'horizontal'])

/** What is chosen, under the `prop` of each item. */
export type FilterValues = Record<string, unknown>

/** What pages and watchers may ask of the popup. */
export interface FilterPopupOperations {
  close(): void
  /** Gives every item its first value. The page hears of it with "确定" only. */
  reset(): void
  confirm(): void
  /** Runs a function on the values being edited, on request unnoticed by the items' watchers. */
  execute<Result>(fn: (values: FilterValues, popup: FilterPopupOperations) => Result, blockWatchers?: boolean): Result
}

type Watcher = InTable<
  [value: unknown, oldValue: unknown, values: FilterValues, item: FilterPopupItem, popup: FilterPopupOperations]
>

type FilterFieldType = 'text' | 'textRange' | 'select' | 'area' | 'checker' | 'date' | 'dateRange'

/** One row of the popup. A list takes only rows whose `Prop` its request knows. */
export type FilterPopupItem<Prop extends string = string> = AnyField<FilterFieldType, Prop> & {
  /** Called when the value of that name changes, often another item's */
  watchers?: Record<string, Watcher | { handler: Watcher; deep?: boolean; immediate?: boolean }>
  /** How the value is sent */
  convert?: RequestConversion
}
