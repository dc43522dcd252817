import { expect, test } from 'vitest'
import { colouredBy, EnumKeys, EnumMaker, EnumValues, getEnumById, getEnumMappedBy } from './EnumMaker'
import { StaffStatus } from './frame'

const record = { id: '1', str: '在职' }

test('an enumeration keeps the order of its names and values, beside its members', () => {
  const table = EnumMaker(['click', ['H5_WEIXIN', 'H5-WEIXIN'], record, { key: 'named', value: 7 }, ['click', 'again']])
  expect({ ...table }).toEqual({ click: 'again', H5_WEIXIN: 'H5-WEIXIN', 2: record, named: 7 })
  expect(table[EnumKeys]).toEqual(['click', 'H5_WEIXIN', '2', 'named', 'click'])
  expect(table[EnumValues]).toEqual(['click', 'H5-WEIXIN', record, 7, 'again'])
  expect('toString' in table).toBe(false)
  expect(Object.isFrozen(table)).toBe(true)
  expect(EnumMaker()[EnumValues]).toEqual([])
})

test('what is no list makes no enumeration', () => {
  expect(() => EnumMaker({ a: 1 } as never)).toThrow('Constants: Illegal enum config.')
})

test('values are found by what stands in them', () => {
  expect(getEnumMappedBy(StaffStatus)[StaffStatus.normal.id]).toBe(StaffStatus.normal)
  expect(getEnumMappedBy(StaffStatus, ({ str }) => str).离职).toBe(StaffStatus.resigned)
  expect(getEnumMappedBy(undefined)).toBeUndefined()
})

const Results = EnumMaker([
  ['failed', { id: '0', str: '不合格', class: 'red' }],
  ['passed', { id: '1', str: '合格' }],
])

test.each([
  ['0', Results.failed],
  [0, Results.failed],
  ['11', undefined],
  ['', undefined],
  [null, undefined],
])('the id %j finds %j', (id, value) => {
  expect(getEnumById(Results, id)).toBe(value)
})

test.each([
  [
    { id: '0', str: '未通过' },
    { str: '未通过', class: 'red' },
  ],
  [{ id: '7', str: '复检' }, { str: '复检' }],
  [{}, undefined],
  [null, undefined],
])('the status %j is shown as %j', (status, tag) => {
  expect(colouredBy(Results, status)).toEqual(tag)
})

// @ts-expect-error A table can't name a colour that the app lacks.
EnumMaker([['late', { id: '1', str: '迟到', class: 'crimson' }]])
