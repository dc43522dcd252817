/*
 * Takes one picker through turning, confirming, turning again and reopening, and reads from the
 * page which rows stand selected. The steps build on each other: the last expectation needs the
 * choice confirmed in the middle.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import UPickerCustom from './UPickerCustom.vue'

const years = [{ str: '2026年' }, { str: '2025年' }]
const months = (count: number) => Array.from({ length: count }, (_, index) => ({ str: `${index + 1}月` }))

async function press(text: string): Promise<void> {
  const targets = [...document.querySelectorAll<HTMLElement>('li, .toolbar button')]
  targets.find((target) => target.textContent === text)!.click()
  await flushPromises()
}
const standing = () => [...document.querySelectorAll('.van-picker-column__item--selected')].map((li) => li.textContent)

test('the second column follows the first, and what was turned but not confirmed is dropped', async () => {
  const picker = mount(UPickerCustom<{ str: string }>, {
    props: {
      show: true,
      keyName: 'str',
      columns: [years, months(3)],
      defaultIndex: [0, 2],
      // The host swaps the second column when the first turns: index 0, 2026, has three months,
      // and index 1 has twelve.
      onChange({ columnIndex, indexes }) {
        if (columnIndex === 0) void picker.setProps({ columns: [years, months(indexes[0] === 0 ? 3 : 12)] })
      },
    },
  })
  await flushPromises()
  expect(standing()).toEqual(['2026年', '3月'])

  await press('2025年')
  await press('11月')
  await press('确定')
  expect(picker.emitted('confirm')).toEqual([[{ value: [{ str: '2025年' }, { str: '11月' }], indexes: [1, 10] }]])

  await press('2026年')
  // The column now has three rows, so index 10 falls back to the last one, index 2.
  expect(standing()).toEqual(['2026年', '3月'])
  await picker.setProps({ show: false })
  // The twelve months must come back with the reopening, or the confirmed index 10 would have no
  // row to stand on.
  await picker.setProps({ show: true, columns: [years, months(12)] })
  expect(standing()).toEqual(['2025年', '11月'])
  picker.unmount()
})
