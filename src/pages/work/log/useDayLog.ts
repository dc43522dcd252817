import dayjs from 'dayjs'
import { shallowReactive } from 'vue'
import type { WorkLogRecord } from '@/api/work/log'
import { followWrites } from '@/api/writes'
import { useStaffStore } from '@/stores/staff'
import { findLog } from './findLog'

export interface DayLog {
  readonly staffId?: string
  /** A second of the day that is shown */
  readonly time: number
  readonly currentInfo?: WorkLogRecord
  readonly state: 'loading' | 'answered' | 'unanswered'
  /** Shows another day, or loads the same one again. */
  getInfo(time?: number): Promise<void>
}

/** Somebody's logs, a day at a time; by default the user's own, today's first. */
export function useDayLog(staffId?: string, firstDay?: number): DayLog {
  let latest = 0
  const dayLog: { -readonly [Name in keyof DayLog]: DayLog[Name] } = shallowReactive({
    staffId: staffId || useStaffStore().info?.id,
    time: firstDay || dayjs().startOf('day').unix(),
    currentInfo: undefined,
    state: 'loading',
    async getInfo(time = dayLog.time) {
      const own = ++latest
      // A log never stands under the date of another day.
      if (time !== dayLog.time) dayLog.currentInfo = undefined
      dayLog.time = time
      dayLog.state = 'loading'
      const { isAnswered, log } = await findLog(time, dayLog.staffId)
      if (own !== latest) return
      dayLog.currentInfo = log
      dayLog.state = isAnswered ? 'answered' : 'unanswered'
    },
  })
  void dayLog.getInfo()
  // What was just written may have got no answer, and a colleague may have read the log.
  followWrites(async () => {
    const own = latest
    const { isAnswered, log } = await findLog(dayLog.time, dayLog.staffId)
    if (isAnswered && own === latest) Object.assign(dayLog, { currentInfo: log, state: 'answered' })
    return isAnswered
  })
  return dayLog
}
