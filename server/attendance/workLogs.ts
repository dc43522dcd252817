import type { WorkLogRecord } from '../../src/api/work/log'
import { dayOf, now, timeOf } from '../clock'
import { Collection } from '../collection'
import { inService } from '../company'
import machineRoom from '../files/machineRoom.svg?raw'
import { keepsStores, type Staff } from '../people'
import { shared } from '../shared'
import { store } from '../uploads'

export interface WorkLog extends WorkLogRecord {
  staff: Staff
  /** "YYYY-MM-DD" */
  day: string
  inTime: number
}

const picture = store(new File([machineRoom], '机房.svg', { type: 'image/svg+xml' }))
const works = {
  mechanic: ['完成半月保养，机房和底坑已清理。', '处理门机故障，更换了门刀，试运行正常。', '陪同年检，整改项已记录。'],
  manager: ['抽查保养质量，问题已交班组整改。', '与物业商谈续签维保合同。', '巡查机房和井道，核对了维保记录。'],
  storekeeper: ['所需备件已配齐，等班组来领。', '退回的旧件已清点登记。', '申请的物料已到货，验收后上架。'],
}

function worksOf(author: Staff): string[] {
  if (author.isManager) return works.manager
  return keepsStores(author) ? works.storekeeper : works.mechanic
}

/** One log a person and day. The examples are those of the last three weeks; the first mechanic has today's still to write. */
export const workLogsOf = shared(({ staff, plots }) => {
  const logs = new Collection<WorkLog>('workLogs')
  const serving = staff.list({ status: inService }).list

  for (let daysAgo = 0; daysAgo <= 21; daysAgo++) {
    serving.forEach((author, person) => {
      const turn = daysAgo + person
      if (daysAgo ? turn % 4 === 0 : person === 1) return
      const lately = Math.max(timeOf('00:00'), now() - (person + 1) * 900)
      const inTime = Math.min(timeOf('18:00', daysAgo) + person * 300, lately)
      const isReadOver = daysAgo > 2 && !author.isManager
      logs.add({
        staff: author,
        day: dayOf(inTime),
        inTime,
        content: `${plots.rows[turn % plots.rows.length]!.name}：${worksOf(author)[turn % 3]}`,
        imagelist: turn % 3 === 2 ? [picture] : [],
        voice: [],
        files: [],
        manager: isReadOver ? { str: serving[0]!.name, time: inTime + 7200, remark: '已阅，注意安全。' } : undefined,
      })
    })
  }
  return logs
})
