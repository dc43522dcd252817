// The shelves that the goods of a line are taken from.
import type { GoodsLine, GoodsLineDraft, PickedOrTyped, SourceDraft } from '@/api/storage/movement'
import { parseStorageNumber, sum } from '@/utils/amounts'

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
