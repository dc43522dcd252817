import { succeeded } from '@/api/createAPI'
import { injectAPIData } from '@/api/derivedCalls'
import type { StockRow } from '@/api/storage/common'
import type { StoreReference } from '@/api/storage/movement'
import { type OutstoreLineDraft, outstore } from '@/api/storage/outstore'
import { askBeforeRemoving } from '@/features/goods/cart/useCart'
import { type KeyedLines, lineGoods } from '@/features/goods/formLines'
import { goodsFilterItems, pickGoodsIntoCart } from '@/features/goods/goodsPickers'
import { withoutIdleShelves } from '@/features/movements/form/sources'
import type { MovementFormState } from '@/features/movements/form/useMovementForm'
import { pickSheetLines, type SheetChoice } from '@/features/relevancy/sheetLinks'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { StorageGoodsCodeSelectMode, shelfName } from '@/utils/enums/storage/goods'
import { type Cart, goodsIn, type Line, linesFromCart, linesFromSheets } from './lines'

/** The pickers of the sheets that a store can serve */
export const sheetPickersOf = (store: StoreReference | null) => ({
  applysheet: { api: injectAPIData(outstore.getApplysheetList, { store }) },
  offersheet: { api: injectAPIData(outstore.getOffersheetList, { store }), multiple: true },
})

const submitSource = ({ id, goodsCode, storeShelf }: StockRow) => ({
  id,
  goodsCode: goodsCode ? lineGoods(goodsCode) : null,
  storeShelf: shelfName(storeShelf),
})

/** Offers the three ways to add the goods of a store. */
export function usePicks(lines: KeyedLines<OutstoreLineDraft>, replies: MovementFormState['replies']) {
  const dialogs = usePageDialogs()

  /** A line shows every shelf that holds its goods, so each reply of a picker needs the stock. */
  function rebuilding<Reply>(
    store: StoreReference,
    goodsOf: (reply: Reply) => readonly { id: string }[],
    rebuild: (reply: Reply, stock: StockRow[]) => Line[],
  ) {
    return replies.hear<Reply>(async (reply, isLatest) => {
      const list = goodsOf(reply).map(({ id }) => id)
      const result = list.length > 0 ? await outstore.getGoodsStoreShelf({ store, list }, 'passive') : undefined
      if (result && !succeeded(result)) return false
      if (isLatest()) lines.list = rebuild(reply, result?.response.data ?? [])
      return true
    })
  }

  function pickDirectly(store: StoreReference): void {
    const list = lines.list
      .map(withoutIdleShelves)
      .flatMap(({ goodsCode, source }) => source.map((row) => ({ ...row, goodsCode })))
    const valueChangeInterceptor = askBeforeRemoving('确定要取消出库在这个位置的物料吗？')
    pickGoodsIntoCart<StockRow, ReturnType<typeof submitSource>>(
      {
        mode: StorageGoodsCodeSelectMode.goods,
        api: {
          list: injectAPIData(outstore.getGoodsList, { store }),
          category: injectAPIData(outstore.getGoodsCategory, { store }),
          search: injectAPIData(outstore.getGoodsSearch, { store }),
        },
        searchBar: { leftButton: null },
        filterItems: goodsFilterItems,
        select: { submitSource, cart: { disableCartView: true, list, valueChangeInterceptor } },
        extraSettings: { dedicatedCartConfirmButton: true },
      },
      rebuilding<Cart>(store, goodsIn, (cart, stock) => linesFromCart(lines.list, cart, stock)),
    )
  }

  function importFrom(kind: 'applysheet' | 'offersheet', store: StoreReference): void {
    pickSheetLines(
      kind,
      { ...sheetPickersOf(store)[kind], disabledGoodsCode: lines.list.map(({ id }) => id) },
      rebuilding<SheetChoice>(
        store,
        ({ selected }) => selected,
        (choice, stock) => linesFromSheets(lines.list, kind, choice, stock),
      ),
    )
  }

  return async (store: StoreReference | null): Promise<void> => {
    if (!store) return void dialogs.alert({ title: '请先选择一个出库库房' })
    const ways = [
      { name: '直接选择', run: () => pickDirectly(store) },
      { name: '从申请单中导入', run: () => importFrom('applysheet', store) },
      { name: '从报价单中导入', run: () => importFrom('offersheet', store) },
    ]
    const { status, state } = await dialogs.pickAction(ways, { closeOnClickOverlay: true })
    if (status.confirm) state?.run()
  }
}
