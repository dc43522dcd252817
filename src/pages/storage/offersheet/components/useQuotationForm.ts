/*
 * Holds a quotation while it is being entered: a reactive head, the goods lines and the sheet
 * flows that steer by those lines. Lines are made by `lineOf`, whether a picker adds goods, `fill`
 * gets items or `takeOver` repeats an older quotation. The default template arrives later from the
 * server, so the head starts without one. `reset` takes head, lines and flows back to the start
 * together.
 */
import dayjs from 'dayjs'
import { shallowReactive } from 'vue'
import { dataOf, type Reference } from '@/api/createAPI'
import type { GoodsCodeRow } from '@/api/storage/common'
import { init, offersheet, type QuotationHead } from '@/api/storage/offersheet'
import { question, untilAnswered } from '@/api/untilAnswered'
import { toReference } from '@/components/dialog/pickLists'
import { askBeforeRemoving } from '@/features/goods/cart/useCart'
import { lineGoods, useFormLines } from '@/features/goods/formLines'
import { usePriceRights } from '@/features/goods/priceRights'
import { useSheetFlows } from '@/features/sheets/form/useSheetFlows'
import { type FormLine, guideTotals, repriced, totalNames, withoutTyped } from './prices'
import type { QuotedItem, Resubmission } from './resubmission'

/**
 * Totals that the item brings win over the guide prices and are marked as typed. With only a
 * `totalSellPrice` of 50, `typed` is `['totalSellPrice']` and the installation total is the guide
 * price times the number.
 */
function lineOf(goodsCode: GoodsCodeRow, item: Omit<QuotedItem, 'goodsCodeId'>): FormLine {
  const guide = guideTotals(goodsCode, item.number)
  return {
    typed: totalNames.filter((name) => item[name] !== undefined),
    goodsCode,
    name: item.name ?? goodsCode.name,
    number: item.number,
    totalSellPrice: item.totalSellPrice ?? guide.totalSellPrice,
    totalInstallPrice: item.totalInstallPrice ?? guide.totalInstallPrice,
  }
}

/**
 * Built anew on each call, so the date is that of the reset and no two quotations share an
 * `orderList`.
 */
function emptyHead(template: Reference | null): QuotationHead {
  const date = dayjs().format('YYYY-MM-DD')
  return {
    template,
    project: null,
    elevator: null,
    date,
    receiveTime: null,
    extraContent: null,
    relevancy: { orderList: [] },
  }
}

/** What is entered on a quotation. With `waitsForLines` the flows aren't asked for before there are some. */
export function useQuotationForm(waitsForLines: boolean) {
  const rights = usePriceRights('allowViewOutPrice')
  // Only the top fields are tracked, so replace `relevancy` as a whole instead of pushing into its
  // list.
  const head = shallowReactive(emptyHead(null))
  const lines = useFormLines<FormLine>({
    goodsOf: (goods) => ({
      ...lineGoods(goods),
      sellGuidePrice: goods.sellGuidePrice,
      installGuidePrice: goods.installGuidePrice,
    }),
    create: (goodsCode, number) => lineOf(goodsCode, { number }),
    // The right is read at each change, not once at the start.
    requantified: (line) => repriced(line, rights.allowViewOutPrice),
    valueChangeInterceptor: askBeforeRemoving('确定要取消报价这个物料吗？'),
  })

  // Kept apart from the head so that `reset` can put it back.
  let defaultTemplate: Reference | null = null
  void untilAnswered(question(init)).then((result) => {
    const template = dataOf(result)?.template
    defaultTemplate = template ? toReference(template) : null
    // A template that was set before the answer came stays.
    head.template ??= defaultTemplate
  })

  // The company's rules may depend on the amount.
  const steering = () => ({ goodsCodeList: lines.list.map(withoutTyped) })
  const flows = useSheetFlows(offersheet.config, steering, waitsForLines)

  const fill = (items?: QuotedItem[]) => lines.fill(offersheet.fetchGoodsCodeList, items, lineOf)

  return {
    head,
    lines,
    flows,
    rights,
    fill,

    takeOver({ goodsCodeList, ...fields }: Resubmission): void {
      // Empty fields are left out so that they don't wipe the defaults: without a stored date
      // today's stays, and without `relevancy` the empty `orderList` does.
      Object.assign(head, Object.fromEntries(Object.entries(fields).filter(([, value]) => value)))
      fill(goodsCodeList)
    },

    reset(): void {
      Object.assign(head, emptyHead(defaultTemplate))
      lines.clear()
      flows.reset()
    },
  }
}
