/*
 * Checks the way of a date field in both directions: from the stored unix seconds to the text
 * shown and the place where the picker opens, and from the picker's answer back to seconds. The
 * picker works in milliseconds, or in the mode "time" with a text like "08:05".
 */
import { mount } from '@vue/test-utils'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import UDatetimePickerCustom from '@/components/dialog/UDatetimePickerCustom/UDatetimePickerCustom.vue'
import type { DateMode } from '@/components/dialog/UDatetimePickerCustom/wheels'
import FormItemDate from './FormItemDate.vue'

// Zone and clock are fixed because the expected texts depend on both: without a value, the picker
// opens at this very "now", 09:30.
beforeAll(() => {
  vi.stubEnv('TZ', 'Asia/Shanghai')
  vi.useFakeTimers({ now: new Date('2026-03-05T09:30:00+08:00') })
})
afterAll(() => {
  vi.unstubAllEnvs()
  vi.useRealTimers()
})

/**
 * The offset is written out, so the expected numbers don't depend on the zone of the machine.
 */
const seconds = (time: string) => Date.parse(`${time}+08:00`) / 1000
const milliseconds = (time: string) => Date.parse(`${time}+08:00`)

// 0 means no date in the mode "date", but is a real time in the mode "time": unix second 0 is
// 08:00 at UTC+8. Midnight there is -28800, so negative values must be shown too.
test.each<[mode: DateMode | undefined, value: number | string | null, shown: string, opensAt: number | string]>([
  [undefined, seconds('2026-01-31T00:00'), '2026-01-31', milliseconds('2026-01-31T00:00')],
  ['year-month', seconds('2026-01-31T00:00'), '2026-01', milliseconds('2026-01-31T00:00')],
  ['datetime', seconds('2026-01-31T08:05'), '2026-01-31 08:05', milliseconds('2026-01-31T08:05')],
  ['date', String(seconds('2026-01-31T00:00')), '2026-01-31', milliseconds('2026-01-31T00:00')],
  ['date', null, '请选择', milliseconds('2026-03-05T09:30')],
  ['date', 0, '请选择', milliseconds('2026-03-05T09:30')],
  ['date', '2026/01/31', '2026-01-31', milliseconds('2026-01-31T00:00')],
  ['time', 0, '08:00', '08:00'],
  ['time', seconds('1970-01-01T00:00'), '00:00', '00:00'],
  ['time', null, '请选择', '09:30'],
])('mode %s shows %s as %s', (mode, modelValue, shown, opensAt) => {
  const item = mount(FormItemDate, { props: { modelValue, options: { mode } } })
  expect(item.text()).toBe(shown)
  expect(item.findComponent(UDatetimePickerCustom).props('value')).toBe(opensAt)
})

// A picked time is counted on 1 January 1970, local time: 00:30 lies seven and a half hours before
// 08:00, which is 0, and gives -27000.
test.each<[mode: DateMode, picked: number | string, value: number]>([
  ['date', milliseconds('2026-01-31T00:00'), seconds('2026-01-31T00:00')],
  ['time', '08:00', 0],
  ['time', '00:30', -7.5 * 3600],
])('mode %s answers %s as %s', async (mode, picked, value) => {
  const item = mount(FormItemDate, { props: { options: { mode } } })
  await item.get('button').trigger('click')
  const picker = item.findComponent(UDatetimePickerCustom)
  expect(picker.props('show')).toBe(true)
  picker.vm.$emit('confirm', { value: picked })
  await item.vm.$nextTick()
  expect(item.emitted('update:modelValue')).toEqual([[value]])
  expect(picker.props('show')).toBe(false)
})
