/*
 * Writes the cost, the count of goods, the value and the quantity of a stock as labelled texts.
 * `totalOf` first joins the company's and the staff's stock into one, and `figuresOf` then
 * converts and masks the result.
 */
import type { MoneyInFen } from '@/api/storage/common'
import type { StockFigures, StockSummary } from '@/api/storage/storeStatistics'
import type { PriceRights } from '@/features/goods/priceRights'
import { parseStorageNumber, parseStoragePrice, sum } from '@/utils/amounts'

export interface Figure {
  label: string
  text: string
  isAlert?: boolean
}

/**
 * The masks replace `***`, separately for cost and value.
 */
interface Wording {
  costMask?: string
  valueMask?: string
  /** Follows the total quantity. */
  numberSuffix?: string
}

const shortMask = '***'

/**
 * A missing price reads as 0, but a missing right hides the amount.
 */
export function worthText(fen: MoneyInFen | undefined, maySee: boolean | undefined): string {
  return maySee ? `￥${parseStoragePrice(fen ?? 0)}` : shortMask
}

/** The four figures of a stock. Until it is known they are blank, and then what is missing is 0. */
export function figuresOf(stock: StockFigures | undefined, rights: PriceRights, wording: Wording = {}): Figure[] {
  const { costMask = shortMask, valueMask = shortMask, numberSuffix = '' } = wording
  // The right is passed as true because the callers below have checked it already, which lets each
  // use its own mask.
  const worth = (fen?: MoneyInFen) => (stock ? worthText(fen, true) : '￥')
  return [
    { label: '库存总成本', text: rights.allowViewBasePrice ? worth(stock?.costPrice) : costMask },
    { label: '库存物料', text: `${stock ? (stock.count ?? 0) : ''} 种` },
    { label: '库存总价值', text: rights.allowViewOutPrice ? worth(stock?.sellGuidePrice) : valueMask },
    { label: '库存总数', text: `${stock ? parseStorageNumber(stock.number) : ''}${numberSuffix}` },
  ]
}

/**
 * Sums the stored values, so the result can go to `figuresOf` like the stock of one kind. A
 * missing kind adds nothing.
 */
export function totalOf({ company, staff }: StockSummary): StockFigures {
  const both = (name: keyof StockFigures) => sum([company?.[name], staff?.[name]])
  return {
    costPrice: both('costPrice'),
    sellGuidePrice: both('sellGuidePrice'),
    count: both('count'),
    number: both('number'),
  }
}
