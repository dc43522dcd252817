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
import { type Draft, useDraft } from '@/mixins/useDraft'
import type { EnumKeys } from '@/utils/enums/EnumMaker'
import type { OrderModes } from '@/utils/enums/order/order'
import type { getSequencer } from '@/utils/helpers/common'
import { asItCame } from '@/utils/helpers/holes'

export type OrderMode = (typeof OrderModes)[typeof EnumKeys][number]

/** What an inspector has changed and the server has not confirmed */
export interface Unsent {
  inspectitems: Record<string, InspectEntry>
  remark: string
}

/** What is on the phone of an order until the user's part in it ends. */
export interface OrderDraft extends Unsent {
  maintainItems: ById<{ disabled: 0 | 1; state: string }>
  elevatorRunCount: number
  faultPoints: ById<1>
  faultReason: string
  faultRecord: FaultRecord
  /** Who the user signs for */
  colleagues: { id: string }[]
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

/** What this user of the phone has entered */
export function orderDraft(typeId: OrderTypeId, orderId: string, staffId: string): Draft<OrderDraft> {
  const key = draftKeyOf(typeId, orderId)
  const own = useDraft<OrderDraft>(`${key}/${staffId}`)
  // Until version 1.2.5 all users of the phone shared one record, in which only inspectors were told apart.
  const shared = useDraft<Omit<OrderDraft, keyof Unsent> & { unsent: ById<Partial<Unsent>> }>(key)
  const { unsent: { [staffId]: inspected, ...others } = {}, ...entries } = shared.state
  if (!inspected && Object.keys(entries).length === 0) return own
  own.change({ ...entries, ...inspected, ...own.state })
  shared.drop()
  if (Object.keys(others).length > 0) shared.change({ unsent: others })
  return own
}
