/*
 * Opens the date-time picker through its awaited calls, `open` and `pickDate`, and checks the
 * answer each promise gives. A call is started without awaiting it, the pending work is flushed so
 * that the popup stands on the page, a button is pressed or a close event sent, and then the
 * answer is read. Its status tells three ways out apart: confirmed, cancelled, or left with
 * neither.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeAll, expect, test, vi } from 'vitest'
import PopupBase from './PopupBase.vue'
import UDatetimePickerOpenable from './UDatetimePickerOpenable.vue'
import type { ToolbarButton } from './uToolbarCustom/toolbar'

enableAutoUnmount(afterEach)
/** It would load with the first call. */
beforeAll(() => import('./UDatetimePickerCustom/UDatetimePickerCustom.vue'))

async function press(text: string): Promise<void> {
  // Searched in the whole document instead of a wrapper. A text that no button has makes the click
  // throw, which fails the test.
  const buttons = [...document.querySelectorAll<HTMLElement>('.toolbar button')]
  buttons.find((button) => button.textContent === text)!.click()
  await flushPromises()
}

test('opens at the value it is given, each time anew, and answers what is confirmed', async () => {
  const { vm } = mount(UDatetimePickerOpenable)
  for (const time of ['08:05', '17:40']) {
    const ownListener = vi.fn()
    // Awaiting here would hang, since the promise settles after the press below.
    const call = vm.open({ bind: { mode: 'time' }, on: { confirm: ownListener }, modelValue: time })
    await flushPromises()
    await press('确定')
    expect(await call).toEqual({ status: { complete: true, confirm: true, cancel: false }, state: time })
    // The confirmation reaches the caller through the promise, not through a `confirm` listener
    // passed in `on`.
    expect(ownListener).not.toHaveBeenCalled()
  }
})

test('a button of the caller empties its value and cancels', async () => {
  const { vm } = mount(UDatetimePickerOpenable)
  let time: number | null = 1_700_000_000_000
  const leftButtons: ToolbarButton[] = [
    { text: '取消', action: (_button, toolbar) => toolbar.methods.cancel() },
    {
      text: '清除',
      action(_button, toolbar) {
        time = null
        toolbar.methods.cancel()
      },
    },
  ]
  const call = vm.pickDate({ leftButtons }, time)
  await flushPromises()
  await press('清除')
  expect((await call).status).toEqual({ complete: false, confirm: false, cancel: true })
  expect(time).toBeNull()
})

test.each([
  { way: 'overlay', locked: false, status: { complete: false, confirm: false, cancel: true } },
  { way: 'overlay', locked: true, status: undefined },
  { way: 'back', locked: true, status: { complete: true, confirm: false, cancel: false } },
] as const)('leaving by $way with the overlay locked: $locked', async ({ way, locked, status }) => {
  const picker = mount(UDatetimePickerOpenable)
  const answered = vi.fn()
  void picker.vm.pickDate({ closeOnClickOverlay: !locked }).then((answer) => answered(answer.status))
  await flushPromises()
  picker.findComponent(PopupBase).vm.$emit('close', way)
  await flushPromises()
  // A locked overlay leaves the promise pending, so no call is recorded. Otherwise there is one
  // call with the status as its one argument.
  expect(answered.mock.calls).toEqual(status ? [[status]] : [])
})
