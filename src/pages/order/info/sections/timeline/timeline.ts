import type { LogEntry, OrderRecord, OrderTypeId } from '@/api/order/records'
import { statusTables, stepOf } from '@/features/orders/orderStatus'
import type { Tag } from '@/utils/enums/colors'
import { colouredBy } from '@/utils/enums/EnumMaker'
import { duration } from '@/utils/formats'

export interface TimelineEntry extends LogEntry {
  key: string
  tag?: Tag
  /** Of an end: the time since the first start, with all that lay between */
  totalTime?: string
  staff: { type: string; name?: string; mobile?: string; isCurrentStaff: boolean }
}

/** The log of an order by those who took part, and as one line of time. */
export function timelineOf(typeId: OrderTypeId, logs: OrderRecord['logs'] = {}, staffId: string) {
  const byStaff = Object.entries(logs).map(([id, { name, mobile, status, log = [] } = {}]) => {
    const staff = { type: typeId === 'inspect' ? '巡查员' : '维保员', name, mobile, isCurrentStaff: id === staffId }
    const start = log.find((entry) => stepOf(typeId, entry) === 'start')?.time
    const entries = log.map(
      (entry, place): TimelineEntry => ({
        ...entry,
        key: `${id}/${place}`,
        tag: colouredBy(statusTables[typeId], entry.status),
        totalTime: start && stepOf(typeId, entry) === 'end' ? duration(Number(entry.time) - start) : undefined,
        staff,
      }),
    )
    return { id, name, status: colouredBy(statusTables[typeId], status), entries }
  })
  const overall = byStaff.flatMap(({ entries }) => entries).sort((a, b) => (a.time ?? 0) - (b.time ?? 0))
  return { byStaff, overall }
}
