import {
  type InjectionKey,
  inject,
  onScopeDispose,
  provide,
  type Ref,
  readonly,
  ref,
  shallowReactive,
  watch,
} from 'vue'
import { onBackPress } from '@/platform/shell'

/** Closes the popup. Answers true when the page may be left all the same. */
type WhenPressed = (openPopups: number) => unknown

interface Popup {
  layer: Ref<number>
  whenPressed: WhenPressed
}

/** The open popups of a page in the order they opened. */
type PopupStack = Set<Popup>

const stackKey: InjectionKey<PopupStack> = Symbol('popup stack')
/** For components whose page leaves the back key alone: their popups still lie above one another. */
const unheardPopups: PopupStack = new Set()

/**
 * The back key closes the topmost open popup before it leaves the page. `PageRoot` calls this for all that is in it;
 * components with a popup call it with `isComponent` to take part:
 *
 *     const layer = backButton({ isComponent: true }).hookup(() => props.visible, close)
 */
export function backButton({ isComponent = false } = {}) {
  const stack = isComponent ? inject(stackKey, unheardPopups) : createStack()

  /** Answers the layer on which to draw the popup, above all that were open when it opened. */
  function hookup(isOpen: () => unknown, whenPressed: WhenPressed): Readonly<Ref<number>> {
    const popup: Popup = { layer: ref(1), whenPressed }
    watch(
      () => Boolean(isOpen()),
      (opened) => {
        if (!opened) {
          stack.delete(popup)
          return
        }
        popup.layer.value = (topmost(stack)?.layer.value ?? 0) + 1
        stack.add(popup)
      },
      { immediate: true, flush: 'sync' },
    )
    onScopeDispose(() => stack.delete(popup))
    return readonly(popup.layer)
  }

  return { hookup, openPopups: () => stack.size }
}

function createStack(): PopupStack {
  const stack: PopupStack = shallowReactive(new Set())
  provide(stackKey, stack)
  const hasPopups = () => stack.size > 0
  onBackPress((from) => {
    const popup = topmost(stack)
    if (!popup) return false
    const mayLeave = popup.whenPressed(stack.size) === true
    return from === 'backbutton' && !mayLeave
  }, hasPopups)
  return stack
}

function topmost(stack: PopupStack): Popup | undefined {
  return [...stack].pop()
}
