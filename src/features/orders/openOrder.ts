import type { Page } from '@/platform/shell'
import { useStaffStore } from '@/stores/staff'
import { openPage } from '@/utils/helpers/openPage'

interface Order {
  id: string
  /** What each member of staff did, by their ids */
  logs?: Record<string, unknown> | null
}

/** All ways lead to one address: whoever comes back while the end is sent is on the same screen. */
export function openWorkScreen(typeId: string, orderId: string, from?: Page): void {
  openPage('pages/order/info/work', { typeId, orderId }, { from })
}

/** Whoever takes part in an order works on it, everybody else looks at it. */
export function openOrder(
  { id, logs }: Order,
  typeId: string,
  takesPart = Boolean(logs?.[useStaffStore().info?.id ?? '']),
): void {
  if (takesPart) openWorkScreen(typeId, id)
  else openPage('pages/order/info/view', { typeId, orderId: id })
}
