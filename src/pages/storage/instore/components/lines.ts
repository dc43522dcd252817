/*
 * Makes the draft lines of an instore, from newly picked goods or from a stored line, and groups
 * lines by supplier. A stored line has its quantity and prices converted to units and yuan first,
 * because `reconciled` compares them in those.
 */
import type { Reference } from '@/api/createAPI'
import type { Goods } from '@/api/storage/common'
import type { InstoreLine, InstoreLineDraft } from '@/api/storage/instore'
import { heldLinks } from '@/features/movements/links/heldLinks'
import { storedNotes } from '@/features/relevancy/formatRelevancy'
import { parseStorageNumber, parseStoragePriceNumber } from '@/utils/amounts'
import { partOf } from '@/utils/helpers/holes'
import { reconciled } from './prices'

export const removalQuestion = '确定要移除这个待入库的物料吗？'

export function newLine(goodsCode: Goods, number: number): InstoreLineDraft {
  const blanks = { price: null, totalPrice: null, supplier: null, paymentType: null, storeShelf: null, remark: null }
  return { goodsCode, number, ...blanks, relevancy: heldLinks('instore') }
}

/**
 * `||` and not `??`, so that a price of 0 also reads as no price.
 */
const yuanOrNull = (fen?: number) => parseStoragePriceNumber(fen) || null

export function storedLine(line: InstoreLine): InstoreLineDraft {
  const { supplier = null, paymentType = null, storeShelf = null } = line
  const number = parseStorageNumber(line.number)
  const prices = reconciled({ number, price: yuanOrNull(line.price), totalPrice: yuanOrNull(line.totalPrice) })
  return {
    ...partOf(line, 'id', 'goodsCode'),
    ...storedNotes(line),
    number,
    ...prices,
    supplier,
    paymentType,
    storeShelf,
  }
}

/** In the order in which the suppliers first appear. The lines without one come last. */
export function groupBySupplier(lines: readonly InstoreLine[] = []): { supplier?: Reference; lines: InstoreLine[] }[] {
  // Lines without a supplier id add nothing here, and the set keeps the ids in the order of their
  // first appearance.
  const ids = new Set(lines.flatMap(({ supplier }) => supplier?.id || []))
  // The closing `undefined` collects the lines without a supplier, after all the others.
  return [...ids, undefined].flatMap((id) => {
    // An empty id counts as none, or such a line would be in no group and get lost.
    const own = lines.filter(({ supplier }) => (supplier?.id || undefined) === id)
    // The last group is left out when each line has a supplier.
    return own[0] ? [{ supplier: id ? own[0].supplier : undefined, lines: own }] : []
  })
}
