/*
 * Checks the sentences that `describeRules` makes of an approval configuration: first the amount
 * range with open, zero and missing bounds, then the steps of a rule with their people and tags.
 */
import { expect, test } from 'vitest'
import { describeRules } from './ruleTexts'

test.each([
  [{ min: 0, max: 900 }, '0 元 ~ 9 元'],
  [{ min: '', max: 250 }, ' ~ 2.5 元'],
  [{ min: 199 }, '1.99 元 ~ '],
  [{ min: 0, max: 0 }, '无'],
  [undefined, '无'],
])('the range %j', (money, text) => {
  const { ranges } = describeRules({ info: { send: { condition: { money } } } }, 'send', 'cash')
  expect(ranges[2]).toBe(`3、审批金额：${text}；`)
})

test('only the steps of superiors count for the lists of superiors', () => {
  const people = (...names: string[]) => names.map((str) => ({ id: str, str }))
  const level = (position: string) => ({ type: 'level', value: people(position) })
  // Three steps ask for a superior but two lists exist. The step of named staff uses up none, so 周
  // goes to the second superior and the third gets 无.
  const item = [level('一级'), { type: 'staff', value: people('孙', '赵') }, level('二级'), level('三级')]
  const { simple, condition, ranges } = describeRules(
    {
      managerType: 'simple',
      managerTypeLevel: 2,
      info: { manager: { simple: { item } } },
      managerLevel: { simple: [people('王'), people('周')] },
    },
    'manager',
  )
  expect(simple.steps).toEqual([
    '1、发起人主管 (一级)：王；',
    '2、指定人：孙,赵；',
    '3、发起人主管 (二级)：周；',
    '4、发起人主管 (三级)：无；',
  ])
  expect([simple.tag?.str, condition.tag?.str, ranges.at(-1)]).toEqual(['生效', '未开启', '3、审批类型：无；'])
})
