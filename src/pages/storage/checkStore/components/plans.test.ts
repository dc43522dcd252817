import { expect, test } from 'vitest'
import { StorageCheckStoreStatus as Status } from '@/utils/enums/storage/checkStore'
import { completionQuestion, mayCount, percentMarked, planTitle, verdictOf } from './plans'

const format = ['抽查', { isNValue: true }, '种']

test.each([
  [{ type: { isAll: true, str: '全面盘库', format } }, '总库 - 全面盘库'],
  [{ type: { isAll: false, format }, typeNValue: 20 }, '总库 - 抽查20种'],
  [{ type: { isNValue: false, isStoreShelf: true, format }, typeStoreShelf: ['a', 'b'] }, '总库 - 2个货架'],
  [{ type: { isStoreShelf: true } }, '总库 - 0个货架'],
  [{}, '总库'],
])('the plan %j is called %s', (plan, title) => {
  expect(planTitle({ store: { id: 's', str: '总库' }, ...plan })).toBe(title)
})

test.each([
  [0, 0, 0],
  [2, 0, 100],
  [1, 800, 0.13],
  [2, 3, 66.67],
])('%i of %i lines are %f percent', (markNumber, storeShelfGoodsNumber, percent) => {
  expect(percentMarked({ markNumber, storeShelfGoodsNumber })).toBe(percent)
})

test.each([
  ['maker', Status.pending, true],
  ['helper', Status.progress, true],
  ['other', Status.progress, false],
  ['maker', Status.done, false],
  ['helper', Status.canceled, false],
])('whether %s counts in a plan that is %j', (id, status, may) => {
  const plan = { status, staff: { id: 'maker', str: '' }, extraStaff: [{ id: 'helper', str: '' }] }
  expect(mayCount(plan, id)).toBe(may)
})

test('anomalies that nobody has handled are named before a plan is completed', () => {
  expect(completionQuestion({ inconsistentMarkNumber: 3, inconsistentMarkProcessNumber: 1 })).toBe(
    '您本次计划中尚有2项异常尚未处理，确定要完结盘点吗？',
  )
  expect(completionQuestion({})).toBe('确定要完结盘点吗？')
})

test('a mark of an unknown type is none', () => {
  const verdicts = ['none', 'other', 'inconsistent'].map((id) => verdictOf({ type: { id, str: '' } })?.str)
  expect(verdicts).toEqual([undefined, undefined, '异常'])
})
