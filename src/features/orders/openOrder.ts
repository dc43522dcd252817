import { useStaffStore } from '@/stores/staff'
import { openPage } from '@/utils/helpers/openPage'

interface Order {
  id: string
  /** What each member of staff did, by their ids */
  logs?: Record<string, unknown> | null
}

/** Whoever takes part in an order works on it, everybody else looks at it. */
export function openOrder({ id, logs }: Order, typeId: string): void {
  const takesPart = Boolean(logs?.[useStaffStore().info?.id ?? ''])
  openPage(takesPart ? 'pages/order/info/work' : 'pages/order/info/view', { typeId, orderId: id })
}
