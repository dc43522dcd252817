// One order, and the steps that change it. The past is made by the same steps as the present.
import type { FaultRecord } from '../../src/api/order/calls'
import type {
  InspectEntry,
  LogEntry,
  OrderElevator,
  OrderRecord,
  OrderTypeId,
  StaffLog,
} from '../../src/api/order/records'
import { OrderInspectResult, OrderInspectStatus } from '../../src/utils/enums/order/inspect'
import { OrderMaintainStatus } from '../../src/utils/enums/order/maintain'
import { OrderRepairStatus } from '../../src/utils/enums/order/repair'
import type { Staff } from '../people'
import type { Reference } from '../reference'

/** A reported fault is a repair with a `report`, whose `startTime` is 0 until somebody starts on it. */
export interface Order extends OrderRecord {
  typeId: OrderTypeId
  orderid: string
  elevator: OrderElevator
  logs: Record<string, StaffLog & { log: LogEntry[] }>
  clientgroup: { staff: { id: string; name: string }[] }
  inTime: number
  startTime: number
  endTime: number
  diffTime: number
  /** What was written down when a repair was signed off */
  repairHistory?: FaultRecord['repairHistory']
}

type Step = 'receive' | 'go' | 'start' | 'pause' | 'resume' | 'end'

const tables: Record<OrderTypeId, Partial<Record<Step, Reference>>> = {
  maintain: OrderMaintainStatus,
  repair: OrderRepairStatus,
  inspect: OrderInspectStatus,
}

export const plain = ({ id, str }: Reference): Reference => ({ id, str })

export function isAt(order: Order, staffId: string, ...steps: Step[]): boolean {
  const status = order.logs[staffId]?.status
  return steps.some((step) => status && tables[order.typeId][step]?.id === status.id)
}

/** Writes a step into somebody's log. The order ends with the last of those who are at work on it. */
export function logStep(order: Order, { id, name, mobile }: Staff, step: Step, time: number, gps?: LogEntry['gps']) {
  const status = plain(tables[order.typeId][step]!)
  if (!order.logs[id]) order.clientgroup.staff.push({ id, name })
  const own = order.logs[id] ?? { name, mobile, remark: '', endTime: 0, log: [] }
  order.logs[id] = own
  own.status = status
  own.log.push({ status, time, gps: { ...gps, time } })
  if (gps?.abnormal) order.gpsAbnormal = 1
  if (step === 'start') order.startTime ||= time
  if (step !== 'end') return

  own.endTime = time
  if (Object.keys(order.logs).some((staffId) => isAt(order, staffId, 'start', 'resume'))) return
  order.endTime = time
  order.diffTime = time - order.startTime
  if (order.typeId === 'inspect') order.status = plain(gradeOf(order))
}

export function writeRemark(order: Order, staff: Staff, remark: string): void {
  order.logs[staff.id]!.remark = remark
  const written = Object.values(order.logs).filter((log) => log.remark)
  order.remark = written.map((log) => `${log.name}：${log.remark}`).join('\n')
}

/** Takes over the defects that one inspector has ticked, and scores the inspection anew. */
export function tickDefects(order: Order, staff: Staff, entries: Record<string, InspectEntry>): void {
  order.logs[staff.id]!.inspectitems = entries
  const deductScore: Record<string, number> = { A: 0, B: 0, C: 0 }
  const item = order.inspectitems!.item!.map((defect) => {
    const staffs = Object.entries(order.logs).flatMap(([id, { name = '', inspectitems }]) => {
      const info = inspectitems?.[defect.id]
      return info ? [{ id, str: name, info }] : []
    })
    if (staffs.length > 0) deductScore[defect.level!]! += defect.score!
    return { ...defect, staffs, isSelect: Number(staffs.length > 0) }
  })
  order.score = Object.values(deductScore).reduce((score, points) => score - points, 100)
  order.inspectitems = { ...order.inspectitems, item, deductScore, score: order.score }
}

function gradeOf({ score = 100, inspectitems }: Order): Reference {
  if (score >= inspectitems!.critical!) return OrderInspectResult.good
  return score >= inspectitems!.middle! ? OrderInspectResult.normal : OrderInspectResult.bad
}

/** What a list tells of an order. Filters may read `progress`: "1" when it has ended. */
export function inList({ maintainitems, configImage, configVideo, inspectitems, image, ...order }: Order) {
  const sitePhotos = configImage?.xc?.flatMap(({ before = [], after = [] }) => [...before, ...after]) ?? image?.xcList
  return {
    ...order,
    progress: order.endTime ? '1' : '0',
    image: { gdList: image?.gdList ?? [], gdCount: image?.gdList?.length ?? 0, xcCount: sitePhotos?.length ?? 0 },
    inspectitems: inspectitems && { critical: inspectitems.critical, middle: inspectitems.middle },
  }
}
