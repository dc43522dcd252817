import type { ElevatorChoice } from '../common'
import { createAPI, type ListRequest, type PagingReply, type Reference } from '../createAPI'
import { injectAPIData } from '../derivedCalls'
import { type GoodsCodeRow, type KeywordRequest, type MoneyInFen, typedCalls } from './common'
import type { ElevatorsRequest, StorageCommonRelevancyOrderItem, StorageCommonRelevancyProjectItem } from './relevancy'
import {
  type Approver,
  decision,
  type GoodsCodeLine,
  type Progress,
  type SheetFilterName,
  type SheetRecord,
  type StorageNote,
  sheetCalls,
  sheetPath,
} from './sheet'

type Project = StorageCommonRelevancyProjectItem

export interface QuotationLine extends GoodsCodeLine {
  /** What the customer reads in the place of the catalogue's name */
  name?: string
  /** Of one unit, like `installPrice`. They may carry parts of a fen. */
  sellPrice?: MoneyInFen
  installPrice?: MoneyInFen
  totalSellPrice?: MoneyInFen
  totalInstallPrice?: MoneyInFen
  totalPrice?: MoneyInFen
}

interface QuotationFile {
  name?: string
  /** Without the dot */
  extension?: string
  url?: string
}

/** Prices goods and their installation for a customer. */
export interface QuotationRecord extends SheetRecord {
  goodsCodeList?: QuotationLine[]
  delivery?: Progress
  project?: Project
  elevator?: Reference[]
  date?: number
  /** When the money is due */
  receiveTime?: number
  totalPrice?: MoneyInFen
  extraContent?: string
  relevancy?: { orderList?: StorageCommonRelevancyOrderItem[] }
  files?: QuotationFile[]
  /** The customer's answer: a signature, or a reason to refuse */
  clientProcessInfo?: { signUrl?: string; time?: number; reason?: Partial<StorageNote> }
  /** The document that the server makes of it, as pictures and as a PDF */
  eOrder?: { imageList?: string[]; file?: string }
}

/** A line of an earlier quotation */
export interface QuotedGoods extends QuotationLine, Pick<QuotationRecord, 'project' | 'staff' | 'date'> {
  offersheetId?: string
}

export interface QuotationTemplate {
  id: string
  name?: string
  preview_url?: string
}

/** A line as it is sent: in units and yuan. Only the guide prices of its goods are fen. */
export interface QuotationDraftLine {
  goodsCode: GoodsCodeRow
  name?: string
  number: number
  totalSellPrice: number
  totalInstallPrice: number
}

/** What a new quotation says beside its lines. Days are "YYYY-MM-DD". */
export interface QuotationHead {
  template: Reference | null
  project: Project | null
  elevator: Reference[] | null
  date: string | null
  receiveTime: string | null
  extraContent: string | null
  relevancy: { orderList: StorageCommonRelevancyOrderItem[] }
}

type QuotationDraft = QuotationHead & { goodsCodeList: QuotationDraftLine[]; approval: Approver | null }

/** What the histories are narrowed to */
export interface HistoryScope {
  project?: Project | null
  goodsCode?: GoodsCodeRow | null
}

const path = (action: string) => sheetPath('offersheet', action)
const options = typedCalls(path('init'))

export const offersheet = sheetCalls<QuotationRecord>('offersheet')

/** Answers the company's default template. */
export const init = createAPI<undefined, { template?: QuotationTemplate }>(
  path('init'),
  createAPI.autoConfig.silentSuccess,
)
export const getTemplate = options<KeywordRequest, PagingReply<QuotationTemplate> | QuotationTemplate[]>('template')
export const getElevatorList = options<ElevatorsRequest, PagingReply<ElevatorChoice>>('elevatorList')
export const getOffersheetHistory = options<ListRequest<HistoryScope, SheetFilterName>, PagingReply<QuotationRecord>>(
  'offersheetHistory',
)
export const getOffersheetGoodsCodeHistory = options<
  ListRequest<HistoryScope, SheetFilterName>,
  PagingReply<QuotedGoods>
>('offersheetGoodsCodeHistory')

export const add = createAPI<QuotationDraft, unknown>(path('add'), true)
// In these two the server's "client" is the customer. In its statuses it is the company.
export const customerAgree = decision<{ signature: string; area: object }>('offersheet', 'clientAgree')
export const customerRefuse = decision<StorageNote>('offersheet', 'clientRefuse')
export const addFile = injectAPIData(
  createAPI<{ id: string; __type: string }, unknown>(path('proceed'), 'upload2', true),
  { __type: 'file' },
)
