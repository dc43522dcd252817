/*
 * Lets staff send word about projects to chosen receivers, in two kinds with a collection each:
 * transfers, which a receiver accepts or refuses, and notices, which nobody answers. Both kinds
 * share the reading operations and the check of the form. A transfer starts as pending and leaves
 * that status through settle, which accepts one answer.
 */
import { ProjectTransferStatus } from '../../../src/utils/enums/kitBox/projectTransfer'
import type { Collection } from '../../collection'
import type { Company } from '../../company'
import { type Dispatch, handoversOf, sentBy, statusOf } from '../../handovers'
import { ledgerOf } from '../../ledger'
import { pageOf } from '../../list'
import { type Call, type Operations, refuse, variants } from '../../operation'
import type { Staff } from '../../people'
import { read } from '../../readLog'
import type { Reference } from '../../reference'
import type { Fields } from '../../request'
import { store } from '../../uploads'
import { namedList } from '../common'

const transferPath = '/v5/weixin.kitbox.projecttransfer/'
const noticePath = '/v5/weixin.kitbox.projectnotice/'

/**
 * Receivers are stored as the form sent them, so they are compared by id and not as objects.
 */
const isReceiver = ({ receiveStaffs }: Dispatch, { id }: Staff) => receiveStaffs.some((one) => one.id === id)

/** Managers see all, the others what they have sent or been sent. */
function reading<Sent extends Dispatch>(path: string, records: Collection<Sent>): Operations {
  return {
    [`${path}getList`]: ({ data: { staff: sender, ...filter }, staff }) => {
      // What the caller may see is settled before the filters and paging, so the page is cut from
      // visible rows alone. The staff in the data is the sender to filter by, while the other
      // staff is the caller.
      const rows = records.rows.filter(
        (row) => staff.isManager || row.wbgroup.staff.id === staff.id || isReceiver(row, staff),
      )
      return pageOf(rows, { ...filter, 'wbgroup.staff': sender, _sort: 'inTime desc, id desc' })
    },
    [`${path}getInfo`]: ({ data, staff }) => read(records.find(data.id), staff),
  }
}

/**
 * Checks what both kinds need. A missing project is let through as undefined, because a notice can
 * do without one.
 */
function dispatchOf({ name, project, receiveStaffs, remark }: Fields, sender: Staff): Omit<Dispatch, 'id'> {
  if (!name) refuse('请填写标题')
  if (!receiveStaffs?.length) refuse('请选择接收人员')
  return { name, project: project || undefined, receiveStaffs, remark, ...sentBy(sender) }
}

/** Projects that are handed over to another department, and notices about projects. */
export default function handovers(company: Company): Operations {
  const { projects, contracts } = ledgerOf(company)
  const { transfers, notices } = handoversOf(company)

  /** The first receiver who answers decides. */
  function settle({ data, staff }: Call, status: Reference): void {
    const transfer = transfers.find(data.id)
    // This check comes first, so somebody who is not a receiver gets this refusal even when the
    // transfer has been answered already.
    if (!isReceiver(transfer, staff)) refuse('您不是接收人员')
    if (transfer.status.id !== ProjectTransferStatus.pending.id) refuse('该移交已处理')
    // Changes the stored transfer in place. The remark of the answer is kept as its reason, apart
    // from the sender's own remark.
    Object.assign(transfer, { status: statusOf(status), reason: data.remark })
  }

  return {
    ...reading(transferPath, transfers),
    ...variants(`${transferPath}init`, {
      project: namedList(projects),
      contractList: ({ data }) => {
        // The project arrives as a bare id and is wrapped in an object, the form in which the
        // contracts are filtered by it.
        const page = contracts.list({ ...data, project: { id: data.project } })
        const list = page.list.map(({ type, signTime, files }) => ({ type: { name: type.str }, signTime, files }))
        return { ...page, list }
      },
      upload: ({ files }) => files.map(store),
    }),
    // What is submitted again becomes a transfer of its own.
    [`${transferPath}add`]: ({ data, staff }) => {
      const dispatch = dispatchOf(data, staff)
      // Transfers need a project, which dispatchOf does not insist on.
      if (!dispatch.project) refuse('请选择项目')
      const { id, str } = data.transferClientTeam ?? refuse('请选择移至部门')
      // The file lists fall back to empty ones, so whoever reads a transfer added here finds a
      // list even if nothing was uploaded.
      transfers.add({
        ...dispatch,
        transferClientTeam: { id, str },
        status: statusOf(ProjectTransferStatus.pending),
        contractFiles: data.contractFiles ?? [],
        otherFiles: data.otherFiles ?? [],
      })
    },
    ...variants(`${transferPath}submit`, {
      // Both answers go through settle and differ only in the status. The key `refuse` below names
      // an operation and is not the imported function.
      receive: (call) => settle(call, ProjectTransferStatus.received),
      refuse: (call) => settle(call, ProjectTransferStatus.refused),
    }),

    ...reading(noticePath, notices),
    ...variants(`${noticePath}init`, { project: namedList(projects) }),
    // A notice is stored without a status. The `void` keeps the result of add out of the answer.
    [`${noticePath}add`]: ({ data, staff }) => void notices.add(dispatchOf(data, staff)),
  }
}
