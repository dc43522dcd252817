// A remark or a reason is a note: a text with photos.
import type { APICall } from '@/api/createAPI'
import type { StorageImage } from '@/api/storage/common'
import type { StorageNote } from '@/api/storage/sheet'
import { ImageListActions } from '@/components/media/ImageList/ImageListActions'
import type { ImageListOptions } from '@/components/media/ImageList/imageListOptions'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { copyOf } from '@/utils/helpers/holes'

type Upload = APICall<never, StorageImage[]>
export type StoredNote = Partial<StorageNote> | null | undefined

/** A note to edit: a copy of a stored one, or an empty one. */
export function noteOf(stored?: StoredNote): StorageNote {
  return copyOf({ content: stored?.content ?? '', imageList: stored?.imageList ?? [] })
}

/** A note with neither text nor photos is none. */
export const saysSomething = (note: StoredNote) => Boolean(note?.content || note?.imageList?.length)

export const noteOrNull = (note: StorageNote) => (saysSomething(note) ? copyOf(note) : null)

/** Lets the user add photos, which the document's own call stores, and take them out again. */
export function notePhotos(upload: Upload): ImageListOptions<StorageImage> {
  return { uploadOptions: { api: upload }, actions: [ImageListActions.delete()] }
}

/** Edits the remark of a document's line in a dialog. */
export function useLineRemark(upload: Upload, changed: (remark: StorageNote | null) => void) {
  const dialogs = usePageDialogs()
  return async (remark: StoredNote): Promise<void> => {
    const { status, state } = await dialogs.note({ title: '其它备注说明', upload, state: noteOf(remark) })
    if (status.confirm) changed(noteOrNull(state))
  }
}
