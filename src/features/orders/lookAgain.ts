// What has become of a step that has failed: only its answer may have been lost.
import { find } from '@/api/basic/elevator'
import { orderAPIs } from '@/api/order'
import type { OrderTypeId } from '@/api/order/records'

/** The user has waited long enough by then. */
export const shortWait = { request: { timeout: 15_000 } }
const how = [{ loading: true }, shortWait] as const

export const lookAgain = (typeId: OrderTypeId, id: string, initialSequence = 1) =>
  orderAPIs[typeId].getInfo({ id, initialSequence }, ...how)

/** After a start, whose order is known to the elevator only */
export const lookAtElevator = (id: string) => find({ id }, ...how)
