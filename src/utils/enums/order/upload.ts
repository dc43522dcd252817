import { EnumMaker } from '../EnumMaker'

/** Where the photos of an order may come from. */
export const OrderUploadType = EnumMaker([
  ['camera_only', { id: '5b1504da1dbdbe75e44cf031', str: '拍照' }],
  ['album_and_camera', { id: '5b1504ea1dbdbe0a797bf4bd', str: '拍照和相册' }],
])

/** Where its videos may come from. */
export const OrderVideoUploadType = EnumMaker([
  ['camera_only', { id: '66c586ac1dbdbe3cfa395972', str: '拍摄视频' }],
  ['album_and_camera', { id: '66c586e31dbdbe3d16674222', str: '拍摄或相册选视频' }],
])
