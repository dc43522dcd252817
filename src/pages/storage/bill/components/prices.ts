// The prices that people put on the lines of a bill. They are yuan, for the whole quantity.
import type { LinePrices, StorageBillGoodsLine } from '@/api/storage/bill'
import { type Amount, multiply, parseStorageNumber, parseStoragePrice, sum } from '@/utils/amounts'
import { digit2Price } from '@/utils/helpers/number'

export const incompletePrices = '请将物料价格填写完整'

/** 0 is a price. */
export const isPriced = ({ totalSellPrice, totalInstallPrice }: LinePrices) =>
  Number.isFinite(totalSellPrice) && Number.isFinite(totalInstallPrice)

/** Both prices of all these lines, as it is shown. What is not typed yet counts as 0. */
export function sumPrice(lines: readonly LinePrices[]): string {
  return digit2Price(sum(lines.flatMap((line) => [line.totalSellPrice, line.totalInstallPrice])), 2, true)
}

/** None for a text that is no number, such as the mask of a hidden price */
function yuanOrNull(fen: Amount): number | null {
  const text = parseStoragePrice(fen)
  return text && Number.isFinite(Number(text)) ? Number(text) : null
}

export function pricesOf({ money }: StorageBillGoodsLine): LinePrices {
  return { totalSellPrice: yuanOrNull(money?.totalSellPrice), totalInstallPrice: yuanOrNull(money?.totalInstallPrice) }
}

/** A guide price of one unit times the quantity, as it is shown. A mask stays a mask. */
export function guideTotal(fen: Amount, tenths: Amount): string {
  const price = yuanOrNull(fen)
  return price === null ? parseStoragePrice(fen) : String(multiply(price, parseStorageNumber(tenths)))
}
