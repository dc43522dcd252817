/*
 * Drives the filter popup the way a page does and checks what it hands back, what it forgets and
 * when the watchers of its items run. `mountPage` builds an owner that stores confirmed values in
 * `page.filter` and follows `visible`. Tests open the popup, edit through inputs or `execute`, and
 * compare the popup's own values, read by `edited`, with those of the page. Time is faked, so
 * delays pass only when a test advances them.
 */
import { DOMWrapper, enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { defineComponent, h, nextTick, reactive, ref, shallowReactive } from 'vue'
import FilterPopup from './FilterPopup.vue'
import type { FilterPopupItem, FilterPopupOperations, FilterValues } from './filterItems'

// Queries search the whole body, so a popup left over from an earlier test would be found as well.
enableAutoUnmount(afterEach)
const screen = new DOMWrapper(document.body)

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

/** A page with a filter that opens, is edited and closes. */
function mountPage(items: (FilterPopupItem | null)[], filter: FilterValues | null = null) {
  // Replacing a property redraws the owner, while the values inside stay as they were given: a
  // frozen filter stays a plain frozen object, and only items made reactive by a test react.
  const page = shallowReactive({ filter, items, isOpen: false })
  const confirmed = vi.fn()
  const child = ref<FilterPopupOperations>()
  mount(
    defineComponent(
      () => () =>
        h(FilterPopup, {
          ref: child,
          items: page.items,
          modelValue: page.filter,
          visible: page.isOpen,
          'onUpdate:modelValue': (values: FilterValues) => {
            page.filter = values
            confirmed(values)
          },
          'onUpdate:visible': (isVisible: boolean) => {
            page.isOpen = isVisible
          },
        }),
    ),
  )
  const popup = child.value!
  return {
    page,
    popup,
    confirmed,
    async open() {
      // The ticks let the popup render. The 150 ms outlast the 100 ms in which watchers overlook
      // changes, so edits made after `open` are heard.
      page.isOpen = true
      await nextTick()
      await nextTick()
      await vi.advanceTimersByTimeAsync(150)
    },
    // A copy, so that later edits don't alter a result already taken. It shows the values being
    // edited, not those of `page.filter`.
    edited: () => popup.execute((values) => ({ ...values })),
    input: (index: number) => screen.findAll('input')[index]!,
    tap: (text: string) =>
      screen
        .findAll('button')
        .find((button) => button.text() === text)!
        .trigger('click'),
    labels: () => screen.findAll('fieldset').map((row) => row.attributes('aria-label')),
  }
}

const text = (prop: string, more: Partial<Extract<FilterPopupItem, { type: 'text' }>> = {}) =>
  ({ type: 'text', prop, label: prop, ...more }) as const

test('"确定" hands back a new record of all items, hidden ones included, and nothing else', async () => {
  // Frozen at both levels, so that a write into the page's own objects would throw instead of
  // going unnoticed.
  const filter = Object.freeze({ 'status.id': '7', secret: 3, gone: 'x', price: Object.freeze({ min: 1, max: 5 }) })
  const { page, open, input, tap, confirmed } = mountPage(
    [
      text('status.id'),
      null,
      { type: 'textRange', prop: 'price', label: '金额' },
      text('secret', { hide: true }),
      text('new'),
    ],
    filter,
  )
  expect(confirmed).not.toHaveBeenCalled()
  await open()
  // Neither the null item nor the hidden one draws an input. Index 0 is the status, 1 and 2 are
  // the ends of the range.
  await input(0).setValue('8')
  await input(2).setValue('')
  await tap('确定')
  // "gone" has no item and is dropped, while "secret" is hidden but keeps its 3. An emptied end of
  // the range and an untouched new item both give null.
  expect(confirmed.mock.calls).toEqual([[{ 'status.id': '8', price: { min: 1, max: null }, secret: 3, new: null }]])
  expect(filter.price).toEqual({ min: 1, max: 5 })
  expect(page.isOpen).toBe(false)
})

test('edits that were not confirmed are gone at the next opening', async () => {
  const { page, popup, open, input, edited, confirmed } = mountPage([text('name')], { name: '静安' })
  await open()
  await input(0).setValue('长宁')
  popup.close()
  await nextTick()
  await open()
  expect(edited()).toEqual({ name: '静安' })

  // Resetting goes back to the item's default, here null, and not to the page's "静安". The page
  // hears nothing of it without a confirmation.
  popup.reset()
  expect(edited()).toEqual({ name: null })
  expect(page.filter).toEqual({ name: '静安' })
  expect(confirmed).not.toHaveBeenCalled()
})

// A default of undefined counts as none, and a function is called with its item. In a date range
// the `prop` of an end renames its key, so `min` becomes `from` while `max` keeps its name.
test.each<[item: FilterPopupItem, first: unknown]>([
  [text('x'), null],
  [{ type: 'checker', prop: 'x', options: { items: [] } }, null],
  [{ type: 'checker', prop: 'x', options: { items: [], multiple: true } }, []],
  [
    { type: 'dateRange', prop: 'x', options: { min: { prop: 'from' } } },
    { from: null, max: null },
  ],
  [text('x', { defaultValue: 0 }), 0],
  [text('x', { defaultValue: undefined }), null],
  [text('x', { defaultValue: (item: FilterPopupItem) => item.prop }), 'x'],
])('%o starts with %o', (item, first) => {
  // The values are there once the popup is mounted, without its being opened.
  expect(mountPage([item]).edited()).toEqual({ x: first })
})

test('an emptied number filters by nothing, zero by zero', async () => {
  const { open, input, edited } = mountPage([text('price', { options: { type: 'precision' } })], { price: 8 })
  await open()
  await input(0).setValue('0')
  expect(edited()).toEqual({ price: 0 })
  await input(0).setValue('')
  expect(edited()).toEqual({ price: null })
})

describe('watchers of items', () => {
  /** A change of the client empties the project and shows the row of buildings. */
  const dependentItems = (): FilterPopupItem[] =>
    reactive<FilterPopupItem[]>([
      text('client'),
      text('project', {
        watchers: {
          // Writes into the values being edited, whereas the watcher of the building changes its
          // item. That one shows on the screen because the items are reactive.
          client: (_client, _old, values) => {
            values.project = null
          },
        },
      }),
      text('building', {
        hide: true,
        watchers: {
          client: (client, _old, _values, item) => {
            item.hide = !client
          },
        },
      }),
    ])

  test('set up the rows on opening, but empty nothing that the page has chosen', async () => {
    const { open, input, edited, labels } = mountPage(dependentItems(), { client: '甲', project: 'A1' })
    await open()
    // The watchers did run on opening, as the building's row has appeared, yet the project that
    // one of them empties is still "A1".
    expect(edited()).toEqual({ client: '甲', project: 'A1', building: null })
    expect(labels()).toEqual(['client', 'project', 'building'])

    await input(0).setValue('乙')
    expect(edited()).toEqual({ client: '乙', project: null, building: null })
  })

  test('overlook what is changed under their eyes, until 100 ms later', async () => {
    const heard = vi.fn()
    const { popup } = mountPage([text('name', { watchers: { name: heard } })])
    const change = async (name: string, isQuiet: boolean) => {
      popup.execute((values) => Object.assign(values, { name }), isQuiet)
      await nextTick()
    }
    // A second quiet change starts the 100 ms anew. The third change comes 180 ms after the first
    // but only 90 ms after the second, so it goes unheard even though it isn't quiet itself.
    await change('一', true)
    await vi.advanceTimersByTimeAsync(90)
    await change('二', true)
    await vi.advanceTimersByTimeAsync(90)
    await change('三', false)
    expect(heard).not.toHaveBeenCalled()

    // Now 110 ms have passed since the last quiet change. The old value is "三", so an overlooked
    // change still counts as the state before the next one.
    await vi.advanceTimersByTimeAsync(20)
    await change('四', false)
    expect(heard.mock.calls.map(([name, old]) => [name, old])).toEqual([['四', '三']])
  })

  test('stop with their item. Values of rows that stay are kept', async () => {
    const heard = vi.fn()
    const { page, popup, edited } = mountPage([text('name', { watchers: { name: heard } }), text('old')])
    popup.execute((values) => Object.assign(values, { name: '静安', old: 1 }))
    await nextTick()
    expect(heard).toHaveBeenCalledTimes(1)

    // "name" stays but loses its watcher, "old" leaves together with its value, and "new" enters
    // with its default.
    page.items = [text('name'), text('new', { defaultValue: 2 })]
    await nextTick()
    expect(edited()).toEqual({ name: '静安', new: 2 })
    popup.execute((values) => Object.assign(values, { name: '长宁' }))
    await nextTick()
    // Still the one call from before the items were replaced: the former watcher no longer hears
    // the change to "长宁".
    expect(heard).toHaveBeenCalledTimes(1)
  })
})
