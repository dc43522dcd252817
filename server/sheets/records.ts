// What is stored of requisitions, procurement requests and quotations. Quantities are tenths, money is fen.
import type { SheetKind } from '../../src/api/storage/relevancy'
import { StorageApplysheetStatus } from '../../src/utils/enums/storage/applysheet'
import { StorageOffersheetStatus } from '../../src/utils/enums/storage/offersheet'
import type { Reference } from '../reference'
import type { Fields } from '../request'
import type { Goods } from '../stock/catalogue'
import type { Flow } from './flows'

export interface Line {
  id: string
  /** None while the goods of a requisition are unknown */
  goodsCode: Goods | null
  number: number
  unknown?: { info: Fields; history: Fields[] }
  price?: number
  remark?: Fields | null
  relevancy?: Fields
  // Of quotations only
  name?: string
  sellPrice?: number
  installPrice?: number
  totalSellPrice?: number
  totalInstallPrice?: number
  totalPrice?: number
}

export interface Sheet extends Fields {
  id: string
  kind: SheetKind
  staff: Reference
  inTime: number
  status: Reference
  goodsCodeList: Line[]
  approval: Flow
  send: Flow
  project?: (Reference & { source: string }) | null
}

const { pending, clientAgreed, clientRefused, canceled } = StorageOffersheetStatus

/** What the company's own decisions are called on a sheet of this kind. */
export function statusesOf(kind: SheetKind): Record<'pending' | 'agreed' | 'refused' | 'canceled', Reference> {
  if (kind !== 'offersheet') return StorageApplysheetStatus
  return { pending, agreed: clientAgreed, refused: clientRefused, canceled }
}
