// The server answers the links of a line in one shape, the pickers and forms hold them in another.
import type { AnsweredRelevancy, AnsweredSheetLink, LineDraft, MovementLine, Relevancy } from '@/api/storage/movement'
import type { SheetKind, SheetReference, StorageCommonRelevancySheetItem } from '@/api/storage/relevancy'
import { parseStorageNumber } from '@/utils/amounts'
import { partOf } from '@/utils/helpers/holes'

type Reader = (link: AnsweredSheetLink) => StorageCommonRelevancySheetItem

/**
 * `kind` selects the field that holds the sheet's own id: 'applysheet' reads `applysheetId`. The
 * link's `id` is a different one and must not be used here. A missing sheet id becomes an empty
 * string.
 */
function sheetOf(kind: SheetKind, link: AnsweredSheetLink): SheetReference {
  return {
    ...partOf(link, 'staff', 'goodsCode'),
    id: link[`${kind}Id`] ?? '',
    number: parseStorageNumber(link.number),
  }
}

/**
 * Two numbers are kept apart: the sheet's comes from the link itself, the outer one from the
 * delivery linked to it. Purchases take the outer one from `instore` instead.
 */
export const formatStorageCommonRelevancyApplysheetItemFromRemote: Reader = (link) => ({
  ...partOf(link, 'id', 'inTime'),
  applysheet: sheetOf('applysheet', link),
  number: parseStorageNumber(link.outstore?.number),
})

export const formatStorageCommonRelevancyProcurementsheetItemFromRemote: Reader = (link) => ({
  ...partOf(link, 'id', 'inTime'),
  procurementsheet: sheetOf('procurementsheet', link),
  number: parseStorageNumber(link.instore?.number),
})

export const formatStorageCommonRelevancyOffersheetItemFromRemote: Reader = (link) => ({
  ...partOf(link, 'id', 'inTime'),
  offersheet: { ...sheetOf('offersheet', link), ...partOf(link, 'project', 'name', 'date') },
  number: parseStorageNumber(link.outstore?.number),
})

export function formatStorageCommonRelevancy(relevancy?: AnsweredRelevancy | null): Relevancy | null {
  if (!relevancy) return null
  const { applysheetInfo, procurementsheetInfo, offersheetInfo } = relevancy
  // An absent info stays as it is, null or undefined, while a present info without a list gets an
  // empty one.
  const read = (info: AnsweredRelevancy['applysheetInfo'], reader: Reader) =>
    info && { ...info, list: (info.list ?? []).map(reader) }
  // The spread comes first so that the order and project lists pass through unchanged and only the
  // three sheet infos are replaced.
  return {
    ...relevancy,
    applysheetInfo: read(applysheetInfo, formatStorageCommonRelevancyApplysheetItemFromRemote),
    procurementsheetInfo: read(procurementsheetInfo, formatStorageCommonRelevancyProcurementsheetItemFromRemote),
    offersheetInfo: read(offersheetInfo, formatStorageCommonRelevancyOffersheetItemFromRemote),
  }
}

/** What a form holds of a stored line beside its goods: null where the answer says nothing of it. */
export function storedNotes(line: Pick<MovementLine, 'remark' | 'relevancy'>): Pick<LineDraft, 'remark' | 'relevancy'> {
  // The null goes before `partOf`, so it remains only where the line brings no links of its own.
  const links = { relevancy: null, ...partOf(line, 'relevancy') }
  // The converted `relevancy` must come last, or the raw links would overwrite it.
  return {
    remark: null,
    ...partOf(line, 'remark'),
    ...links,
    relevancy: links.relevancy && formatStorageCommonRelevancy(links.relevancy),
  }
}
