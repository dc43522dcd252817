import { type Amount, finiteNumber } from '@/utils/amounts'
import { roundDecimal, shiftDecimal } from '@/utils/helpers/number'

/** What a hook of the stepper answers. Nothing lets the change go on. */
// biome-ignore lint/suspicious/noConfusingVoidType: a hook that only takes note returns nothing
export type StepperAnswer = { cancel?: boolean; value?: Amount } | undefined | void

export interface Limits {
  precision: number
  minimum?: number | null
  maximum?: number | null
}

/** The next point of the grid above (1) or below (-1): from 2.5 these are 3 and 2. */
export function nextOnGrid(value: number, step: number, direction: 1 | -1): number {
  // In millionths, for the remainder of 0.3 by 0.1 is not 0.
  const [from, width] = [shiftDecimal(value, 6), shiftDecimal(step, 6)]
  const rest = from % width
  return shiftDecimal(direction > 0 ? from - rest + width : from - (rest || width), -6)
}

/** A bound is taken as it is, anything between the bounds is rounded. */
export function withinLimits(proposal: Amount, { precision, minimum, maximum }: Limits): number {
  const number = finiteNumber(proposal)
  if (typeof maximum === 'number' && number > maximum) return maximum
  if (typeof minimum === 'number' && number < minimum) return minimum
  return roundDecimal(number, precision)
}
