import { shallowReactive } from 'vue'
import type { Approver, SheetFlows } from '@/api/storage/sheet'
import { askInPassing, type Question } from '@/api/untilAnswered'
import { tryUsePage } from '@/platform/shell'
import { isCommon } from '../flows/flows'

export type FormFlows = ReturnType<typeof useSheetFlows>

/** The flows that a new sheet would go through, and the first approver whom the user has chosen in a free one. */
export function useSheetFlows() {
  const page = tryUsePage()
  let asked = 0
  let latest: ReturnType<typeof askInPassing> | undefined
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

    /** Only the answer to the latest question counts. Until then, and after a refusal, all stays as it was. */
    follow(ask: Question<SheetFlows>): void {
      asked += 1
      const own = asked
      latest = askInPassing(ask, take, () => own === asked && !page?.isClosed)
    },

    /** False when the server doesn't tell them: nobody could say whether an approver has to be chosen. */
    makeSure: async () => !latest || latest.makeSure(),
  })

  function take(answer?: SheetFlows): void {
    flows.approval = answer?.approval
    flows.send = answer?.send
    if (!isChoiceCurrent || !isCommon(flows.approval)) flows.formState = null
  }
  return flows
}
