import { shallowReactive } from 'vue'
import { type APIResult, succeeded } from '@/api/createAPI'
import type { Approver, SheetFlows } from '@/api/storage/sheet'
import { isCommon } from '../flows/flows'

export type FormFlows = ReturnType<typeof useSheetFlows>

/** The flows that a new sheet would go through, and the first approver whom the user has chosen in a free one. */
export function useSheetFlows() {
  let latest = 0
  let isChoiceCurrent = false

  const flows = shallowReactive({
    approval: undefined as SheetFlows['approval'],
    send: undefined as SheetFlows['send'],
    formState: null as Approver | null,

    choose(approver: Approver | null = null): void {
      flows.formState = approver
      isChoiceCurrent = true
    },

    /** The sheet has changed: whoever was chosen before goes when the next flows arrive. */
    outdate(): void {
      isChoiceCurrent = false
    },

    /** Only the answer to the latest question counts. After a failure all stays as it was. */
    async follow(asked: Promise<APIResult<SheetFlows>>): Promise<void> {
      latest += 1
      const own = latest
      const result = await asked
      if (own !== latest || !succeeded(result)) return
      flows.approval = result.response.data?.approval
      flows.send = result.response.data?.send
      if (!isChoiceCurrent || !isCommon(flows.approval)) flows.formState = null
    },
  })
  return flows
}
