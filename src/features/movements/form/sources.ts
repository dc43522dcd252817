// The shelves that the goods of a line are taken from.
import type { Goods } from '@/api/storage/common'
import type { GoodsLine, GoodsLineDraft, PickedOrTyped, SourceDraft } from '@/api/storage/movement'
import { withUnit } from '@/features/goods/goodsRows'
import { parseStorageNumber, sum } from '@/utils/amounts'
import { goodsLabel } from '../goodsTexts'

export const totalOf = (source: readonly SourceDraft[]) => sum(source.map(({ number }) => number))

/** Of a stored line, in units and with the shelves as texts */
export function storedSource({ source = [] }: GoodsLine, nameShelf: (shelf?: PickedOrTyped) => string): SourceDraft[] {
  return source.map((row) => ({
    ...row,
    number: parseStorageNumber(row.number),
    storeShelf: nameShelf(row.storeShelf),
  }))
}

/** Shelves from which nothing is taken are not sent. */
export function withoutIdleShelves<Line extends GoodsLineDraft>(line: Line): Line {
  return { ...line, source: line.source.filter(({ number }) => number > 0) }
}

/** What the picker of a store's stock replies: by its shelves, each of which names its goods */
type PickedStock = readonly { number: number; renderData: { submit: { goodsCode: Goods | null } } }[]

/** Each goods code once, in the order of picking */
export function goodsIn(cart: PickedStock): Goods[] {
  const all = cart.flatMap(({ renderData }) => renderData.submit.goodsCode ?? [])
  return [...new Map(all.map((goods) => [goods.id, goods])).values()]
}

/** What the lines made of a cart hold less than that, for a colleague was faster. In words, one for each goods code. */
export function shortagesOf(cart: PickedStock, lines: readonly GoodsLineDraft[]): string[] {
  return goodsIn(cart).flatMap((goods) => {
    const { id, unit } = goods
    const own = lines.filter(({ goodsCode }) => goodsCode?.id === id)
    const picked = sum(
      cart.filter(({ renderData }) => renderData.submit.goodsCode?.id === id).map(({ number }) => number),
    )
    const held = sum(own.map(({ source }) => totalOf(source)))
    if (held >= picked) return []
    const outcome = own.length > 0 ? `库存不足，已由 ${picked} 改为 ${withUnit(held, unit)}` : '已无库存'
    return [`${goodsLabel(goods)}：${outcome}`]
  })
}
