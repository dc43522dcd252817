// How the lines of a stock-out are made: from a stored document, from the cart, and from the lines of sheets.
import type { Goods, StockRow } from '@/api/storage/common'
import type { GoodsLine, SourceDraft } from '@/api/storage/movement'
import type { OutstoreLineDraft } from '@/api/storage/outstore'
import type { SheetKind } from '@/api/storage/relevancy'
import { type Keyed, keyed } from '@/features/goods/formLines'
import { goodsIn, storedSource, totalOf } from '@/features/movements/form/sources'
import { storedNotes } from '@/features/relevancy/formatRelevancy'
import type { SheetChoice } from '@/features/relevancy/sheetLinks'
import { parseStorageNumber } from '@/utils/amounts'
import { shelfName } from '@/utils/enums/storage/goods'
import { partOf } from '@/utils/helpers/holes'

export type Line = Keyed<OutstoreLineDraft>
export type Cart = readonly { number: number; renderData: { id: string; submit: { goodsCode: Goods | null } } }[]

export function storedLine(line: GoodsLine): OutstoreLineDraft {
  const { toStoreShelf } = line
  return {
    ...partOf(line, 'id', 'goodsCode'),
    ...storedNotes(line),
    source: storedSource(line, shelfName),
    toStoreShelf: typeof toStoreShelf === 'object' && toStoreShelf.id ? toStoreShelf : null,
  }
}

const shelvesOf = (goodsId: string, stock: readonly StockRow[]) =>
  stock.filter(({ goodsCode }) => goodsCode?.id === goodsId)

function sourceRow({ id, number, storeShelf }: StockRow, picked = 0): SourceDraft {
  const maximum = parseStorageNumber(number)
  return { id, number: Math.min(picked, maximum), maximum, storeShelf: shelfName(storeShelf) }
}

/**
 * The lines follow from the cart. `before` are those that the picker began with: what was entered on them outlasts that
 * the goods are taken from one shelf and then from another. Imported lines that have no quantity yet are in no cart, and
 * stay at the end.
 */
export function linesFromCart(before: readonly Line[], cart: Cart, stock: readonly StockRow[]): Line[] {
  const picked = new Map(cart.map(({ renderData, number }) => [renderData.id, number]))
  const taken = goodsIn(cart).flatMap((goodsCode) => {
    const source = shelvesOf(goodsCode.id, stock).map((row) => sourceRow(row, picked.get(row.id)))
    if (source.length === 0) return []
    const line = { id: goodsCode.id, goodsCode, source }
    return [{ ...keyed(line), ...before.find(({ id }) => id === line.id), ...line }]
  })
  const idle = before.filter(({ id, source }) => totalOf(source) === 0 && !taken.some((line) => line.id === id))
  return [...taken, ...idle]
}

/** The lines that the form had before the picker opened, then one for each marked goods code, with nothing taken yet. */
export function linesFromSheets(
  before: readonly Line[],
  kind: SheetKind,
  { disabledGoodsCode, selected }: SheetChoice,
  stock: readonly StockRow[],
): Line[] {
  const imported = selected.flatMap(({ id, list }) => {
    const shelves = shelvesOf(id, stock)
    if (!shelves[0]) return []
    const source = shelves.map((row) => sourceRow(row))
    return [keyed({ id, goodsCode: shelves[0].goodsCode, relevancy: { [`${kind}Info`]: { list } }, source })]
  })
  return [...before.filter(({ id }) => disabledGoodsCode.includes(id)), ...imported]
}
