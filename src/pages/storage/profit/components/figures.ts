/*
 * Names the amounts that profit pages show, and writes a profit with its rate. Amounts may arrive
 * masked as text, so the figures are tested before any arithmetic.
 */
import type { ProfitAmount, ProfitRow, UnitPrice } from '@/api/storage/profit'
import { type Amount, parseStoragePrice } from '@/utils/amounts'
import { isEmptyInput } from '@/utils/helpers/common'
import { roundDecimal, shiftDecimal } from '@/utils/helpers/number'

export const amounts: [label: string, prop: ProfitAmount][] = [
  ['账单总额', 'billMoney'],
  ['成本总价', 'totalCostPrice'],
  ['销售总价', 'totalSellPrice'],
  ['安装总价', 'totalInstallPrice'],
  ['已收款', 'happenedMoney'],
  ['已终结', 'overMoney'],
]

/**
 * Each of the three priced totals is followed by its unit price.
 */
export const goodsAmounts: [label: string, prop: ProfitAmount | UnitPrice][] = [
  ['账单总额', 'billMoney'],
  ['成本总价', 'totalCostPrice'],
  ['成本单价', 'costPrice'],
  ['销售总价', 'totalSellPrice'],
  ['销售单价', 'sellPrice'],
  ['安装总价', 'totalInstallPrice'],
  ['安装单价', 'installPrice'],
]

function percent(rate: Amount): string | number {
  // A mask such as `****` is no number and passes unchanged; a missing rate becomes an empty text.
  if (isEmptyInput(rate) || Number.isNaN(Number(rate))) return rate ?? ''
  return roundDecimal(shiftDecimal(Number(rate), 2), 2)
}

/** Profit and rate as they are shown. 0 and a hidden figure are no gain. */
export function outcomeOf({ profit, profitRate }: Pick<ProfitRow, 'profit' | 'profitRate'>) {
  // A masked profit becomes NaN, which isn't above 0, so it gets no plus.
  const isGain = Number(profit) > 0
  const sign = isGain ? '+' : ''
  return { isGain, profit: sign + parseStoragePrice(profit), rate: `${sign}${percent(profitRate)}%` }
}
