import { expect, test } from 'vitest'
import type { StorageApprovalConditionRule } from '@/api/storage/sheet'
import { conditionRows, currentRule, levelTags, recipientsOf, stepGroups } from './flows'

const wang = { id: 'wang', str: '王建国' }
const sun = { id: 'sun', str: '孙丽' }
const rule: StorageApprovalConditionRule = {
  staffTeam: [{ id: 'team', str: '维保二部' }],
  money: { min: 0, max: 1250 },
  item: [
    { type: 'staff', value: [wang, sun] },
    { type: 'level', value: [{ str: '直接主管', staff: wang }, { str: '分管副总' }] },
  ],
}
const flow = (currentState: object) => ({ config: { conditions: [{}, rule] }, currentState })

test.each([
  [{ type: 'condition', index: 1 }, rule],
  [{ type: 'condition', index: 2 }, undefined],
  [{ type: 'common', index: 1 }, undefined],
])('the rule in force for %j', (state, expected) => {
  expect(currentRule(flow(state))).toBe(expected)
})

test('an empty step keeps the place of its level', () => {
  expect(stepGroups(flow({ history: [null, wang], staff: [sun, wang] }))).toEqual([[], [wang], [sun, wang]])
})

test('copies go to each person of the rule once, and afterwards the history tells who got one', () => {
  const send = flow({ type: 'condition', index: 1, history: [null, sun] })
  expect(recipientsOf(send, false)).toEqual([wang, sun])
  expect(recipientsOf(send, true)).toEqual([sun])
})

test('a rule shows vacant posts, and only the conditions that are set', () => {
  expect(levelTags(rule.item![1]!)).toEqual([
    { str: '直接主管-王建国', class: 'blue' },
    { str: '分管副总-无', class: 'gray' },
  ])
  const shown = (hasAmount: boolean) => conditionRows(rule, hasAmount).map(({ tags }) => tags.map(({ str }) => str))
  expect(shown(true)).toEqual([['维保二部'], ['最大:12.50']])
  expect(shown(false)).toEqual([['维保二部']])
})
