import { computed, getCurrentInstance, type Ref, toHandlers, watch } from 'vue'
import { getValue } from '@/utils/helpers/value'

/** The settings of a picker and the listeners of its events. */
export interface PickerConfig {
  bind: Record<string, unknown>
  on: Record<string, (value: never) => void>
}

/** What the rows that open a picker have in common. */
export interface PickerItemProps {
  /** A tap on the row doesn't open the picker: its owner does, through `selecting` */
  manuallyOpen?: boolean
  /** Opens an awaited picker of the page instead of one of its own */
  useExternalOpenable?: boolean
  externalOpenableRefGetter?: () => AwaitedPicker | null | undefined
  placeholder?: string
}

interface AwaitedPicker {
  open(
    config: Pick<PickerConfig, 'bind'> & { modelValue: unknown },
  ): Promise<{ status: { confirm: boolean }; state: unknown }>
}

interface Picker {
  props: PickerItemProps
  /** Whether the picker is open or asked for */
  selecting: Ref<boolean>
  config: () => PickerConfig
  /** Where the owner shows the picker itself, it takes the settings from here. */
  passThrough: Ref<PickerConfig | undefined>
  isExternal: () => boolean | undefined
  /** Hands over its settings as soon as it is there, not only when they change */
  reportsAtOnce?: boolean
  value: () => unknown
  pick: (value: unknown) => void
}

/** A row that opens a picker: its own, one that the owner shows for it, or one that the page lends. */
export function pickerItem({ props, selecting, passThrough, isExternal, value, pick, ...picker }: Picker) {
  const item = getCurrentInstance()?.proxy
  const config = computed(picker.config)
  /** Settings and listeners of the item's own picker. None when it has no picker of its own. */
  const ownPicker = computed(() => {
    if (isExternal() || props.useExternalOpenable) return undefined
    return { ...config.value.bind, ...toHandlers(config.value.on) }
  })

  function open(): void {
    selecting.value = true
  }
  function close(): void {
    selecting.value = false
  }

  watch(selecting, (isWanted) => {
    if (isWanted && props.useExternalOpenable) void askPage()
  })
  async function askPage(): Promise<void> {
    const lent = props.externalOpenableRefGetter?.call(item)
    const answer = await lent?.open({ bind: config.value.bind, modelValue: value() })
    if (answer?.status.confirm) pick(answer.state)
    close()
  }

  watch(
    config,
    (current) => {
      if (isExternal()) passThrough.value = current
    },
    { immediate: picker.reportsAtOnce },
  )

  return { ownPicker, open, close }
}

export function showValue<Value>(value: Value | null | undefined, render?: string | ((value: Value) => unknown)) {
  return value === null || value === undefined ? undefined : getValue(value, render)
}
