// The goods lines of a form. Those of a sheet or a stock-in are filled from the catalogue.
import { shallowReactive } from 'vue'
import type { APICall } from '@/api/createAPI'
import type { Goods, GoodsCodeRow } from '@/api/storage/common'
import { question } from '@/api/untilAnswered'
import { useAction } from '@/mixins/useAction'
import { tryUsePage } from '@/platform/shell'
import type { CartInterceptor, GoodsCodeCartItem } from './cart/useCart'
import { goodsFilterItems, newGoodsButton, pickGoodsIntoCart } from './goodsPickers'
import { usePickerReplies } from './pickerReplies'

/** The key finds a line while the form is open, and is never sent. */
export type Keyed<Line> = Line & { __id__: string }

interface GoodsLine {
  /** Missing on a line of unknown goods, which no cart touches */
  goodsCode?: Goods
  /** In units */
  number: number
}

let lastKey = 0

export function keyed<Line extends object>(line: Line): Keyed<Line> {
  lastKey += 1
  return { ...line, __id__: `line-${lastKey}` }
}

/** What a line keeps of a record of the catalogue. */
export function lineGoods({ id, name, specification, unit, imageList = [], isPhysical }: Goods): Goods {
  return { id, name, specification, unit, imageList, isPhysical }
}

export interface LineMaker<Line> {
  create(goodsCode: GoodsCodeRow, number: number): Line
  /** Hears of a line whose quantity the cart has changed, and answers it with what follows from that. */
  requantified?(line: Keyed<Line>): Keyed<Line>
}

/** The lines as the cart has them. They keep their order and all that was entered, new goods follow at the end. */
export function mergeCart<Line extends GoodsLine>(
  lines: readonly Keyed<Line>[],
  cart: readonly { renderData: { id: string; submit: GoodsCodeRow }; number: number }[],
  { create, requantified = (line) => line }: LineMaker<Line>,
): Keyed<Line>[] {
  const picked = new Map(cart.map((entry) => [entry.renderData.id, entry]))
  // A quotation that is sent again may name the same goods twice. The cart shows the quantity of the last line.
  const last = new Map(lines.map((line) => [line.goodsCode?.id, line]))
  const kept = lines.flatMap((line) => {
    if (!line.goodsCode) return [line]
    const entry = picked.get(line.goodsCode.id)
    if (!entry) return []
    const { renderData, number } = entry
    const isUnchanged = number === line.number || line !== last.get(line.goodsCode.id)
    return [isUnchanged ? line : requantified({ ...line, goodsCode: renderData.submit, number })]
  })
  const held = new Set(lines.map(({ goodsCode }) => goodsCode?.id))
  const added = cart.filter(({ renderData }) => !held.has(renderData.id))
  return [...kept, ...added.map(({ renderData, number }) => keyed(create(renderData.submit, number)))]
}

interface FormLinesOptions<Line> extends LineMaker<Line> {
  /** `lineGoods`, unless the form needs more of a record */
  goodsOf?(record: GoodsCodeRow): GoodsCodeRow
  /** As a rule `askBeforeRemoving(question)` */
  valueChangeInterceptor?: CartInterceptor
}

export type KeyedLines<Line extends object> = ReturnType<typeof useKeyedLines<Line>>

/** A line is never changed, but replaced by a copy: only its own card is drawn again. */
export function useKeyedLines<Line extends object>() {
  const held = shallowReactive<{ list: readonly Keyed<Line>[] }>({ list: [] })
  const replies = usePickerReplies()

  return {
    replies,

    get list() {
      return held.list
    },
    set list(lines) {
      held.list = lines
    },

    /** Empties the form, also of what is still on its way to it. */
    clear(): void {
      replies.drop()
      held.list = []
    },

    /** As they are sent */
    withoutKeys: () => held.list.map(({ __id__, ...line }) => line),

    replace(changed: Keyed<Line>): void {
      held.list = held.list.map((line) => (line.__id__ === changed.__id__ ? changed : line))
    },

    remove({ __id__ }: Keyed<object>): void {
      held.list = held.list.filter((line) => line.__id__ !== __id__)
    },
  }
}

/** Lines that are picked from the catalogue. */
export function useFormLines<Line extends GoodsLine>(options: FormLinesOptions<Line>) {
  const { create, goodsOf = lineGoods, valueChangeInterceptor } = options
  const held = useKeyedLines<Line>()
  const page = tryUsePage()

  return Object.assign(held, {
    /**
     * Opens the goods picker with the lines in its cart, and follows each change of that. Each cart is merged with the
     * lines as they were before: a slip that the user takes back costs nothing that was typed.
     */
    pick: useAction(async () => {
      if (!(await held.replies.settle()) || page?.isClosed) return
      const opened = held.list
      const list = opened.filter(({ goodsCode }) => goodsCode).map((line) => ({ ...line }))
      pickGoodsIntoCart(
        {
          searchBar: { leftButton: newGoodsButton },
          filterItems: goodsFilterItems,
          select: { submitSource: goodsOf, cart: { confirmButton: true, valueChangeInterceptor, list } },
        },
        (cart) => {
          const added = held.list.filter((line) => !opened.some(({ __id__ }) => __id__ === line.__id__))
          held.list = mergeCart([...opened, ...added], cart, options)
        },
      )
    }),

    /** Puts the cart of another page in the place of the lines. Goods that the server doesn't know are left out. */
    fill<Item extends GoodsCodeCartItem>(
      fetchGoods: APICall<{ ids: string[] }, GoodsCodeRow[]>,
      items: readonly Item[] = [],
      lineOf: (goodsCode: GoodsCodeRow, item: Item) => Line = (goodsCode, { number }) => create(goodsCode, number),
    ): void {
      const replaced = new Set(held.list.map(({ __id__ }) => __id__))
      const ids = items.map(({ goodsCodeId }) => goodsCodeId)
      held.replies.take(question(fetchGoods, { ids }), (records = []) => {
        const filled = items.flatMap((item) => {
          const record = records.find(({ id }) => id === item.goodsCodeId)
          return record ? [keyed(lineOf(goodsOf(record), item))] : []
        })
        // What the user has entered meanwhile stays.
        held.list = [...filled, ...held.list.filter(({ __id__ }) => !replaced.has(__id__))]
        const gone = items.length - filled.length
        return gone > 0 ? [`${gone}种物料已不在物料库中`] : []
      })
    },
  })
}
