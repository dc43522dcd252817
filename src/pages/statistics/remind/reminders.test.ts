/*
 * Checks the texts and sort options of the reminders: the cap on counts, the joined end dates of
 * insurances, and the options that depend on whether a kind has a date field.
 */
import { expect, test } from 'vitest'
import { countText, insuranceEnds, reminders, sortChoices } from './reminders'

test('counts end below 999', () => {
  expect([undefined, 998, 999, 1500].map((count) => countText(count))).toEqual(['0', '998', '999+', '999+'])
})

test('each insurance that has an end is listed', () => {
  // Months count from 0, so 5 is June. The date is local and divided into seconds, the unit that
  // `endTime` uses.
  const endTime = new Date(2026, 5, 2).getTime() / 1000
  expect(insuranceEnds({ id: '1', elevatorSafeBox: [{ endTime }, { endTime: 0 }] })).toBe('2026-06-02，')
  expect(insuranceEnds({ id: '1' })).toBe('')
})

test('all kinds but the insurances sort by their date too', () => {
  const valuesOf = (type: string) => sortChoices(reminders.find((kind) => kind.type === type)).map(({ value }) => value)
  const byEntry = ['inTime desc', 'inTime asc']
  expect(valuesOf('contractEnd')).toEqual(['inTime desc', 'contract.endDate asc', 'contract.endDate desc', ...byEntry])
  // Without a field the two options by date are missing.
  expect(valuesOf('elevatorSafe')).toEqual(['inTime desc', ...byEntry])
})
