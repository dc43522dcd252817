// Requisitions, procurement requests and quotations are sheets: one document in three editions.

import { createAPI, type ListRequest, type PagingReply, type Reference } from '../createAPI'
import {
  type Goods,
  type GoodsCodeRow,
  type MoneyInFen,
  type QuantityInTenths,
  type StorageImage,
  typedCalls,
  uploadCall,
} from './common'
import {
  relevancyLists,
  type SheetKind,
  type StorageCommonRelevancyOrderItem,
  type StorageCommonRelevancyProjectItem,
} from './relevancy'

/** A reason or a remark, as it is written */
export interface StorageNote {
  content: string
  imageList: StorageImage[]
}

export interface FlowStaff extends Partial<Reference> {
  mobile?: string
  headimgurl?: string
}

/** What somebody has decided, or is to decide. Of a carbon copy: who got it, and when. */
export interface StorageApprovalStep extends FlowStaff, Partial<StorageNote> {
  status?: { id: string }
  time?: number
}

export interface FlowLevel {
  /** "staff" names people. "level" names posts by their `str`, each with its holder in `staff`. */
  type?: string
  value?: (FlowStaff & { staff?: FlowStaff })[]
}

export interface StorageApprovalConditionRule {
  isEnable?: boolean
  staff?: Reference[]
  staffTeam?: Reference[]
  money?: { min?: MoneyInFen; max?: MoneyInFen }
  item?: FlowLevel[]
}

/** The approval of a sheet, or its carbon copy. The server chooses the flow and the rule. */
export interface StorageApprovalState {
  config?: { conditions?: StorageApprovalConditionRule[] }
  currentState?: {
    type?: string
    /** The place of the rule in force among the `conditions` */
    index?: number
    /** Who is to decide now */
    staff?: StorageApprovalStep[]
    /** One entry for each finished step. A level that had nobody to ask leaves an empty one. */
    history?: (StorageApprovalStep | null)[]
  }
}

/** Somebody who is asked to decide in a free flow */
export interface Approver extends Reference {
  mobile?: string
  avatar?: string
}

export interface StorageCancelNote {
  staff?: FlowStaff
  time?: number
  reason?: Partial<StorageNote>
}

/** Goods that the catalogue doesn't know, as the requester has described them */
export interface UnknownGoods {
  name?: string
  specification?: string
  unit?: string
  imageList?: StorageImage[]
}

export interface UnknownGoodsCorrection {
  staff?: Reference
  time?: number
  from?: { number?: QuantityInTenths }
  /** Without goods where the line became unknown again */
  to?: { goodsCode?: Goods; number?: QuantityInTenths }
}

export interface LineLogEntry {
  id?: string
  goodsCode?: Goods
  date?: number
}

interface LineOutstoreLogEntry extends LineLogEntry {
  from?: Reference
  to?: Reference
  applysheetOutstoreNumber?: QuantityInTenths
  offersheetOutstoreNumber?: QuantityInTenths
}

interface LineInstoreLogEntry extends LineLogEntry {
  buyStaff?: Reference
  procurementsheetInstoreNumber?: QuantityInTenths
}

interface LineDeliveryLogEntry extends LineLogEntry {
  staff?: Reference
  offersheetDeliveryNumber?: QuantityInTenths
}

/** How far goods have moved for a sheet, or for one of its lines */
export interface Progress {
  status?: { id: string }
}

export interface LineLinks {
  orderList: StorageCommonRelevancyOrderItem[]
  projectList: StorageCommonRelevancyProjectItem[]
}

/** A line of a sheet, as the server answers it */
export interface GoodsCodeLine {
  id: string
  goodsCode?: GoodsCodeRow
  /** Of requisitions. It stays when the line has been mapped to a goods code. */
  unknown?: { info?: UnknownGoods; history?: UnknownGoodsCorrection[] }
  number?: QuantityInTenths
  /** Of procurement requests */
  price?: MoneyInFen
  remark?: Partial<StorageNote>
  relevancy?: Partial<LineLinks> & {
    outstore?: Progress & { log?: LineOutstoreLogEntry[] }
    instore?: Progress & { log?: LineInstoreLogEntry[] }
    delivery?: Progress & { log?: LineDeliveryLogEntry[] }
  }
}

export interface SheetRecord {
  id: string
  /** The submitter */
  staff?: Reference
  inTime?: number
  status?: { id: string }
  goodsCodeList?: GoodsCodeLine[]
  approval?: StorageApprovalState
  send?: StorageApprovalState
  cancel?: StorageCancelNote
}

/** A requisition, which stock-outs serve, or a procurement request, which stock-ins serve */
export interface RequestRecord extends SheetRecord {
  remark?: Partial<StorageNote>
  outstore?: Progress
  instore?: Progress
}

/** A line of a request as it is sent: in units and yuan. What was never set is left out, what was removed is null. */
export interface RequestLine {
  goodsCode?: Goods
  unknown?: { info: UnknownGoods }
  number: number
  price?: number | null
  remark?: StorageNote | null
  relevancy?: LineLinks
}

export interface RequestDraft {
  goodsCodeList: RequestLine[]
  remark: StorageNote
  approval: Approver | null
}

export type SheetFlows = Pick<SheetRecord, 'approval' | 'send'>

type Id = Pick<SheetRecord, 'id'>

const { silentSuccess } = createAPI.autoConfig

export const sheetPath = (kind: SheetKind, action: string) => `/v6/weixin.storage.${kind}/${action}`

/** One of the decisions on a sheet. They share their path, and so their permission. */
export function decision<Request>(kind: SheetKind, __type: string) {
  const proceed = createAPI<Id & Request & { __type: string }, unknown>(sheetPath(kind, 'proceed'), true)
  return Object.assign((data: Id & Request) => proceed({ ...data, __type }), { url: proceed.url })
}

export type SheetFilterName =
  | 'staff'
  | 'project'
  | 'status'
  | `${'instore' | 'outstore' | 'delivery'}.status`
  | 'goodsCodeList'
  | 'inTime'
  | 'date'
  | 'totalPrice'

/** The calls that all editions have. */
export function sheetCalls<Sheet extends SheetRecord>(kind: SheetKind) {
  const init = sheetPath(kind, 'init')
  const list = typedCalls(sheetPath(kind, 'getList'))<ListRequest<unknown, SheetFilterName>, PagingReply<Sheet>>
  return {
    kind,
    ...relevancyLists(init),
    upload: uploadCall(init),
    /** The flows that a new sheet would go through. Those of a quotation depend on its lines. */
    config: typedCalls(init)<{ goodsCodeList: readonly object[] }, SheetFlows>('config'),
    fetchGoodsCodeList: typedCalls(init)<{ ids: string[] }, GoodsCodeRow[]>('fetchGoodsCodeList'),
    getMineList: list('mine'),
    getApplyList: list('apply'),
    getSendList: list('send'),
    getRelatedList: list('related'),
    getInfo: createAPI<Id, Sheet>(sheetPath(kind, 'getInfo'), silentSuccess),
    agree: decision<StorageNote & { next: Approver | null }>(kind, 'agree'),
    refuse: decision<StorageNote>(kind, 'refuse'),
    send: createAPI<Id & { staff: Reference[] }, unknown>(sheetPath(kind, 'send'), true),
    cancel: createAPI<Id & { reason: StorageNote }, unknown>(sheetPath(kind, 'cancel'), true),
  }
}

/** The calls of any edition, with what all sheets have */
export type SheetCalls = ReturnType<typeof sheetCalls<SheetRecord>>
