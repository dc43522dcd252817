/*
 * Describes the kinds of reminders about elevators and derives from each its date line and its
 * sort options. What decides is `field`: a kind that has one reads and sorts by that single date,
 * while insurances have none and gather their dates from a list on the elevator.
 */
import type { ElevatorRecord } from '@/api/basic/elevator'
import type { RemindKind } from '@/api/statistics/remind'
import type { SortOption } from '@/components/list/ListView/useList'
import { markedOrders } from '@/components/list/sorts'
import type { LineField } from '@/components/record/RecordLines.vue'
import { day } from '@/utils/formats'

export interface Reminder {
  type: RemindKind
  title: string
  dateLabel: string
  /** Insurances have none: an elevator has a list of them. */
  field?: 'check.nextTestdate' | 'check.nextSelfTestDate' | 'contract.endDate' | 'info.speedLimiter'
}

/**
 * A `field` does double duty, as the path that the card reads and as the column name in the sort
 * value, so it has to suit both.
 */
export const reminders: readonly Reminder[] = [
  { type: 'test', title: '电梯检验', dateLabel: '下次检验', field: 'check.nextTestdate' },
  { type: 'selfTest', title: '电梯检测', dateLabel: '下次检测', field: 'check.nextSelfTestDate' },
  { type: 'contractEnd', title: '电梯合同', dateLabel: '合同到期', field: 'contract.endDate' },
  { type: 'speedLimiter', title: '限速器校验', dateLabel: '下次校验', field: 'info.speedLimiter' },
  { type: 'elevatorSafe', title: '电梯保险', dateLabel: '保险到期' },
]

export const near = { title: '临期预警', icon: 'clock', color: 'yellow', suffix: '' } as const
export const overdue = { title: '超期预警', icon: 'warning', color: 'red', suffix: 'Over' } as const

/**
 * 998 is the last count shown in full; 999 already reads "999+".
 */
export const countText = (count = 0) => (count >= 999 ? '999+' : String(count))

export function dateLine({ dateLabel, field }: Reminder): LineField<ElevatorRecord> {
  const name = `${dateLabel}:`
  // Insurances need a function here, since no single path leads to their dates.
  return field ? { name, prop: field, parser: day } : { name, source: insuranceEnds }
}

export function insuranceEnds({ elevatorSafeBox = [] }: ElevatorRecord): string {
  // An `endTime` of 0 gives an empty day, which is dropped so that no lone separator is left.
  const days = elevatorSafeBox.map(({ endTime }) => day(endTime)).filter(Boolean)
  // The separator follows each date, the last one too: one insurance gives "2026-06-02，".
  return days.map((text) => `${text}，`).join('')
}

/**
 * The default lets a caller pass on the result of a `find` that found nothing; the options by
 * entry time remain.
 */
export function sortChoices({ dateLabel: str, field }: Partial<Reminder> = {}): SortOption[] {
  // Built even without a `field`, but then left out of the result below.
  const byDate = [
    { name: `${str} 正序`, str, value: `${field} asc`, renderClass: 'icon-zhengxu' },
    { name: `${str} 降序`, str, value: `${field} desc`, renderClass: 'icon-daoxu1' },
  ]
  return [{ name: '无排序', value: 'inTime desc' }, ...(field ? byDate : []), ...markedOrders('录入时间', 'inTime')]
}
