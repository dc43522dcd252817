// What the settings of an opener make of a picker's rows, its cart and its bars.
import type { StockRow } from '@/api/storage/common'
import { goodsCodeLook, type RowLook, stockLine } from '@/features/goods/cart/rowLooks'
import type { GoodsCartLine } from '@/features/goods/cart/useCart'
import type { GoodsPickerConfig, SelectSettings, SimplePickerConfig } from '@/features/goods/goodsPickers'
import { goodsCodeRow, stockRow, withUnit } from '@/features/goods/goodsRows'
import { toStorageNumber } from '@/utils/amounts'
import { getValue } from '@/utils/helpers/value'
import type { CartView, ColumnsConfig } from './cartPages'

type Select = SelectSettings<StockRow, unknown, unknown>
type Config = Pick<GoodsPickerConfig, 'mode' | 'extraSettings'> & { select?: Select }

export const isCartMode = (select?: Select) => Boolean(select?.enabled && select.cart?.enabled)
export const isSinglePick = (select?: Select) => Boolean(select?.enabled && !select.cart?.enabled)

export function columnsOf({ mode, select: { submitSource } = {} }: Config): ColumnsConfig {
  return (record) =>
    Object.freeze({
      ...(mode === 'goods' ? stockRow(record) : goodsCodeRow(record)),
      submit: submitSource && getValue(record, submitSource),
    })
}

/** The cart of the goods picker, from the lines that its opener holds. */
export function heldLines(config: GoodsPickerConfig): GoodsCartLine[] {
  const rowOf = columnsOf(config)
  return (config.select?.cart?.list ?? []).flatMap((line) => {
    if (!line) return []
    const number = line.number ?? 0
    const record =
      config.mode === 'goods' ? { ...line, goodsCode: line.goodsCode ?? undefined, number } : line.goodsCode
    return record?.id ? { renderData: rowOf({ ...record, id: record.id }), number } : []
  })
}

/** The same for the simple picker, whose opener keeps the stock row, its shelf and the quantity in a line's `source`. */
export function sourcedLines({ select }: SimplePickerConfig): GoodsCartLine[] {
  const rowOf = columnsOf({ mode: 'goods', select })
  return (select?.cart?.list ?? []).flatMap((line) => {
    const source = line?.source?.[0]
    if (!source) return []
    const renderData = rowOf({
      ...line,
      id: source.id,
      goodsCode: line.goodsCode ?? undefined,
      number: toStorageNumber(line.number),
      storeShelf: source.storeShelf ?? undefined,
    })
    return { renderData, number: source.number ?? 0 }
  })
}

function lookOf({ mode, extraSettings }: Config): RowLook {
  const showsStock = !extraSettings?.disableStorageNumber
  if (mode !== 'goods') return showsStock ? goodsCodeLook : { lines: () => [] }
  return {
    wraps: true,
    limitedToStock: true,
    lines: (row) => [
      row.waitConfirmOutstoreNumber && `出库中：${withUnit(row.waitConfirmOutstoreNumber, row.unit)}`,
      `货架位置：${row.storeShelf}`,
      showsStock && stockLine('货位库存：', row),
    ],
  }
}

/** The picker ends its bar in "确定" by `confirmButton`, its search page by `requireConfirm`. */
export function viewOf(config: Config, confirmsBy: 'confirmButton' | 'requireConfirm'): CartView {
  const { select, extraSettings } = config
  const look = lookOf(config)
  const hasSteppers = isCartMode(select)
  const summary = hasSteppers && !select?.cart?.disableCartView
  const confirmButton =
    (summary && select?.cart?.[confirmsBy]) || (hasSteppers && extraSettings?.dedicatedCartConfirmButton)
  return { look, panelLook: look, hasSteppers, summary, confirmButton: Boolean(confirmButton) }
}
