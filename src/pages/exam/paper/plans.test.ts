/*
 * Checks the status of a plan at given moments and the actions it then offers.
 */
import { expect, test } from 'vitest'
import { planActions, planRow } from './plans'

const plan = { id: 'plan', startTime: 100, endTime: 200, paper: { id: 'paper', questionNum: 10 } }

test('a plan runs from its first second, and has ended at its last', () => {
  expect([99, 100, 199, 200].map((now) => planRow(plan, now).status)).toEqual([
    'waiting',
    'running',
    'running',
    'ended',
  ])
  // An end of 0 counts as not set, so the plan waits although its start has passed.
  expect(planRow({ ...plan, endTime: 0 }, 150).status).toBe('waiting')
})

// Brackets mark a disabled action. With all 10 questions answered, a running plan offers its score
// and ranking just as an ended one with answers does.
test.each([
  [150, 0, '开始答题 (排行榜)'],
  [150, 4, '继续答题 (排行榜)'],
  [150, 10, '考试成绩 排行榜'],
  [250, 0, '(考试成绩) 排行榜'],
  [250, 4, '考试成绩 排行榜'],
])('at %i with %i answers it offers %s', (now, answeredNumber, offered) => {
  const actions = planActions(planRow({ ...plan, paperlog: { questions: { answeredNumber } } }, now))
  expect(actions.map(({ label, enabled }) => (enabled ? label : `(${label})`)).join(' ')).toBe(offered)
})
