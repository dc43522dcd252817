// How the statistics word an order.

import { hasEnded } from '@/features/orders/orderStatus'
import { type OrderLine, staffLine } from '@/features/orders/orderSummary'
import { elevatorTitle } from '@/features/orders/orderTexts'
import { duration, second } from '@/utils/formats'
import { momentDurationFormat } from '@/utils/helpers/date'

/** Of whole seconds: 01小时02分钟05秒, but 0秒 */
export function paddedDuration(seconds: number | undefined): string {
  // For missing, negative or fractional input `plain` is expected to be falsy, and it goes back
  // untouched so that a caller can put its own fallback there.
  const plain = duration(seconds)
  // Zero keeps the plain wording. 125 gives 02分钟05秒, as leading units that are zero are dropped.
  return plain && Number(seconds) > 0 ? momentDurationFormat(Number(seconds), 'hh[小时]mm[分钟]ss[秒]') : plain
}

export const placeLine: OrderLine = {
  name: '电梯位置:',
  source: ({ elevator }) => elevatorTitle(elevator, ''),
}

/** Three characters, spread to the width of four */
export const crewLine = (name: string) => staffLine(`${[...name].join('\u00a0\u00a0')}:`, ',')

export const startLine: OrderLine = { name: '开始时间:', prop: 'startTime', parser: second, empty: '尚未开始' }
export const endLine: OrderLine = { name: '结束时间:', prop: 'endTime', parser: second, empty: '尚未结束' }

export function lengthLine(name: string): OrderLine {
  // The negated comparison also hides a missing `diffTime`: it becomes NaN, which a test for `<=
  // 0` would let through.
  return { name, prop: 'diffTime', parser: paddedDuration, hide: ({ diffTime }) => !(Number(diffTime) > 0) }
}

const start = [placeLine, crewLine('维保员'), startLine]

/**
 * A repair hides its end line until the order has ended, while a maintenance order keeps the line
 * with its 尚未结束 text.
 */
export const orderLines = {
  maintain: [...start, endLine, lengthLine('保养耗时:')],
  repair: [...start, { ...endLine, hide: (order) => !hasEnded(order) }, lengthLine('维修耗时:')],
} satisfies Record<string, OrderLine[]>
