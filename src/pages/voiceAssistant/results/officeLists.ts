import type { HalfDay, OfficeApplicationRecord } from '@/api/office/applicationRecords'
import {
  applicationLines,
  kindOf,
  type SummaryLine,
  statusLine,
  statusOf,
} from '@/features/approvals/applicationSummary'
import { toYuan } from '@/utils/amounts'
import type { Tag } from '@/utils/enums/colors'
import { day, nameOf, timeFormat } from '@/utils/formats'
import { openPage } from '@/utils/helpers/openPage'
import { type Absence, type AttendingStaff, absentStaffRow, lateness, leave } from '../attendance'
import { spaced } from '../cards/card'
import type { ResultDefinition } from './definition'

const halfDay = (moment?: HalfDay) => spaced(timeFormat('MM-DD')(moment?.time), moment?.type)

/** Days and amounts are worded more briefly here than in the lists of approvals. */
function linesOf(application: OfficeApplicationRecord): SummaryLine[] {
  const { startTime, endTime, totalPrice, items, remark } = application
  switch (kindOf(application)) {
    case 'sign':
      return [
        ['开始时间', halfDay(startTime)],
        ['结束时间', halfDay(endTime)],
      ]
    case 'cash':
      return [
        ['申请总额', `${toYuan(totalPrice)}元`],
        ['费用类型', `${nameOf(items?.[0])}等`],
        ['费用说明', remark],
      ]
    default:
      return applicationLines(application)
  }
}

function stateOf(application: OfficeApplicationRecord): Tag {
  const line = statusLine(application)
  const status = statusOf(application)
  return status?.key === 'revoke' ? { ...line, str: `${status.str} （${day(application.cancel?.time)}）` } : line
}

const cardOf = (application: OfficeApplicationRecord) => ({
  application,
  lines: linesOf(application),
  status: stateOf(application),
})

export const officeApplicationOverview: ResultDefinition = {
  view: (application: OfficeApplicationRecord) => ({ look: 'application', card: cardOf(application) }),
}

export const ownApplications: ResultDefinition = {
  view: (application: OfficeApplicationRecord) => ({
    look: 'application',
    card: { ...cardOf(application), mine: true },
    open: () => openPage('pages/office/application/info', { id: application.id, from: 'mine' }),
  }),
}

const absentStaff = (absence: Absence): ResultDefinition => ({
  isHanded: true,
  view: (staff: AttendingStaff, { startTime }) => ({ look: 'line', row: absentStaffRow(staff, absence, startTime) }),
})

export const officeSignLate = absentStaff(lateness)
export const officeSignLeave = absentStaff(leave)
