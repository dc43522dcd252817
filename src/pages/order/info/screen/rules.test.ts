import { expect, test } from 'vitest'
import type { LogEntry, OrderRecord } from '@/api/order/records'
import { useDraft } from '@/mixins/useDraft'
import { OrderInspectResult } from '@/utils/enums/order/inspect'
import { OrderInspectChangeHistoryStatus as Change } from '@/utils/enums/order/inspectChange'
import { OrderTypes } from '@/utils/enums/order/order'
import { OrderRepairStatus } from '@/utils/enums/order/repair'
import { tidy } from '@/utils/helpers/holes'
import { isProofDue, proofConfigOf } from './locationProof'
import { checkOrderIsOutdated, draftKeyOf, type OrderMode, orderDraft } from './orderState'
import { rectificationOf } from './rectification'

test.each([
  ['repair', {}, true],
  ['maintain', { configImage: { xc: [] } }, false],
  ['inspect', {}, true],
  ['inspect', { version: 2 }, false],
] as const)('whether a %s with %o is outdated', (typeId, fields, isOutdated) => {
  expect(checkOrderIsOutdated(typeId, tidy({ id: 'o', ...JSON.parse(JSON.stringify(fields)) }))).toBe(isOutdated)
})

test('each user of a phone has a draft of their own, which takes over what an older version holds of theirs', () => {
  const inspected = (id: string) => ({ inspectitems: { [id]: { id } } })
  const unsent = { me: inspected('brake'), colleague: inspected('alarm') }
  useDraft(draftKeyOf('inspect', 'o')).change({ unsent })
  useDraft(draftKeyOf('maintain', 'o')).change({ elevatorRunCount: 5 })
  expect(orderDraft('inspect', 'o', 'me').state).toEqual(unsent.me)
  expect(orderDraft('maintain', 'o', 'me').state).toEqual({ elevatorRunCount: 5 })

  orderDraft('inspect', 'o', 'me').drop()
  expect(orderDraft('inspect', 'o', 'me').state).toEqual({})
  expect(orderDraft('inspect', 'o', 'colleague').state).toEqual(unsent.colleague)
  expect(orderDraft('maintain', 'o', 'colleague').state).toEqual({})
})

const waiting = { changeHistory: [{ id: 'c', status: Change.pending }] }

test.each<[string, OrderMode, Partial<OrderRecord>, string?]>([
  ['not rectified yet', 'view', {}, 'submit'],
  ["somebody else's maintenance", 'work', { lastOrder: undefined }],
  ['graded fair', 'work', { status: OrderInspectResult.normal }],
  ['waiting for the review', 'work', waiting, 'handle'],
  ['waiting, seen by an onlooker', 'view', waiting],
  ['sent back', 'work', { changeHistory: [{ id: 'c', status: Change.pending, handle: { time: 1 } }] }, 'submit'],
  ['agreed', 'work', { changeHistory: [{ id: 'c', status: Change.agreed }] }],
])('the rectification of an inspection that is %s', (_name, mode, fields, action) => {
  const lastOrder = { clientgroup: { staff: [{ id: 'me' }] } }
  const order = { id: 'o', endTime: 1, status: OrderInspectResult.bad, lastOrder, ...fields }
  const state = { type: OrderTypes.inspect, mode, order, staff: { id: 'me' }, staffLog: { log: [{}] } }
  expect(rectificationOf(state)?.id).toBe(action)
})

test.each<[string, object, boolean, LogEntry, boolean]>([
  ['forced', { force: 1 }, true, {}, true],
  ['forced on others only', { force: 1 }, false, {}, false],
  ['abnormal', {}, false, { gps: { abnormal: 1 } }, true],
  ['proved', { force: 1 }, true, { gps: { proof: ['/a.jpg'] } }, false],
  ['too late', { force: 1 }, true, { gps: { time: 700 } }, false],
  ['no time at all', { force: 1, availableTimeout: 0 }, true, {}, false],
  ['no photos wanted', { force: 1, minimumImageCount: 0 }, true, {}, false],
  ['on the way', { force: 1 }, true, { status: OrderRepairStatus.go }, false],
  ['off for repairs', { force: 1, options: { maintain: 1 } }, true, {}, false],
])('whether a proof is due: %s', (_name, company, isBound, entry, isDue) => {
  const config = proofConfigOf({ locationProof: { options: { repair: 1 }, ...company } }, 'repair', isBound)
  expect(isProofDue({ ...entry, gps: { time: 1000, ...entry.gps } }, config, 1000)).toBe(isDue)
})
