/*
 * Provides what the card of a quality inspection shows: its lines, a tag for its progress, and the
 * marks for its result and rectification. The marks combine two sources. A rectification comes
 * from the history of changes or, failing that, from a score that is too low, and the result gets
 * a colour only once the order has ended.
 */
import type { OrderRecord } from '@/api/order/records'
import { hasEnded } from '@/features/orders/orderStatus'
import type { OrderLine } from '@/features/orders/orderSummary'
import type { ColorName, Tag } from '@/utils/enums/colors'
import { getEnumById } from '@/utils/enums/EnumMaker'
import { OrderInspectResult } from '@/utils/enums/order/inspect'
import { OrderInspectChangeHistoryStatus } from '@/utils/enums/order/inspectChange'
import { joinNames } from '@/utils/formats'
import { isEmptyInput } from '@/utils/helpers/common'
import { crewLine, endLine, lengthLine, placeLine, startLine } from '../../components/orderLines'

export const inspectionLines: OrderLine[] = [
  placeLine,
  crewLine('巡查员'),
  { name: '整改人员:', source: ({ lastOrder }) => joinNames(lastOrder?.clientgroup?.staff, ',') },
  startLine,
  endLine,
  { name: '质监评分:', prop: 'score' },
  lengthLine('保养耗时:'),
]

export function inspectionState(order: OrderRecord): Tag {
  return hasEnded(order) ? { str: '巡查已完成', class: 'cyan' } : { str: '正在巡查', class: 'purple' }
}

/**
 * An id that is not listed gives no colour, and the result then shows only beside a rectification.
 */
const resultColors: Record<string, ColorName | undefined> = {
  [OrderInspectResult.good.id]: 'green',
  [OrderInspectResult.normal.id]: 'blue',
  [OrderInspectResult.bad.id]: 'red',
}

function rectificationOf({ changeHistory = [], score, inspectitems }: OrderRecord): Tag | undefined {
  // Any history outranks the score: with 60 against a critical 90, an agreed last entry still
  // shows 整改已通过 and not 待整改.
  if (changeHistory.length > 0) {
    const status = changeHistory.at(-1)?.status
    return { str: `整改${status?.str ?? ''}`, class: getEnumById(OrderInspectChangeHistoryStatus, status?.id)?.class }
  }
  // The check for empty input comes first because `Number` would turn an empty score into 0, a
  // failure. Without a critical score the comparison is with NaN, so nothing fails.
  const hasFailed = !isEmptyInput(score) && Number(score) < Number(inspectitems?.critical)
  return hasFailed ? { str: '待整改', class: 'red' } : undefined
}

/** The result of a running inspection has no colour, and shows only beside a rectification. */
export function inspectionMarks(order: OrderRecord): Tag[] {
  const { status } = order
  const rectification = rectificationOf(order)
  const color = status && hasEnded(order) ? resultColors[status.id] : undefined
  // Without this a running inspection would show its provisional result alone.
  if (!rectification && !color) return []
  // The rectification comes first, and `flatMap` removes whichever of the two is absent.
  return [rectification, status && { str: status.str, class: color }].flatMap((tag) => tag ?? [])
}
