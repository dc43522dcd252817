/*
 * Runs the rules for buttons, approvers and remarks against one small application. Its data for
 * both flows are filled in at once, and the manager type alone decides which of them is read.
 * Results are joined to a text before they are compared, so their order is checked as well.
 */
import { expect, test } from 'vitest'
import type { OfficeApplicationRecord } from '@/api/office/applicationRecords'
import { OfficeApplicationStatus as states } from '@/utils/enums/office/application'
import { buttonsFor } from './buttons'
import { approverChain, remarksOf } from './progress'

/**
 * `last` gets a time as soon as the application is no longer pending, while `idle` has none in any
 * status: a colleague decided for that level. No type is set for the copies, so their flow is the
 * common one in every case.
 */
function application(flow: 'common' | 'simple', status: 'pending' | 'agree' | 'refuse' | 'cancel') {
  const time = status === 'pending' ? undefined : 1
  return {
    id: '1',
    status: states[status],
    client: { staff: { id: 'author' } },
    config: { managerType: flow },
    manager: [{ id: 'first' }, { id: 'last', time }],
    managerHistory: [[{ id: 'first', time: 1 }, { id: 'idle' }], [{ id: 'last', time }]],
    send: [{ id: 'reader' }],
  } satisfies OfficeApplicationRecord
}

test.each([
  ['common', 'pending', 'last', undefined, 'refuse,agree,remark'],
  ['common', 'pending', 'first', 'apply', 'remark'],
  ['common', 'pending', 'author', 'send', 'cancel,remind,remark'],
  ['common', 'agree', 'author', 'mine', 'renew,send,remark'],
  ['common', 'refuse', 'author', 'mine', 'renew,remark'],
  ['common', 'cancel', 'author', 'mine', 'renew'],
  ['common', 'agree', 'stranger', 'apply', ''],
  ['simple', 'pending', 'last', 'apply', 'refuse,agree,remark'],
  ['simple', 'pending', 'last', 'mine', 'remark'],
  ['simple', 'pending', 'author', undefined, ''],
  ['simple', 'agree', 'idle', undefined, 'cancel,send'],
  ['simple', 'agree', 'reader', 'send', 'send,remark'],
] as const)('%s flow, %s: %s from %s', (flow, status, viewer, from, offered) => {
  const buttons = buttonsFor(application(flow, status), viewer, from)
  expect(buttons.map(({ action }) => action).join()).toBe(offered)
})

// The simple flow has three approvers in two levels, and `idle` keeps the waiting tag even after
// the approval. Once cancelled, all three tags are undefined, which join to two commas.
test.each([
  ['common', 'pending', '审批通过,审批中'],
  ['common', 'refuse', '审批通过,未通过'],
  ['simple', 'agree', '审批通过,审批中,审批通过'],
  ['simple', 'cancel', ',,'],
] as const)('the approvers of a %s flow, %s', (flow, status, tags) => {
  const approvers = approverChain(application(flow, status)).flat()
  expect(approvers.map(({ tag }) => tag?.str).join()).toBe(tags)
})

test('who wrote a remark', () => {
  // `reader` is only in `send`, not in `sendHistory`, and so counts as an approver here. The
  // remark without staff is dropped.
  const remarkList = [...['author', 'copied', 'reader'].map((id) => ({ staff: { id } })), { content: '无名' }]
  const remarks = remarksOf({ ...application('common', 'agree'), remarkList, sendHistory: [{ id: 'copied' }] })
  expect(remarks.map(({ role }) => role.str)).toEqual(['申请人', '抄送人', '审批人'])
})
