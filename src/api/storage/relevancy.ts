// Relevancy: the links of storage documents to projects, work orders and the lines of other documents.
import type { ListRequest, PagingReply, Reference } from '../createAPI'
import { type Goods, type KeywordRequest, type MoneyInFen, type QuantityInTenths, typedCalls } from './common'

export type ProjectSource = 'plot' | 'project' | 'custom'
export type OrderSource = 'repair' | 'maintain'

/** A plot has a `wygroup`, a sales or installation project a `client`, a custom one a `remark`. */
export interface ProjectRow {
  id: string
  name?: string
  wygroup?: Reference
  client?: Reference
  remark?: string
}

export interface StorageCommonRelevancyProjectItem {
  id: string
  source?: ProjectSource
  str: string
  /** Of a plot */
  wygroup?: Reference
  /** Of a custom project it is a text. */
  customer?: Reference | string
}

/** What a link takes from a work order. */
export interface LinkableOrder {
  id: string
  orderid?: string | number
  elevator?: { id?: string; plot?: Partial<Reference>; wygroup?: Partial<Reference>; info?: { position?: string } }
  clientgroup?: { staff?: { name?: string }[] }
  startTime?: number
  endTime?: number
}

export interface StorageCommonRelevancyOrderItem {
  id: string
  orderid?: string | number
  source?: OrderSource
  wygroup?: Partial<Reference>
  plot?: Partial<Reference>
  staff?: { name?: string }[]
  elevator?: { id?: string; info?: { position?: string } }
  startTime?: number
  endTime?: number
}

export interface SheetLine {
  id: string
  /** Missing where a requisition asks for goods that the catalogue doesn't know */
  goodsCode?: Goods
  number?: QuantityInTenths
  /** The stock of these goods in the store that was asked about */
  storeNumber?: QuantityInTenths
  // Of quotations only
  name?: string
  sellPrice?: MoneyInFen
  installPrice?: MoneyInFen
  totalPrice?: MoneyInFen
  relevancy?: { delivery?: { log?: { goodsCode?: { id: string } }[] } }
}

/** A requisition, procurement request or quotation, as the pickers of their lines list it. */
export interface SheetRow {
  id: string
  staff?: Reference
  goodsCodeList?: SheetLine[]
  totalNumber?: QuantityInTenths
  inTime?: number
  remark?: { content?: string }
  outstore?: { status?: { id: string } }
  instore?: { status?: { id: string } }
  // Of quotations only
  project?: StorageCommonRelevancyProjectItem
  date?: number
  totalPrice?: MoneyInFen
}

/** The sheet of a linked line, with what that line says. */
export interface SheetReference {
  id: string
  staff?: Reference
  /** The line's own quantity, in units */
  number?: number
  goodsCode?: Goods
  inTime?: number
  // Of quotations only
  name?: string
  project?: StorageCommonRelevancyProjectItem
  date?: number
}

export type SheetKind = 'applysheet' | 'procurementsheet' | 'offersheet'

/** A link to the line of a sheet, whose reference stands under the name of its kind. */
export interface StorageCommonRelevancySheetItem extends Partial<Record<SheetKind, SheetReference>> {
  /** Of the line */
  id: string
  /** What the document takes from the line, in units */
  number: number
  /** Only links of a saved document have it. */
  inTime?: number
}

export type ProjectRequest = ListRequest<{ keywords: string; _source: ProjectSource }>

export type ElevatorsRequest = KeywordRequest & { project: StorageCommonRelevancyProjectItem }

export type RelevancyLists = ReturnType<typeof relevancyLists>

/** The lists of the link pickers, which each kind of document has at its own `init`. */
export function relevancyLists(initPath: string) {
  const init = typedCalls(initPath)
  return {
    getPlotList: init<ProjectRequest, PagingReply<ProjectRow>>('plotList'),
    getV5ProjectList: init<ProjectRequest, PagingReply<ProjectRow>>('v5ProjectList'),
    getCustomProjectList: init<ProjectRequest, PagingReply<ProjectRow>>('customProjectList'),
    getRepairOrderList: init<KeywordRequest, PagingReply<LinkableOrder>>('repairOrderList'),
    getMaintainOrderList: init<KeywordRequest, PagingReply<LinkableOrder>>('maintainOrderList'),
  }
}
