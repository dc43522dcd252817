import type { StockRow } from '@/api/storage/common'
import { type GoodsCartLine, useCart } from '@/features/goods/cart/useCart'
import type { SelectSettings } from '@/features/goods/goodsPickers'
import type { GoodsPickerRow } from '@/features/goods/goodsRows'
import { usePage } from '@/platform/shell'
import { replyAndLeave } from '../leave'
import { openDetail, type Picked } from './cartPages'
import { isCartMode, isSinglePick } from './pickerRows'

/** The cart of a goods picker, and what the picker tells its opener. */
export function usePicking(select: SelectSettings<StockRow, unknown, unknown> = {}, held: GoodsCartLine[] = []) {
  const page = usePage<{ replies: { select: Picked } }>()
  const cart = useCart({
    list: isCartMode(select) ? held : [],
    valueChangeInterceptor: select.cart?.valueChangeInterceptor,
    changed: (by) => (by === 'clearing' ? report() : reportChange()),
  })

  const report = (): void => page.reply('select', cart.list)

  function reportChange(): void {
    if (!select.cart?.requireConfirm) report()
  }

  const confirm = () => replyAndLeave(page, report)
  const pick = (row: GoodsPickerRow) => replyAndLeave(page, () => page.reply('select', row))

  function open(row: GoodsPickerRow): void {
    if (isSinglePick(select)) pick(row)
    else openDetail(row, cart, { select }, (sync) => sync || confirm())
  }

  return { cart, reportChange, confirm, pick, open }
}
