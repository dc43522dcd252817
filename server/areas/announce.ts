/*
 * Serves the company's announcements, as a list and one by one. The examples are filed once, when
 * the operations are made, each with a log of its readers. Whether an announcement is read or is
 * the viewer's own is not stored: the list works it out for whoever asks, from the log and the
 * publisher's name.
 */
import { timeOf } from '../clock'
import { Collection } from '../collection'
import type { Company } from '../company'
import machineRoom from '../files/machineRoom.svg?raw'
import { pageOf } from '../list'
import type { Operations } from '../operation'
import { type Reading, read, readingBy } from '../readLog'
import { store } from '../uploads'

interface Announcement {
  id: string
  title: string
  noticeType: string
  /** Who published it */
  publish: string
  inTime: number
  /** HTML, as the office's editor makes it */
  content: string
  readLog: Reading[]
}

const plan = store(new File([machineRoom], '机房检查点.svg', { type: 'image/svg+xml' }))

const rainCheck = `
<p>各维保组：</p>
<p>本周起进入<strong>雨季</strong>，请在保养时检查机房是否渗水，重点看图中两处。<span style="color: #c92a2a">发现积水先断电，再报修。</span></p>
<p><img src="${plan.url}" width="720" height="320" alt="机房检查点"></p>
<table border="1">
  <tr><th>小区</th><th>负责人</th><th>完成日期</th></tr>
  <tr><td>翠湖花园</td><td>李明</td><td>本周三</td></tr>
  <tr><td>江畔名苑</td><td>赵晓燕</td><td>本周五</td></tr>
</table>
<p>检查点图：<a href="${plan.url}">机房检查点</a>，疑问请致电 <a href="tel:057186000000">0571-86000000</a>。</p>`

/**
 * The publisher is a place in the staff list, the age a number of days.
 */
const published: [title: string, noticeType: string, publisher: number, age: number, content: string][] = [
  ['雨季机房防水检查', '工作安排', 0, 0, rainCheck],
  [
    '关于翠湖花园1幢至6幢电梯集中更换曳引钢丝绳期间人员与备件安排的通知',
    '工作安排',
    0,
    3,
    '<p>详见项目群内安排表。</p>',
  ],
  ['月度安全例会', '会议', 3, 6, '<p>本周五 <b>16:30</b>，公司二楼会议室，请提前十分钟签到。</p>'],
  ['周末值班表', '值班', 0, 12, '<ol><li>周六：李明、陈志强</li><li>周日：赵晓燕</li></ol>'],
]

/** What the company tells its staff, with a log of who has read it. */
export default function announce({ staff }: Company): Operations {
  const announcements = new Collection<Announcement>('announcements')
  for (const [title, noticeType, publisher, age, content] of published) {
    const inTime = timeOf('08:20', age + 1)
    // The newest has no readers yet; the others begin with the first three of the staff.
    const readers = staff.rows.slice(0, age ? 3 : 0)
    // Readers follow each other by 1740 seconds, so three of them read 29, 58 and 87 minutes after
    // publication.
    const readLog = readers.map((reader, place) => readingBy(reader, inTime + (place + 1) * 1740))
    announcements.add({ title, noticeType, publish: staff.rows[publisher]!.name, inTime, content, readLog })
  }

  const path = '/weixin/videru.announce/'
  return {
    [`${path}getList`]: ({ data, staff: viewer }) => {
      // The request calls the publisher addStaff while the rows call it publish, so it is renamed
      // before it goes to pageOf.
      const { addStaff: publish, ...request } = data
      // Copies of the rows, because type and status depend on the viewer: type is 0 for their own
      // announcements and 1 for those of others, status is 1 once their id is in the log.
      const rows = announcements.rows.map((row) => ({
        ...row,
        type: row.publish === viewer.name ? '0' : '1',
        status: row.readLog.some(({ id }) => id === viewer.id) ? '1' : '0',
      }))
      return pageOf(rows, { ...request, publish, _sort: 'inTime desc' })
    },
    [`${path}getInfo`]: ({ data, staff: viewer }) => read(announcements.find(data.id), viewer),
  }
}
