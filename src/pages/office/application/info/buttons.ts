/*
 * Works out which actions a viewer may take on an application. The people in its levels and copies
 * are reduced to the parts that the viewer plays, and these are combined with the status and the
 * kind of flow. The outcome is one yes or no for each action, by which the table of buttons is
 * filtered, so the table sets the order on screen.
 */
import type { OfficeApplicationRecord, Participant } from '@/api/office/applicationRecords'
import { statusOf } from '@/features/approvals/applicationSummary'
import { copiesOf, isCommonFlow, levelsOf } from './progress'

const buttons = [
  { action: 'refuse', text: '拒绝', color: 'red' },
  { action: 'agree', text: '同意', color: 'cyan' },
  { action: 'renew', text: '重新提交', color: 'yellow' },
  { action: 'cancel', text: '撤销', color: 'red' },
  { action: 'send', text: '抄送', color: 'green' },
  { action: 'remind', text: '催审', color: 'green' },
  { action: 'remark', text: '补充说明', color: 'blue' },
] as const

export type Action = (typeof buttons)[number]['action']

/** What the viewer is offered. In a configured flow that also depends on the list that they came `from`. */
export function buttonsFor(application: OfficeApplicationRecord, viewerId: string | undefined, from?: string) {
  const isAmong = (people: Participant[] = []) => people.some(({ id }) => id === viewerId)
  const levels = levelsOf(application)
  const status = statusOf(application)?.key
  const isCommon = isCommonFlow(application, 'manager')

  const isApplicant = application.client?.staff?.id === viewerId
  const isApprover = isAmong(levels.flat())
  const takesPart = isApplicant || isApprover || isAmong(copiesOf(application))
  const actsAsApplicant = isApplicant && (isCommon || from === 'mine')
  // Only the last level can decide. Without any level `at(-1)` is undefined, and nobody does.
  const decides = isAmong(levels.at(-1)) && status === 'doing' && (isCommon || from === 'apply')

  // An approver of any level, not just the last, may cancel what has passed.
  const isOffered: Record<Action, boolean> = {
    refuse: decides,
    agree: decides,
    renew: actsAsApplicant && status !== 'doing',
    cancel: (actsAsApplicant && status === 'doing') || (isApprover && status === 'pass'),
    send: takesPart && status === 'pass' && isCommonFlow(application, 'send'),
    remind: actsAsApplicant && status === 'doing',
    remark: takesPart && status !== undefined && status !== 'revoke' && (isCommon || Boolean(from)),
  }
  // Without a viewer, people who lack an id would match undefined above, hence the empty list.
  return viewerId ? buttons.filter(({ action }) => isOffered[action]) : []
}
