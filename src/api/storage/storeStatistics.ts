// The stock in figures: of all stores, of each store, and of each goods code in it.
import { createAPI, type ListRequest, type PagingReply, type Reference } from '../createAPI'
import {
  type Goods,
  type GoodsFilterName,
  type KeywordRequest,
  type MoneyInFen,
  type QuantityInTenths,
  typedCalls,
} from './common'
import type { PickedOrTyped, ShelfRow, StoreReference } from './movement'
import type { ShelfGoodsLine } from './storeShelfGoods'

export interface StockFigures {
  costPrice?: MoneyInFen
  sellGuidePrice?: MoneyInFen
  /** Kinds of goods */
  count?: number
  number?: QuantityInTenths
}

export type StockSummary = Partial<Record<'company' | 'staff', StockFigures & { storeCount?: number }>>

export interface StoreStockRow {
  id: string
  name?: string
  address?: string
  chargeMan?: { str: string; mobile?: string }[]
  v6StorageGoods?: Omit<StockFigures, 'number'> & { totalNumber?: QuantityInTenths }
}

/** The line of a stock-out that the receiver had not confirmed when it was listed */
export interface PendingOutstore {
  date?: number
  to?: Reference
  number?: QuantityInTenths
  goodsCode?: Pick<Goods, 'unit'>
  isConfirm?: boolean | number
  isCancel?: boolean | number
}

/** One goods code in one store */
export interface StoreGoodsRow {
  store?: StoreReference
  goodsCode?: Goods
  totalCostPrice?: MoneyInFen
  totalSellGuidePrice?: MoneyInFen
  totalNumber?: QuantityInTenths
  /** What can be taken */
  number?: QuantityInTenths
  waitConfirmOutstoreNumber?: QuantityInTenths
  safeNumber?: QuantityInTenths
  isAlert?: boolean | number
  storeShelfGoods?: ShelfGoodsLine[]
  waitConfirmOutstoreLogList?: (PendingOutstore & { id: string })[]
}

/** Its quantities are in units. */
export interface ShelfMoveRequest {
  store?: StoreReference
  shelfGoodsId: string
  storeShelf?: PickedOrTyped
  storeShelfName: string
  /** The most that can be moved */
  storeShelfNumber: number
  totalNumber: number
  unit?: string
  thumbnail: string
  number: number | null
  shelfTo: PickedOrTyped | null
  goodsId?: string
  goodsCode: Partial<Goods>
}

export interface StoreGoodsQuestion {
  storeId?: string
  type?: 'company' | 'staff'
  goodsCodeId?: string
}

type ShelvesRequest = KeywordRequest & { store?: StoreReference; goodsCode?: { id?: string } }

type StoreFilterName =
  'name' | 'chargeMan' | `v6StorageGoods.${'count' | 'totalNumber' | 'costPrice' | 'sellGuidePrice'}`

type StoresRequest = ListRequest<{ __storeType: 'store' | 'staff' }, StoreFilterName>

const path = (action: string) => `/v6/weixin.storage.storestatistics/${action}`
const getInfo = typedCalls(path('getInfo'))

export const getStoreShelfList = typedCalls(path('init'))<ShelvesRequest, PagingReply<ShelfRow>>('storeShelf')
export const getInfoMain = getInfo<object, StockSummary>('main')
export const getInfoStoreList = getInfo<StoresRequest, PagingReply<StoreStockRow>>('storeList')

type StockFilterName =
  GoodsFilterName | 'isPhysical' | 'totalNumber' | 'isAlert' | 'totalCostPrice' | 'totalSellGuidePrice'

export const getInfoGoodsList = getInfo<ListRequest<StoreGoodsQuestion, StockFilterName>, PagingReply<StoreGoodsRow>>(
  'goodsList',
)
export const storeShelfGoodsTransfer = createAPI<ShelfMoveRequest, unknown>(path('storeShelfGoodsTransfer'), true)
