// How the lines of a quotation are worded, wherever they are shown.
import type { SheetLine } from '@/api/storage/relevancy'
import { parseStoragePrice, priceMask, sum } from '@/utils/amounts'
import { inUnits } from '../goods/goodsRows'

type QuotedLine = Pick<SheetLine, 'name' | 'goodsCode' | 'number' | 'sellPrice' | 'installPrice' | 'totalPrice'>

/** What the customer reads, or else what the catalogue calls the goods */
export const quotedName = ({ name, goodsCode }: QuotedLine) => name || `[物料原名]${goodsCode?.name ?? ''}`

/** 12.50 元 */
export const listedPrice = (fen?: number, maySee?: boolean) => (maySee ? `${parseStoragePrice(fen)} 元` : priceMask)

/** 2 个 x 12.50 元 = 25.0 元 */
export function calculation(line: QuotedLine, maySeePrices?: boolean): string {
  const price = listedPrice(sum([line.sellPrice, line.installPrice]), maySeePrices)
  return `${inUnits(line.number, line.goodsCode)} x ${price} = ${listedPrice(line.totalPrice, maySeePrices)}`
}
