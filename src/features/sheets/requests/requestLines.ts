import type { StorageNote } from '@/api/storage/sheet'
import { copyOf } from '@/utils/helpers/holes'

export const removalQuestion = '确定要取消申请这个物料吗？'

export const emptyNote = (): StorageNote => ({ content: '', imageList: [] })

/** A note with neither text nor photos is none. */
export function noteOrNull(note: StorageNote): StorageNote | null {
  return note.content || note.imageList.length > 0 ? copyOf(note) : null
}
