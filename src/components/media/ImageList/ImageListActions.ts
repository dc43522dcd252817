import { toRaw } from 'vue'

/** Takes the new list, or a function that makes it from the list as it is by then. */
export type ApplyImages<Value> = (next: Value[] | ((current: Value[]) => Value[])) => void

/** What the user can do with a picture. Without a text the action is left out. */
export interface ImageListAction<Value = unknown> {
  text?: string
  /** Class of the icon in the picture's corner */
  cornerIcon?: string
  callback(images: Value[], index: number, apply: ApplyImages<Value>): unknown
}

export const ImageListActions = {
  /** Removes a picture from the list, unless `onDelete` answers true. */
  delete<Value>(onDelete?: (removed: Value, remaining: Value[]) => unknown): ImageListAction<Value> {
    return {
      text: '删除',
      cornerIcon: 'cuIcon-close',
      async callback(images, index, apply) {
        const removed = images[index]!
        const withoutIt = (list: Value[]) => list.filter((image) => toRaw(image) !== toRaw(removed))
        if (!(await onDelete?.(removed, withoutIt(images)))) apply(withoutIt)
      },
    }
  },
}
