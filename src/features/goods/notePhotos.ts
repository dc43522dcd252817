import type { APICall } from '@/api/createAPI'
import type { StorageImage } from '@/api/storage/common'
import { ImageListActions } from '@/components/media/ImageList/ImageListActions'
import type { ImageListOptions } from '@/components/media/ImageList/imageListOptions'

/** Lets the user add photos, which the document's own call stores, and take them out again. */
export function notePhotos(upload: APICall<never, StorageImage[]>): ImageListOptions<StorageImage> {
  return { uploadOptions: { api: upload }, actions: [ImageListActions.delete()] }
}
