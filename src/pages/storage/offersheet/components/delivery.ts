import type { Progress } from '@/api/storage/sheet'
import { getEnumById } from '@/utils/enums/EnumMaker'
import { StorageOffersheetDeliveryStatus } from '@/utils/enums/storage/offersheet'

/** Of a whole quotation, or by the `relevancy` of one line */
export function deliveryStatus(record?: { delivery?: Progress }) {
  return getEnumById(StorageOffersheetDeliveryStatus, record?.delivery?.status?.id)
}
