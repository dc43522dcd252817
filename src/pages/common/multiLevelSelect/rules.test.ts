/*
 * Checks which actions each entry of a chain of three gets under various rules of the opener. The
 * expected texts stand for levels 0, 1 and 2 in that order, and an empty one means that nothing is
 * allowed.
 */
import { expect, test, vi } from 'vitest'
import type { MultiLevelSelectConfig } from '@/features/common/multiLevelSelect'
import { buildLevels, listLevels } from './levels'
import { allowedActions, resolveRules } from './rules'

/**
 * No row states a level, so buildLevels derives 0, 1 and 2 from the chain. The case that goes by
 * level rests on this.
 */
const nodes = listLevels(
  buildLevels([
    { id: '1', fid: '0', title: '支出' },
    { id: '2', fid: '1', title: '采购' },
    { id: '3', fid: '2', title: '配件' },
  ]),
  '',
)
const always = { enabled: true, rootEnabled: true }
const never = { enabled: false, rootEnabled: false }

test.each<[name: string, allow: MultiLevelSelectConfig['allow'], actions: string[]]>([
  ['only selecting, unless the opener allows more', undefined, ['select', 'select', 'select']],
  ['nothing', { select: never }, ['', '', '']],
  ['a field that is left out keeps its default', { select: { rootEnabled: false } }, ['', 'select', 'select']],
  [
    'adding below the top level follows `enabled`',
    { add: { enabled: true } },
    ['add,select', 'add,select', 'add,select'],
  ],
  [
    'by the level of the entry',
    {
      add: { enabled: ({ raw }) => raw.level !== 2 },
      edit: always,
      delete: always,
      select: { enabled: ({ raw }) => raw.level === 2, rootEnabled: false },
    },
    ['add,edit,delete', 'add,edit,delete', 'edit,delete,select'],
  ],
])('%s', (_name, allow, actions) => {
  const rules = resolveRules(allow)
  expect(nodes.map((node) => allowedActions(rules, node).join())).toEqual(actions)
})

test('whether the top level may grow is asked once', () => {
  const rootEnabled = vi.fn(() => true)
  const rules = resolveRules({ add: { rootEnabled } })
  allowedActions(rules, nodes[0]!)
  expect(rules.add.rootEnabled).toBe(true)
  // One call without arguments: resolveRules asks, and allowedActions uses the stored answer or
  // `enabled` instead of asking again.
  expect(rootEnabled.mock.calls).toEqual([[]])
})
