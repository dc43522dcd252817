import { type GoodsPickerRow, withUnit } from '../goodsRows'

/** How a page draws its goods. */
export interface RowLook {
  /** The grey lines below the specification. Empty ones are left out. */
  lines(row: GoodsPickerRow): unknown[]
  /** The name may take two lines. */
  wraps?: boolean
  /** No more can be picked than the row has in stock. */
  limitedToStock?: boolean
}

export const stockLine = (label: string, { number, unit }: GoodsPickerRow) => label + withUnit(number, unit)

export const goodsCodeLook: RowLook = { lines: (row) => [stockLine('库存：', row)] }
