import type { OrderRecord } from '@/api/order/records'
import { hasEnded } from '@/features/orders/orderStatus'
import { OrderInspectResult } from '@/utils/enums/order/inspect'
import { OrderInspectChangeActionButtonTypes, OrderInspectChangeHistoryStatus } from '@/utils/enums/order/inspectChange'
import type { OrderState } from './orderState'

const { submit, handle } = OrderInspectChangeActionButtonTypes

/** What comes next about a badly graded inspection, whoever does it. */
export function nextRectificationStep({ changeHistory }: OrderRecord) {
  const { agreed, pending } = OrderInspectChangeHistoryStatus
  const last = changeHistory?.at(-1)
  if (last?.status?.id === agreed.id) return undefined
  return last?.status?.id === pending.id && !last.handle ? handle : submit
}

/** What the user can do about a badly graded inspection: rectify it, review that, or nothing. */
export function rectificationOf({
  type,
  mode,
  order,
  staff,
  staffLog,
}: Pick<OrderState, 'type' | 'mode' | 'order' | 'staff' | 'staffLog'>) {
  if (type.id !== 'inspect' || !hasEnded(order) || order.status?.id !== OrderInspectResult.bad.id) return undefined
  const next = nextRectificationStep(order)
  if (next === handle) return mode === 'work' && staffLog?.log ? next : undefined
  return order.lastOrder?.clientgroup?.staff?.some((member) => member?.id === staff.id) ? next : undefined
}
