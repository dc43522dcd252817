// The search pages and the detail page work on a copy of their opener's cart, and reply the whole of it.
import type { GoodsCodeRow, StockRow } from '@/api/storage/common'
import type { RowLook } from '@/features/goods/cart/rowLooks'
import type { Cart, GoodsCartLine } from '@/features/goods/cart/useCart'
import type { SelectSettings } from '@/features/goods/goodsPickers'
import type { GoodsPickerRow } from '@/features/goods/goodsRows'
import { openPage } from '@/utils/helpers/openPage'

export type ListedGoods = GoodsCodeRow & StockRow

/** Makes the row to show from a listed record. */
export type ColumnsConfig = (record: ListedGoods) => GoodsPickerRow

/** The whole cart, or in a single pick the row */
export type Picked = GoodsCartLine[] | GoodsPickerRow

export interface CartReply<Value = GoodsCartLine[]> {
  value: Value
  /** The page stays open. Otherwise the user has confirmed, and the opener confirms in turn. */
  sync: boolean
}

type Settings = SelectSettings<ListedGoods, unknown, unknown>

/** The opener's settings, with its cart */
export type HandedSelect = Omit<Settings, 'cart'> & {
  cart?: Omit<NonNullable<Settings['cart']>, 'list'> & { list?: readonly GoodsCartLine[] }
}

export const handOver = (select: Settings, cart: Cart): HandedSelect => ({
  ...select,
  cart: { ...select.cart, list: cart.list },
})

/** What a page shows of its goods and its cart. */
export interface CartView {
  look: RowLook
  /** Of the rows in the cart's panel */
  panelLook: RowLook
  hasSteppers: boolean
  summary: boolean
  confirmButton: boolean
}

/** What both search pages hear from their opener. */
export interface SearchConfig {
  title?: string
  initialOpenFilter?: boolean
  columnsConfig: ColumnsConfig
  select: HandedSelect
}

export type SearchReplies = { select: CartReply<Picked> }

export interface DetailConfig {
  select?: HandedSelect
  /** The row whose quantity the page's stepper sets */
  selectItemData?: GoodsPickerRow
  /** Offers to edit and to delete. */
  allowActions?: boolean
}

export const goodsCodeIdOf = (row: GoodsPickerRow) => row.goodsCodeId ?? row.id

/** Opens the detail page of a row. The cart follows what is done there, before `replied` hears of it. */
export function openDetail(
  row: GoodsPickerRow,
  cart: Cart,
  { select, allowActions }: { select: Settings; allowActions?: boolean },
  replied: (sync: boolean) => void,
): void {
  const data = { select: handOver(select, cart), selectItemData: row, allowActions }
  function follow({ value, sync }: CartReply): void {
    cart.replace(value)
    replied(sync)
  }
  openPage(
    'pages/storage/goodsCode/info',
    { id: goodsCodeIdOf(row), initializeAfterNavigationEvent: 1 },
    { events: { select: follow }, emits: [{ name: 'initialize', data }] },
  )
}
