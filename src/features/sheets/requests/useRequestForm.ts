import { shallowReactive } from 'vue'
import type { RequestLine, SheetCalls, StorageNote } from '@/api/storage/sheet'
import { askBeforeRemoving, type GoodsCodeCartItem } from '@/features/goods/cart/useCart'
import { useFormLines } from '@/features/goods/formLines'
import { noteOf } from '@/features/goods/notes'
import { openerEvents } from '@/mixins/openerEvents'
import { useSheetFlows } from '../form/useSheetFlows'
import { removalQuestion } from './editions'

export type RequestFormOpening = {
  /** With `dedicated` the list takes the place of the form once that has been sent. */
  query: { dedicated?: string }
  hears: { initialize: { goodsCodeList: GoodsCodeCartItem[] } }
}

export type RequestFormState = ReturnType<typeof useRequestForm>

/** What is entered on a requisition or a procurement request. */
export function useRequestForm(calls: SheetCalls) {
  const flows = useSheetFlows(calls.config)
  const lines = useFormLines<RequestLine>({
    create: (goodsCode, number) => ({ goodsCode, number }),
    valueChangeInterceptor: askBeforeRemoving(removalQuestion),
  })

  const form = shallowReactive({
    calls,
    flows,
    lines,
    remark: noteOf(),
    setRemark(remark: StorageNote): void {
      form.remark = remark
    },
    reset(): void {
      lines.clear()
      form.remark = noteOf()
      flows.reset()
    },
  })

  openerEvents<RequestFormOpening>({
    initialize: ({ goodsCodeList }) => lines.fill(calls.fetchGoodsCodeList, goodsCodeList),
  })
  return form
}
