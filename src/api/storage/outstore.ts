import { createAPI, type PagingReply, type Reference } from '../createAPI'
import { injectAPIData } from '../derivedCalls'
import {
  type CategoryRequest,
  type Goods,
  type GoodsCodeCategory,
  type GoodsFilterName,
  type KeywordRequest,
  type StockRow,
  type StoreRow,
  typedCalls,
} from './common'
import {
  type GoodsLine,
  type GoodsLineDraft,
  type LogEntry,
  type MovementDraft,
  type MovementHead,
  type MovementRecord,
  movementCalls,
  movementInfo,
  movementList,
  movementPath,
  type PickedOrTyped,
  type Receipt,
  type StoreReference,
  type VoidRequest,
} from './movement'
import type { SheetRow } from './relevancy'

export interface OutstoreHead extends MovementHead {
  from?: StoreReference
  to?: StoreReference
  confirm?: Receipt
}

export interface StorageOutstoreRecord extends OutstoreHead, MovementRecord {
  goodsList?: GoodsLine[]
  __allowConfirm?: boolean
}

export interface StorageOutstoreLogRecord extends OutstoreHead, GoodsLine, LogEntry {}

export interface OutstoreLineDraft extends GoodsLineDraft {
  /** Null for the temporary area */
  toStoreShelf?: Reference | null
}

export interface OutstoreDraft extends MovementDraft {
  from: StoreReference | null
  to: StoreReference | null
  goodsList: OutstoreLineDraft[]
}

interface ReceiptRequest {
  id: string
  goodsList: { id: string; goodsCode?: Goods; toStoreShelf: PickedOrTyped | null }[]
}

type InStore = { store?: StoreReference | null }

const init = typedCalls(movementPath('outstore', 'init'))
const process = <Request>() =>
  createAPI<Request & { __type: string }, unknown>(movementPath('outstore', 'process'), true)

export const outstore = {
  ...movementCalls<OutstoreDraft, { outstoreDateSwitch?: boolean | number }>('outstore'),
  getToStoreList: init<KeywordRequest, PagingReply<StoreRow>>('toStore'),
  getGoodsCategory: init<InStore, GoodsCodeCategory[]>('goodsCategory'),
  getGoodsList: init<CategoryRequest & InStore, PagingReply<StockRow>>('goodsList'),
  getGoodsSearch: init<KeywordRequest<GoodsFilterName> & InStore, PagingReply<StockRow>>('goodsSearch'),
  /** Every shelf of the store that holds one of these goods codes */
  getGoodsStoreShelf: init<InStore & { list: string[] }, StockRow[]>('goodsStoreShelf'),
  getApplysheetList: init<KeywordRequest & InStore, PagingReply<SheetRow>>('applysheetList'),
  getOffersheetList: init<KeywordRequest & InStore, PagingReply<SheetRow>>('offersheetList'),
  getOutstoreList: movementList('outstore', 'outstore'),
  getOutstoreLogList: movementList('outstore', 'outstoreLog'),
  getPendingOutstoreList: movementList('outstore', 'pendingOutstore'),
  getOutstoreInfo: movementInfo<StorageOutstoreRecord>('outstore', 'outstore'),
  getOutstoreLogInfo: movementInfo<StorageOutstoreLogRecord>('outstore', 'outstoreLog'),
  // These two share their path, and so their permission.
  cancel: injectAPIData(process<VoidRequest>(), { __type: 'cancel' }),
  confirm: injectAPIData(process<ReceiptRequest>(), { __type: 'confirm' }),
}
