/*
 * Turns the goods on a shelf into rows for a list, and into the arguments of the dialog that moves
 * them. Each row carries its own `move`, so opening the dialog needs no second look at the
 * server's line.
 */
import type { KeptStore, ShelfGoodsLine } from '@/api/storage/storeShelfGoods'
import type { ShelfMoveRequest } from '@/api/storage/storeStatistics'
import { stockRow, thumbnailOf } from '@/features/goods/goodsRows'
import { parseStorageNumber } from '@/utils/amounts'
import { shelfName } from '@/utils/enums/storage/goods'

/** The goods on one shelf, as the dialog that moves them is opened */
export interface ShelfMoveArgs extends Omit<ShelfMoveRequest, 'number' | 'shelfTo' | 'goodsId' | 'goodsCode'> {
  goods?: ShelfGoodsLine['goodsCode']
}

/**
 * Both quantities are converted from the stored form here, so the dialog gets units. A line
 * without a goods code still gives arguments, with `goods` and `unit` undefined.
 */
export function shelfMoveArgs(line: ShelfGoodsLine): ShelfMoveArgs {
  const { id, goodsCode, storeShelf, number, totalNumber } = line
  return {
    goods: goodsCode,
    shelfGoodsId: id,
    storeShelf,
    storeShelfName: shelfName(storeShelf),
    storeShelfNumber: parseStorageNumber(number),
    totalNumber: parseStorageNumber(totalNumber),
    unit: goodsCode?.unit,
    thumbnail: thumbnailOf(goodsCode?.imageList),
  }
}

export const shelfRow = (line: ShelfGoodsLine) => ({ ...stockRow(line), move: shelfMoveArgs(line) })
/**
 * Derived from the function, so the type follows any change to the row.
 */
export type ShelfStockRow = ReturnType<typeof shelfRow>

export interface ShelfSearchConfig {
  title?: string
  store: KeptStore
  columnsConfig: typeof shelfRow
  initialOpenFilter?: boolean
}
