import { type Component, computed, nextTick, onScopeDispose, ref, shallowRef, toHandlers } from 'vue'
import { showToast } from '@/utils/helpers/common'

export interface OpenableConfig<Settings, Value = unknown> {
  /** The settings of the control */
  bind?: Settings & { class?: unknown }
  /** Listeners of the control's events */
  on?: Record<string, (...args: never[]) => unknown>
  /** The value to begin with */
  modelValue?: Value
  layer?: number
  /** Fields of the caller's own */
  [own: string]: unknown
}

export interface OpenableResult<Value = unknown> {
  /** Exactly one of `complete` and `cancel` is true. `confirm` tells whether the user made a choice. */
  status: { complete: boolean; confirm: boolean; cancel: boolean }
  state: Value
}

/**
 * What makes a control that is shown and hidden one that is asked and answers, once for each call. Every page lends
 * such controls, so the large ones come with their first call: `load` brings them, `control` is what to draw.
 */
export function openable<Config extends OpenableConfig<object>>(load?: () => Promise<{ default: Component }>) {
  const control = shallowRef<Component>()
  const visible = ref(false)
  const config = shallowRef<Config>()
  const modelValue = shallowRef<unknown>()
  let answer: ((result: OpenableResult) => void) | undefined

  function finish({ confirm = false, cancel = false }): void {
    visible.value = false
    answer?.({ status: { complete: !cancel, confirm, cancel }, state: modelValue.value })
    answer = undefined
  }
  async function bringControl(): Promise<void> {
    if (!load || control.value) return
    try {
      control.value = (await load()).default
    } catch {
      showToast('加载失败，请检查网络')
      finish({ cancel: true })
    }
  }

  onScopeDispose(() => finish({ cancel: true }))

  /** For the events of the control. Some come in pairs, others when the next call is running already. */
  function hide(status: { confirm?: boolean; cancel?: boolean }): void {
    if (visible.value) finish(status)
  }

  return {
    control,
    visible,
    config,
    modelValue,

    /** A newer call takes the control over from the one that is running. */
    async open(next: Config): Promise<OpenableResult> {
      finish({ cancel: true })
      config.value = next
      modelValue.value = next.modelValue
      const result = new Promise<OpenableResult>((resolve) => {
        answer = resolve
      })
      // The control takes over its value as it opens, so one that is shown has to close first.
      await Promise.all([nextTick(), bringControl()])
      if (answer) visible.value = true
      return result
    },

    hide,

    /** What the control is given of the call. These listeners take the place of the caller's. */
    settings: (listeners: Record<string, (value: never) => void>) =>
      computed<Record<string, unknown>>(() => ({
        ...(config.value?.bind as object),
        ...toHandlers({ ...config.value?.on, ...listeners }),
      })),

    /** The user has chosen. */
    pick(value?: unknown): void {
      modelValue.value = value
      hide({ confirm: true })
    },

    /** The user leaves without a choice. Only the back key doesn't count as cancelling. */
    leave(reason?: string): void {
      hide({ cancel: reason !== 'back' })
    },
  }
}
