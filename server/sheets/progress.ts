// How far goods have moved for a sheet is not stored: it follows from the stock's log. A movement serves the lines that
// it names in its `details` as `served: [{ id, number }]`, in tenths, until it is cancelled.
import type { SheetKind } from '../../src/api/storage/relevancy'
import { sum } from '../../src/utils/amounts'
import { StorageApplysheetOutstoreStatus } from '../../src/utils/enums/storage/applysheet'
import { StorageOffersheetDeliveryStatus } from '../../src/utils/enums/storage/offersheet'
import { StorageProcurementsheetInstoreStatus } from '../../src/utils/enums/storage/procurementsheet'
import type { Company } from '../company'
import { stockOf } from '../stock/stock'
import type { Line, Sheet } from './records'

const statuses = {
  outstore: StorageApplysheetOutstoreStatus,
  instore: StorageProcurementsheetInstoreStatus,
  delivery: StorageOffersheetDeliveryStatus,
}
type Way = keyof typeof statuses

/** The movements that serve each kind of sheet, and what its log calls their quantity */
const ways: Record<SheetKind, [way: Way, quantity: string][]> = {
  applysheet: [['outstore', 'applysheetOutstoreNumber']],
  procurementsheet: [['instore', 'procurementsheetInstoreNumber']],
  offersheet: [
    ['outstore', 'offersheetOutstoreNumber'],
    ['delivery', 'offersheetDeliveryNumber'],
  ],
}

function servicesOf(company: Company, line: Line, way: Way) {
  return stockOf(company).movements.rows.flatMap((movement) => {
    const served: { id: string; number: number }[] = movement.served ?? []
    const part = movement.kind === way && !movement.isCancel && served.find(({ id }) => id === line.id)
    return part ? [{ movement, number: part.number }] : []
  })
}

function statusOf(company: Company, lines: Line[], way: Way) {
  const moved = lines.map((line) => sum(servicesOf(company, line, way).map(({ number }) => number)))
  if (!moved.some(Boolean)) return statuses[way].none
  return lines.every(({ number }, place) => moved[place]! >= number) ? statuses[way].done : statuses[way].progress
}

/** Whether the last of its movements has begun, after which a sheet can't be voided. */
export function isServed(company: Company, { kind, goodsCodeList }: Sheet): boolean {
  const [way] = ways[kind].at(-1)!
  return statusOf(company, goodsCodeList, way) !== statuses[way].none
}

/** A sheet as the server answers it. */
export function showSheet(company: Company, sheet: Sheet) {
  const byWay = (progress: (way: Way, quantity: string) => object) =>
    Object.fromEntries(ways[sheet.kind].map(([way, quantity]) => [way, progress(way, quantity)]))

  const progressOf = (line: Line) =>
    byWay((way, quantity) => ({
      status: statusOf(company, [line], way),
      log: servicesOf(company, line, way).map(({ movement, number }) => {
        const { id, from, to, staff, buyStaff, goodsCode, date } = movement
        return { id, from, to, staff, buyStaff, goodsCode, date, [quantity]: number }
      }),
    }))

  return {
    ...sheet,
    ...byWay((way) => ({ status: statusOf(company, sheet.goodsCodeList, way) })),
    totalNumber: sum(sheet.goodsCodeList.map(({ number }) => number)),
    goodsCodeList: sheet.goodsCodeList.map((line) => ({
      ...line,
      relevancy: { ...line.relevancy, ...progressOf(line) },
    })),
  }
}
