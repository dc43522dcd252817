/*
 * Binds the shared movement calls to stock-ins and adds the pickers for suppliers, shelves and
 * procurement sheets, the lists and the details. Answers are in tenths and fen but drafts in units
 * and yuan, so a stored line must be converted before it can serve as an `InstoreLineDraft`. The
 * lists, pending stock-outs among them, read the one `getList` path of stock-ins and differ in
 * their `__type`.
 */
import { createAPI, type ListRequest, type PagingReply, type Reference } from '../createAPI'
import { type GoodsCodeRow, type KeywordRequest, type MoneyInFen, typedCalls } from './common'
import {
  type LineDraft,
  type LogEntry,
  type MovementDraft,
  type MovementHead,
  type MovementLine,
  type MovementRecord,
  movementCalls,
  movementInfo,
  movementList,
  movementPath,
  type PickedOrTyped,
  type ShelfRow,
  type StoreReference,
  type VoidRequest,
} from './movement'
import type { SheetRow } from './relevancy'

export interface InstoreHead extends MovementHead {
  /** One of `StorageInstoreTypes` */
  type?: Reference
  store?: StoreReference
  buyStaff?: Reference
  /** The stock-out that a transfer has received */
  outstore?: { from?: Reference; staff?: Reference; date?: number }
}

export interface InstoreLine extends MovementLine {
  price?: MoneyInFen
  totalPrice?: MoneyInFen
  supplier?: Reference
  paymentType?: Reference
  storeShelf?: Reference
}

export interface StorageInstoreRecord extends InstoreHead, MovementRecord {
  goodsCodeList?: InstoreLine[]
  totalPrice?: MoneyInFen
}

/**
 * `totalPrice` is that of the one line here, whereas in `StorageInstoreRecord` it stands beside
 * the whole list of lines.
 */
export interface StorageInstoreLogRecord extends InstoreHead, InstoreLine, LogEntry {}

/** In units and yuan */
export interface InstoreLineDraft extends LineDraft {
  /** Only stored lines have one. */
  id?: string
  /**
   * 2.5 here is the 25 of a stored `InstoreLine`.
   */
  number: number
  /**
   * Null stands for no price, which is not the same as 0. 12.5 here is 1250 in a stored line.
   */
  price: number | null
  totalPrice: number | null
  supplier: PickedOrTyped | null
  paymentType: Reference | null
  /**
   * A picked shelf goes out as a reference and a typed one as plain text, so code that reads it
   * must handle both.
   */
  storeShelf: PickedOrTyped | null
}

export interface InstoreDraft extends MovementDraft {
  store: StoreReference | null
  buyStaff: Reference | null
  goodsCodeList: InstoreLineDraft[]
}

interface InstoreSwitches {
  instoreDateSwitch?: boolean | number
  instore_storeShelf_must?: boolean | number
}

/**
 * The store can't be null, so it has to be known before shelves are listed. Without goods,
 * `goodsCode` is passed as null, not omitted.
 */
type ShelfRequest = ListRequest<{ keywords: string; store: StoreReference; goodsCode: { id: string } | null }>

const init = typedCalls(movementPath('instore', 'init'))

/**
 * `fetchGoodsCodeList` takes many ids in one call and answers a plain array, not a page as the
 * supplier and shelf lookups do.
 */
export const instore = {
  ...movementCalls<InstoreDraft, InstoreSwitches>('instore'),
  getSupplierList: init<KeywordRequest, PagingReply<{ id: string; name?: string }>>('supplier'),
  getStoreShelfList: init<ShelfRequest, PagingReply<ShelfRow>>('storeShelf'),
  getProcurementsheetList: init<KeywordRequest, PagingReply<SheetRow>>('procurementsheetList'),
  fetchGoodsCodeList: init<{ ids: string[] }, GoodsCodeRow[]>('fetchGoodsCodeList'),
  getInstoreList: movementList('instore', 'instore'),
  getInstoreLogList: movementList('instore', 'instoreLog'),
  getPendingOutstoreList: movementList('instore', 'pendingOutstore'),
  getInstoreInfo: movementInfo<StorageInstoreRecord>('instore', 'instore'),
  getInstoreLogInfo: movementInfo<StorageInstoreLogRecord>('instore', 'instoreLog'),
  cancel: createAPI<VoidRequest, unknown>(movementPath('instore', 'cancel'), true),
}
