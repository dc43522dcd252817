import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, test } from 'vitest'
import InputBar from './InputBar.vue'

enableAutoUnmount(afterEach)

test.each([
  ['电梯', 'A12'],
  ['', 'A12'],
])('after %j, a word %j that the keyboard is still putting together is sent, too', async (before, word) => {
  const bar = mount(InputBar, { props: { type: 'text' }, attachTo: document.body })
  const field = bar.get<HTMLInputElement>('input')
  field.element.focus()
  if (before) await field.setValue(before)
  field.element.value = before + word
  field.element.dispatchEvent(new InputEvent('input', { isComposing: true }))
  await bar.get('.send').trigger('click')
  expect(bar.emitted('send')).toEqual([[before + word]])
  await expect.poll(() => field.element.value).toBe('')
  expect(document.activeElement).toBe(field.element)
})
