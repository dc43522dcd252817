import { expect, test } from 'vitest'
import { type BillDraft, billObjection, generatePlan, paySpaces, planObjection, planSummary, planTotal } from './plan'

const type = { id: 't', str: '保养账单' }
const chargeMan = [{ id: 's', str: '李明' }]
const every = (months: number) => ({ space: paySpaces.find((space) => space.months === months) })
const terms: BillDraft = { type, chargeMan, isBefore: 1, holdTime: '12', startTime: '2025-01-31', pay: every(3) }

test.each([
  ['a shortened day stays short', '2025-01-31', 1, 3, 1, ['2025-01-31', '2025-02-28', '2025-03-28']],
  ['a leap year', '2024-01-31', 1, 2, 1, ['2024-01-31', '2024-02-29']],
  ['from a leap day, yearly', '2024-02-29', 12, 24, 0, ['2025-02-28', '2026-02-28']],
  ['into the next year', '2025-11-30', 3, 4, 1, ['2025-11-30', '2026-02-28']],
  ['postpaid begins one interval later', '2025-03-10', 3, 6, 0, ['2025-06-10', '2025-09-10']],
])('due dates: %s', (_, startTime, months, holdTime, isBefore, dates) => {
  const plan = generatePlan({ ...terms, startTime, holdTime, isBefore, pay: every(months) }, 100, 'maintenance')
  expect(plan.map(({ payOrReceiveTime }) => payOrReceiveTime)).toEqual(dates)
})

test.each([
  [100, 12, 3, 4, 25, { total: 100, unassigned: 0, color: 'text-green' }],
  [100, 10, 3, 4, 25, { total: 100, unassigned: 0, color: 'text-green' }],
  [100, 3, 1, 3, 33.33, { total: 99.99, unassigned: 0.01, color: undefined }],
  [50000, 12, 1, 12, 4166.67, { total: 50000.04, unassigned: -0.04, color: 'text-red' }],
  [0.3, 3, 1, 3, 0.1, { total: 0.3, unassigned: 0, color: 'text-green' }],
])('%s yuan over %s months, every %s: %s bills of %s', (amount, holdTime, months, count, each, summary) => {
  const plan = generatePlan({ ...terms, holdTime, pay: every(months) }, amount)
  expect(plan.map(({ billMoney }) => billMoney)).toEqual(Array(count).fill(each))
  expect(planSummary(planTotal(plan), amount)).toEqual(summary)
})

test('the bills of a sale say nothing of prepayment, and the first is due at the start', () => {
  const [first] = generatePlan(terms, 100, 'project')
  expect(first).toMatchObject({ payOrReceiveTime: '2025-01-31' })
  expect(first).not.toHaveProperty('isBefore')
})

test.each<[BillDraft, string, string | false]>([
  [{}, '100', false],
  [{ type: undefined }, '', '请选择账单类型'],
  [{ holdTime: '' }, '.', '请输入合同总额'],
  [{ holdTime: '-3' }, '100', '请输入合同时长'],
  [{ holdTime: '5000000' }, '100', '请输入合同时长'],
  [{ pay: undefined }, '100', '请选择结算间隔'],
  [{ startTime: undefined }, '100', '请选择开始日期'],
  [{ chargeMan: [] }, '100', '请选择账单负责人'],
])('a plan with %o for "%s" yuan: %s', (change, amount, objection) => {
  expect(planObjection({ ...terms, ...change }, amount)).toBe(objection)
})

test.each([
  ['0.004', '请输入账单金额'],
  ['.', '请输入账单金额'],
  ['-3', '请输入账单金额'],
  ['0.005', '请选择应付日期'],
])('a single bill of "%s": %s', (billMoney, objection) => {
  expect(billObjection({ type, chargeMan, billMoney }, '付')).toBe(objection)
})
