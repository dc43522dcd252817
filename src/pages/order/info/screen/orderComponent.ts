import { computed } from 'vue'
import type { OrderRecord, StaffLog } from '@/api/order/records'
import { broadcast } from '@/mixins/globalEventHandler'
import type { OrderState } from './orderState'

export interface SectionProps {
  modelValue: OrderState
  /** The section behaves as on the view screen, and offers nothing at all: the preview of an inspection. */
  inspectNoActions?: boolean
}

/** What every section knows of its order. The plain values stay the same as long as the screen lives. */
export function orderComponent(props: SectionProps) {
  const { type, api, staff, mode, persistedState, order } = props.modelValue
  const isWorkMode = mode === 'work' && !props.inspectNoActions
  const staffLog = computed(() => props.modelValue.staffLog)

  return {
    type,
    api,
    staff,
    isWorkMode,
    orderId: order.id,
    draft: persistedState,
    order: computed(() => props.modelValue.order),
    staffLog,
    /** The user only looks on, or their own part has ended. */
    isReadonly: computed(() => !isWorkMode || Boolean(staffLog.value?.endTime)),

    /** The logs of the order with these changes in the user's own */
    logsWith: (changes: Partial<StaffLog>) => ({
      ...props.modelValue.order.logs,
      [staff.id]: { ...staffLog.value, ...changes },
    }),

    /** Tells all screens of the order what the server has confirmed. */
    orderDataUpdate(data: Partial<OrderRecord> = {}): void {
      broadcast('order_data_update', { typeId: type.id, orderId: order.id, data })
    },
  }
}
