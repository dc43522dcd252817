/*
 * Checks the form in which a configuration is sent back.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { configChange } from './config'

test('times go back as texts in their order, also the one that is 0 seconds', () => {
  const at = (clock: string) => dayjs(`1970-01-01 ${clock}`).unix()
  const openTime = [
    { start: at('20:00'), end: at('06:30') },
    { start: 0, end: at('09:00') },
  ]
  // The text expected for 0 is formatted here as well, because it depends on the time zone.
  expect(configChange('id', { status: true, openTime })).toMatchObject({
    status: 1,
    staffTree: [],
    timeBox: ['20:00', '06:30', dayjs(0).format('HH:mm'), '09:00'],
  })
})
