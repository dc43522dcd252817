// What the card of an order says, for the lists to put together.

import type { Reference } from '@/api/createAPI'
import type { OrderRecord } from '@/api/order/records'
import type { LineField } from '@/components/record/RecordLines.vue'
import type { Tag } from '@/utils/enums/colors'
import { day, duration, joinNames } from '@/utils/formats'
import { hasEnded } from './orderStatus'
import { elevatorTitle } from './orderTexts'

export type OrderLine = LineField<OrderRecord>

/** Only a maintenance can be overdue, and only until it ends. */
export function progressOf(order: OrderRecord, type: Reference): Tag {
  if (hasEnded(order)) return { str: `${type.str}已完成`, class: 'green' }
  if (type.id === 'maintain' && order.wbExceed === 1) return { str: '超期保养', class: 'red' }
  return { str: `正在${type.str}`, class: 'blue' }
}

/** 翠湖花园 1幢1单元 */
export const placeText = ({ elevator }: OrderRecord) => elevatorTitle(elevator, ' ')

export const positionLine: OrderLine = { name: '电梯位置:', source: placeText }

export function staffLine(name: string, separator = '，'): OrderLine {
  return { name, source: ({ clientgroup }) => joinNames(clientgroup?.staff, separator) }
}

export function durationLine(type: Reference): OrderLine {
  return { name: `${type.str}耗时:`, prop: 'diffTime', parser: duration, hide: (order) => !hasEnded(order) }
}

export const dayLines: OrderLine[] = [
  { name: '开始时间:', prop: 'startTime', parser: day },
  { name: '结束时间:', prop: 'endTime', parser: day, empty: '尚未结束' },
]

/** What a card says unless its list words it otherwise */
export const usualLines = (type: Reference) => [positionLine, staffLine('维保员:'), ...dayLines, durationLine(type)]

const marks = {
  noSheet: { str: '无单 ', class: 'red', applies: ({ image }) => !image?.gdList?.length },
  unsigned: { str: '未签字', class: 'red', applies: ({ wysign }) => wysign !== 1 },
  parts: { str: '更换配件', class: 'blue', applies: ({ isParts }) => isParts === 1 },
  late: { str: '超期', class: 'red', applies: ({ wbExceed }) => wbExceed === 1 },
  farAway: { str: '位置异常', class: 'red', applies: ({ gpsAbnormal }) => gpsAbnormal === 1 },
} satisfies Record<string, Tag & { applies(order: OrderRecord): boolean }>

/** Those of the named marks that the order has earned, in the order given. */
export function marksOf(order: OrderRecord, ...names: (keyof typeof marks)[]): Tag[] {
  return names.map((name) => marks[name]).filter(({ applies }) => applies(order))
}
