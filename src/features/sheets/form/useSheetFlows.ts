import { shallowReactive, watch } from 'vue'
import type { Approver, SheetCalls, SheetFlows } from '@/api/storage/sheet'
import { askInPassing, question } from '@/api/untilAnswered'
import { followWrites } from '@/api/writes'
import { tryUsePage } from '@/platform/shell'
import { isCommon } from '../flows/flows'

export type FormFlows = ReturnType<typeof useSheetFlows>

type Steering = Parameters<SheetCalls['config']>[0]

const typingPause = 250

/**
 * The flows that a new sheet would go through, and the first approver whom the user has chosen in a free one. They belong
 * to what `steering` gives, and follow that: with `isLazy` not before it changes.
 */
export function useSheetFlows(
  config: SheetCalls['config'],
  steering: () => Steering = () => undefined,
  isLazy = false,
) {
  const page = tryUsePage()
  const steeringText = () => JSON.stringify([steering()])
  let asked = 0
  let askedFor: string | undefined
  let chosenFor: string | undefined
  let latest: ReturnType<typeof askInPassing> | undefined
  let hasDroppedChoice = false

  const flows = shallowReactive({
    approval: undefined as SheetFlows['approval'],
    send: undefined as SheetFlows['send'],
    formState: null as Approver | null,

    /** Who is sent along. Where a rule is in force, or nothing is known yet, there is nobody to choose. */
    get approver(): Approver | null | undefined {
      return isCommon(flows.approval) ? flows.formState : undefined
    },

    choose(approver: Approver | null = null): void {
      flows.formState = approver
      chosenFor = steeringText()
      hasDroppedChoice = false
    },

    /** Whether a choice went with a change of the sheet and nobody was chosen since. Tells it once: it may lie out of sight. */
    lacksChoice(): boolean {
      const isLacking = hasDroppedChoice && flows.approver === null
      hasDroppedChoice &&= !isLacking
      return isLacking
    },

    /** The sheet begins anew. */
    reset(): void {
      flows.formState = null
      hasDroppedChoice = false
      refresh()
    },

    /** Brings them up to date with the sheet. False when the server stays silent: nobody knows whom to choose. */
    async makeSure(): Promise<boolean> {
      if (!latest || askedFor !== steeringText()) refresh()
      return Boolean(await latest?.makeSure())
    },
  })

  /** Only the answer to the latest question counts. Until then, and after a refusal, all stays as it was. */
  function refresh(): void {
    asked += 1
    const own = asked
    askedFor = steeringText()
    latest = askInPassing(question(config, steering()), take, () => own === asked && !page?.isGone)
  }

  function take(answer?: SheetFlows): void {
    flows.approval = answer?.approval
    flows.send = answer?.send
    if (chosenFor === steeringText() && isCommon(flows.approval)) return
    hasDroppedChoice ||= flows.formState !== null
    flows.formState = null
  }

  watch(steeringText, (_now, _before, onCleanup) => {
    const timer = setTimeout(() => askedFor === steeringText() || refresh(), typingPause)
    onCleanup(() => clearTimeout(timer))
  })
  // The company may have changed its rules: the form must offer what the server asks for.
  followWrites(refresh)
  if (!isLazy) refresh()
  return flows
}
