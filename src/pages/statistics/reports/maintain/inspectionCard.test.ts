/*
 * Checks which tags an inspection shows, and in which colours, depending on its score, its
 * rectification history and whether it has ended.
 */
import { expect, test } from 'vitest'
import type { OrderRecord } from '@/api/order/records'
import { OrderInspectResult } from '@/utils/enums/order/inspect'
import { OrderInspectChangeHistoryStatus } from '@/utils/enums/order/inspectChange'
import { inspectionMarks } from './inspectionCard'

const { normal, bad } = OrderInspectResult
const { denied, agreed } = OrderInspectChangeHistoryStatus
/**
 * Denied comes before agreed, so the expected tag proves that the last entry decides.
 */
const changeHistory = [denied, agreed].map((status) => ({ id: status.id, status }))

// A score equal to the critical one passes, and a score of 0 counts as a real score. While the
// inspection runs, the result has no colour and appears only next to a rectification.
test.each<[string, Partial<OrderRecord>, string[]]>([
  ['at the critical score', { endTime: 1, score: 90, status: normal }, ['良 blue']],
  ['below it', { endTime: 1, score: 0, status: bad }, ['待整改 red', '差 red']],
  ['rectified at last', { endTime: 1, score: 60, status: bad, changeHistory }, ['整改已通过 green', '差 red']],
  ['running, without a score', { endTime: 0, status: normal }, []],
  ['running, already too low', { endTime: 0, score: 60, status: bad }, ['待整改 red', '差 plain']],
])('the tags of an inspection %s', (_name, order, tags) => {
  const marks = inspectionMarks({ id: '1', inspectitems: { critical: 90 }, ...order })
  expect(marks.map((mark) => `${mark.str} ${mark.class ?? 'plain'}`)).toEqual(tags)
})
