import { computed, ref, shallowReactive, watch } from 'vue'
import type { StepperAnswer } from '@/components/form/NumberStepper/steps'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { finiteNumber, sum } from '@/utils/amounts'
import type { GoodsPickerRow } from '../goodsRows'

export interface GoodsCartLine<Submit = unknown> {
  renderData: GoodsPickerRow<Submit>
  /** The picked quantity, in units */
  number: number
}

/** How the cart of the catalogue reaches the form of a document, as `goodsCodeList` of the event `initialize`. */
export interface GoodsCodeCartItem {
  goodsCodeId: string
  number: number
}

/** The page that holds the cart, where its opener may ask a question of its own. */
export interface CartPage {
  dialogs: ReturnType<typeof usePageDialogs>
}

export type CartInterceptor = (next: number, before: number, page: CartPage) => StepperAnswer | Promise<StepperAnswer>

/** An interceptor that asks before a line goes. */
export function askBeforeRemoving(question: string): CartInterceptor {
  return async (next, before, { dialogs }) => ({ cancel: before > 0 && next <= 0 && !(await dialogs.ask(question)) })
}

interface CartOptions {
  list?: readonly GoodsCartLine[]
  valueChangeInterceptor?: CartInterceptor
  /** Hears of each change that the user makes on this page, also of one that leaves all as it was. */
  changed?(by: 'stepper' | 'clearing'): void
}

export type Cart = ReturnType<typeof useCart>

/** The picked goods of a page, in the order of picking. */
export function useCart({ list = [], valueChangeInterceptor, changed }: CartOptions = {}) {
  const dialogs = usePageDialogs()
  /** By the id of the row. Whoever reads one line hears of no other. */
  const cartSelected = shallowReactive(new Map<string, GoodsCartLine>())
  const total = computed(() => sum([...cartSelected.values()].map(({ number }) => number)))

  const isPanelOpen = ref(false)
  watch(
    () => cartSelected.size === 0,
    () => {
      isPanelOpen.value = false
    },
  )

  function replace(lines: readonly GoodsCartLine[]): void {
    cartSelected.clear()
    for (const line of lines) cartSelected.set(line.renderData.id, line)
  }
  replace(list)

  return {
    /** A copy, as replies carry it */
    get list(): GoodsCartLine[] {
      return [...cartSelected.values()]
    },
    get cartSelectedLength() {
      return cartSelected.size
    },
    get cartSelectedTotalNumber() {
      return total.value
    },
    get isPanelOpen() {
      return isPanelOpen.value
    },
    set isPanelOpen(isOpen) {
      isPanelOpen.value = isOpen && cartSelected.size > 0
    },

    numberOf: (id: string) => cartSelected.get(id)?.number ?? 0,
    replace,
    remove: (id: string) => void cartSelected.delete(id),

    async change(renderData: GoodsPickerRow, proposed: number, before: number): Promise<void> {
      const answer = (await valueChangeInterceptor?.(proposed, before, { dialogs })) || {}
      if (answer.cancel) return
      const number = finiteNumber(answer.value ?? proposed)
      if (number > 0) cartSelected.set(renderData.id, { renderData, number })
      else cartSelected.delete(renderData.id)
      changed?.('stepper')
    },

    async clear(): Promise<void> {
      if (!(await dialogs.ask('确定要清空已选物料吗？'))) return
      cartSelected.clear()
      changed?.('clearing')
    },
  }
}
