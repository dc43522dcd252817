/*
 * Provides the project transfers and notices that staff send each other, with samples for each
 * company. Both kinds share the fields of Dispatch, and sentBy fills in those that the sender
 * doesn't supply. The samples draw on the ledger and staff of the same company, so their
 * references point to its records. Transfers go through handOver, which derives dates, files and
 * read marks from the project's place and the status.
 */
import { ProjectTransferStatus } from '../src/utils/enums/kitBox/projectTransfer'
import { now, timeOf } from './clock'
import { Collection } from './collection'
import machineRoom from './files/machineRoom.svg?raw'
import { ledgerOf } from './ledger'
import type { Staff } from './people'
import { type Reading, readingBy } from './readLog'
import { type Reference, refer } from './reference'
import type { Fields } from './request'
import { shared } from './shared'
import { store } from './uploads'

/** What one of the staff sends to others about a project */
export interface Dispatch {
  id: string
  name: string
  project?: Reference
  receiveStaffs: Reference[]
  remark?: string
  wbgroup: { staff: Reference }
  inTime: number
  readLog: Reading[]
}

export interface Transfer extends Dispatch {
  transferClientTeam: Reference
  status: Reference
  contractFiles: Fields[]
  otherFiles: Fields[]
  /** Why it was refused */
  reason?: string
}

export interface Notice extends Dispatch {
  images?: { url: string }[]
  files?: Fields[]
}

/** What the server adds to a transfer or notice: `notices.add({ name, receiveStaffs, ...sentBy(staff) })`. */
export function sentBy(sender: Staff, inTime = now()): Pick<Dispatch, 'wbgroup' | 'inTime' | 'readLog'> {
  // A new dispatch starts with an empty readLog, so nobody has read it yet.
  return { wbgroup: { staff: refer(sender) }, inTime, readLog: [] }
}

/**
 * Keeps just id and str, leaving out whatever else a status object carries.
 */
export const statusOf = ({ id, str }: Reference): Reference => ({ id, str })

/**
 * The two sample files are stored once at load and shared by the records of all companies.
 */
const checklist = store(new File(['井道、机房、电源已验收'], '验收清单.txt', { type: 'text/plain;charset=utf-8' }))
const drawing = store(new File([machineRoom], '机房布置.svg', { type: 'image/svg+xml' }))

/** The transfers and the notices of the sales and installation projects. */
export const handoversOf = shared((company) => {
  const { projects, contracts } = ledgerOf(company)
  const member = (place: number) => company.staff.rows[place]!
  const [wang, li, chen] = [member(0), member(1), member(2)]
  const transfers = new Collection<Transfer>('transfers')
  const notices = new Collection<Notice>('notices')

  function handOver(place: number, status: Reference, sender: Staff, receivers: Staff[]): Transfer {
    const project = projects.rows[place]!
    // Places 0, 1 and 2 were sent 1, 7 and 13 days ago.
    const inTime = timeOf('09:40', place * 6 + 1)
    // Compared by identity, so callers must pass the enum's own object, not a copy made by
    // statusOf.
    const isAnswered = status !== ProjectTransferStatus.pending
    // The readLog comes after the spread of sentBy, because it has to replace the empty one.
    // Answered transfers were read by all receivers 2700 seconds after sending, at 10:25. The
    // receivers can't be empty, as the first one supplies the team.
    return transfers.add({
      name: `${project.name}交接`,
      project: refer(project),
      transferClientTeam: refer(receivers[0]!.clientTeam),
      receiveStaffs: receivers.map(refer),
      status: statusOf(status),
      contractFiles: contracts.rows.filter((one) => one.project?.id === project.id).flatMap(({ files }) => files),
      otherFiles: [checklist],
      remark: '已通过监督检验。\n随机资料和三角钥匙在项目部。',
      ...sentBy(sender, inTime),
      readLog: isAnswered ? receivers.map((reader) => readingBy(reader, inTime + 2700)) : [],
    })
  }
  handOver(0, ProjectTransferStatus.pending, chen, [li, wang])
  handOver(1, ProjectTransferStatus.received, wang, [chen])
  // Only a refusal has a reason, so it is set on the returned record instead of being a parameter.
  handOver(2, ProjectTransferStatus.refused, wang, [chen]).reason = '缺少井道验收资料'

  notices.add({
    name: '江畔名苑加装电梯回访',
    project: refer(projects.rows[2]!),
    receiveStaffs: [wang, li].map(refer),
    remark: '业委会周三开会\n请带上机房布置图',
    images: [drawing],
    files: [checklist],
    ...sentBy(chen, timeOf('15:10', 2)),
  })
  // This notice has neither project, remark nor attachments, which covers the optional fields.
  notices.add({
    name: '本月安装进度周五汇总',
    receiveStaffs: [li, chen].map(refer),
    ...sentBy(wang, timeOf('08:45', 5)),
  })

  return { transfers, notices }
})
