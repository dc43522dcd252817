// What is still to be done about orders.
import type { OrderTypeId } from '../../src/api/order/records'
import { OrderInspectResult } from '../../src/utils/enums/order/inspect'
import { OrderInspectChangeHistoryStatus } from '../../src/utils/enums/order/inspectChange'
import { now, timeOf } from '../clock'
import type { OrderBook } from './book'
import { inList, type Order } from './order'

/** Seconds after its start from which a repair is overdue, and severely so */
export const overdueLimits = { general: 2 * 3600, severe: 24 * 3600 }

export function overdueOf({ startTime, endTime }: Order): 'general' | 'severe' | '' {
  const length = (endTime || now()) - startTime
  if (length >= overdueLimits.severe) return 'severe'
  return length >= overdueLimits.general ? 'general' : ''
}

export const runningRepairs = (orders: OrderBook) =>
  orders.ofType('repair').filter(({ startTime, endTime }) => startTime && !endTime)

export function overdueCounts(repairs: Order[]) {
  const count = (grade: string) => repairs.filter((order) => overdueOf(order) === grade).length
  return {
    unFinishedNumber: repairs.filter(({ endTime }) => !endTime).length,
    severeExpireNumber: count('severe'),
    generalExpireNumber: count('general'),
  }
}

/** How far an inspection's defects are rectified. A refused rectification has to be done again. */
export function rectificationOf({ status, changeHistory }: Order): 'noneed' | 'pending' | 'processing' | 'passed' {
  const last = changeHistory?.at(-1)?.status?.id
  if (last === OrderInspectChangeHistoryStatus.agreed.id) return 'passed'
  if (last === OrderInspectChangeHistoryStatus.pending.id) return 'processing'
  return last || status?.id === OrderInspectResult.bad.id ? 'pending' : 'noneed'
}

/** What keeps an order from being complete */
export function lacksOf(order: Order): string[] {
  const { image } = inList(order)
  const isInspection = order.typeId === 'inspect'
  const lacks = {
    progress: !order.endTime,
    wysign: !isInspection && !order.wysign,
    image: !(isInspection ? image.xcCount : image.gdCount),
  }
  return Object.entries(lacks).flatMap(([name, isLacking]) => (isLacking ? name : []))
}

/** Those that run, or have ended today without being complete */
export function unfinishedToday(orders: OrderBook, typeId: OrderTypeId): Order[] {
  const today = timeOf('00:00')
  return orders
    .ofType(typeId)
    .filter((order) => order.startTime && (!order.endTime || order.endTime >= today) && lacksOf(order).length > 0)
}
