import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, test } from 'vitest'
import UActionSheetOpenable from './UActionSheetOpenable.vue'

enableAutoUnmount(afterEach)

const actions = [
  { name: '默认排序', sort: null },
  { name: '按时间', sort: 'time' },
]

test.each([
  { pressed: '按时间', state: actions[1], confirm: true },
  { pressed: '取消', state: undefined, confirm: false },
])('$pressed answers $state', async ({ pressed, state, confirm }) => {
  const { vm } = mount(UActionSheetOpenable)
  const call = vm.open({ bind: { actions }, modelValue: actions[0] })
  await flushPromises()
  const buttons = [...document.querySelectorAll<HTMLElement>('button')]
  buttons.find((button) => button.textContent.trim() === pressed)!.click()
  const answer = await call
  expect(answer.status).toEqual({ complete: confirm, confirm, cancel: !confirm })
  expect(answer.state).toBe(state)
})
