// The server answers the links of a line in one shape, the pickers and forms hold them in another.
import type { AnsweredRelevancy, AnsweredSheetLink, Relevancy } from '@/api/storage/movement'
import type { SheetKind, SheetReference, StorageCommonRelevancySheetItem } from '@/api/storage/relevancy'
import { parseStorageNumber } from '@/utils/amounts'

type Reader = (link: AnsweredSheetLink) => StorageCommonRelevancySheetItem

function sheetOf(kind: SheetKind, link: AnsweredSheetLink): SheetReference {
  const { staff, goodsCode, number } = link
  return { id: link[`${kind}Id`] ?? '', staff, goodsCode, number: parseStorageNumber(number) }
}

export const formatStorageCommonRelevancyApplysheetItemFromRemote: Reader = (link) => ({
  id: link.id,
  applysheet: sheetOf('applysheet', link),
  inTime: link.inTime,
  number: parseStorageNumber(link.outstore?.number),
})

export const formatStorageCommonRelevancyProcurementsheetItemFromRemote: Reader = (link) => ({
  id: link.id,
  procurementsheet: sheetOf('procurementsheet', link),
  inTime: link.inTime,
  number: parseStorageNumber(link.instore?.number),
})

export const formatStorageCommonRelevancyOffersheetItemFromRemote: Reader = (link) => ({
  id: link.id,
  offersheet: { ...sheetOf('offersheet', link), project: link.project, name: link.name, date: link.date },
  inTime: link.inTime,
  number: parseStorageNumber(link.outstore?.number),
})

export function formatStorageCommonRelevancy(relevancy?: AnsweredRelevancy | null): Relevancy | null {
  if (!relevancy) return null
  const { applysheetInfo, procurementsheetInfo, offersheetInfo, orderList, projectList } = relevancy
  const read = (info: AnsweredRelevancy['applysheetInfo'], reader: Reader) =>
    info && { ...info, list: (info.list ?? []).map(reader) }
  return {
    applysheetInfo: read(applysheetInfo, formatStorageCommonRelevancyApplysheetItemFromRemote),
    procurementsheetInfo: read(procurementsheetInfo, formatStorageCommonRelevancyProcurementsheetItemFromRemote),
    offersheetInfo: read(offersheetInfo, formatStorageCommonRelevancyOffersheetItemFromRemote),
    orderList,
    projectList,
  }
}
