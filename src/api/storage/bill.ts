// Storage bills: receivables raised over delivered goods. Money arrives in fen and is sent in yuan.

import { createAPI, type ListRequest, type PagingReply, type Reference } from '../createAPI'
import { injectAPIData } from '../derivedCalls'
import {
  type Goods,
  type GoodsCodeRow,
  type MoneyInFen,
  type QuantityInTenths,
  type StorageImage,
  typedCalls,
  uploadCall,
} from './common'
import type { FlowStaff, StorageNote } from './sheet'

export interface StorageBillFile {
  name?: string
  /** Without the dot */
  extension?: string
  url?: string
}

/**
 * Check the type of a price before adding it up: with a hidden one, 1250 + "***" becomes the text
 * "1250***" and not a number.
 */
export interface StorageBillGoodsLine {
  goodsCode?: Goods
  number?: QuantityInTenths
  /** A price that the server hides arrives as text. */
  money?: Partial<Record<'totalCostPrice' | 'totalSellPrice' | 'totalInstallPrice' | 'totalPrice', MoneyInFen | string>>
}

/**
 * Read `type` first, then the matching before and after fields. Persons in charge are compared as
 * whole lists, the one for selling as a single reference, and a price change also names its goods.
 */
export interface StorageBillEditLogEntry {
  /** One of `StorageBillEditLogTypes`, which tells the pair of fields that is set */
  type?: { id: string }
  staff?: FlowStaff
  time?: number
  remark?: string
  beforeChargeMan?: Reference[]
  afterChargeMan?: Reference[]
  beforeSellChargeMan?: Reference
  afterSellChargeMan?: Reference
  goodsCode?: Goods
  beforeGoodsPrice?: MoneyInFen
  afterGoodsPrice?: MoneyInFen
}

/**
 * The part that a list row and the full record have in common. Code that takes a row can therefore
 * take a `StorageBillRecord` too, but must not rely on `isOver` in that case.
 */
export interface StorageBillRow {
  id: string
  client?: Reference
  payOrReceiveTime?: number
  /**
   * In fen, so 12345 is 123.45 yuan. Divide by 100 before such an amount is put into anything that
   * is sent.
   */
  billMoney?: MoneyInFen
  notHappenedMoney?: MoneyInFen
  goodsList?: StorageBillGoodsLine[]
  status?: { id: string }
  ticketStatus?: { id: string }
  /** Of list rows only: the details tell it by `overMsg`. */
  isOver?: boolean | number
}

export interface StorageBillRecord extends StorageBillRow {
  payer?: string
  ticketMoney?: MoneyInFen
  chargeMan?: Reference[]
  sellChargeMan?: Reference
  storageRemark?: Partial<StorageNote>
  files?: StorageBillFile[]
  editLog?: StorageBillEditLogEntry[]
  overMsg?: { staff?: Reference; time?: number; reason?: string; imageList?: StorageImage[] }
  overMoney?: MoneyInFen
  offersheetId?: string
  from?: string
}

/**
 * Each sum may be missing, and a missing one is not the same as zero.
 */
export type StorageBillTotals = Partial<
  Record<'billMoney' | 'happenedMoney' | 'notHappenedMoney' | 'ticketMoney' | 'overMoney', MoneyInFen>
>

/**
 * What a receipt of money and an invoice ticket share; each of the two adds its own time and its
 * own kind.
 */
interface Booking {
  id: string
  money?: MoneyInFen
  wbgroup?: { staff?: Reference }
  remark?: string
}

export interface StorageBillCashRow extends Booking {
  cashTime?: number
  payway?: Reference
}

export interface StorageBillTicketRow extends Booking {
  ticketTime?: number
  type?: Reference
}

export interface StorageBillDeliveryRecord {
  id: string
  goodsCode?: Goods
  type?: Reference
  staff?: Reference
  date?: number
  number?: QuantityInTenths
  money?: { costPrice?: MoneyInFen; totalCostPrice?: MoneyInFen }
}

/** The deliveries to one project and client that no bill covers yet */
export interface StorageBillNotBilledGroup {
  id: string
  group?: { project?: Reference; client?: Reference }
  totalCostPrice?: MoneyInFen
  deliveryList?: StorageBillDeliveryRecord[]
}

/**
 * One line can stand for several deliveries of the same goods. Its `deliveryIds` are what links a
 * line of the draft back to them, so they have to be carried over into `goodsList` of
 * `StorageBillDraft`.
 */
export interface StorageBillPreparedGoodsLine {
  deliveryIds?: string[]
  goodsCode?: GoodsCodeRow
  number?: QuantityInTenths
  totalCostPrice?: MoneyInFen
}

export interface StorageBillPrepared {
  /** Of the group */
  id: string
  goodsList?: StorageBillPreparedGoodsLine[]
}

/** Yuan for the whole quantity of a line */
export interface LinePrices {
  totalSellPrice?: number | null
  totalInstallPrice?: number | null
}

/**
 * What `add` sends once the goods lines have been prepared. Deliveries "d1" and "d2" merged into
 * one line with a `totalSellPrice` of 300 mean 300 yuan for both together, neither 300 each nor
 * 300 fen.
 */
export interface StorageBillDraft {
  chargeMan: Reference[]
  sellChargeMan: Reference | null
  payer: string | null
  /** "YYYY-MM-DD" */
  payOrReceiveTime: string | null
  groupId: string | null
  goodsList: (LinePrices & { deliveryIds?: string[] })[]
  storageRemark: StorageNote
  files: StorageBillFile[]
}

/**
 * A page of rows with the sums beside it, so one request is enough for both.
 */
type Summed<Row> = PagingReply<Row> & { total?: StorageBillTotals }
type OfBill = ListRequest<{ id: string }>

/**
 * One shape for all edits of a bill. Only `__type` and `id` are enforced, so the caller must
 * supply the fields that fit the edit. The prices come from `LinePrices` and are therefore yuan.
 * Lines of a bill have no id, which is why `goodsIndex` points to one by its position.
 */
interface Change extends LinePrices {
  __type: string
  id: string
  remark?: string
  chargeMan?: Reference[]
  sellChargeMan?: Reference
  goodsIndex?: number
}

/**
 * Builds the address of an action: `path('edit')` gives "/v6/weixin.storage.bill/edit".
 */
const path = (action: string) => `/v6/weixin.storage.bill/${action}`
/**
 * These three are not calls yet. Each is bound to an address and makes a call when given a type
 * name, as in `getInfo('cashList')`; the type arguments set request and reply.
 */
const init = typedCalls(path('init'))
const getList = typedCalls(path('getList'))
const getInfo = typedCalls(path('getInfo'))

export const uploadImage = uploadCall(path('init'), 'uploadImage')
export const uploadFile = uploadCall<StorageBillFile>(path('init'), 'uploadFile')
/**
 * The step between `getNotBilledDeliveryList` and `add`: it takes the id of a group and what was
 * selected in it, and answers the goods lines to be priced.
 */
export const prepareAdd = init<{ id: string; selected: string[] }, StorageBillPrepared>('prepareAdd')
export const add = createAPI<StorageBillDraft, unknown>(path('add'), true)

export type StorageBillFilterName =
  | 'receiveStatus'
  | 'payer'
  | 'client'
  | 'project'
  | 'goodsList'
  | 'notHappenedMoney'
  | 'payOrReceiveTime'
  | 'chargeMan'
  | 'sellChargeMan'
  | 'isOver'

/**
 * Bills and deliveries without a bill come from the same address and differ by type name. Only the
 * bills bring totals.
 */
export const getBillList = getList<ListRequest<unknown, StorageBillFilterName>, Summed<StorageBillRow>>('bill')
export const getNotBilledDeliveryList = getList<
  ListRequest<unknown, 'goodsCode' | 'client' | 'project' | 'date'>,
  PagingReply<StorageBillNotBilledGroup>
>('notBilledDelivery')

export const getInfoDetails = getInfo<{ id: string }, StorageBillRecord>('details')
/**
 * Receipts and tickets are paged apart from the details, so reloading one list leaves the rest of
 * the bill alone.
 */
export const getInfoCashList = getInfo<OfBill, Summed<StorageBillCashRow>>('cashList')
export const getInfoTicketList = getInfo<OfBill, Summed<StorageBillTicketRow>>('ticketList')

/**
 * The general form, for which the caller states `__type`. The variants below fix it, and share
 * this address and request shape.
 */
export const edit = createAPI<Change, unknown>(path('edit'), true)
export const editChargeMan = injectAPIData(edit, { __type: 'chargeMan' })
export const editSellChargeMan = injectAPIData(edit, { __type: 'sellChargeMan' })
export const editGoodsPrice = injectAPIData(edit, { __type: 'goodsPrice' })
/**
 * Starts from the upload variant of `edit` because a file has to be sent, which the plain call is
 * not set up for.
 */
export const editFile = injectAPIData(edit.methods.upload2, { __type: 'file' })
/**
 * Takes a whole `StorageNote` as the reason, whereas `overMsg` in the record holds the reason as
 * text with the images next to it.
 */
export const over = createAPI<{ id: string; reason: StorageNote }, unknown>(path('over'), true)
export const del = createAPI<{ id: string }, unknown>(path('del'), true)
