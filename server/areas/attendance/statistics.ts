/*
 * Counts how the staff have signed, for a day or a month, and lists who and which days are behind
 * a figure. The handlers pick people by department, take their days from the attendance records
 * and pass these to tally. Because lists and figures use the same tally, a person or day is listed
 * under a figure exactly when it adds to it.
 */
import type { SignFigure } from '../../../src/api/office/signRecords'
import { attendanceOf, tally } from '../../attendance'
import { spanOf, timeText } from '../../clock'
import type { Company } from '../../company'
import type { Operations } from '../../operation'
import type { Staff } from '../../people'
import type { Fields } from '../../request'
import { approvalTypesOf } from '../approvals/approvalTypes'

const path = '/weixin/videru.office.signstatistics/'

export default function signStatistics(company: Company): Operations {
  const { daysOf, staffIn, absencesOn } = attendanceOf(company)

  const onDay = (staff: Staff, date: number) => daysOf(staff, date)
  // Runs from the given moment to the end of its month, so the date has to be the month's first
  // moment to cover all of it.
  const inMonth = (staff: Staff, first: number) => daysOf(staff, first, spanOf(timeText(first).slice(0, 7))!.last)
  // Any dateType other than "month" is taken as a single day.
  const asked = (staff: Staff, { dateType, date }: Fields) =>
    (dateType === 'month' ? inMonth : onDay)(staff, Number(date))
  // Matches on the second entry of an absence's types; an absence with fewer than two is left out.
  const absences = (date: number, typeId: string) => absencesOn(date).filter(({ types }) => types?.[1]?.id === typeId)
  const card = ({ id, name, mobile, headimgurl, clientTeam }: Staff) => ({ id, name, mobile, headimgurl, clientTeam })

  return {
    [`${path}getRealtime`]: ({ data: { date, clientTeam } }) => {
      const daysIn = (teamId?: string) => staffIn(teamId).flatMap((staff) => onDay(staff, date))
      const days = daysIn(clientTeam?.id)
      const number = tally(days)
      // Only the departments directly below the one asked for. Those with fid "0" are the top
      // level, shown when no department is given.
      const below = company.departments.rows.filter(({ fid }) => fid === (clientTeam?.id ?? '0'))
      const types = approvalTypesOf(company).rows
      const group = types.find(({ name }) => name === '考勤')
      return {
        sign: {
          sum: { actual: number.normal, total: days.length },
          number,
          clientTeam: below.map(({ id, name }) => ({ id, name, number: tally(daysIn(id)) })),
        },
        applications: types
          .filter(({ fid }) => fid === group?.id)
          .map(({ id, name }) => ({ id, name, number: absences(date, id).length })),
      }
    },

    [`${path}getMonthly`]: ({ data: { date, clientTeam } }) => {
      const people = staffIn(clientTeam?.id)
      // The days are tallied once for everybody together and once more for each person.
      return {
        number: tally(people.flatMap((staff) => inMonth(staff, date))),
        staffs: people.map((staff) => ({ ...card(staff), number: tally(inMonth(staff, date)) })),
      }
    },

    [`${path}getCalendar`]: ({ data }) => inMonth(company.staff.find(data.staff), data.date),

    [`${path}getStaffs`]: ({ data }) =>
      staffIn(data.clientTeam?.id)
        .filter((staff) => tally(asked(staff, data))[data.type as SignFigure])
        .map((staff) => ({ client: { staff: card(staff) } })),

    [`${path}getSignInfo`]: ({ data }) => {
      const days = asked(company.staff.find(data.id), data)
      // Each day of a month is tallied alone, so that it stays if it adds to the figure asked for.
      // A single day is returned itself, whatever the type.
      return data.dateType === 'month' ? days.filter((day) => tally([day])[data.type as SignFigure]) : days[0]
    },

    [`${path}getApplicationList`]: ({ data }) => absences(Number(data.date), data.applicationType),
  }
}
