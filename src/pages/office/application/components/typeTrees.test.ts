/*
 * Checks how flat entries become groups with children, a higher `sort` coming first and equal ones
 * keeping their order.
 */
import { expect, test } from 'vitest'
import { groupNextLevelTypes, menuGroups, typeGroups } from './typeTrees'

const type = { id: 'template' }
/**
 * Both 0 and '0' mark a top entry. One without `fid` heads a group in the pick lists but not in
 * the menu, and a child whose parent is absent appears in neither.
 */
const entries = [
  { id: 'a', fid: 0, sort: 1 },
  { id: 'empty', fid: '0', sort: 2 },
  { id: 'a1', fid: 'a', type },
  { id: 'a2', fid: 'a', type },
  { id: 'a3', fid: 'a', sort: 5, type },
  { id: 'formless', fid: 'a' },
  { id: 'orphan', fid: 'gone', type },
  { id: 'loose' },
  { id: 'l1', fid: 'loose', type },
]
const outline = (groups: { id: string; children: { id: string }[] }[]) =>
  groups.map(({ id, children }) => `${id}:${children.map((child) => child.id)}`)

test('the menu keeps empty groups, the pick lists drop them', () => {
  expect(outline(menuGroups(entries))).toEqual(['empty:', 'a:a3,a1,a2'])
  expect(outline(typeGroups(entries))).toEqual(['a:a3,a1,a2,formless', 'loose:l1'])
  expect(outline(groupNextLevelTypes({ costType: entries.slice(0, 2) }))).toEqual(['costType:empty,a'])
})
