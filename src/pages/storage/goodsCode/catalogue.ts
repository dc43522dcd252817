// What the catalogue and its search page have in common.
import { goodsCodeLook, type RowLook } from '@/features/goods/cart/rowLooks'
import { goodsCodeRow } from '@/features/goods/goodsRows'
import type { CartView, ColumnsConfig } from '../common/goods/cartPages'

/**
 * `remind` is set after the spread, so it is there for the columns whatever `goodsCodeRow`
 * returns, and replaces a property of the same name.
 */
export const columnsConfig: ColumnsConfig = (record) => ({ ...goodsCodeRow(record), remind: record.remind })

export function catalogueView(lines: RowLook['lines']): CartView {
  return { look: { lines }, panelLook: goodsCodeLook, hasSteppers: true, summary: true, confirmButton: true }
}
