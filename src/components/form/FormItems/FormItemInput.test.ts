/*
 * Checks that typing gives a text or, with the type "precision", a number, and that the listeners
 * in `on` hear of it.
 */
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import FormItemInput from './FormItemInput.vue'

test.each([
  { type: 'text', typed: '12.5', value: '12.5' },
  { type: 'precision', typed: '12.5', value: 12.5 },
] as const)('an input of the type $type answers $value and tells its listeners', async ({ type, typed, value }) => {
  const on = { input: vi.fn(), blur: vi.fn() }
  const item = mount(FormItemInput, { props: { options: { type }, precision: { length: 1 }, prefix: '￥', on } })
  const input = item.get('input')
  await input.setValue(typed)
  await input.trigger('blur')
  // A single answer: leaving the field doesn't send the same value again.
  expect(item.emitted('update:modelValue')).toEqual([[value]])
  // Listeners get the typed text under `detail.value`, even where the field's value is a number.
  expect(on.input.mock.calls).toEqual([[{ detail: { value: typed } }]])
  expect(on.blur).toHaveBeenCalledTimes(1)
  expect([item.text(), input.attributes('placeholder'), input.element.value]).toEqual(['￥', '请填写', typed])
})
