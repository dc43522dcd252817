import type { ListSearch } from '@/api/common'
import type { APIResult } from '@/api/createAPI'
import type { ListReply } from '@/components/list/PagingList/pagingAnswer'
import { EnumMaker } from '@/utils/enums/EnumMaker'

/** How a row that can be chosen is marked in single choice. */
export const ListModalSelectItemThemes = EnumMaker(['arrow', 'checker'])

/** The records of the host, which the phone searches itself, or a call that the server searches for. */
type ListModalDataSource<Row extends object = object> =
  readonly Row[] | ((search: Required<ListSearch>) => Promise<APIResult<ListReply<Row>>>)

/**
 * A function that stands in a table beside others of its kind. It may name the type that its own value really has:
 * methods are compared less strictly than functions.
 */
export type InTable<Args extends unknown[], Result = unknown> = { method(...args: Args): Result }['method']
/** A path into the record, or a function of it */
type Reader<Args extends unknown[]> = string | InTable<Args>

export interface ListModalSettings<Row extends object = object> {
  /** By default above all popups that are open on the page */
  layer?: number
  title?: string
  height?: string
  disableCloseOnBackdropClicked?: boolean
  searchable?: boolean
  /** Two-way. Without it the list keeps the words itself. */
  searchKeywords?: string
  searchPlaceholder?: string
  /** Searches the host's records by another rule than their texts */
  localSearchHandler?(words: string, row: ListModalRow<Row>, rows: ListModalRow<Row>[]): boolean
  selectable?: boolean
  selectItemTheme?: keyof typeof ListModalSelectItemThemes
  multipleSelect?: boolean
  /** What is chosen counts only after "确定" */
  selectRequireConfirm?: boolean
  /** What is typed into the search box may be the value */
  selectKeywords?: boolean
  enableClearButton?: boolean
  enableSelectConfirmButton?: boolean
  /** Its text, "确定" by default */
  selectConfirmText?: string
  listPagingOptions?: { emptyText?: string }
  /** The host draws the rows in the default slot */
  listUseSlot?: boolean
  listItemWithIndex?: boolean
  /** Where a record, and a value made of it, has what tells it from others */
  listItemIdentity?: string
  listItemClass?: Reader<[record: Row, isChild: boolean]>
  listItemText?: Reader<[record: Row, isChild: boolean]>
  /** A grey line below the text, or several */
  listItemNote?: Reader<[record: Row, isChild: boolean]>
  listItemDisabled?: Reader<[record: Row, isChild: boolean]>
  listItemChildren?: Reader<[record: Row]>
  /** Rows that are shown ticked and can't be changed. They are in the value only when they came with it. */
  lockedIds?: readonly unknown[]
  listPageSize?: number
  dataSource?: ListModalDataSource<Row>
  /** Makes the records to show from those of an answer. What it leaves out doesn't end the list. */
  arrange?(records: readonly Row[]): readonly Row[]
  /** Makes the value from the record chosen; in multiple choice from the list of all records chosen */
  resultFormatter?: Reader<[picked: never]>
}

export interface ListModalRow<Row extends object = object> {
  id: unknown
  class: unknown
  text: unknown
  notes?: unknown[]
  checked: boolean
  /** Never set for a row with children */
  disabled: boolean
  children: ListModalRow<Row>[]
  /** Those that the search left */
  renderChildren: ListModalRow<Row>[]
  raw: Row
}

/** What the slots of the list may call. */
export interface ListModalActions {
  /** Empties the choice and closes, unless told to stay open. */
  clear: (keepOpen?: boolean) => void
  close: () => void
  /** After a write that has changed the records */
  refresh: () => void
  /** Takes over the choice, or the text typed into the search box, and closes. */
  selectConfirm: (answerKeywords?: boolean) => void
}

export interface ListModalScope<Row extends object = object> extends ListModalActions {
  renderList: ListModalRow<Row>[]
  selectable: boolean
  multipleSelect: boolean
  listItemWithIndex: boolean
  onListItemClickEventHandler: (row: ListModalRow<Row>) => void
}
