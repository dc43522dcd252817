import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { refLookup } from './refLookup'

test('a template reaches its own children by name, also when they are drawn later', async () => {
  const wrapper = mount(
    {
      data: () => ({ drawn: false }),
      template: '<p v-if="drawn" ref="note">维保</p>',
    },
    { global: { plugins: [refLookup] } },
  )
  const getNote = wrapper.vm.getRefGetter<HTMLElement>('note')
  expect(getNote()).toBeUndefined()
  await wrapper.setData({ drawn: true })
  expect(getNote()?.textContent).toBe('维保')
  expect(wrapper.vm.getRef('note')).toBe(getNote())
})
