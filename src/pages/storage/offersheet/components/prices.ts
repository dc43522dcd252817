// The money of a quotation. Guide prices are fen for one unit, the totals of a draft are yuan.
import type { GoodsCodeRow } from '@/api/storage/common'
import type { QuotationDraftLine, QuotationLine } from '@/api/storage/offersheet'
import { multiply, parseStorageNumber, sum, toYuan } from '@/utils/amounts'
import { notEmptyInput } from '@/utils/helpers/common'

export const totalNames = ['totalSellPrice', 'totalInstallPrice'] as const
type Totals = Pick<QuotationDraftLine, (typeof totalNames)[number]>
type GuidePrices = Pick<GoodsCodeRow, 'sellGuidePrice' | 'installGuidePrice'>

/** A missing guide price counts as 0. */
export function guideTotals({ sellGuidePrice, installGuidePrice }: GuidePrices, number: number): Totals {
  return {
    totalSellPrice: multiply(toYuan(sellGuidePrice), number),
    totalInstallPrice: multiply(toYuan(installGuidePrice), number),
  }
}

/** A line while its form is open */
export interface FormLine extends QuotationDraftLine {
  /** The totals that are somebody's word, here or in the quotation that is sent again. They are never sent. */
  typed?: readonly (keyof Totals)[]
}

export const withoutTyped = <Line extends FormLine>({ typed, ...line }: Line) => line

/**
 * After a change of its quantity a line goes back to the guide prices, if it has both and the user may see them.
 * Otherwise what was typed is dear, and only the other totals follow the quantity.
 */
export function repriced<Line extends FormLine>(line: Line, maySeePrices?: boolean): Line {
  const { goodsCode, number, typed = [] } = line
  const guide = guideTotals(goodsCode, number)
  const hasGuides = notEmptyInput(goodsCode.sellGuidePrice) && notEmptyInput(goodsCode.installGuidePrice)
  if (maySeePrices && hasGuides) return { ...line, ...guide, typed: [] }
  return { ...line, ...guide, ...Object.fromEntries(typed.map((name) => [name, line[name]])) }
}

/** A line of the server in units and yuan */
export function draftLineOf({ goodsCode, name, number, totalSellPrice, totalInstallPrice }: QuotationLine) {
  return {
    goodsCode,
    name,
    number: parseStorageNumber(number),
    totalSellPrice: toYuan(totalSellPrice),
    totalInstallPrice: toYuan(totalInstallPrice),
  }
}

export type PricedLine = Totals & { goodsCode?: GuidePrices; number: number }

/** Each `guide` is fen and not rounded line by line, the rest is yuan. */
export function goodsCodeStatistics(lines: readonly PricedLine[]) {
  const part = (guide: keyof GuidePrices, total: keyof Totals) => ({
    guide: sum(lines.map((line) => multiply(line.goodsCode?.[guide], line.number))),
    current: sum(lines.map((line) => line[total])),
  })
  const sell = part('sellGuidePrice', 'totalSellPrice')
  const install = part('installGuidePrice', 'totalInstallPrice')
  return { sell, install, total: sum([sell.current, install.current]) }
}
