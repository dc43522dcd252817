import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, h, ref, type VNodeChild } from 'vue'
import ErrorBoundary from './ErrorBoundary.vue'

const logged = vi.fn()
vi.stubGlobal('reportError', logged)
vi.spyOn(console, 'warn').mockImplementation(() => {})

const fault = new Error('fault')
let isBroken = true
beforeEach(() => {
  isBroken = true
  logged.mockClear()
})

function words(): string {
  if (isBroken) throw fault
  return '电梯'
}

/** A row between two others, in a page that has a boundary too. */
async function mountRow(row: () => VNodeChild, subject = ref(1)) {
  const rows = () => ['前', h(ErrorBoundary, { subject: subject.value }, row), '后']
  const page = mount(() => h('div', h(ErrorBoundary, rows)))
  await flushPromises()
  return page
}

const SetUp = defineComponent(() => {
  const text = words()
  return () => text
})

test.each<[string, () => VNodeChild]>([
  ['in the slot', words],
  ['while a component in it is set up', () => h(SetUp)],
  ['while a component in it is drawn', () => h(words)],
])('an error %s is logged and shown in its own place until a retry succeeds', async (_name, row) => {
  const page = await mountRow(row)
  expect(page.text()).toBe('前内容显示出错重试后')
  expect(logged.mock.calls).toEqual([[fault]])

  await page.get('button').trigger('click')
  await flushPromises()
  expect(page.text()).toBe('前内容显示出错重试后')

  isBroken = false
  await page.get('button').trigger('click')
  expect(page.text()).toBe('前电梯后')
})

test('another subject is drawn without a tap', async () => {
  const subject = ref(1)
  const page = await mountRow(words, subject)
  isBroken = false
  subject.value = 2
  await flushPromises()
  expect(page.text()).toBe('前电梯后')
})

test('a tap that throws is logged and leaves what was typed', async () => {
  const page = await mountRow(() => h('input', { onClick: words }))
  await page.get('input').setValue('三号梯')
  await page.get('input').trigger('click')
  expect(logged.mock.calls).toEqual([[fault]])
  expect(page.get('input').element.value).toBe('三号梯')
})
