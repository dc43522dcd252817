// How the forms of the storage open the two goods pickers, and what these reply.
import type { APICall, ListRequest, PagingReply } from '@/api/createAPI'
import type { CategoryRequest, GoodsCodeRow, GoodsFilterName, KeywordRequest, StockRow } from '@/api/storage/common'
import type { FilterPopupItem } from '@/components/list/FilterPopup/filterItems'
import { textFilter } from '@/components/list/filters'
import { openAddress, openPage, pageAddress } from '@/utils/helpers/openPage'
import type { CartInterceptor, CartPage, GoodsCartLine } from './cart/useCart'
import type { CategoryRecord } from './categories/categoryTree'
import type { GoodsPickerRow } from './goodsRows'

interface CartSettings<Held> {
  enabled?: boolean
  confirmButton?: boolean
  /** The opener hears of changes only with "确定". */
  requireConfirm?: boolean
  /** No bar and no panel */
  disableCartView?: boolean
  valueChangeInterceptor?: CartInterceptor
  /** The lines that the opener holds already */
  list?: readonly (Held | null | undefined)[]
}

/** With `enabled` a tap picks one row, with the cart's `enabled` too rows go into a cart. Otherwise the page only browses. */
export interface SelectSettings<Listed, Submit, Held> {
  enabled?: boolean
  /** Makes the `submit` of a row from the listed record, or is the path to it. */
  submitSource?: string | { make(record: Listed): Submit }['make']
  cart?: CartSettings<Held>
}

export interface PickerPage extends CartPage {
  gotoSearch(): void
  gotoFilter(): void
}

export interface SearchBarButton {
  text: string
  action(page: PickerPage): unknown
}

export interface GoodsSource<Listed, FilterName extends string = GoodsFilterName> {
  category: APICall<never, CategoryRecord[]>
  list: APICall<CategoryRequest, PagingReply<Listed>>
  search: APICall<KeywordRequest<FilterName>, PagingReply<Listed>>
}

/** A line of a form. In the mode `goods` it is a stock row, whose `number` is the picked quantity. */
interface HeldLine extends Partial<Omit<StockRow, 'goodsCode' | 'number'>> {
  goodsCode?: GoodsCodeRow | null
  number?: number | null
}

/** In the mode `goodsCode` the listed records are `GoodsCodeRow`s, in `goods` `StockRow`s. */
export interface GoodsPickerConfig<Listed = GoodsCodeRow & StockRow, Submit = unknown> {
  mode?: 'goodsCode' | 'goods'
  /** The catalogue, unless given */
  api?: GoodsSource<Listed>
  select?: SelectSettings<Listed, Submit, HeldLine>
  /** At the right stands "筛选", unless that is null. */
  searchBar?: { leftButton?: SearchBarButton | null; rightButton?: SearchBarButton | null }
  filterItems?: readonly FilterPopupItem<GoodsFilterName>[]
  extraSettings?: { disableStorageNumber?: boolean; dedicatedCartConfirmButton?: boolean }
}

/** A line of the delivery form. Only its first `source` counts. */
interface SourcedLine {
  goodsCode?: StockRow['goodsCode'] | null
  /** The stock, in units */
  number?: number | null
  source?: readonly { id: string; number?: number | null; storeShelf?: StockRow['storeShelf'] | null }[]
}

export interface SimplePickerConfig<Submit = unknown> {
  api: APICall<ListRequest, PagingReply<StockRow>>
  select?: SelectSettings<StockRow, Submit, SourcedLine>
}

export const goodsFilterItems: readonly FilterPopupItem<GoodsFilterName>[] = [
  textFilter('物料名称', 'name'),
  textFilter('规格型号', 'specification'),
  textFilter('物料号', 'code'),
  textFilter('物料类型', 'category'),
  textFilter('物料标签', 'label'),
]

export const newGoodsButton: SearchBarButton = { text: '新建', action: () => openPage('pages/storage/goodsCode/form') }

// By their addresses: the pages hand back whatever `submitSource` makes, which their own types can't tell.
const goodsPicker = (title?: string) => pageAddress('pages/storage/common/goodsCodeSelect', { title })
const simplePicker = () => pageAddress('pages/storage/common/simpleGoodsSelect')

function open<Reply>(address: string, data: object, select: (reply: Reply) => void): void {
  openAddress(address, { events: { select }, emits: [{ name: 'initialize', data }] })
}

const withCart = <Held>(select?: { cart?: CartSettings<Held> }) => ({
  ...select,
  enabled: true,
  cart: { ...select?.cart, enabled: true },
})

/** Lets the user tap one row. */
export function pickGoods<Listed = GoodsCodeRow, Submit = undefined>(
  { title, ...config }: GoodsPickerConfig<Listed, Submit> & { title?: string },
  picked: (row: GoodsPickerRow<Submit>) => void,
): void {
  open(goodsPicker(title), { ...config, select: { submitSource: config.select?.submitSource, enabled: true } }, picked)
}

/** Lets the user fill a cart. Each reply is the whole of it. */
export function pickGoodsIntoCart<Listed = GoodsCodeRow, Submit = undefined>(
  { title, ...config }: GoodsPickerConfig<Listed, Submit> & { title?: string },
  changed: (lines: GoodsCartLine<Submit>[]) => void,
): void {
  open(goodsPicker(title), { ...config, select: withCart(config.select) }, changed)
}

/** The same from a plain list of stock rows, without categories and search. */
export function pickStockIntoCart<Submit = undefined>(
  config: SimplePickerConfig<Submit>,
  changed: (lines: GoodsCartLine<Submit>[]) => void,
): void {
  open(simplePicker(), { ...config, select: withCart(config.select) }, changed)
}
