import type { StyleValue } from 'vue'

export interface ToolbarSettings {
  title?: string
  cancelText?: string
  confirmText?: string
  cancelColor?: string
  confirmColor?: string
  /** Take the place of the button on that side. Empty entries are skipped; an empty list leaves no button. */
  leftButtons?: readonly (ToolbarButton | null | undefined | false)[]
  rightButtons?: readonly (ToolbarButton | null | undefined | false)[]
}

export interface ToolbarButton {
  text: string
  action?(button: ToolbarButton, toolbar: ToolbarScope): unknown
  class?: string
  style?: StyleValue
  textStyle?: StyleValue
}

/** What the buttons and a content of the host's own can use. */
export interface ToolbarScope {
  props: ToolbarSettings & { show: boolean }
  methods: { cancel(): void; confirm(): void }
}
