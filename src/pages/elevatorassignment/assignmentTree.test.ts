/*
 * Checks the rows made from an assignment answer: their order, their depth and the elevators
 * counted for each. The helpers build minimal records whose names equal their ids, so the expected
 * texts can be read against the input.
 */
import { expect, test } from 'vitest'
import type { Assignment } from '@/api/elevatorassignment'
import { type AssignmentTree, assignmentRows } from './assignmentTree'

/** Each row as its name, indented, with its count */
const shown = (answer?: Assignment) =>
  assignmentRows(answer)?.map(({ depth, item }) => `${'-'.repeat(depth)}${item.raw.name} ${item.count}`)

/**
 * The fid of a top department may be the number 0 or the text '0', and the cases use both.
 */
const team = (id: string, fid: string | number) => ({ id, fid, name: id })
const person = (id: string, teamId: string) => ({ id, name: id, clientTeam: { id: teamId } })
const elevator = (teamId: string, ...staff: string[]) => ({
  clientTeam: { id: teamId },
  clientgroup: { staff: staff.map((id) => ({ id })) },
})

// In the first case B has two elevators of its own and C one, so A shows 3 without having any
// itself. Wu belongs to A but is named on an elevator of B, and counts 1 all the same.
test.each<[name: string, answer: Omit<AssignmentTree, 'type'>, rows: string[]]>([
  [
    'an elevator counts for its department, those above it, and its staff wherever they belong',
    {
      team: [team('A', 0), team('B', 'A'), team('C', 'A')],
      staff: [person('Li', 'B'), person('Wu', 'A'), person('Xu', 'B')],
      elevator: [elevator('B', 'Li', 'Wu'), elevator('B', 'Li'), elevator('C')],
    },
    ['A 3', '-Wu 1', '-B 2', '--Li 2', '--Xu 0', '-C 1'],
  ],
  [
    'staff of unknown departments are left out, elevators of such count for their staff',
    {
      team: [team('A', '0')],
      staff: [person('Li', 'A'), person('Wu', 'gone')],
      elevator: [elevator('gone', 'Li'), {}],
    },
    ['A 0', '-Li 1'],
  ],
  ['departments may come before the one above them', { team: [team('B', 'A'), team('A', '0')] }, ['A 0', '-B 0']],
  ['departments that lead to no top are left out', { team: [team('A', 'B'), team('B', 'A')] }, []],
])('%s', (_name, answer, rows) => {
  expect(shown({ type: 'tree', ...answer })).toEqual(rows)
})

test('one of the staff stands alone, and what can not be read changes nothing', () => {
  expect(shown({ type: 'staff', staff: { id: '1', name: 'Li', elevatorCount: 7 } })).toEqual(['Li 7'])
  expect(shown({ type: 'staff', staff: { id: '1', name: 'Li' } })).toEqual(['Li 0'])
  // An answer of an unknown type gives undefined, not an empty list, so it stays distinct from a
  // tree without rows.
  expect(shown({ type: 'chart' } as never)).toBeUndefined()
  expect(shown(undefined)).toBeUndefined()
})
