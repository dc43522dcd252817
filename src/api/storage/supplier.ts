import { createAPI, type ListRequest, type PagingReply, type Reference } from '../createAPI'
import { injectAPIData } from '../derivedCalls'
import {
  type KeywordRequest,
  type MoneyInFen,
  type QuantityInTenths,
  type StorageImage,
  typedCalls,
  uploadCall,
} from './common'

export interface SupplierLinkMan {
  name?: string
  mobile?: string
  weixin?: string
  remark?: string
  /** The path of the contact's WeChat picture */
  url?: string
}

type SupplierTicketInfo = Partial<Record<'name' | 'tax' | 'account' | 'bank' | 'tel' | 'address', string>>

export interface SupplierRecord {
  id: string
  name?: string
  address?: string
  webUrl?: string
  /** The range of products that it serves */
  fit?: string
  linkMan?: SupplierLinkMan[]
  ticket?: SupplierTicketInfo
  ticketType?: Reference[]
  remark?: string
}

export interface SupplierDraft extends Omit<SupplierRecord, 'id' | 'ticketType'> {
  linkMan: SupplierLinkMan[]
  ticket: SupplierTicketInfo
  ticketType?: Reference[] | null
}

/** An article of a supplier, which is no entry of the company's catalogue */
export interface SupplierGoodsRecord {
  id: string
  code?: string
  name?: string
  specification?: string
  unit?: string
  images?: StorageImage[]
  supplierPrice?: MoneyInFen
  latestProcurementPrice?: MoneyInFen
  webUrl?: string
  remark?: string
}

export interface SupplierGoodsDraft
  extends Omit<SupplierGoodsRecord, 'id' | 'supplierPrice' | 'latestProcurementPrice'> {
  /** In yuan */
  supplierPrice: number | null
}

export interface SupplierRow extends Pick<SupplierRecord, 'id' | 'name'> {
  /** The kinds of goods that it offers */
  goodsNumber?: number
  historyProcurementCount?: number
  latestProcurementDate?: number
  /** The articles that the search has found, and some others */
  matchGoodsList?: SupplierGoodsRecord[]
  notMatchGoodsList?: SupplierGoodsRecord[]
}

export interface SupplierProcurementHistoryRow {
  /** Of the entry in the log of stock-ins */
  id: string
  goodsCode?: { name?: string }
  buyStaff?: Reference
  price?: MoneyInFen
  number?: QuantityInTenths
  totalPrice?: MoneyInFen
  date?: number
}

type Saved<Draft> = Draft & { id: string | null }
type Procurements = PagingReply<SupplierProcurementHistoryRow>

const { silentSuccess } = createAPI.autoConfig
const path = (action: string) => `/v6/weixin.storage.supplier/${action}`
const init = typedCalls(path('init'))
const getInfo = typedCalls(path('getInfo'))
const readGoods = typedCalls(path('goods'))

export const upload = uploadCall(path('init'))
export const getTicketType = init<KeywordRequest, PagingReply<{ id: string; title?: string }>>('ticketType')
export const add = createAPI<Saved<SupplierDraft>, unknown>(path('add'), true)
export const edit = createAPI<Saved<SupplierDraft>, unknown>(path('edit'), true)
type SuppliersRequest = KeywordRequest<'historyProcurement' | 'goodsNumber' | 'latestProcurementDate'>
export const getList = createAPI<SuppliersRequest, PagingReply<SupplierRow>>(path('getList'), silentSuccess)

export const getInfoDetails = getInfo<{ id: string }, SupplierRecord>('details')
export const getInfoProcurementHistory = getInfo<
  ListRequest<{ id: string }, 'goodsCode.name' | 'buyStaff' | 'number' | 'date'>,
  Procurements
>('procurementHistory')
export const getInfoGoods = getInfo<
  ListRequest<{ id: string; clicked: string | null; keywords: string }>,
  PagingReply<SupplierGoodsRecord> & { supplier?: { name?: string } }
>('goods')

export const goods = createAPI<Saved<SupplierGoodsDraft> & { __type: string; supplierId: string | null }, unknown>(
  path('goods'),
  true,
)
/** With an `id` it changes that article. */
export const goodsAdd = injectAPIData(goods, { __type: 'add' })
export const goodsInfo = readGoods<{ id: string }, SupplierGoodsRecord>('find')
export const goodsProcurementHistory = readGoods<{ id: string; _limit: number }, Procurements>('procurementHistory')
