import type { OfficeApplicationRecord } from '../../src/api/office/applicationRecords'
import type { SignLogEntry } from '../../src/api/office/signRecords'
import { OfficeApplicationStatus } from '../../src/utils/enums/office/application'
import { applicationsOf } from '../areas/approvals/applications'
import { isOf } from '../areas/approvals/lifecycle'
import { companyDay, now, timeOf } from '../clock'
import { inService } from '../company'
import type { Staff } from '../people'
import { shared } from '../shared'
import { type AttendanceDay, dueTimes, judge } from './judging'
import { signRulesOf } from './rules'

export { type AttendanceDay, tally } from './judging'

/** Attendance has been kept for so many days. */
const history = 62

/** Minutes after a point at which the examples are signed; nothing for a point that was missed. */
function delayOf(person: number, daysAgo: number, index: number): number | undefined {
  const luck = (daysAgo * 7 + person * 6) % 23
  if (luck === 3 || (luck === 11 && index === 1)) return undefined
  if (index === 0 && luck % 5 === 0) return 4 + luck * 2
  if (index === 1 && luck % 8 === 1) return -22
  return (index % 2 ? 1 : -1) * (2 + (luck % 9))
}

/** Everybody's signs. Statuses and figures are not stored: they follow from the signs and the rules. */
export const attendanceOf = shared((company) => {
  const { ruleOf, classOn } = signRulesOf(company)
  const signs = new Map<string, (SignLogEntry | undefined)[]>()
  const since = timeOf('00:00', history)

  /** At the places of the day's points, to be written to */
  function signsOn({ id }: Staff, date: number) {
    const key = `${id} ${companyDay(date)}`
    const ofDay = signs.get(key) ?? []
    signs.set(key, ofDay)
    return ofDay
  }

  /** Applications for leave, holidays or journeys that cover the day, in any state */
  function absencesOn(midnight: number): OfficeApplicationRecord[] {
    const date = companyDay(midnight)
    return applicationsOf(company).rows.filter(
      ({ startTime, endTime }) => Number(startTime?.time) <= date && date <= Number(endTime?.time),
    )
  }

  const isOnLeave = (staff: Staff, date: number) =>
    absencesOn(date).some((one) => isOf(one, staff) && one.status?.id === OfficeApplicationStatus.agree.id)

  /** The working days among `first` to `last`, as far as they have begun. */
  function daysOf(staff: Staff, first: number, last = first): AttendanceDay[] {
    const rule = ruleOf(staff)
    const days: AttendanceDay[] = []
    const shift = first - companyDay(first)
    for (let date = Math.max(first - shift, since); date <= Math.min(last, now()); date += 86400) {
      const workClass = classOn(rule, date)
      if (workClass)
        days.push({ ...judge(workClass, date, signsOn(staff, date), isOnLeave(staff, date)), date: date + shift })
    }
    return days
  }

  /** Who has to sign, in a department with those below it or in the whole company */
  function staffIn(teamId?: string): Staff[] {
    return company.staff.rows.filter(
      (one) =>
        one.status.id === inService.id && ruleOf(one) && one.clientTeam.top.some(({ id }) => !teamId || id === teamId),
    )
  }

  staffIn().forEach((staff, person) => {
    const rule = ruleOf(staff)
    const gps = { address: rule?.signPlace?.[0]?.address }
    // The manager has today's signs still before him, so that there is one to make at any hour.
    for (let daysAgo = staff.isManager ? 1 : 0; daysAgo <= history; daysAgo++) {
      const date = timeOf('00:00', daysAgo)
      const workClass = classOn(rule, date)
      if (!workClass || isOnLeave(staff, date)) continue
      dueTimes(workClass, date).forEach((due, index) => {
        const delay = delayOf(person, daysAgo, index)
        if (delay === undefined || due + delay * 60 > now()) return
        const remark = index === 0 && delay > 0 ? '夜间抢修，晚到' : ''
        signsOn(staff, date)[index] = { time: due + delay * 60, gps, remark, images: [] }
      })
    }
  })

  return { signsOn, absencesOn, daysOf, staffIn }
})
