import type { OrderAPI } from '@/api/order'
import type { FaultRecord } from '@/api/order/calls'
import type {
  ById,
  FaultPoint,
  FaultReason,
  InspectEntry,
  OrderElevator,
  OrderRecord,
  OrderTypeId,
  StaffLog,
} from '@/api/order/records'
import type { ClientCustomConfig, StaffInfo } from '@/api/staff'
import type { Draft } from '@/mixins/useDraft'
import type { EnumKeys } from '@/utils/enums/EnumMaker'
import type { OrderModes } from '@/utils/enums/order/order'
import type { getSequencer } from '@/utils/helpers/common'
import { asItCame } from '@/utils/helpers/holes'

export type OrderMode = (typeof OrderModes)[typeof EnumKeys][number]

/** What an inspector has changed and the server has not confirmed */
export interface Unsent {
  inspectitems?: Record<string, InspectEntry>
  remark?: string
}

/** What is on the phone of an order until the user's part in it ends. */
export interface OrderDraft {
  maintainItems: ById<{ disabled: 0 | 1; state: string }>
  elevatorRunCount: number
  faultPoints: ById<1>
  faultReason: string
  faultRecord: FaultRecord
  /** By the inspector, for it is sent without a tap, and phones change hands. */
  unsent: ById<Unsent>
}

/** What a screen hands to all its sections. It is replaced as a whole whenever the order changes. */
export interface OrderState {
  /** Numbers the load and the saves that follow it */
  sequencer: ReturnType<typeof getSequencer>
  /** Only the work screen has one. */
  persistedState?: Draft<OrderDraft>
  mode: OrderMode
  type: { id: OrderTypeId; str: string }
  api: OrderAPI
  staff: StaffInfo
  clientCustomConfig: ClientCustomConfig
  order: OrderRecord
  faultPoints?: FaultPoint[]
  faultReasons?: FaultReason[]
  readonly staffLog?: StaffLog
  readonly elevator?: OrderElevator
}

export function buildOrderState(fields: Omit<OrderState, 'staffLog' | 'elevator'>): OrderState {
  const { order, staff } = fields
  return { ...fields, staffLog: order.logs?.[staff.id], elevator: order.elevator }
}

/** Lays changed fields over the order as it is now, and keeps all else. */
export function mergeOrderState(base: OrderState, changes: Partial<OrderRecord>): OrderState {
  return buildOrderState({ ...base, order: { ...base.order, ...changes } })
}

/** Orders of the older system are not handled by the app. */
export function checkOrderIsOutdated(typeId: OrderTypeId, order: OrderRecord): boolean {
  // A company without items to photograph has an empty setting, which is not the same as none.
  return typeId === 'inspect' ? (order.version ?? 0) < 2 : !asItCame(order).configImage
}

export const draftKeyOf = (typeId: OrderTypeId, orderId: string) => `pages/order/${typeId}/${orderId}`
