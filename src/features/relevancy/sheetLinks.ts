import type { APICall, PagingReply } from '@/api/createAPI'
import type { KeywordRequest } from '@/api/storage/common'
import type { SheetKind, SheetRow, StorageCommonRelevancySheetItem } from '@/api/storage/relevancy'
import { openPage } from '@/utils/helpers/openPage'

export interface SheetPickerConfig {
  api: APICall<KeywordRequest, PagingReply<SheetRow>>
  /** Reads the listed records, where they are not the usual sheets. */
  columnsConfig?(record: SheetRow): SheetRow
  /** The goods codes that the opener's document has already. Their lines can't be linked. */
  disabledGoodsCode?: readonly string[]
  selected?: readonly StorageCommonRelevancySheetItem[]
  /** Lines can be linked whatever the stock. */
  ignoreStorage?: boolean
  /** Of quotations: lines take a quantity. Otherwise a tap picks one. */
  multiple?: boolean
  /** Of quotations: the goods of the opener's line. A line that was delivered as other goods can't be picked. */
  formGoods?: { id: string } | null
}

export interface SheetChoice {
  disabledGoodsCode: string[]
  /** The links by the id of their goods code */
  selected: { id: string; list: StorageCommonRelevancySheetItem[] }[]
}

export interface SheetPickerOpening {
  hears: { initialize: SheetPickerConfig }
  replies: { select: SheetChoice }
}

const pickers = {
  applysheet: 'pages/storage/common/relevancyApplysheetSelect',
  procurementsheet: 'pages/storage/common/relevancyProcurementsheetSelect',
  offersheet: 'pages/storage/common/relevancyOffersheetSelect',
} as const

/** Lets the user link lines of sheets. Each reply is the whole choice. */
export function pickSheetLines(kind: SheetKind, data: SheetPickerConfig, select: (choice: SheetChoice) => void): void {
  openPage(pickers[kind], {}, { events: { select }, emits: [{ name: 'initialize', data }] })
}

export const linksOf = ({ selected }: SheetChoice) => selected.flatMap(({ list }) => list)

export function openSheet(kind: SheetKind, id: string): void {
  openPage(`pages/storage/${kind}/info`, { id })
}
