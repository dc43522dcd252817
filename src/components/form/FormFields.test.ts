/*
 * Mounts a form over a reactive record and checks what ends up in that record: after typing, after
 * a change from outside, on mounting alone, and after using a switch and a date picker. The form
 * writes straight into `data`, so the tests compare that object instead of emitted events.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { h, reactive } from 'vue'
import FormFields from './FormFields.vue'
import type { Field } from './FormItems/fields'

enableAutoUnmount(afterEach)

interface Bill {
  payer?: { name?: string; bank?: { account?: string } } | null
  isPaid?: boolean | number | string
  due?: number | string | null
}

/**
 * The caller gets the reactive object back, because changes made to the plain `record` would not
 * be noticed by the form.
 */
function mountForm(record: Bill, fields: Field<Bill>[]) {
  const data = reactive(record)
  return { data, form: mount(() => h(FormFields<Bill>, { data, fields })) }
}

test('a dotted path makes what is missing, and leaves alone the record that the form was copied from', async () => {
  // `payer` is frozen, so writing `bank` into it would throw. The form has to put a copy in its
  // place.
  const changed = vi.fn()
  const { data, form } = mountForm({ payer: Object.freeze({ name: '静安物业' }) }, [
    { type: 'text', prop: 'payer.bank.account', changed },
    // @ts-expect-error a misspelt path
    { type: 'text', prop: 'payer.bank.acount', hide: true },
  ])
  await form.get('input').setValue('6222')
  expect(data).toEqual({ payer: { name: '静安物业', bank: { account: '6222' } } })

  data.payer = { bank: { account: '9558' } }
  await flushPromises()
  // The input follows the record, but `changed` has heard only of the typed "6222", not of the
  // "9558" set from outside.
  expect([form.get('input').element.value, changed.mock.calls]).toEqual(['9558', [['6222']]])
})

/**
 * In unix seconds. The text has no offset and is read as local time, so it formats back to 6 May
 * in any time zone.
 */
const may = new Date('2024-05-06T08:30:00').getTime() / 1000
const keptFields: Field<Bill>[] = [
  { type: 'switch', prop: 'isPaid', numeric: true, defaultValue: 1 },
  { type: 'date', prop: 'due', keptAs: 'YYYY/MM/DD', clearable: true },
]

// A `due` of 0 counts as no date and becomes null, while a text that is no number stays as it is.
// The switch turns "0" into 0, not into 1 as a plain truth test would.
test.each<[stored: Bill, kept: Bill]>([
  [{}, { isPaid: 1 }],
  [
    { isPaid: false, due: 0 },
    { isPaid: 0, due: null },
  ],
  [
    { isPaid: '0', due: may },
    { isPaid: 0, due: '2024/05/06' },
  ],
  [
    { isPaid: true, due: '2024/05/06' },
    { isPaid: 1, due: '2024/05/06' },
  ],
])('untouched, %j is kept as %j', (stored, kept) => {
  expect(mountForm(stored, keptFields).data).toEqual(kept)
})

test('a switch answers 0, a date its text, and "清除" empties it', async () => {
  const { data, form } = mountForm({}, keptFields)
  await form.get('[role=switch]').trigger('click')
  const picker = form.findComponent({ name: 'UDatetimePickerCustom' })
  // The picker answers in milliseconds, the record counts in seconds.
  picker.vm.$emit('confirm', { value: may * 1000 })
  expect(data).toEqual({ isPaid: 0, due: '2024/05/06' })

  await form.get('.picker-row button').trigger('click')
  await flushPromises()
  const clear = [...document.querySelectorAll('button')].find((button) => button.textContent === '清除')
  clear!.click()
  await flushPromises()
  expect([data.due, picker.props('show')]).toEqual([null, false])
})
