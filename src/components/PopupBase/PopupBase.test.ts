import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import PopupBase from './PopupBase.vue'

test.each([
  { tap: 'the second half of the double tap that opened it', detail: 2, later: 50, counts: false },
  { tap: 'a first tap', detail: 1, later: 50, counts: true },
  { tap: 'a later double tap', detail: 2, later: 400, counts: true },
])('$tap counts: $counts', async ({ detail, later, counts }) => {
  const pressed = vi.fn()
  const popup = mount(PopupBase, { props: { visible: false }, slots: { default: '<button />' } })
  expect(document.querySelector('.van-popup')).toBeNull()
  await popup.setProps({ visible: true })
  await nextTick()
  vi.setSystemTime(Date.now() + later)
  const button = document.querySelector('button')!
  button.addEventListener('click', pressed)
  for (const target of [button, document.querySelector('.van-overlay')!]) {
    target.dispatchEvent(new MouseEvent('click', { detail, bubbles: true }))
  }
  expect(pressed).toHaveBeenCalledTimes(counts ? 1 : 0)
  expect(popup.emitted('close')).toEqual(counts ? [['overlay']] : undefined)
  popup.unmount()
  vi.useRealTimers()
})
