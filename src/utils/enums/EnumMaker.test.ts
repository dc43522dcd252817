import { expect, test } from 'vitest'
import { EnumKeys, EnumMaker, EnumValues, getEnumMappedBy } from './EnumMaker'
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
