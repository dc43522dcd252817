/*
 * Covers the ways a select field can get its choice: from a list of its own, from a list that its
 * owner shows, and from an awaited list shared by several rows. The area field at the end uses the
 * same kind of list and adds search words. The lists are driven by emitting their events, so no
 * row of a list is tapped here.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { useStaffStore } from '@/stores/staff'
import FormItemArea from './FormItemArea.vue'
import FormItemSelect from './FormItemSelect.vue'

enableAutoUnmount(afterEach)
// A new store for each test, so that the user set in one doesn't reach the next.
beforeEach(() => {
  setActivePinia(createPinia())
})

const jingan = { id: '1', str: '静安物业' }
const options = { title: '选择使用单位', dataSource: [jingan] }

test('a tap opens the list, which answers at once and closes itself', async () => {
  const item = mount(FormItemSelect, { props: { options, valueRender: 'str' } })
  const list = item.findComponent({ name: 'ListModal' })
  expect(item.text()).toBe('请选择')
  await item.get('button').trigger('click')
  expect(list.props()).toMatchObject({ ...options, visible: true })

  // The list reports choice and closing as two events. The field has to pass both on, or the list
  // would stay open.
  list.vm.$emit('update:listSelected', jingan)
  list.vm.$emit('update:visible', false)
  await flushPromises()
  expect([item.text(), list.props('visible')]).toEqual(['静安物业', false])
})

// The record has a `str`, but without `valueRender` the field doesn't guess at it.
test('a value without a way to show it leaves the place-holder', () => {
  expect(mount(FormItemSelect, { props: { modelValue: jingan } }).text()).toBe('请选择')
})

test('an owner that shows the list itself decides when it opens', async () => {
  const item = mount(FormItemSelect, {
    props: { options, modelValue: jingan, manuallyOpen: true, useExternalListModal: true },
  })
  await item.get('button').trigger('click')
  // The tap is reported as `click` and nothing else: no list is mounted and no opening is asked
  // for, since the owner decides.
  expect([item.findComponent({ name: 'ListModal' }).exists(), item.emitted()]).toEqual([
    false,
    { click: expect.anything() },
  ])

  await item.setProps({ selecting: true })
  // The field hands the owner what to bind to its list and what to listen to. It may report
  // several times, so the latest one counts.
  const [reported] = item.emitted('update:optionsPassThrough')!.at(-1) as [
    { bind: object; on: Record<string, (value: unknown) => void> },
  ]
  expect(reported.bind).toEqual({ ...options, visible: true, listSelected: jingan })
  // Calling the handlers stands for the owner's list emitting. Clearing gives null as the value,
  // and closing asks the owner to set `selecting` back.
  reported.on['update:listSelected']!(null)
  reported.on['update:visible']!(false)
  expect(item.emitted('update:modelValue')).toEqual([[null]])
  expect(item.emitted('update:selecting')).toEqual([[false]])
})

test('rows share an awaited list of the page: only the confirmed choice counts', async () => {
  const answers: ((confirm: boolean) => void)[] = []
  // Each call stays pending until the test answers it. The state is `jingan` even when not
  // confirmed, so a row that ignored the status would wrongly take it.
  const open = vi.fn(
    () =>
      new Promise<{ status: { confirm: boolean }; state: unknown }>((resolve) => {
        answers.push((confirm) => resolve({ status: { confirm }, state: jingan }))
      }),
  )
  const props = { options, useExternalOpenable: true, externalOpenableRefGetter: () => ({ open }) }
  const rows = [mount(FormItemSelect, { props }), mount(FormItemSelect, { props })]
  // The first row opens, then the second, then the first again.
  for (const row of [...rows, rows[0]!]) {
    await row.get('button').trigger('click')
    // Answers the call before the newest one as not confirmed. In the first round there is none,
    // and `?.` skips it.
    answers.at(-2)?.(false)
    await flushPromises()
  }
  expect(open).toHaveBeenCalledTimes(3)
  answers.at(-1)!(true)
  await flushPromises()
  // Only the third call is confirmed, so the first row answers once and the second never.
  expect(rows.map((row) => row.emitted('update:modelValue'))).toEqual([[[jingan]], undefined])
})

test.each([
  ['the chosen area', { id: '9', aid: '320508', mergename: '江苏省,苏州市,姑苏区' }, '江苏省,苏州市'],
  ['that of the user', null, '上海市,上海市'],
])('the list of areas opens near %s', async (_name, modelValue, words) => {
  // The area of the user has to be in the store before the field can fall back on it.
  useStaffStore().$patch({ info: { id: '1', name: '王工', area: { id: '1', str: '上海市,上海市,静安区' } } })
  const item = mount(FormItemArea, { props: { modelValue } })
  const list = item.findComponent({ name: 'ListModal' })
  // Opening a second time shows that the words, emptied on closing, are filled in again. They are
  // the first two of the three parts of the area's name, which leaves its neighbours in the list.
  for (const isOpen of [true, false, true]) {
    if (isOpen) await item.get('button').trigger('click')
    else list.vm.$emit('update:visible', false)
    await flushPromises()
    expect([list.props('visible'), list.props('searchKeywords')]).toEqual([isOpen, isOpen ? words : ''])
  }
})
