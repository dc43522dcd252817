import { shallowReactive } from 'vue'
import type { RequestLine, SheetCalls, StorageNote } from '@/api/storage/sheet'
import { question } from '@/api/untilAnswered'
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
  const flows = useSheetFlows()
  const config = question(calls.config)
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
      lines.list = []
      form.remark = noteOf()
      flows.outdate()
      flows.follow(config)
    },
  })

  openerEvents<RequestFormOpening>({
    initialize: ({ goodsCodeList }) => lines.fill(calls.fetchGoodsCodeList, goodsCodeList),
  })
  flows.follow(config)
  return form
}
