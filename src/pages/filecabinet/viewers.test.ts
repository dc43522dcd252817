import { expect, test } from 'vitest'
import { choosableTeams, staffLines } from './viewers'

const team = (way: string, fid: string, ...names: string[]) => ({
  id: way,
  fid,
  mergeName: way.split('/'),
  staff: names.map((name) => ({ id: name, name })),
})
const teams = [
  team('总部', '0', '王'),
  team('分部', '0', '李', '赵'),
  team('总部/一部', '总部', '陈', '李'),
  team('撤销/二部', '撤销', '孙'),
]
const people = (...ids: string[]) => ids.map((id) => ({ id, str: id }))

test.each([
  [people('李', '王'), ['总部-王', '总部-一部-李', '分部-李']],
  [people('孙', '周'), []],
  [undefined, []],
])('%j stand in the lines %j', (allowed, lines) => {
  expect(staffLines(teams, allowed)).toEqual(lines)
})

test('a limit leaves only its own people to choose from', () => {
  expect(choosableTeams(teams, people('赵'))).toEqual([team('分部', '0', '赵')])
  expect(choosableTeams(teams, [])).toEqual(teams)
})
