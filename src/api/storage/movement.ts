// Stock-ins, stock-outs and deliveries are movements: the documents by which goods come, move and go.

import { createAPI, type ListRequest, type PagingReply, type Reference } from '../createAPI'
import { type Goods, type KeywordRequest, type QuantityInTenths, type StoreRow, typedCalls, uploadCall } from './common'
import {
  relevancyLists,
  type SheetKind,
  type StorageCommonRelevancyOrderItem,
  type StorageCommonRelevancyProjectItem,
  type StorageCommonRelevancySheetItem,
} from './relevancy'
import type { StorageCancelNote, StorageNote } from './sheet'

export type MovementKind = 'instore' | 'outstore' | 'delivery'

/** A personal store has the id and the name of its holder. */
export interface StoreReference extends Reference {
  type?: Reference
}

export interface ShelfRow {
  id: string
  /** "架号-层号-位置" */
  mergeName?: string
}

/** One of a list, or a text that the user has typed in its place */
export type PickedOrTyped = Reference | string

/** A link to the line of a sheet, as the server answers it */
export interface AnsweredSheetLink extends Partial<Record<`${SheetKind}Id`, string>> {
  id: string
  staff?: Reference
  goodsCode?: Goods
  inTime?: number
  /** The line's own quantity */
  number?: QuantityInTenths
  /** What the document takes from the line */
  instore?: { number?: QuantityInTenths }
  /** The same, of deliveries too */
  outstore?: { number?: QuantityInTenths }
  // Of quotations only
  name?: string
  project?: StorageCommonRelevancyProjectItem
  date?: number
}

interface Links<Sheets> extends Partial<Record<`${SheetKind}Info`, Sheets>> {
  orderList?: StorageCommonRelevancyOrderItem[]
  projectList?: StorageCommonRelevancyProjectItem[]
}

export type AnsweredRelevancy = Links<{ list?: AnsweredSheetLink[] }>
/** The links of a line as the pickers make them and the forms send them */
export type Relevancy = Links<{ list: StorageCommonRelevancySheetItem[] }>

export interface MovementLine {
  id: string
  goodsCode?: Goods
  number?: QuantityInTenths
  remark?: Partial<StorageNote>
  relevancy?: AnsweredRelevancy
}

/** A line of a stock-out or a delivery, whose goods leave one shelf or several */
export interface GoodsLine extends MovementLine {
  source?: { id: string; number?: QuantityInTenths; storeShelf?: PickedOrTyped }[]
  /** Of stock-outs */
  toStoreShelf?: PickedOrTyped
  /** Of deliveries: the bill that has taken the line */
  billId?: string
  offersheetId?: string
}

/** What a form takes from one shelf, in units */
export interface SourceDraft {
  /** Of the stock row */
  id: string
  number: number
  /** The stock when it was picked. Stored lines have none. */
  maximum?: number
  storeShelf?: string
}

export interface LineDraft {
  goodsCode?: Goods
  remark?: Partial<StorageNote> | null
  relevancy?: Relevancy | null
}

export interface GoodsLineDraft extends LineDraft {
  /** Of a new line: the id of its goods */
  id: string
  source: SourceDraft[]
}

export interface MovementHead {
  id: string
  staff?: Reference
  /** When the goods really moved */
  date?: number
  inTime?: number
  remark?: Partial<StorageNote>
  isCancel?: boolean | number
  cancel?: StorageCancelNote
}

export interface MovementRecord extends MovementHead {
  __allowEdit?: boolean
  __allowCancel?: boolean
}

/** An entry of the log is one line with the head of its document. */
export interface LogEntry {
  sheetId?: string
}

export interface MovementDraft {
  id: string | null
  remark: StorageNote | null
  /** "YYYY-MM-DD HH:mm", where the user has corrected it */
  date: string | null
}

export interface Receipt {
  staff?: Reference
  time?: number
}

/** A document or a log entry in one of the lists */
export interface MovementRow extends MovementHead {
  store?: Reference
  from?: Reference
  to?: Reference
  type?: Reference
  project?: StorageCommonRelevancyProjectItem
  confirm?: Receipt
  // Of documents
  goodsCodeCount?: number
  goodsCount?: number
  totalNumber?: QuantityInTenths
  // Of log entries
  goodsCode?: Goods
  number?: QuantityInTenths
}

export type MovementFilterName =
  | 'store'
  | 'from'
  | 'to'
  | 'customer'
  | 'project'
  | 'goodsCodeList'
  | 'goodsList'
  | 'goodsCode'
  | 'staff'
  | 'date'
  | 'type'
  | 'paymentType'
  | 'isFree'
  | 'isConfirm'
  | 'confirm.staff'
  | 'confirm.time'
  | 'isCancel'
  | 'cancel.staff'
  | 'cancel.time'

export type MovementListRequest = ListRequest<{ __context: object | null }, MovementFilterName>
export type VoidRequest = { id: string; reason: StorageNote }

const { silentSuccess } = createAPI.autoConfig

export const movementPath = (kind: MovementKind, action: string) => `/v6/weixin.storage.${kind}/${action}`

export const movementList = (kind: MovementKind, __type: string) =>
  typedCalls(movementPath(kind, 'getList'))<MovementListRequest, PagingReply<MovementRow>>(__type)

export const movementInfo = <Answer>(kind: MovementKind, __type: string) =>
  typedCalls(movementPath(kind, 'getInfo'))<{ id: string }, Answer>(__type)

/** The calls that all three kinds have. */
export function movementCalls<Draft extends MovementDraft, Switches>(kind: MovementKind) {
  const init = movementPath(kind, 'init')

  return {
    kind,
    ...relevancyLists(init),
    init: createAPI<undefined, Switches>(init, silentSuccess),
    upload: uploadCall(init),
    getStoreList: typedCalls(init)<KeywordRequest, PagingReply<StoreRow>>('store'),
    add: createAPI<Draft, unknown>(movementPath(kind, 'add'), true),
    edit: createAPI<Draft, unknown>(movementPath(kind, 'edit'), true),
  }
}

/** What the parts of a line or a page need of any kind */
export type MovementCalls = Omit<ReturnType<typeof movementCalls>, 'init' | 'add' | 'edit'>
