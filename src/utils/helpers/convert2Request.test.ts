import { expect, test } from 'vitest'
import { convert2Request } from './convert2Request'

type Items = Parameters<typeof convert2Request>[1]

const at = (time: string) => new Date(time).getTime() / 1000
const may = at('2024-05-06T08:30:00')
const june = at('2024-06-07T23:59:59')
const asId = (value: unknown) => (value as { id: string } | null)?.id

test.each<[name: string, values: object | null | undefined, items: Items, request: unknown]>([
  ['nothing', undefined, [], undefined],
  [
    'fields without a conversion',
    { name: '翠湖', other: 1 },
    [{ type: 'text', prop: 'name' }],
    { name: '翠湖', other: 1 },
  ],
  [
    'days',
    { time: { min: may, max: june } },
    [{ type: 'dateRange', prop: 'time', convert: { timestamp2String: true } }],
    { time: { min: '2024-05-06', max: '2024-06-07' } },
  ],
  [
    'each side by its own mode, under its own name',
    { time: { from: may, to: june } },
    [
      {
        type: 'dateRange',
        prop: 'time',
        options: { min: { prop: 'from', mode: 'year-month' }, max: { prop: 'to', options: { mode: 'datetime' } } },
        convert: { timestamp2String: true },
      },
    ],
    { time: { from: '2024-05', to: '2024-06-07 23:59' } },
  ],
  [
    'an open range as two flat fields',
    { inTime: { min: may, max: '' } },
    [{ type: 'dateRange', prop: 'inTime', convert: { timestamp2String: true, oldStyleRangeFormat: true } }],
    { 'inTime-min': '2024-05-06', 'inTime-max': '' },
  ],
  [
    'a date by a pattern, one by a function, and one that was never picked',
    { a: may, b: may, c: null },
    [
      { type: 'date', prop: 'a', convert: { timestamp2String: 'YYYY/MM/DD' } },
      { type: 'date', prop: 'b', convert: { timestamp2String: (value, { prop }) => prop + value } },
      { type: 'date', prop: 'c', convert: { timestamp2String: true, custom: (value) => value ?? 'none' } },
    ],
    { a: '2024/05/06', b: `b${may}`, c: 'none' },
  ],
  [
    'dotted names that begin alike',
    { 'elevator.plot': { id: 'p1' }, 'elevator.price': { min: 0, max: null }, elevator: { name: '1号梯' } },
    [
      { type: 'select', prop: 'elevator.plot', convert: { path2Object: true, custom: asId } },
      { type: 'textRange', prop: 'elevator.price', convert: { path2Object: true } },
    ],
    { elevator: { name: '1号梯', plot: 'p1', price: { min: 0, max: null } } },
  ],
  [
    'a dotted name before the name that it begins with',
    { 'elevator.plot': 'p1', elevator: { id: 'e1' }, 'staff.team': 't1', staff: null },
    ['elevator.plot', 'elevator', 'staff.team', 'staff'].map((prop) => ({
      type: 'select',
      prop,
      convert: { path2Object: true },
    })),
    { elevator: { id: 'e1', plot: 'p1' }, staff: { team: 't1' } },
  ],
  [
    'a range without a value',
    {},
    [{ type: 'textRange', prop: 'money', convert: {} }],
    { money: { min: undefined, max: undefined } },
  ],
])('%s', (_name, values, items, request) => {
  const before = structuredClone(values)
  expect(convert2Request(values, items)).toStrictEqual(request)
  expect(values).toEqual(before)
})

test('a range hands both of its sides to its own conversion', () => {
  const custom = (value: unknown, index: number, entries: object[]) => `${value}/${index}/${entries.length}`
  const items: Items = [{ type: 'textRange', prop: 'money', convert: { custom } }]
  expect(convert2Request({ money: { min: 1, max: 2 } }, items)).toEqual({ money: { min: '1/0/2', max: '2/1/2' } })
})
