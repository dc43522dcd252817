import type { MovementKind } from '../../src/api/storage/movement'
import { sum } from '../../src/utils/amounts'
import { StorageInstoreTypes } from '../../src/utils/enums/storage/instore'
import type { Staff } from '../people'
import type { Reference } from '../reference'
import type { Fields } from '../request'
import type { Movement } from '../stock/stock'

/** A stock-in, a stock-out or a delivery. */
export interface Document {
  id: string
  kind: MovementKind
  /** What all of its lines say too */
  head: Fields & { staff: Reference; date: number; inTime: number }
  remark: Fields | null
  /** Of a delivery: its work order */
  relevancy?: Fields
  /** They are the entries of the stock's log. */
  lines: Movement[]
}

export const isWaiting = ({ kind, head }: Document) => kind === 'outstore' && !head.isConfirm && !head.isCancel

export function mayReceive(document: Document, staff: Staff, keepers: Reference[]): boolean {
  return isWaiting(document) && (staff.isManager || keepers.some(({ id }) => id === staff.id))
}

export function mayEdit({ head }: Document, staff: Staff): boolean {
  const isSettled = head.isCancel || head.isConfirm || head.type?.id === StorageInstoreTypes.outstore.id
  return !isSettled && (staff.isManager || head.staff.id === staff.id)
}

export const mayVoid = (document: Document, staff: Staff) =>
  mayEdit(document, staff) && !document.lines.some(({ billId }) => billId)

/** A document as the server answers it. */
export function showDocument({ id, kind, head, remark, relevancy, lines }: Document) {
  const goods = kind === 'instore' ? 'goodsCode' : 'goods'
  return {
    id,
    ...head,
    remark,
    relevancy,
    [`${goods}List`]: lines,
    [`${goods}Count`]: lines.length,
    totalNumber: sum(lines.map(({ number }) => number)),
    totalPrice: sum(lines.map(({ totalPrice }) => totalPrice)),
  }
}
