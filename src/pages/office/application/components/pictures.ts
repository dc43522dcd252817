import { filesUpload } from '@/api/office/application'
import type { Picture } from '@/api/office/applicationRecords'
import { ImageListActions } from '@/components/media/ImageList/ImageListActions'
import { partOf } from '@/utils/helpers/holes'

/** For an `ImageList` in which pictures are added and removed. */
export const editablePictures = {
  actions: [ImageListActions.delete<Picture>()],
  uploadOptions: { api: filesUpload },
}

/** As applications keep their pictures */
export const barePictures = (pictures: readonly Picture[] = []): Picture[] =>
  pictures.map((picture) => partOf(picture, 'id', 'url'))
