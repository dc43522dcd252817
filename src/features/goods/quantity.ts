import type { StepperAnswer } from '@/components/form/NumberStepper/steps'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { finiteNumber } from '@/utils/amounts'

const largestQuantity = 100_000_000

/** Quantities have a decimal, which a keyboard of mere digits can't type. */
export const quantityPrompt = { title: '请输入数量', type: 'digit', placeholder: '点此输入数量' }

/** The settings of a stepper for goods, with the page's prompt: `<NumberStepper v-bind="quantityStepper" …>`. */
export function useQuantityStepper() {
  const dialogs = usePageDialogs()

  async function handleDirectlyChange(value: number): Promise<StepperAnswer> {
    const { status, state } = await dialogs.prompt({ ...quantityPrompt, state: { value } })
    return status.confirm ? { value: finiteNumber(state.value) } : { cancel: true }
  }

  return { precision: 1, minimum: 0, maximum: largestQuantity, allowDirectlyChange: true, handleDirectlyChange }
}

/** The interceptor of a line's stepper, which never shows 0: the user is asked whether the line is to go. */
export function useRemovalAtZero(question: string, remove: () => void) {
  const dialogs = usePageDialogs()
  return async (number: number): Promise<StepperAnswer> => {
    if (number <= 0 && (await dialogs.ask(question))) remove()
    return { cancel: number <= 0 }
  }
}
