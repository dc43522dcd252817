// What the user's next step is in the current order of an elevator, and the words for it.
import type { OrderRecord, OrderTypeId } from '@/api/order/records'
import { OrderTypes } from '@/utils/enums/order/order'
import { OrderRepairReportStatus } from '@/utils/enums/order/repair'
import { hasEnded, type Step, stepOf } from './orderStatus'

export interface OrderAction {
  typeId: OrderTypeId
  /** The elevator's current order of this type */
  orderInfo?: OrderRecord
  /** What the user has done last in it */
  status?: Step
  /** The user has no part in it yet. */
  isNew: boolean
  text: string
  /** What to confirm first, for a fault that was reported and not yet dealt with */
  question?: string
}

/** The steps after which the order is opened as it is */
export const isAtWork = (status?: Step) => status === 'start' || status === 'resume' || status === 'end'

export function orderActionOf(typeId: OrderTypeId, current: OrderRecord | undefined, staffId: string): OrderAction {
  const log = current?.logs?.[staffId]
  const status = stepOf(typeId, log)
  const words = (verb: string) => verb + OrderTypes[typeId].str
  // A colleague has ended it while the user was away: there is nothing to resume.
  if (!current || (hasEnded(current) && status === 'pause')) return { typeId, isNew: true, text: words('开始') }

  const report = typeId === 'repair' ? openReportOf(current, staffId) : undefined
  const action = { typeId, orderInfo: current, status, isNew: !log, question: report?.question }
  if (hasEnded(current)) return { ...action, text: words('开始') }
  if (report) return { ...action, text: words(report.isOthers ? '加入' : '开始') }
  if (!log) return { ...action, text: words('加入') }
  return { ...action, text: words(isAtWork(status) || status === 'pause' ? '继续' : '开始') }
}

function openReportOf({ report, status, receive, manager }: OrderRecord, staffId: string) {
  if (!report || status?.id === OrderRepairReportStatus.handle.id) return undefined
  if (receive && receive.id !== staffId) {
    return { isOthers: true, question: '该电梯已报修并有他人接单，您确定要开始维修吗？' }
  }
  if (!receive && manager && !manager.wbstaff?.some((member) => member?.id === staffId)) {
    return { isOthers: true, question: '该电梯已报修并指派给他人，您确定要接单并开始维修吗？' }
  }
  return { isOthers: false, question: '该电梯已报修，您确定要接单并开始维修吗？' }
}

const verbs: Record<OrderTypeId, Record<string, string | undefined>> = {
  maintain: { pause: '继续保养', join: '加入保养', normal: '开始保养', before: '提前保养', exceed: '超期保养' },
  repair: { receive: '开始维修', go: '开始维修', pause: '继续维修', join: '加入维修', normal: '开始维修' },
  inspect: { join: '加入巡查', normal: '开始巡查' },
}

/** The title above the places. The user's own step counts before what the server has prepared. */
export function startQuestion({ typeId, status }: OrderAction, prepared?: string): string {
  return `确定使用以下信息${verbs[typeId][status ?? ''] ?? verbs[typeId][prepared ?? ''] ?? ''}吗？`
}
