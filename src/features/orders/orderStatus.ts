import type { LogEntry, OrderRecord, OrderTypeId, StaffLog } from '@/api/order/records'
import { EnumKeys } from '@/utils/enums/EnumMaker'
import { OrderInspectStatus } from '@/utils/enums/order/inspect'
import { OrderMaintainStatus } from '@/utils/enums/order/maintain'
import { OrderRepairStatus } from '@/utils/enums/order/repair'

export const statusTables = { maintain: OrderMaintainStatus, repair: OrderRepairStatus, inspect: OrderInspectStatus }

/** What a member of staff has done last, in an order of any type */
export type Step = (typeof OrderRepairStatus)[typeof EnumKeys][number]

/** Nothing for a status that the type's table lacks. */
export function stepOf(typeId: OrderTypeId, logged: StaffLog | LogEntry | undefined): Step | undefined {
  const table: Partial<Record<Step, { id: string }>> = statusTables[typeId]
  return OrderRepairStatus[EnumKeys].find((step) => table[step] && table[step].id === logged?.status?.id)
}

export function hasEnded(order: Pick<OrderRecord, 'endTime'> | undefined): boolean {
  return Number(order?.endTime) > 0
}
