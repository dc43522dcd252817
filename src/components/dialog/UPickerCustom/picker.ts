import type { ToolbarSettings } from '../uToolbarCustom/toolbar'

/** What the column picker and the date-time picker have in common. */
export interface PickerSettings extends ToolbarSettings {
  show?: boolean
  showToolbar?: boolean
  loading?: boolean
  /** In pixels */
  itemHeight?: number
  visibleItemCount?: number
  closeOnClickOverlay?: boolean
  /** By default above all popups that are open on the page */
  layer?: number
}

export const pickerDefaults = { showToolbar: true, itemHeight: 44, visibleItemCount: 5, closeOnClickOverlay: true }

export interface WheelOption {
  text: string
  value: number
}
