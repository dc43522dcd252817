import { nextTick, type Ref, ref, watch } from 'vue'
import { shiftDecimal, typedNumber } from '@/utils/helpers/number'
import type { InputEventRecord } from '../InputCustom/inputText'

export interface PrecisionSettings {
  /** Count of decimals, 0 by default */
  length?: number
  positiveOnly?: boolean
  /** An emptied text gives null instead of 0 */
  zeroIshIsNull?: boolean
}

type Model = number | null | undefined

const toText = (value: unknown) => String(value ?? '')

/** The number that a text stands for and the text to show for it. Nothing when no such number begins that way. */
function readDecimal(typed: string, { length = 0, positiveOnly, zeroIshIsNull }: PrecisionSettings = {}) {
  const places = Math.max(length, 0)
  if (positiveOnly && typed.includes('-')) return undefined

  const digits = typed.trim()
  if (['', '-', '.', '-.'].includes(digits)) return { text: typed, value: zeroIshIsNull ? null : 0 }

  const number = Number(digits)
  if (!Number.isFinite(number)) return undefined
  const value = shiftDecimal(Math.trunc(shiftDecimal(number, places)), -places)

  const [whole = '', decimals = ''] = digits.split('.')
  // On the way to -0.5 nothing but the text knows of the sign.
  if (value === 0 && whole.startsWith('-')) {
    return { text: digits.slice(0, whole.length + 1 + places), value: 0 }
  }
  if (digits.endsWith('.')) return { text: typed, value }
  // The point and all decimals stay where some were cut, or the next digit would join the rest: 1.5 is not 15.
  if (places === 0 && digits.includes('.')) return { text: `${value}.`, value }
  return { text: value.toFixed(Math.min(decimals.length, places)), value }
}

/** The text of an input that holds a number of fixed decimals. */
export function precisionText(model: Ref<Model>, settings: () => PrecisionSettings) {
  const text = ref(toText(model.value))

  /** While the owner answers what was typed, "12." must not become "12". */
  let isAnswering = false
  watch(model, (value) => {
    if (!isAnswering) text.value = toText(value)
  })

  async function update(input: InputEventRecord | string | number | null | undefined): Promise<void> {
    const previous = text.value
    const typed = typedNumber(toText(typeof input === 'object' ? input?.detail.value : input))
    const read = readDecimal(typed, settings())
    // Inputs write their text anew only when it changes, also back to what it was.
    text.value = typed
    isAnswering = true
    if (read) model.value = read.value
    await nextTick()
    isAnswering = false
    if (!read) text.value = previous
    else text.value = Number(model.value ?? 0) === Number(read.value) ? read.text : toText(model.value)
  }

  /** When the input is left, nothing more is to follow a point. */
  function leave(): void {
    text.value = text.value.replace(/(\d)\.$/, '$1')
  }

  return { text, update, leave }
}
