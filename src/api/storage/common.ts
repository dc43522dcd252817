// The goods as all storage documents know them. The server counts in tenths of a unit and in fen.
import type { AutoConfig } from '../autoConfig'
import { type CallOptions, createAPI, type ListRequest, type PagingReply, type Reference } from '../createAPI'
import { injectAPIData } from '../derivedCalls'

/** 25 are 2.5 units. */
export type QuantityInTenths = number
/** 1250 are 12.50 yuan. */
export type MoneyInFen = number

export interface StorageImage {
  url?: string
}

/** What the lines of documents tell of their goods code. */
export interface Goods {
  id: string
  name?: string
  specification?: string
  code?: string
  unit?: string
  /** Otherwise it is a service. */
  isPhysical?: boolean | number
  imageList?: StorageImage[]
}

export interface GoodsReminder {
  title?: string
  /** "YYYY-MM-DD" */
  time?: string
  remark?: string
}

/** A goods code in a list, with its stock. */
export interface GoodsCodeRow extends Goods {
  number?: QuantityInTenths
  sellGuidePrice?: MoneyInFen
  installGuidePrice?: MoneyInFen
  remind?: GoodsReminder
}

/** One goods code on one shelf of one store. */
export interface StockRow {
  id: string
  goodsCode?: Goods
  number?: QuantityInTenths
  waitConfirmOutstoreNumber?: QuantityInTenths
  /** Read it with `shelfName`. */
  storeShelf?: Reference | string
}

export interface StoreRow {
  id: string
  name?: string
  type?: Reference
}

/** A node of the category tree, which comes as one flat list with parents first. */
export interface GoodsCodeCategory {
  id: string
  /** The parent's id, "0" for a main category */
  fid?: string
  title?: string
  level?: number
  /** The names from the main category down to this one */
  mergeName?: string
  top?: { str: string }[]
  inTime?: number
  thumbnail?: string
  /** Shown as it is, in the place of `thumbnail` */
  thumbnailLocal?: string
}

export type CategoryRequest = ListRequest<{ main: string; sub: string }>
export type KeywordRequest<FilterName extends string = never> = ListRequest<{ keywords: string }, FilterName>
/** What every search of goods can be narrowed by */
export type GoodsFilterName = 'name' | 'specification' | 'code' | 'category' | 'label'

const { silentSuccess } = createAPI.autoConfig

/** Makes the calls of one path, which its `__type` tells apart: `typedCalls(path)<Request, Answer>('store')`. */
export function typedCalls(path: string, auto: AutoConfig = silentSuccess) {
  return <Request, Answer>(__type: string) => {
    const call = createAPI<object, Answer>(path, auto)
    return (data?: Request, ...options: CallOptions) => call({ ...data, __type }, ...options)
  }
}

/** Stores photos, or with another `__type` files, at the `init` of a kind of document. */
export function uploadCall<Stored = StorageImage>(initPath: string, __type = 'upload') {
  return injectAPIData(createAPI<{ __type: string }, Stored[]>(initPath, 'upload2', silentSuccess), { __type })
}

const getGoodsCode = typedCalls('/v6/weixin.storage.common/getGoodsCode')

export const getGoodsCodeCategory = getGoodsCode<object, GoodsCodeCategory[]>('category')
export const getGoodsCodeList = getGoodsCode<CategoryRequest, PagingReply<GoodsCodeRow>>('list')
export const getGoodsCodeSearch = getGoodsCode<KeywordRequest<GoodsFilterName>, PagingReply<GoodsCodeRow>>('search')
