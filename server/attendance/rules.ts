import type { SignClass, SignConfigRecord } from '../../src/api/office/signRecords'
import { companyDay, timeOf, timeOn } from '../clock'
import { Collection } from '../collection'
import type { Staff } from '../people'
import { refer } from '../reference'
import { shared } from '../shared'

export interface WorkClass extends Required<SignClass> {
  id: string
  name: string
  signTimeStr: string
}

const dayNames = ['周一', '周二', '周三', '周四', '周五', '周六', '周日']

/** 1 is Monday, 7 Sunday. */
const weekdayOf = (date: number) => (((Math.round((date - timeOn('1970-01-05')) / 86400) % 7) + 7) % 7) + 1

/** The company's work classes, and the rules that say who works which on what day. */
export const signRulesOf = shared((company) => {
  const classes = new Collection<WorkClass>('signClasses')
  const rules = new Collection<SignConfigRecord>('signRules')

  const addClass = (name: string, ...shifts: [from: string, to: string][]) =>
    classes.add({
      name,
      signTimeStr: shifts.map((shift) => shift.join('-')).join(' '),
      signTime: shifts.flatMap(([from, to]) => [
        { time: timeOn('1970-01-01', from), isNextDay: false, isMust: true },
        { time: timeOn('1970-01-01', to), isNextDay: to < from, isMust: true },
      ]),
      space: 30,
      lateLevel: [0, 15, 30].map((space) => ({ isMust: true, space })),
    })
  const regular = addClass('常白班', ['08:30', '12:00'], ['13:30', '17:30'])
  const standby = addClass('值班', ['09:00', '17:00'])
  addClass('夜班', ['20:00', '06:00'])

  const named = (workClass?: WorkClass) => ({
    id: workClass?.id ?? '',
    name: workClass?.name ?? '',
    signTimeStr: workClass?.signTimeStr ?? '',
  })
  const week = (onWeekdays: WorkClass, atWeekends?: WorkClass) =>
    dayNames.map((dayName, place) => {
      const workClass = place < 5 ? onWeekdays : atWeekends
      return { dayId: place + 1, dayName, isMust: Boolean(workClass), signClass: named(workClass) }
    })
  const places = company.plots.rows.slice(0, 2).map(({ name, gps: { location, formatted_address } }) => ({
    name,
    address: formatted_address,
    location: [location.lng, location.lat],
    radius: 300,
  }))

  const [wang, li, chen, zhao, sun] = company.staff.rows as [Staff, Staff, Staff, Staff, Staff]
  rules.add({
    name: '维保人员考勤',
    staff: [wang, li, chen, zhao].map(refer),
    defaultSignClass: named(regular),
    workDays: week(regular, standby),
    specialDays: [{ setDay: timeOf('00:00', -20), isRestDay: true, signClass: '' }],
    signPlace: places,
    signLimit: { photoNumber: 0, photoMust: 0, photoMinute: 10, remarkMust: false },
  })
  rules.add({
    name: '库房考勤',
    staff: [refer(sun)],
    defaultSignClass: named(standby),
    workDays: week(standby),
    specialDays: [],
    signPlace: places.slice(0, 1),
    signLimit: { photoNumber: 1, photoMust: 1, photoMinute: 45, remarkMust: true },
  })

  return {
    classes,
    rules,

    /** As it comes with a day */
    ruleOf({ id }: Staff): SignConfigRecord | undefined {
      const rule = rules.rows.find(({ staff }) => staff?.some((one) => one.id === id))
      const workDays = rule?.workDays?.filter(({ isMust }) => isMust)
      return rule && { ...rule, workDayStr: workDays?.map(({ dayName }) => dayName).join('、') }
    },

    /** None on a day off */
    classOn(rule: SignConfigRecord | undefined, midnight: number): WorkClass | undefined {
      const date = companyDay(midnight)
      const day =
        rule?.specialDays?.find(({ setDay }) => setDay === date) ??
        rule?.workDays?.find(({ dayId, isMust }) => isMust && dayId === weekdayOf(date))
      return classes.rows.find(({ id }) => day?.signClass && id === day.signClass.id)
    },
  }
})
