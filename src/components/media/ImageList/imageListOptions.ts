import type { APICall } from '@/api/createAPI'
import type { Underway } from '@/mixins/useUploads'
import type { PictureOptions } from '@/platform/camera'
import type { ImageListAction } from './ImageListActions'
import type { ImageListViewMode } from './ImageListViewMode'

interface ImageUploadOptions<Value> {
  chooseOptions?: PictureOptions
  /** Null leaves the picked files to the owner, who hears `onSelect`. Without it the list holds their local paths. */
  api?: APICall<never, Value | Value[]> | null
  /** Name of the form field, "file[]" by default */
  fileKeyName?: string
}

export interface ImageListOptions<Value> {
  actions?: ImageListAction<Value>[]
  /** Which pictures have the corner button, when not all of them do */
  hasCorner?: (value: Value) => boolean
  /** How a value gives its path. The empty text takes the value itself. */
  valueRender?: string | ((value: Value) => string)
  maximum?: number
  viewMode?: ImageListViewMode
  /** Without them no pictures can be added. */
  uploadOptions?: ImageUploadOptions<Value>
  /** Hears of the picked files, also when the user has left while these were made smaller. */
  onSelect?: (paths: string[]) => unknown
  /** Pictures that the owner itself is sending, or could not send */
  underway?: Underway[]
  /** More for the full-screen preview, such as `loop` */
  previewOptions?: Record<string, unknown>
}
