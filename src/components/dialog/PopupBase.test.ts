import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import PopupBase from './PopupBase.vue'

test('a popup draws nothing until it opens, leaves closing to its owner, and gives the focus back', async () => {
  const opener = document.body.appendChild(document.createElement('button'))
  opener.focus()
  const popup = mount(PopupBase, { props: { visible: false, label: '筛选' }, slots: { default: '<input>' } })
  expect(document.querySelector('.van-popup')).toBeNull()

  await popup.setProps({ visible: true })
  document.querySelector<HTMLElement>('.van-popup input')!.focus()
  document.querySelector<HTMLElement>('.van-overlay')!.click()
  expect(popup.emitted('close')).toEqual([['overlay']])
  expect(document.querySelector('[role=dialog]')?.getAttribute('aria-label')).toBe('筛选')

  await popup.setProps({ visible: false })
  expect(document.activeElement).toBe(opener)
  popup.unmount()
  opener.remove()
})
