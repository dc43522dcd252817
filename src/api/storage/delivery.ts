/*
 * Binds the calls shared by all movements to the kind `delivery` and adds its own lookups, lists
 * and details. Answers build on `MovementHead` and `GoodsLine` and count in tenths, while drafts
 * build on `MovementDraft` and carry units in the `source` of their lines. Lookups share the
 * `init` path, lists `getList` and details `getInfo`, and a `__type` in the request tells the
 * calls of one path apart.
 */
import type { ElevatorChoice } from '../common'
import { createAPI, type ListRequest, type PagingReply, type Reference } from '../createAPI'
import { type KeywordRequest, type StockRow, typedCalls } from './common'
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
  type StoreReference,
  type VoidRequest,
} from './movement'
import type {
  ElevatorsRequest,
  SheetRow,
  StorageCommonRelevancyOrderItem,
  StorageCommonRelevancyProjectItem,
} from './relevancy'

export interface DeliveryHead extends MovementHead {
  store?: StoreReference
  /** One of `StorageDeliveryIsFreeTypes` */
  isFree?: Reference
  /** One of `StorageDeliveryTypes` */
  type?: Reference
  project?: StorageCommonRelevancyProjectItem
  elevator?: Reference[]
}

export interface StorageDeliveryRecord extends DeliveryHead, MovementRecord {
  /** One order at most */
  relevancy?: { orderList?: StorageCommonRelevancyOrderItem[] }
  goodsList?: GoodsLine[]
}

/**
 * One flat object holds the head and one line. Both parents declare `id` and `remark`, so their
 * types must stay identical or this interface no longer compiles.
 */
export interface StorageDeliveryLogRecord extends DeliveryHead, GoodsLine, LogEntry {}

export interface DeliveryLineDraft extends GoodsLineDraft, Pick<GoodsLine, 'billId' | 'offersheetId'> {
  /** Of a new line: the stock of its shelf, not the quantity */
  number?: number
}

/**
 * What is not set is null rather than left out, so the compiler makes a form state each field.
 * `type` takes no null and must be chosen.
 */
export interface DeliveryDraft extends MovementDraft {
  store: StoreReference | null
  isFree: Reference | null
  type: Reference
  project: StorageCommonRelevancyProjectItem | null
  elevator: Reference[] | null
  relevancy: { orderList: StorageCommonRelevancyOrderItem[] }
  goodsList: DeliveryLineDraft[]
}

interface DeliverySwitches {
  deliveryDateSwitch?: boolean | number
  /** Each line of a paid delivery needs a quotation. */
  deliveryGoodsLinkOffersheet?: boolean | number
}

type ProjectRequest = KeywordRequest & Partial<Pick<DeliveryDraft, 'project'>>

const init = typedCalls(movementPath('delivery', 'init'))

/**
 * The spread stands first, so a key below it would replace a shared call of the same name.
 * `cancel` has its own path and needs no `__type`.
 */
export const delivery = {
  ...movementCalls<DeliveryDraft, DeliverySwitches>('delivery'),
  getGoodsSearch: init<ListRequest<{ store: StoreReference }>, PagingReply<StockRow>>('goodsSearch'),
  getElevatorList: init<ElevatorsRequest, PagingReply<ElevatorChoice>>('elevatorList'),
  getOffersheetList: init<ProjectRequest, PagingReply<SheetRow>>('offersheetList'),
  getDeliveryList: movementList('delivery', 'delivery'),
  getDeliveryLogList: movementList('delivery', 'deliveryLog'),
  getDeliveryInfo: movementInfo<StorageDeliveryRecord>('delivery', 'delivery'),
  getDeliveryLogInfo: movementInfo<StorageDeliveryLogRecord>('delivery', 'deliveryLog'),
  cancel: createAPI<VoidRequest, unknown>(movementPath('delivery', 'cancel'), true),
}
