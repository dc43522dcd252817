// Who has taken part in an application, and what they have said.
import type {
  OfficeApplicationRecord as Application,
  ApplicationRemark,
  FlowSide,
  Participant,
} from '@/api/office/applicationRecords'
import { statusOf } from '@/features/approvals/applicationSummary'
import type { Tag } from '@/utils/enums/colors'
import { OfficeApplicationStatus } from '@/utils/enums/office/application'
import { OfficeApplicationStatusObj } from '@/utils/enums/office/applicationDisplay'

export const isCommonFlow = ({ config }: Application, side: FlowSide) =>
  (config?.[`${side}Type`] || 'common') === 'common'

/** The current level is the last. In the common flow each approver is a level. */
export function levelsOf(application: Application): Participant[][] {
  const { manager = [], managerHistory = [] } = application
  return isCommonFlow(application, 'manager') ? manager.map((one) => [one]) : managerHistory.map((level) => level ?? [])
}

/** The viewer has decided, and is not asked again. */
export function hasDecided(application: Application, viewerId: string | undefined, decision: 'agree' | 'refuse') {
  const own = levelsOf(application)
    .flat()
    .filter(({ id }) => id === viewerId)
  return Boolean(own.at(-1)?.time) && (statusOf(application)?.key === 'fail') === (decision === 'refuse')
}

const waiting = OfficeApplicationStatusObj[OfficeApplicationStatus.pending.id]
const agreed = OfficeApplicationStatusObj[OfficeApplicationStatus.agree.id]

/** The levels, with what each approver has decided. A withdrawn application shows none of that. */
export function approverChain(application: Application): (Participant & { tag?: Tag })[][] {
  const levels = levelsOf(application)
  const status = statusOf(application)

  function tagOf({ time }: Participant, isCurrent: boolean): Tag | undefined {
    if (status?.key === 'revoke') return undefined
    if (isCurrent) return time ? status : waiting
    return time || isCommonFlow(application, 'manager') ? agreed : waiting
  }
  return levels.map((level, place) => level.map((one) => ({ ...one, tag: tagOf(one, place === levels.length - 1) })))
}

export function copiesOf(application: Application): Participant[] {
  const { send, sendHistory, config } = application
  if (isCommonFlow(application, 'send')) return send ?? []
  return sendHistory?.length ? sendHistory : (config?.sendList ?? [])
}

/** Those who need no copy. An approver who was named by hand may get one. */
export function alreadyInformed(application: Application): (string | undefined)[] {
  const approvers = isCommonFlow(application, 'manager') ? [] : levelsOf(application).flat()
  return [application.client?.staff, ...copiesOf(application), ...approvers].map((one) => one?.id)
}

const roles = {
  applicant: { str: '申请人', class: 'blue' },
  recipient: { str: '抄送人', class: 'blue' },
  approver: { str: '审批人', class: 'green' },
} satisfies Record<string, Tag>

/** The applicant's own note first, then what was added. */
export function remarksOf(application: Application): (ApplicationRemark & { role: Tag })[] {
  const { client, remark, images, inTime, remarkList = [], sendHistory = [] } = application
  const own = { staff: client?.staff, content: remark, images, time: inTime, role: roles.applicant }

  function roleOf(id?: string): Tag {
    if (id === client?.staff?.id) return roles.applicant
    return sendHistory.some((one) => one.id === id) ? roles.recipient : roles.approver
  }
  const added = remarkList.filter(({ staff }) => staff?.id).map((one) => ({ ...one, role: roleOf(one.staff?.id) }))
  return remark || images?.length ? [own, ...added] : added
}
