export interface SheetAction {
  name: string
  /** A grey line below the name */
  subname?: string
  color?: string
  /** Fields of the caller's own come back with the choice. */
  [own: string]: unknown
}

export interface ActionSheetSettings<Action extends SheetAction = SheetAction> {
  actions?: readonly Action[]
  title?: string
  description?: string
  closeOnClickOverlay?: boolean
  /** By default above all popups that are open on the page */
  layer?: number
}
