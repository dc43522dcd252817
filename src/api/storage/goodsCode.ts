import { createAPI, type PagingReply, type Reference } from '../createAPI'
import {
  type CategoryRequest,
  type Goods,
  type GoodsCodeCategory,
  type GoodsCodeRow,
  type GoodsFilterName,
  type GoodsReminder,
  type KeywordRequest,
  type MoneyInFen,
  type QuantityInTenths,
  type StockRow,
  type StorageImage,
  type StoreRow,
  typedCalls,
  uploadCall,
} from './common'
import { relevancyLists, type StorageCommonRelevancyProjectItem } from './relevancy'

export interface GoodsCodeRecord extends Goods {
  /** `str` is the whole path, `name` its last part. */
  category?: Reference & { fid?: string; name?: string; top?: { str: string }[] }
  brand?: string
  elevatorType?: Reference[]
  elevatorBrand?: string
  project?: StorageCommonRelevancyProjectItem[]
  label?: Reference[]
  remind?: GoodsReminder
  sellGuidePrice?: MoneyInFen
  installGuidePrice?: MoneyInFen
  /** 1 lets an edit change the price to sell for. */
  editSellGuidePrice?: number
  costPrice?: MoneyInFen
  latestInstorePrice?: MoneyInFen
}

type OrNull<Fields> = { [Name in keyof Fields]-?: Fields[Name] | null }

/** A goods code as it is written: its prices are in yuan, and what is not set is null. */
export type GoodsCodeFields = OrNull<Omit<GoodsCodeRecord, 'id' | 'remind' | 'costPrice' | 'latestInstorePrice'>> & {
  remind: OrNull<GoodsReminder>
}

/** A label, or a type of elevator */
export interface TitledRow {
  id: string
  title?: string
}

export interface SupplierArticle {
  id: string
  name?: string
  specification?: string
  code?: string
  images?: StorageImage[]
  historyProcurementCount?: number
  supplierPrice?: MoneyInFen | string
  latestProcurementPrice?: MoneyInFen | string
}

export interface GoodsSupplier {
  id: string
  name?: string
  /** The kinds of goods that the supplier offers in all */
  goodsCount?: number
  goodsList?: SupplierArticle[]
}

/** What one store holds of a goods code. */
export interface StoreGoods {
  store?: Reference & { type?: { id: string } }
  number?: QuantityInTenths
  /** The stock has fallen to `safeNumber`. */
  isAlert?: boolean
  safeNumber?: QuantityInTenths
  firstInstoreTime?: number
  waitConfirmOutstoreNumber?: QuantityInTenths
  storeShelfGoods?: StockRow[]
  waitConfirmOutstoreLogList?: { id: string; date?: number; to?: Reference; number?: number; goodsCode?: Goods }[]
}

export interface GoodsDistribution {
  list?: StoreGoods[]
  number?: QuantityInTenths
  waitConfirmOutstoreNumber?: QuantityInTenths
  totalCostPrice?: MoneyInFen
}

/** A line of a stock-in, a stock-out or a delivery. */
export interface GoodsMovement {
  id: string
  staff?: Reference
  isCancel?: boolean | number
  number?: QuantityInTenths
  date?: number
  type?: { id: string }
  store?: Reference
  from?: Reference
  to?: Reference
  /** The stock-out by which a stock-in came */
  outstore?: { from?: Reference }
  price?: MoneyInFen
  totalPrice?: MoneyInFen
  project?: StorageCommonRelevancyProjectItem
}

type Id = Pick<Goods, 'id'>
type Written = GoodsCodeFields & { id: string | null }

const { silentSuccess } = createAPI.autoConfig
const path = '/v6/weixin.storage.goodscode/'

const options = typedCalls(`${path}init`)
export type CatalogueFilterName = GoodsFilterName | 'isPhysical' | 'store' | 'number' | 'remindTitle' | 'remindTime'

export const init = createAPI<KeywordRequest, { elevatorType?: TitledRow[] }>(`${path}init`, silentSuccess)
export const upload = uploadCall(`${path}init`)
export const categoryList = options<undefined, GoodsCodeCategory[]>('categoryList')
export const labelList = options<KeywordRequest, PagingReply<TitledRow>>('labelList')
export const getStoreList = options<KeywordRequest, PagingReply<StoreRow>>('store')
export const { getPlotList, getV5ProjectList } = relevancyLists(`${path}init`)

const list = typedCalls(`${path}getList`)
export const getCategory = list<object, GoodsCodeCategory[]>('category')
export const getList = list<CategoryRequest, PagingReply<GoodsCodeRow>>('list')
export const getSearch = list<KeywordRequest<CatalogueFilterName>, PagingReply<GoodsCodeRow>>('search')

const info = typedCalls(`${path}getInfo`)
export const getInfoDetails = info<Id, GoodsCodeRecord>('details')
export const getInfoSupplier = info<Id, GoodsSupplier[]>('supplier')
export const getInfoStoreGoods = info<Id, GoodsDistribution>('storeGoods')
export const getInfoInstore = info<Id, PagingReply<GoodsMovement>>('instore')
export const getInfoOutstore = info<Id, PagingReply<GoodsMovement>>('outstore')
export const getInfoDelivery = info<Id, PagingReply<GoodsMovement>>('delivery')

/** The new id stands beside `data`. */
export const add = createAPI<Written, unknown>(`${path}add`, true)
export const edit = createAPI<Written, unknown>(`${path}edit`, true)
export const del = createAPI<Id, unknown>(`${path}del`, true)
