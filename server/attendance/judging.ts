import type { JudgedSign, SignLogEntry, SignNumbers } from '../../src/api/office/signRecords'
import { now, timeOn } from '../clock'
import type { WorkClass } from './rules'

export interface AttendanceDay {
  date: number
  log: JudgedSign[]
  invalidDays: { total: number }
}

const lateLevels = ['一级迟到', '二级迟到', '三级迟到']

export function dueTimes({ signTime }: WorkClass, date: number): number[] {
  return signTime.map(({ time = 0, isNextDay }) => date + time - timeOn('1970-01-01') + (isNextDay ? 86400 : 0))
}

/** `signs` stand at the places of their points. Who is on leave needn't sign. */
export function judge(
  workClass: WorkClass,
  date: number,
  signs: readonly (SignLogEntry | undefined)[],
  isOnLeave: boolean,
): AttendanceDay {
  function statusOf(index: number, due: number, time = 0): string {
    if (!time) return isOnLeave || due > now() ? '非必须' : '缺卡'
    if (index % 2) return time < due ? '早退' : '正常'
    const passed = workClass.lateLevel.filter(({ space = 0 }) => time > due + 59 + space * 60)
    return lateLevels[passed.length - 1] ?? '正常'
  }

  const log = dueTimes(workClass, date).map((configTime, index) => {
    const status = statusOf(index, configTime, signs[index]?.time)
    return { time: 0, ...signs[index], configTime, status, isNormal: status === '正常' || status === '非必须' }
  })
  const isAbsent = log.every(({ status }) => status === '缺卡')
  return { date, log, invalidDays: { total: Number(isAbsent) } }
}

/** `normal` and `valid` count the days with a sign, `invalid` those missed whole; the others count points. */
export function tally(days: readonly AttendanceDay[]): Required<SignNumbers> {
  const points = days.flatMap(({ log }) => log)
  const count = (word: string) => points.filter(({ status }) => status?.endsWith(word)).length
  const present = days.filter(({ log }) => log.some(({ time }) => time)).length
  return {
    normal: present,
    valid: present,
    late: count('迟到'),
    early: count('早退'),
    missing: count('缺卡'),
    invalid: days.filter(({ invalidDays }) => invalidDays.total).length,
  }
}
