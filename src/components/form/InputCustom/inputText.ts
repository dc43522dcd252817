import { nextTick, ref, watch } from 'vue'

/** What owners hear of an input. */
export interface InputEventRecord {
  detail: { value: string }
}

type InputElement = HTMLInputElement | HTMLTextAreaElement

const toText = (value: unknown) => String(value ?? '')
const typedText = (event: Event) => (event.target as InputElement).value

export const toInputEvent = (event: Event): InputEventRecord => ({ detail: { value: typedText(event) } })

/**
 * Keeps the text on the screen in step with the value that the owner binds. An owner that doesn't take over what was
 * typed refuses it, and the bound value is shown again.
 */
export function inputText(boundValue: () => unknown, report: (text: string) => void) {
  const actualValue = ref('')
  watch(boundValue, (value) => (actualValue.value = toText(value)), { immediate: true })

  /** Letters that are still being put together into Chinese ones are nobody's business yet. */
  let isComposing = false

  async function onComponentInputEventHandler(event: Event): Promise<void> {
    const input = event.target as InputElement
    const text = input.value
    actualValue.value = text
    isComposing = event.type === 'input' && (event as InputEvent).isComposing
    if (isComposing) return

    const afterCaret = text.length - (input.selectionEnd ?? text.length)
    report(text)
    await nextTick()
    if (boundValue() !== undefined) actualValue.value = toText(boundValue())
    await nextTick()
    if (input.value === text) return
    // A text that was written anew has its caret at the end.
    const caret = Math.max(input.value.length - afterCaret, 0)
    input.setSelectionRange(caret, caret)
  }

  /** Also where a field loses its focus: Safari ends the word there without saying so. */
  function onCompositionEnd(event: Event): void {
    if (isComposing) void onComponentInputEventHandler(event)
  }

  return { actualValue, onComponentInputEventHandler, onCompositionEnd }
}
