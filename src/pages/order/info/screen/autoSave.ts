import { computed, inject, onScopeDispose, provide, shallowReactive, shallowRef, watch } from 'vue'
import type { APIResult } from '@/api/createAPI'
import { onAppHide, usePage } from '@/platform/shell'
import { OrderAutoSaveControllerProvideKey, OrderAutoSaveDebounceTimeout } from '@/utils/enums/order/constants'
import type { SectionProps } from './orderComponent'
import type { Unsent } from './orderState'

interface Saver {
  isUnsaved(): boolean
  /** Answers whether the server has it all now. */
  sendNow(): Promise<boolean>
}

/** For the work screen: what its sections have yet to save. */
export function provideAutoSaveController() {
  const savers = shallowReactive(new Set<Saver>())
  provide(OrderAutoSaveControllerProvideKey, savers)
  return {
    isUnsaved: () => [...savers].some((saver) => saver.isUnsaved()),
    sendNow: async () => (await Promise.all([...savers].map((saver) => saver.sendNow()))).every(Boolean),
  }
}

interface AutoSaveOptions<Value> {
  /** What the server had when the section was made */
  saved: Value
  /** False once the server would take it no more. What waits is then given up. */
  isOpen(): boolean
  onGivenUp?(value: Value): void
  save(value: Value, sequence: number): Promise<APIResult<unknown>>
  onSaved(value: Value): void
}

/**
 * A value that saves itself a moment after its last change. Until the server has confirmed it, it lies in the order's
 * draft, and is sent again when the network is back, when the screen is left, and when it is opened anew.
 */
export function useAutoSave<Name extends keyof Unsent>(
  props: SectionProps,
  name: Name,
  { saved, isOpen, onGivenUp, save, onSaved }: AutoSaveOptions<NonNullable<Unsent[Name]>>,
) {
  type Value = NonNullable<Unsent[Name]>
  const { persistedState: draft } = props.modelValue
  const page = usePage()

  const waiting = computed(() => draft?.state[name])
  const value = shallowRef<Value>((isOpen() ? waiting.value : undefined) ?? saved)
  // A second screen of the order writes to the same draft.
  watch(waiting, (next) => {
    if (next !== undefined) value.value = next
  })

  const setWaiting = (next: Value | undefined) => draft?.change({ [name]: next })

  let timer: ReturnType<typeof setTimeout> | undefined
  let underway: { value: Value; outcome: Promise<boolean> } | undefined
  let started = 0
  let confirmed = 0

  async function send(sent: Value): Promise<boolean> {
    const turn = ++started
    const { status } = await save(sent, props.modelValue.sequencer.next())
    if (turn === started) underway = undefined
    // An answer that was overtaken would bring back an older value.
    if (!status.success || turn < confirmed) return status.success
    confirmed = turn
    // A screen that has closed no longer knows the order as it is.
    if (!page.isClosed) onSaved(sent)
    if (turn === started && waiting.value === sent) setWaiting(undefined)
    return true
  }

  async function sendNow(): Promise<boolean> {
    clearTimeout(timer)
    const next = waiting.value
    if (next === undefined) return true
    if (!isOpen()) {
      setWaiting(undefined)
      onGivenUp?.(next)
      return true
    }
    if (underway?.value !== next) underway = { value: next, outcome: send(next) }
    return underway.outcome
  }

  const saver: Saver = { isUnsaved: () => waiting.value !== undefined, sendNow }
  const savers = inject<Set<Saver> | undefined>(OrderAutoSaveControllerProvideKey, undefined)
  savers?.add(saver)
  // The part was ended elsewhere.
  watch(isOpen, sendNow)
  addEventListener('online', sendNow)
  onAppHide(sendNow)
  onScopeDispose(() => {
    savers?.delete(saver)
    removeEventListener('online', sendNow)
    void sendNow()
  })
  void sendNow()

  return {
    value: computed<Value>(() => value.value),
    isUnsaved: computed(saver.isUnsaved),
    change(next: Value): void {
      value.value = next
      setWaiting(next)
      clearTimeout(timer)
      timer = setTimeout(sendNow, OrderAutoSaveDebounceTimeout)
    },
  }
}
