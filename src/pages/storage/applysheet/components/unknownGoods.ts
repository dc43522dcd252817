// Goods that the catalogue doesn't know: as they are entered, mapped to goods codes and corrected.

import type { UnknownGoodsMapping } from '@/api/storage/applysheet'
import type { Goods } from '@/api/storage/common'
import type { GoodsCodeLine, RequestLine, UnknownGoods, UnknownGoodsCorrection } from '@/api/storage/sheet'
import { type Keyed, keyed } from '@/features/goods/formLines'
import { noteOf } from '@/features/goods/notes'
import { parseStorageNumber } from '@/utils/amounts'
import { joinNames } from '@/utils/formats'
import { copyOf } from '@/utils/helpers/holes'

/** A new line, or a copy of one, with every part that its dialog edits. */
export function makeUnknownGoodsCodeLine(line: Keyed<RequestLine> = keyed({ number: 1 })) {
  const { unknown, remark } = copyOf(line)
  return { ...line, unknown: { info: { imageList: [], ...unknown?.info } }, remark: noteOf(remark) }
}

export function isDescribed({ unknown, remark }: RequestLine): boolean {
  const { name, specification, imageList } = unknown?.info ?? {}
  return Boolean(name || specification || imageList?.length || remark?.content)
}

/** What the requester has asked for, in units. A mapping changes the line's own quantity. */
export function requestedNumber({ unknown, number }: GoodsCodeLine): number {
  return parseStorageNumber(unknown?.history?.[0]?.from?.number ?? number)
}

export interface UnknownGoodsCodeFormItem {
  info?: UnknownGoods
  goodsCode?: Goods
  requestNumber: number
  /** How many of the goods code stand for what was asked */
  number: number
}

/** One for each line, for the server tells them by their places. Goods of the catalogue need none. */
export function formItemsOf(lines: readonly GoodsCodeLine[] = []): (UnknownGoodsCodeFormItem | null)[] {
  return lines.map((line) => {
    if (!line.unknown) return null
    const { unknown, goodsCode, number } = line
    return { info: unknown.info, goodsCode, requestNumber: requestedNumber(line), number: parseStorageNumber(number) }
  })
}

export function mappingOf(item: UnknownGoodsCodeFormItem | null): UnknownGoodsMapping {
  if (!item) return null
  return item.goodsCode ? { goodsCode: item.goodsCode.id, number: item.number } : {}
}

/** Names the first two. */
export function correctedBy(history: readonly UnknownGoodsCorrection[]): string {
  const people = history
    .map(({ staff }) => staff ?? null)
    .filter((person, place, all) => all.findIndex((other) => other?.id === person?.id) === place)
  return `由${joinNames(people.slice(0, 2), '、')}${people.length > 2 ? '等人' : ''}修正过`
}
