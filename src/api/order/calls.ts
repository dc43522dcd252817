// The calls that several types of order have, each below a path of its own.
import type { OfElevatorFilterName } from '../basic/elevator'
import type { GeolocationAnswer, Gps } from '../common'
import { createAPI, type ListRequest, type PagingReply, type Reference, RequestMethods } from '../createAPI'
import { needsData } from '../derivedCalls'
import type {
  ChosenFaultPoint,
  FaultPoint,
  FaultReason,
  OrderImages,
  OrderRecord,
  OrderStaff,
  PhotoSide,
  ProgressNote,
} from './records'

type Id = { id: string }
type Placed = Id & { gps: Gps }
type Numbered = Id & { initialSequence?: number }

export interface PrepareAnswer extends GeolocationAnswer {
  status?: 'join' | 'normal' | 'before' | 'exceed'
  /** The kinds of maintenance, and the one that is due */
  type?: { id: string; title?: string }[]
  planType?: string
  nextPlandate?: string
  /** The templates of an inspection */
  inspectitems?: { id: string; name?: string; remark?: string }[]
  /** With `code` 2: the repair that the user has to end first */
  id?: string
  orderid?: string
}

export interface OrderAnswer {
  orderInfo?: OrderRecord
  /** Seconds for which the order may still be cancelled */
  cancelTime?: number
  faultpoint?: FaultPoint[]
  faultReason?: FaultReason[]
}

/** What the sections of the work screen hand in with the end. */
export interface OrderOutputs {
  maintainitems?: { selected: Record<string, Reference>; disabled: string[] }
  elevatorRunCount?: number
  faultReason?: Reference | null
  faultpoints?: ChosenFaultPoint[]
  inspectitems?: Record<string, 1>
}

export interface FaultRecord {
  repairHistory: { fault?: string; reason?: string; resolve?: string; result?: string }
  changeParts: { status?: number; remark?: string }
}

export interface SignedFields extends Partial<FaultRecord> {
  eorder: { signature: string; area: object; staffs?: Id[] }
}

export interface SignInfo {
  /** Colleagues for whom the user may sign */
  wbstaff?: OrderStaff[]
  /** The safety administrators */
  wystaff?: OrderStaff[]
  /** One of them has signed. */
  isSend?: number | boolean
}

/** Site photos are answered with the changed fields of the order, sheet photos with its `image`. */
export type PhotoTarget = Id &
  ({ type: 'gd' } | { type: 'xc'; __type: 'configImage'; configImageId: string; configImageKey: PhotoSide })
type PhotoAnswer = Partial<OrderRecord> & OrderImages
type VideoTarget = Id & { configVideoId: string }

const { silentSuccess } = createAPI.autoConfig
const { upload } = RequestMethods

export type OrderFilterName =
  | OfElevatorFilterName
  | 'isOrderStatus'
  | 'completeStatus'
  | 'image.gdList'
  | 'wysign'
  | 'isParts'
  | 'isExceed'
  | 'gpsAbnormal'
  | 'changeHistory'
  | 'inTime'
  | 'endTime'

export function callsOfAllOrders(path: string) {
  const addPhotos = (name: string) => createAPI<PhotoTarget, PhotoAnswer>(path + name, upload, true)
  const deletePhoto = (name: string) => createAPI<PhotoTarget & { image: string }, PhotoAnswer>(path + name, true)
  const addVideo = (name: string) =>
    createAPI<VideoTarget & { duration: string }, Partial<OrderRecord>>(path + name, upload, true)
  const deleteVideo = (name: string) =>
    createAPI<VideoTarget & { videoId: string }, Partial<OrderRecord>>(path + name, true)

  return {
    getList: needsData(
      createAPI<ListRequest<{ _staff?: string[] }, OrderFilterName>, PagingReply<OrderRecord>>(
        `${path}getList`,
        silentSuccess,
      ),
    ),
    /** These two take the id of the elevator, all others that of the order. */
    prepare: createAPI<Placed, PrepareAnswer>(`${path}prepare`, silentSuccess),
    start: createAPI<Placed & { type?: Reference; inspectitems?: string }, OrderAnswer>(`${path}start`, true),
    cancel: createAPI<Id, unknown>(`${path}cancel`, true),
    end: createAPI<Placed & OrderOutputs & Partial<SignedFields>, OrderAnswer>(`${path}end`, true),
    getInfo: createAPI<Numbered, OrderAnswer>(`${path}getInfo`, silentSuccess),
    getOrderInfo: createAPI<Numbered, OrderRecord>(`${path}getOrderInfo`, silentSuccess),
    uploadProof: createAPI<{ type: string; order: string; time: number }, { url?: string[] }>(
      `${path}uploadProof`,
      upload,
      true,
    ),
    // The forced ones serve those who don't work on the order.
    uploadImage: addPhotos('uploadImage'),
    forceUploadImage: addPhotos('forceUploadImage'),
    deleteImage: deletePhoto('deleteImage'),
    forceDeleteImage: deletePhoto('forceDeleteImage'),
    uploadVideo: addVideo('uploadVideo'),
    forceUploadVideo: addVideo('forceUploadVideo'),
    deleteVideo: deleteVideo('deleteVideo'),
    forceDeleteVideo: deleteVideo('forceDeleteVideo'),
  }
}

/** Maintenances and repairs have these, inspections don't. */
export function callsOfServiceOrders(path: string) {
  return {
    pause: createAPI<Placed, OrderAnswer>(`${path}pause`, true),
    resume: createAPI<Placed & { type?: Reference }, OrderAnswer>(`${path}resume`, true),
    getSignInfo: createAPI<Id, SignInfo>(`${path}getSignInfo`, silentSuccess),
    sendMessage: createAPI<Id & { staffs: Id[] }, unknown>(`${path}sendMessage`, true),
    wysign: createAPI<Id & { sign: 0 | 1 }, unknown>(`${path}wysign`, true),
    /** Answers the remarks of all who take part, as one text. */
    remark: createAPI<
      Id & { remark: string } & ({ isRepairOrder: boolean } | { __type: 'repairOverview' }),
      string,
      { remark?: ProgressNote[] }
    >(`${path}remark`, true),
  }
}
