/*
 * Checks how flat rows become an indented list, with and without a search text. Titles double as
 * ids here, so a fid is simply the title of the parent.
 */
import { expect, test } from 'vitest'
import type { LevelRow } from '@/features/common/multiLevelSelect'
import { buildLevels, listLevels, pathOf } from './levels'

const row = (title: string, fid?: string, level?: number, inTime = 0): LevelRow => ({
  id: title,
  fid,
  title,
  level,
  inTime,
})

/** One dash for each level */
const shown = (rows: LevelRow[], text = '') =>
  listLevels(buildLevels(rows), text).map(({ raw }) => '-'.repeat(raw.level) + raw.title)

// Rows without a level get theirs from the parent placed before them, which is why the order of
// the rows matters in the last case.
test.each<[name: string, rows: LevelRow[], shown: string[]]>([
  ['children follow their parent', [row('a', '0', 0), row('b', '0', 0), row('a1', 'a', 1)], ['a', '-a1', 'b']],
  ['a flat list without parents stays one', [row('a'), row('b')], ['a', 'b']],
  ['a child without a level stands once, below its parent', [row('a', '0'), row('a1', 'a')], ['a', '-a1']],
  ['an entry without a parent is at the top, whatever its level', [row('a', '0', 3)], ['a']],
  ['a child that comes before its parent is left out', [row('a1', 'a', 1), row('a', '0', 0)], ['a']],
])('%s', (_name, rows, expected) => {
  expect(shown(rows)).toEqual(expected)
})

test('a search shows what is found with all that is above and below it, the oldest first', () => {
  // The entry without a title makes sure that a search passes over it instead of failing.
  const rows = [
    row('机械', '0', 0),
    row('绳索', '机械', 1, 2),
    row('钢丝绳', '绳索', 2, 9),
    row('8毫米', '钢丝绳', 3),
    row('麻绳', '绳索', 2, 5),
    row('轴承', '机械', 1, 1),
    row('电气', '0', 0),
    { id: 'nameless', fid: '0' },
  ]
  expect(shown(rows, '钢丝')).toEqual(['机械', '-绳索', '--钢丝绳', '---8毫米'])
  // Three titles match and their families overlap, yet each entry is listed once. 麻绳 (5) moves
  // ahead of 钢丝绳 (9) by its inTime.
  expect(shown(rows, '绳')).toEqual(['机械', '-绳索', '--麻绳', '--钢丝绳', '---8毫米'])
  expect(shown(rows, '没有')).toEqual([])
  expect(listLevels(buildLevels(rows), '8毫米').map(pathOf).pop()).toBe('机械 - 绳索 - 钢丝绳 - 8毫米')
})
