// What the row of a linked sheet line says. That depends on the document that links it, and on whether that is being written.

import type { Goods } from '@/api/storage/common'
import type { MovementKind } from '@/api/storage/movement'
import type { SheetKind, SheetReference, StorageCommonRelevancySheetItem } from '@/api/storage/relevancy'
import { quotedName } from '@/features/sheets/quotedLines'
import { day, nameOf } from '@/utils/formats'

/** The sheets whose lines each kind of document can serve */
export const servedSheets: Record<MovementKind, readonly SheetKind[]> = {
  instore: ['procurementsheet'],
  outstore: ['applysheet', 'offersheet'],
  delivery: ['offersheet'],
}

interface LinkWording {
  title: string
  date?: string
  goods?: Omit<Goods, 'id'>
  lines: string[]
  /** What the document takes from the line */
  marked?: string
}

function ofDelivery(sheet: SheetReference, isWritten: boolean): LinkWording {
  const project = nameOf(sheet.project)
  return {
    title: `报价物料 - ${quotedName(sheet)}`,
    lines: isWritten
      ? [`项目名称：${project}`, `报价人：${nameOf(sheet.staff)}`]
      : [`报价项目：${project}`, `报价时间：${day(sheet.date)}`],
  }
}

export function wordingOf(
  link: StorageCommonRelevancySheetItem,
  { kind, sheetKind, isWritten }: { kind: MovementKind; sheetKind: SheetKind; isWritten: boolean },
): LinkWording {
  const sheet = link[sheetKind] ?? { id: '' }
  if (kind === 'delivery') return ofDelivery(sheet, isWritten)

  const goods = { ...sheet.goodsCode, code: undefined }
  const marked = `${kind === 'instore' ? '本次标记入库：' : '本次标记出库：'}${link.number}`
  if (sheetKind === 'offersheet') {
    return {
      title: `[报价单]${nameOf(sheet.project)}`,
      date: day(sheet.date),
      goods: { ...goods, name: quotedName(sheet) },
      lines: [`报价数量：${sheet.number ?? 0}`],
      marked,
    }
  }

  const title = `${sheetKind === 'applysheet' ? '[申请单]' : '[采购单]'}${nameOf(sheet.staff)}`
  const date = day(link.inTime)
  const body = { goods, lines: [`申请数量：${sheet.number ?? 0}`], marked }
  return kind === 'instore' && !isWritten && date ? { title: `${title}（${date}）`, ...body } : { title, date, ...body }
}
