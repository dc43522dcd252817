import type { WorkLogRecord } from '../../src/api/work/log'
import { dayOf, timeOf } from '../clock'
import { Collection } from '../collection'
import { inService } from '../company'
import machineRoom from '../files/machineRoom.svg?raw'
import type { Staff } from '../people'
import { shared } from '../shared'
import { store } from '../uploads'

export interface WorkLog extends WorkLogRecord {
  staff: Staff
  /** "YYYY-MM-DD" */
  day: string
  inTime: number
}

const picture = store(new File([machineRoom], '机房.svg', { type: 'image/svg+xml' }))
const works = ['完成半月保养，机房和底坑已清理。', '处理门机故障，更换了门刀，试运行正常。', '陪同年检，整改项已记录。']

/** One log a person and day. The examples are those of the last three weeks; today's are still to be written. */
export const workLogsOf = shared(({ staff, plots }) => {
  const logs = new Collection<WorkLog>('workLogs')
  const serving = staff.list({ status: inService }).list

  for (let daysAgo = 1; daysAgo <= 21; daysAgo++) {
    serving.forEach((author, person) => {
      const turn = daysAgo + person
      if (turn % 4 === 0) return
      const inTime = timeOf('18:00', daysAgo) + person * 300
      const isReadOver = daysAgo > 2 && !author.isManager
      logs.add({
        staff: author,
        day: dayOf(inTime),
        inTime,
        content: `${plots.rows[turn % plots.rows.length]!.name}：${works[turn % works.length]}`,
        imagelist: turn % 3 === 2 ? [picture] : [],
        voice: [],
        files: [],
        manager: isReadOver ? { str: serving[0]!.name, time: inTime + 7200, remark: '已阅，注意安全。' } : undefined,
      })
    })
  }
  return logs
})
