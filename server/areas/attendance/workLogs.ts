/*
 * Keeps the daily work logs and lets managers remark on them. A log is identified by its writer
 * and its day, and logOf looks it up by both for reading as well as writing. Adding twice for one
 * day therefore changes the first log.
 */
import { workLogsOf } from '../../attendance/workLogs'
import { dayOf, now } from '../../clock'
import type { Company } from '../../company'
import { type Operations, refuse } from '../../operation'

const path = '/weixin/videru.work.log/'

export default function workLogs(company: Company): Operations {
  const logs = workLogsOf(company)
  const logOf = (staffId: string, day: string) => logs.rows.find((log) => log.staff.id === staffId && log.day === day)
  // The readover handler makes no check of its own and relies on this entry.
  company.managersOnly.push(/^\/weixin\/videru\.work\.log\/readover$/)

  return {
    [`${path}initlog`]: () => null,
    [`${path}detail`]: ({ data, staff }) => logOf(data.id ?? staff.id, data.time) ?? refuse('暂无日志'),

    [`${path}month`]: ({ data: { year, month, id } }) => {
      // The month is padded to match the stored days: 2024 and 3 give "2024-03-", and the log of
      // "2024-03-05" comes back as the key "05".
      const { list } = logs.list({ 'staff.id': id, day: `${year}-${String(month).padStart(2, '0')}-` })
      return Object.fromEntries(list.map(({ day }) => [day.slice(8), true]))
    },

    [`${path}teaminfo`]: ({ data: { time, _staff, _page, _limit } }) => ({
      list: logs.list({ day: time, 'staff.id': _staff, _page, _limit, _sort: 'inTime desc' }).list,
    }),

    [`${path}add`]: ({ data: { date, text, image = [], voice, files }, staff }) => {
      if (!text && !voice.length) refuse('请填写工作日志')
      const day = dayOf(Number(date))
      // A log written later for a past day is dated to the last second of that day, given its
      // midnight. An existing log keeps its first inTime.
      const inTime = Math.min(now(), Number(date) + 86399)
      const log = logOf(staff.id, day) ?? logs.add({ staff, day, inTime })
      Object.assign(log, { content: text, imagelist: image, voice, files })
    },

    [`${path}readover`]: ({ data: { id, remark }, staff }) => {
      logs.find(id).manager = { str: staff.name, time: now(), remark }
    },
  }
}
