/*
 * Pins down how values are read from a row by path or function, how a field table becomes texts
 * and classes, and how a flat list becomes a tree. The first two share one row, whose null and
 * missing parts must give undefined instead of an error.
 */
import { expect, test } from 'vitest'
import { buildTreeFromSortedDataBy, flattenTreeBy, getParentsBy, getValue, valuePreprocess } from './value'

const row = { id: '7', plot: { images: [{ url: '/a.png' }], area: null }, price: 0 }

test.each([
  ['price', 0],
  ['plot.images[0].url', '/a.png'],
  ['plot.images[1].url', undefined],
  ['plot.area.str', undefined],
  ['missing.at.all', undefined],
  ['', undefined],
  [({ id }: typeof row) => `#${id}`, '#7'],
])('%s of a row is %s', (source, value) => {
  expect(getValue(row, source)).toBe(value)
})

test('a field table makes the texts and classes of a list cell', () => {
  const { raw, renderData, renderClass } = valuePreprocess(row, [
    { prop: 'area', source: 'plot.area.str' },
    { prop: 'price', parser: (value: number, { prop }: { prop: string }) => `${prop}: ${value}` },
    { prop: 'remark', source: (own, again) => own === again, class: 'u-line-2' },
    { prop: 'id', class: ({ prop }, { price }) => ({ [prop]: price === 0 }) },
  ])
  expect(renderData).toEqual({ area: undefined, price: 'price: 0', remark: true, id: '7' })
  expect(renderClass).toEqual({ area: undefined, price: undefined, remark: 'u-line-2', id: { id: true } })
  expect(raw).toEqual(row)
  // The frozen `raw` is a shallow copy, so the caller's own row stays open to change.
  expect(Object.isFrozen(row)).toBe(false)
})

test('a tree holds what has a parent before it', () => {
  // "a" names itself as parent and is not attached, or the walk down the tree would never end. "c"
  // names "d" before "d" is known, so it stays in map and list but hangs under no root.
  const items = [
    { id: 'a', fid: 'a', level: 0 },
    { id: 'b', fid: 'a', level: 1 },
    { id: 'c', fid: 'd', level: 2 },
    { id: 'd', fid: 'a', level: 1 },
  ]
  const ids = (nodes: { id: string }[]) => nodes.map(({ id }) => id)
  const { root, map, list } = buildTreeFromSortedDataBy(items, 'id', 'fid', ({ level }) => level === 0)
  expect(ids(root)).toEqual(['a'])
  expect(ids(list)).toEqual(['a', 'b', 'c', 'd'])
  expect(ids(flattenTreeBy(root, 'children'))).toEqual(['a', 'b', 'd'])
  expect(ids(getParentsBy(map.b, 'parent'))).toEqual(['a'])
  expect(getParentsBy(map.c, 'parent')).toEqual([])
  expect(flattenTreeBy(undefined, 'children')).toEqual([])
})
