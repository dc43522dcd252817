import type { Goods, StockRow } from '@/api/storage/common'
import type { DeliveryLineDraft } from '@/api/storage/delivery'
import type { GoodsLine } from '@/api/storage/movement'
import { type Keyed, keyed, lineGoods } from '@/features/goods/formLines'
import { storedSource } from '@/features/movements/form/sources'
import { storedNotes } from '@/features/relevancy/formatRelevancy'
import { shelfName } from '@/utils/enums/storage/goods'
import { nameOf } from '@/utils/formats'
import { partOf } from '@/utils/helpers/holes'

export type Line = Keyed<DeliveryLineDraft>

export function storedLine(line: GoodsLine): DeliveryLineDraft {
  return {
    ...partOf(line, 'id', 'goodsCode', 'billId', 'offersheetId'),
    ...storedNotes(line),
    source: storedSource(line, nameOf),
  }
}

/** What the cart carries of a stock row */
export function pickedStock({ id, goodsCode, storeShelf }: StockRow) {
  const goods: Goods | null = goodsCode ? { ...lineGoods(goodsCode), code: goodsCode.code } : null
  return { id, goodsCode: goods, storeShelf: shelfName(storeShelf) }
}

export type Cart = readonly {
  number: number
  renderData: { id: string; number: number; submit: ReturnType<typeof pickedStock> }
}[]

/** One line for each picked shelf. A shelf that had a line keeps its name, and all that was entered on it. */
export function linesFromCart(before: readonly Line[], cart: Cart): Line[] {
  return cart.flatMap(({ number, renderData: { id, number: stock, submit } }) => {
    const { goodsCode } = submit
    if (!goodsCode || stock <= 0) return []
    const earlier = before.find(({ source }) => source[0]?.id === id)
    const storeShelf = earlier?.source[0]?.storeShelf ?? submit.storeShelf
    const source = [{ id, number: Math.min(number, stock), maximum: stock, storeShelf }]
    const line = { id: goodsCode.id, number: stock, goodsCode, source }
    return [earlier ? { ...earlier, ...line } : keyed(line)]
  })
}

/** A bill has taken it without a quotation: where the delivery went can't be changed any more. */
export const isBilledUnquoted = ({ billId, offersheetId }: DeliveryLineDraft) => Boolean(billId && !offersheetId)

export const isUnlinked = ({ relevancy }: DeliveryLineDraft) => !relevancy?.offersheetInfo?.list.length
