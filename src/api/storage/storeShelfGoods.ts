// What lies on the shelves of one of the company's stores.
import type { PagingReply, Reference } from '../createAPI'
import {
  type CategoryRequest,
  type Goods,
  type GoodsCodeCategory,
  type GoodsFilterName,
  type KeywordRequest,
  type QuantityInTenths,
  type StockRow,
  type StoreRow,
  typedCalls,
} from './common'
import type { StoreReference } from './movement'

export interface ShelfGoodsLine extends StockRow {
  goodsCode?: Goods & { goodsId?: string }
  totalNumber?: QuantityInTenths
}

type InCharge = { chargeMan?: Reference[] }
export type KeptStoreRow = StoreRow & InCharge
export type KeptStore = StoreReference & InCharge

type InStore = { store?: KeptStore }

const init = typedCalls('/v6/weixin.storage.storeshelfgoods/init')
const getListAPI = typedCalls('/v6/weixin.storage.storeshelfgoods/getList')

export const getStoreList = init<KeywordRequest, PagingReply<KeptStoreRow>>('store')
export const getCategory = getListAPI<InStore, (GoodsCodeCategory & { name?: string })[]>('category')
export const getList = getListAPI<CategoryRequest & InStore, PagingReply<ShelfGoodsLine>>('list')
type SearchRequest = KeywordRequest<GoodsFilterName | 'storeShelf' | 'isPhysical' | 'number'>
export const getSearch = getListAPI<SearchRequest & InStore, PagingReply<ShelfGoodsLine>>('search')
