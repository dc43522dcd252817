import { hasEnded } from '@/features/orders/orderStatus'
import { OrderInspectResult } from '@/utils/enums/order/inspect'
import { OrderInspectChangeActionButtonTypes, OrderInspectChangeHistoryStatus } from '@/utils/enums/order/inspectChange'
import type { OrderState } from './orderState'

/** What the user can do about a badly graded inspection: rectify it, review that, or nothing. */
export function rectificationOf({
  type,
  mode,
  order,
  staff,
  staffLog,
}: Pick<OrderState, 'type' | 'mode' | 'order' | 'staff' | 'staffLog'>) {
  if (type.id !== 'inspect' || !hasEnded(order) || order.status?.id !== OrderInspectResult.bad.id) return undefined
  const { agreed, pending } = OrderInspectChangeHistoryStatus
  const { submit, handle } = OrderInspectChangeActionButtonTypes
  const last = order.changeHistory?.at(-1)
  if (last?.status?.id === agreed.id) return undefined
  if (last?.status?.id === pending.id && !last.handle) return mode === 'work' && staffLog?.log ? handle : undefined
  return order.lastOrder?.clientgroup?.staff?.some((member) => member?.id === staff.id) ? submit : undefined
}
