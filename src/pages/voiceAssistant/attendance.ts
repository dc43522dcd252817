// What the cards and the result pages of attendance share.
import type { OfficeApplicationRecord } from '@/api/office/applicationRecords'
import type { Named, Period } from '@/api/voiceAssistant'
import { sum } from '@/utils/amounts'
import { openPage } from '@/utils/helpers/openPage'
import type { CardRow } from './cards/card'

export interface AttendingStaff extends Named {
  clientTeam?: { name?: string }
  lateTotal?: number
  /** In days */
  leaveTotal?: number
}

export function openSignCalendar(staff: AttendingStaff, date = ''): void {
  openPage('pages/office/sign/statistics/calendar', { date, staff })
}

export const lateness = { field: 'lateTotal', word: '迟到', unit: '次', page: 'officeSignLate' } as const
export const leave = { field: 'leaveTotal', word: '请假', unit: '天', page: 'officeSignLeave' } as const
export type Absence = typeof lateness | typeof leave

export function absentStaffRow(staff: AttendingStaff, { field, unit }: Absence, date?: string): CardRow {
  return { title: staff.name, figure: `${staff[field] ?? 0} ${unit}`, open: () => openSignCalendar(staff, date) }
}

/** As far as the leave lies in the period */
function daysOf({ startTime, endTime }: OfficeApplicationRecord, period: Period): number {
  const [first, last] = [period[0] || 0, period[1] || Infinity]
  const [from, to] = [startTime?.time ?? 0, endTime?.time ?? 0]
  const whole = Math.max(0, Math.floor((Math.min(to, last) - Math.max(from, first)) / 86400))
  if (startTime?.type === endTime?.type) return whole + 0.5
  // From one afternoon to the next morning is one day, not two.
  const isOvernight = startTime?.type === 'PM' && from >= first && to <= last
  return isOvernight ? whole : whole + 1
}

/** The days of leave by its types, in the order in which they first occur */
export function leaveFigures(applications: readonly OfficeApplicationRecord[], period: Period) {
  const figures = new Map<string, { text: string; value: number }>()
  for (const application of applications) {
    const type = application.types?.[1]
    if (type?.id)
      figures.set(type.id, { text: type.str, value: sum([figures.get(type.id)?.value, daysOf(application, period)]) })
  }
  return [...figures.values()]
}
