import { orderAPIs } from '@/api/order'
import type { OrderTypeId } from '@/api/order/records'

/** How an order stands after a step that has failed: only its answer may have been lost. */
export function lookAgain(typeId: OrderTypeId, id: string, initialSequence = 1) {
  // The user has waited long enough by then.
  const shortWait = { request: { timeout: 15_000 } }
  return orderAPIs[typeId].getInfo({ id, initialSequence }, { loading: true }, shortWait)
}
