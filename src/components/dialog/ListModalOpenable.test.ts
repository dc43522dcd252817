import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import ListModal from './ListModal/ListModal.vue'
import ListModalOpenable from './ListModalOpenable.vue'
import PopupBase from './PopupBase.vue'

enableAutoUnmount(afterEach)

const [first, second] = [
  { id: 1, str: '王建国' },
  { id: 2, str: '李秀英' },
]

async function pressRow(text: string): Promise<void> {
  const row = await vi.waitUntil(() =>
    [...document.querySelectorAll<HTMLElement>('button')].find((button) => button.textContent === text),
  )
  row.click()
}

test('a tap on a row answers it, and the back key answers without a choice', async () => {
  const list = mount(ListModalOpenable, { attachTo: document.body })
  const picked = list.vm.pick({ selectable: true, dataSource: [first, second] }, first)
  await pressRow(second.str)
  expect(await picked).toEqual({ status: { complete: true, confirm: true, cancel: false }, state: second })

  const left = list.vm.pick({ selectable: true, dataSource: [first, second] }, first)
  await flushPromises()
  list.findComponent(PopupBase).vm.$emit('close', 'back')
  expect(await left).toEqual({ status: { complete: true, confirm: false, cancel: false }, state: first })
})

test('a second row of a form takes the list over with its own settings and value', async () => {
  const list = mount(ListModalOpenable)
  const answered = vi.fn()
  void list.vm.pick({ title: '维保人员' }, first).then(answered)
  await flushPromises()
  const other = vi.fn()
  void list.vm.pick({ title: '所属小区' }, second).then(other)
  await flushPromises()
  expect(answered).toHaveBeenCalledWith({ status: { complete: false, confirm: false, cancel: true }, state: first })
  expect(other).not.toHaveBeenCalled()
  const modal = list.findComponent(ListModal as object)
  expect(modal.props()).toMatchObject({ visible: true, title: '所属小区', listSelected: second })
})
