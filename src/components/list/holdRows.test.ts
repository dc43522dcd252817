/*
 * Changes the rows of a scrolled list and checks where the scrolling ends. `layOut` works out the
 * places from the order of the rows and `scrollTop`, so `holdRows` can measure before and after
 * the change.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { defineComponent, h, ref } from 'vue'
import { holdRows } from './holdRows'

afterEach(() => vi.restoreAllMocks())

const rowHeight = 50

/** Nothing is laid out here: each row begins where those before it end. */
function layOut(list: Element): void {
  vi.spyOn(Element.prototype, 'getBoundingClientRect').mockImplementation(function (this: Element) {
    const place = [...list.children].indexOf(this)
    return { top: place < 0 ? 0 : place * rowHeight - list.scrollTop } as DOMRect
  })
}

// Scrolled by 120, the rows a, b and c begin above the edge, and d, at 150, is the one held. Two
// new rows above it add 100, which makes 220. When all are replaced, d is gone and nothing moves.
test.each([
  ['come above it', 120, 'xyabcdef', 220],
  ['go above it', 120, 'bcdef', 70],
  ['come below it', 120, 'abcdefg', 120],
  ['come while the top is shown', 0, 'xabcdef', 0],
  ['take the place of all', 120, 'uvwxyz', 120],
])('a row stays in sight where it is when others %s', async (_, scrolled, later, expected) => {
  const names = ref('abcdef')
  const List = defineComponent(() => {
    const list = ref<HTMLElement | null>(null)
    holdRows(list, () => names.value)
    return () =>
      h(
        'ul',
        { ref: list },
        [...names.value].map((name) => h('li', { key: name })),
      )
  })
  const { element } = mount(List, { attachTo: document.body })
  layOut(element)
  element.scrollTop = scrolled
  names.value = later
  await flushPromises()
  expect(element.scrollTop).toBe(expected)
})
