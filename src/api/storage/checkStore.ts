// Stocktaking: a plan lists the goods of one store, shelf by shelf, and its people count them.

import { createAPI, type ListRequest, type PagingReply, type Reference } from '../createAPI'
import {
  type CategoryRequest,
  type Goods,
  type GoodsCodeCategory,
  type GoodsCodeRow,
  type GoodsFilterName,
  type KeywordRequest,
  type QuantityInTenths,
  type StorageImage,
  type StoreRow,
  typedCalls,
  uploadCall,
} from './common'
import type { PickedOrTyped, ShelfRow, StoreReference } from './movement'
import type { StorageNote } from './sheet'
import type { PendingOutstore } from './storeStatistics'

export interface StorageCheckStoreType {
  str?: string
  isAll?: boolean | number
  /** A spot check of N goods */
  isNValue?: boolean | number
  nValue?: { min?: number; max?: number; default?: number }
  /** The pieces of the spot check's text. A record stands for N. */
  format?: (string | { isNValue?: boolean })[]
  isStoreShelf?: boolean | number
}

export interface ExtraStaff extends Reference {
  mobile?: string
  avatar?: string
}

/** What each mark changes in its plan */
export interface PlanCounts {
  status?: Reference
  /** Lines of the plan */
  storeShelfGoodsNumber?: number
  markNumber?: number
  inconsistentMarkNumber?: number
  inconsistentMarkProcessNumber?: number
}

export interface StorageCheckStoreInfo extends PlanCounts {
  id: string
  /** The pictures show where its shelves stand. */
  store?: StoreReference & { imageList?: StorageImage[] }
  type?: StorageCheckStoreType
  typeNValue?: number
  typeStoreShelf?: unknown[]
  /** Those who count don't see the books. */
  isBlindMode?: boolean | number
  /** Who has made the plan */
  staff?: Reference
  extraStaff?: ExtraStaff[]
  consistentMarkNumber?: number
  waitMarkNumber?: number
  /** The anomalies of a blind plan are being handled, and its counts are locked. */
  inconsistentConfirm?: boolean | number
  remark?: Partial<StorageNote>
  inTime?: number
  startTime?: number
  end?: { time?: number }
}

export interface LineMark {
  type?: Reference
  /** What was counted */
  number?: QuantityInTenths
  remark?: Partial<StorageNote>
  staff?: Reference
  history?: { number?: QuantityInTenths; time?: number; staff?: Reference }[]
}

/** One goods code on one shelf */
export interface StorageCheckStoreGoodsItem {
  id: string
  goodsCode?: Goods
  /** What the books say */
  number?: QuantityInTenths
  storeShelf?: PickedOrTyped
  mark?: LineMark
  /** How its anomaly was handled */
  process?: { staff?: Reference; remark?: Partial<StorageNote> }
  end?: { realtimeNumber?: QuantityInTenths }
  waitConfirmOutstoreLogList?: (PendingOutstore & { logId?: string })[]
}

export interface Anomaly extends StorageCheckStoreGoodsItem {
  realtimeNumber?: QuantityInTenths
  checkStoreId?: string
  /** Goods that were found have none. */
  storeShelfGoodsId?: string
}

export interface PlanLines extends PagingReply<StorageCheckStoreGoodsItem> {
  checkStoreInfo?: StorageCheckStoreInfo
}

export interface StorageCheckStoreMarkResult {
  checkStoreInfo?: PlanCounts
  markCheckStoreGoodsList?: { id: string; mark?: LineMark }[]
}

export interface PlanDraft {
  store: StoreReference | null
  type: StorageCheckStoreType | null
  typeNValue: number | null
  typeStoreShelf: string[] | null
  extraStaff: ExtraStaff[] | null
  isBlindMode: number | null
}

/** What somebody has counted, in units. Goods that the plan doesn't list are named with their place. */
export interface CountDraft {
  number: number
  remark?: StorageNote
  goodsCode?: Omit<Goods, 'imageList'> & { thumbnail: string }
  storeShelf?: PickedOrTyped | null
}

export interface ShelfNode extends ShelfRow {
  fid?: string
  name?: string
}

type OfPlan = { id: string }
type OfLine = OfPlan & { item: string }
type WithNote = OfPlan & { remark: StorageNote }
type InPlan = { checkStoreId?: string }

type LineFilterName =
  | 'goodsCode.name'
  | 'goodsCode.code'
  | 'storeShelf'
  | 'number'
  | 'mark'
  | 'markType'
  | 'process'
  | 'waitConfirmOutstoreNumber'

export type LinesRequest = ListRequest<OfPlan & { __from: 'form' }, LineFilterName>

const { silentSuccess, silentWrite } = createAPI.autoConfig
const path = (action: string) => `/v6/weixin.storage.checkstore/${action}`

const init = typedCalls(path('init'))

export const upload = uploadCall(path('init'))
export const getStoreList = init<KeywordRequest, PagingReply<StoreRow>>('store')
export const getTypeList = init<KeywordRequest, PagingReply<StorageCheckStoreType>>('type')
/** All shelves of a store, as a flat tree */
export const getStoreShelfTree = init<{ store: StoreReference }, ShelfNode[]>('storeShelf')
export const getStoreShelfList = init<KeywordRequest & InPlan, PagingReply<ShelfNode>>('storeShelf')
export const getGoodsCategory = init<InPlan, GoodsCodeCategory[]>('goodsCategory')
export const getGoodsList = init<CategoryRequest & InPlan, PagingReply<GoodsCodeRow>>('goodsList')
export const getGoodsSearch = init<KeywordRequest<GoodsFilterName> & InPlan, PagingReply<GoodsCodeRow>>('goodsSearch')

/** Answers the id of the new plan. */
export const add = createAPI<PlanDraft & { id: null }, string>(path('add'), true)
export const addExtraStaff = typedCalls(
  add.url,
  silentWrite,
)<OfPlan & { extraStaff: ExtraStaff[] }, ExtraStaff[]>('extraStaff')

type PlanFilterName = 'store' | 'staff' | 'status' | 'type.isAll' | 'isBlindMode' | 'inTime'

export const getList = createAPI<
  ListRequest<{ __context: object | null }, PlanFilterName>,
  PagingReply<StorageCheckStoreInfo>
>(path('getList'), silentSuccess)

export const getInfo = createAPI<OfPlan, StorageCheckStoreInfo>(path('getInfo'), silentSuccess)
export const getInfoGoodsList = typedCalls(getInfo.url)<LinesRequest, PlanLines>('goods')
export const getInfoInconsistentList = typedCalls(getInfo.url)<Partial<OfPlan>, Anomaly[]>('inconsistent')

/** All marks share one right, and so do both ways to end a plan. */
export const permissionKeys = { mark: path('mark'), end: path('end') }

const mark = typedCalls(permissionKeys.mark, silentWrite)
export const markConsistent = mark<OfLine, StorageCheckStoreMarkResult>('consistent')
export const markInconsistent = mark<OfLine & CountDraft, StorageCheckStoreMarkResult>('inconsistent')
export const markAddGoods = mark<OfPlan & CountDraft, StorageCheckStoreMarkResult>('addGoods')
export const markBlindMark = mark<OfLine & { number: number | string }, StorageCheckStoreMarkResult>('blindMark')
export const markRemark = mark<WithNote, unknown>('remark')

const process = typedCalls(path('process'), silentWrite)
export const processInconsistentConfirm = process<OfPlan, unknown>('inconsistentConfirm')
export const processInconsistentResult = process<OfLine & { remark?: StorageNote }, unknown>('inconsistentResult')

const end = typedCalls(permissionKeys.end, silentWrite)
export const complete = end<WithNote, unknown>('complete')
export const cancel = end<WithNote, unknown>('cancel')
