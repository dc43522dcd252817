/*
 * Keeps the photos and videos of an order, and the photos that belong to one position in a
 * person's log. The operations find the order by its type and id, put uploaded files through
 * store, set a new list on the record and answer with the changed part. Uploads and deletions of
 * photos share one lookup and differ just in the change they pass to it.
 */
import { createHash } from 'node:crypto'
import type { OrderImage, OrderTypeId, PhotoSide } from '../../../src/api/order/records'
import { OrderVideoUploadType } from '../../../src/utils/enums/order/upload'
import type { Company } from '../../company'
import { addTo, type Operation, type Operations, Reply, refuse } from '../../operation'
import { ordersOf } from '../../orders'
import type { Order } from '../../orders/order'
import type { Fields } from '../../request'
import { store } from '../../uploads'
import { allTypes, forTypes } from './paths'

/** Photos, videos, and the photos that prove a position. */
export default function media(company: Company): Operations {
  const orders = ordersOf(company)
  // The pattern covers every type of order and each name that begins with force, such as
  // /weixin/videru.repair/forceDeleteImage. Renaming one of those operations would take it out of
  // the pattern.
  company.managersOnly.push(/^\/weixin\/videru\.\w+\/force\w+$/)
  /** What was in each stored video, by its id */
  const fingerprints = new Map<string, string>()

  // The type 'gd' means one list on the order itself; otherwise the photos sit on one side of a
  // configured item. The change receives an empty list where there is none yet. The answer is the
  // image record in the first case and wraps configImage in the second.
  function changePhotos(order: Order, data: Fields, change: (photos: OrderImage[]) => OrderImage[]) {
    if (data.type === 'gd') {
      order.image = { ...order.image, gdList: change(order.image?.gdList ?? []) }
      return order.image
    }
    const item = order.configImage?.xc?.find(({ id }) => id === data.configImageId) ?? refuse('没有这个拍照项目')
    const side: PhotoSide = data.configImageKey
    item[side] = change(item[side] ?? [])
    return { configImage: order.configImage }
  }

  const videoItemOf = (order: Order, data: Fields) =>
    order.configVideo?.find(({ id }) => id === data.configVideoId) ?? refuse('没有这个视频项目')

  function operationsOf(typeId: OrderTypeId): Operations {
    const orderOf = (data: Fields) => orders.inFull(orders.findOfType(typeId, data.id))

    const uploadImage: Operation = ({ data, files }) =>
      changePhotos(orderOf(data), data, (photos) => [...photos, ...files.map(store)])

    const deleteImage: Operation = ({ data }) =>
      changePhotos(orderOf(data), data, (photos) => photos.filter(({ id }) => id !== data.image))

    const uploadVideo: Operation = async ({ data, files: [video = refuse('请选择视频'), cover] }) => {
      const order = orderOf(data)
      const item = videoItemOf(order, data)
      const fingerprint = createHash('sha1')
        .update(Buffer.from(await video.arrayBuffer()))
        .digest('hex')
      // Content is compared, not the name, and just within this item, so the same video may be
      // stored for another one. A video without a fingerprint yields undefined, which matches no
      // digest.
      if (item.videos?.some(({ id }) => fingerprints.get(id) === fingerprint)) {
        return new Reply({ code: 0, msg: '该视频已上传', msgCode: '100' })
      }
      const { id, url } = store(video)
      fingerprints.set(id, fingerprint)
      item.videos = [
        ...(item.videos ?? []),
        { id, video: url, image: cover && store(cover).url, duration: data.duration },
      ]
      return { configVideo: order.configVideo }
    }

    const deleteVideo: Operation = ({ data }) => {
      const order = orderOf(data)
      const item = videoItemOf(order, data)
      // The fingerprint stays in the map, but the check for repeats goes through the item's
      // videos, so a deleted video can be uploaded again.
      item.videos = item.videos?.filter(({ id }) => id !== data.videoId)
      return { configVideo: order.configVideo }
    }

    return {
      uploadImage,
      deleteImage,
      uploadVideo,
      deleteVideo,
      forceUploadImage: uploadImage,
      forceDeleteImage: deleteImage,
      forceUploadVideo: uploadVideo,
      forceDeleteVideo: deleteVideo,
      uploadProof({ data, files, staff }) {
        const { gps = {} } = entryOf(data, staff.id)
        // The gps record found is the stored one, so this assignment keeps the proof on the log
        // entry.
        gps.proof = [...(gps.proof ?? []), ...files.map((file) => store(file).url)]
        return { url: gps.proof }
      },
    }
  }

  function entryOf({ type, order, time }: Fields, staffId: string) {
    // Logs are kept by staff id, so people reach just their own entries. The time is turned into a
    // number because the comparison is strict.
    const entries = orders.findOfType(type, order).logs[staffId]?.log
    return entries?.find(({ gps }) => gps?.time === Number(time)) ?? refuse('没有这条定位记录')
  }

  return {
    ...forTypes(allTypes, operationsOf),
    '/weixin/common.locationProof/getLocationProof': ({ data, staff }) => ({
      logs: { [staff.id]: { log: [entryOf(data, staff.id)] } },
    }),
    ...addTo({
      '/weixin/staff/findClient': () => ({
        videoUploadType: OrderVideoUploadType.album_and_camera,
        locationProof: {
          options: { maintain: true, repair: true },
          force: false,
          minimumImageCount: 1,
          availableTimeout: 5,
        },
      }),
    }),
  }
}
