/*
 * Adds goods to a stock-out, chosen directly from the shelves of a store or imported from
 * application sheets or quotations. Each way opens a picker whose replies go through `rebuilding`:
 * it asks for the stock of the chosen goods, makes the lines anew with the functions of
 * `lines.ts`, and returns texts about what is short. The lines are replaced as a whole and never
 * patched in place.
 */
import { injectAPIData, questionAbout } from '@/api/derivedCalls'
import type { StockRow } from '@/api/storage/common'
import type { StoreReference } from '@/api/storage/movement'
import { type OutstoreLineDraft, outstore } from '@/api/storage/outstore'
import { question } from '@/api/untilAnswered'
import { askBeforeRemoving } from '@/features/goods/cart/useCart'
import { type KeyedLines, lineGoods } from '@/features/goods/formLines'
import { goodsFilterItems, pickGoodsIntoCart } from '@/features/goods/goodsPickers'
import { goodsIn, shortagesOf, withoutIdleShelves } from '@/features/movements/form/sources'
import { goodsLabel } from '@/features/movements/goodsTexts'
import { pickSheetLines, type SheetChoice } from '@/features/relevancy/sheetLinks'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { StorageGoodsCodeSelectMode, shelfName } from '@/utils/enums/storage/goods'
import { type Cart, type Line, linesFromCart, linesFromSheets } from './lines'

/** The pickers of the sheets that a store can serve */
export const sheetPickersOf = (store: StoreReference | null) => ({
  applysheet: { api: injectAPIData(outstore.getApplysheetList, { store }) },
  offersheet: { api: injectAPIData(outstore.getOffersheetList, { store }), multiple: true },
})

/**
 * What the cart keeps of a shelf row. The id is that of the row, so the same goods on two shelves
 * are two entries, and `linesFromCart` finds the quantities by it.
 */
const submitSource = ({ id, goodsCode, storeShelf }: StockRow) => ({
  id,
  goodsCode: goodsCode ? lineGoods(goodsCode) : null,
  storeShelf: shelfName(storeShelf),
})

/** Offers the three ways to add the goods of a store. */
export function usePicks(lines: KeyedLines<OutstoreLineDraft>, destination: () => StoreReference | null) {
  const dialogs = usePageDialogs()

  /** A line shows every shelf that holds its goods, so each reply of a picker needs the stock. */
  function rebuilding<Reply>(
    store: StoreReference,
    goodsOf: (reply: Reply) => readonly { id: string }[],
    rebuild: (reply: Reply, stock: StockRow[]) => Line[],
    shortagesOf: (reply: Reply, lines: readonly Line[]) => string[],
  ) {
    // The first function names the question that a reply needs, the second works with the answer.
    return lines.replies.hear<Reply, StockRow[]>(
      (reply) => {
        const list = goodsOf(reply).map(({ id }) => id)
        // Without goods there is nothing to ask. The default `[]` below covers a reply that comes
        // without stock, such as that of an emptied cart.
        return list.length > 0 ? question(outstore.getGoodsStoreShelf, { store, list }) : undefined
      },
      (reply, stock = []) => {
        // The lines are set first, because the shortages are judged by the new lines and not by
        // the old ones.
        lines.list = rebuild(reply, stock)
        return shortagesOf(reply, lines.list)
      },
    )
  }

  function pickDirectly(store: StoreReference): void {
    // Every reply starts again from the lines as they were at opening. Goods that leave the cart
    // and come back thus regain what was entered on them.
    const { list: opened } = lines
    // The destination at opening, to compare with the one at the time of a reply. If it has
    // changed by then, `before` clears the target shelves and keeps the rest.
    const to = destination()?.id
    /** The shelves of another destination are of no use. */
    const before = () => (destination()?.id === to ? opened : opened.map((line) => ({ ...line, toStoreShelf: null })))
    // One cart item for each shelf row, with the goods code of its line: a line that takes from
    // two shelves gives two items.
    const list = opened
      .map(withoutIdleShelves)
      .flatMap(({ goodsCode, source }) => source.map((row) => ({ ...row, goodsCode })))
    const valueChangeInterceptor = askBeforeRemoving('确定要取消出库在这个位置的物料吗？')
    pickGoodsIntoCart<StockRow, ReturnType<typeof submitSource>>(
      {
        mode: StorageGoodsCodeSelectMode.goods,
        api: {
          list: injectAPIData(outstore.getGoodsList, { store }),
          category: questionAbout(outstore.getGoodsCategory, { store }),
          search: injectAPIData(outstore.getGoodsSearch, { store }),
        },
        searchBar: { leftButton: null },
        filterItems: goodsFilterItems,
        select: { submitSource, cart: { disableCartView: true, list, valueChangeInterceptor } },
        extraSettings: { dedicatedCartConfirmButton: true },
      },
      rebuilding<Cart>(store, goodsIn, (cart, stock) => linesFromCart(before(), cart, stock), shortagesOf),
    )
  }

  // Goods that are on the lines now are passed as disabled, and `linesFromSheets` keeps just the
  // lines that the choice names as disabled. As `lines.list` is read at each reply, it may already
  // hold an earlier import from this picker. Those goods aren't among the disabled ones, so they
  // are replaced and not doubled.
  function importFrom(kind: 'applysheet' | 'offersheet', store: StoreReference): void {
    pickSheetLines(
      kind,
      { ...sheetPickersOf(store)[kind], disabledGoodsCode: lines.list.map(({ id }) => id) },
      rebuilding<SheetChoice>(
        store,
        ({ selected }) => selected,
        (choice, stock) => linesFromSheets(lines.list, kind, choice, stock),
        ({ selected }, made) =>
          selected
            .filter(({ id }) => !made.some((line) => line.id === id))
            .map(({ list }) => `${goodsLabel(list[0]?.[kind]?.goodsCode)}：已无库存`),
      ),
    )
  }

  // The store is fixed for the whole pick, since each way closes over it. Without a store there is
  // no stock to ask for, so the user gets an alert instead.
  return async (store: StoreReference | null): Promise<void> => {
    if (!store) return void dialogs.alert({ title: '请先选择一个出库库房' })
    const ways = [
      { name: '直接选择', run: () => pickDirectly(store) },
      { name: '从申请单中导入', run: () => importFrom('applysheet', store) },
      { name: '从报价单中导入', run: () => importFrom('offersheet', store) },
    ]
    const { status, state } = await dialogs.pickAction(ways, { closeOnClickOverlay: true })
    // Closing the sheet by a click beside it confirms nothing, and then no picker opens.
    if (status.confirm) state?.run()
  }
}
