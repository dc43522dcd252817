/*
 * Mounts the tree over small lists of records and checks the order of its rows, their marks and
 * what it reports to the host. In `mountTree`, `update` plays that host: a report comes back as
 * the new `modelValue`, so a second tap starts from the result of the first. `shown` reads the
 * rows from their roles and `aria-checked` as one text, such as "1- 11 12+".
 */
import { mount } from '@vue/test-utils'
import { describe, expect, test, vi } from 'vitest'
import TreeView from './TreeView.vue'

interface Shelf {
  id?: number | string | null
  fid?: number | string | null
  title?: string
}

const shelf = (id: Shelf['id'], fid?: Shelf['fid']): Shelf => ({ id, fid, title: `${id}` })
/** 1 (11, 12 (121, 122)), 2 */
const shelves = [shelf(1), shelf(2), shelf(11, 1), shelf(12, 1), shelf(121, 12), shelf(122, 12)]

function mountTree(source: Shelf[], modelValue?: Shelf[], settings = {}) {
  // `tree` is read when this runs, so it may be named before its declaration. A report made while
  // `mount` is still at work would throw.
  const update = vi.fn((value: readonly Shelf[] | undefined) => tree.setProps({ modelValue: value }))
  const tree = mount(TreeView<Shelf>, {
    props: { source, modelValue, allowSelect: true, ...settings, 'onUpdate:modelValue': update },
  })
  const rows = () => tree.findAll('[role=treeitem]')
  const row = (title: string) => rows().find((item) => item.text() === title)!
  const marks = { true: '+', mixed: '-', false: '' }
  return {
    tree,
    update,
    tap: (title: string) => row(title).trigger('click'),
    fold: (title: string) => row(title).get('button').trigger('click'),
    /** Titles with their marks: "+" picked, "-" in part */
    shown: () =>
      rows()
        .map((item) => item.text() + (marks[item.attributes('aria-checked') as keyof typeof marks] ?? ''))
        .join(' '),
    reported: () => update.mock.lastCall?.[0]?.map(({ id }) => id),
  }
}

describe('the shown order', () => {
  // `mapTree` lists the nodes by the keys of an object: "9" and 10 are whole numbers and rise, but
  // "07" isn't such a key and stays before "b", as sent. In the circle, 3 goes too, since no root
  // leads to its parent 2.
  test.each<[name: string, source: Shelf[], shown: string]>([
    ['children follow their parent as sent', [shelf('b'), shelf('y', 'b'), shelf('x', 'b'), shelf('a')], 'b y x a'],
    ['roots with whole numbers come first, rising', [shelf('07'), shelf('b'), shelf(10), shelf('9')], '9 10 07 b'],
    ['numbers and texts name the same parent', [shelf('7'), shelf(8, 7), shelf('9', '8')], '7 8 9'],
    ['a parent that is missing makes a root', [shelf(5, 404), shelf(6, 5)], '5 6'],
    ['records without an id are left out', [shelf(null), shelf(undefined), shelf(0), shelf(1, 0)], '0 1'],
    ['records in a circle are left out', [shelf(1, 2), shelf(2, 1), shelf(3, 2), shelf(4, 4), shelf(5)], '5'],
    ['the later record of an id counts', [shelf(1), shelf(2), { id: '1', fid: 2, title: 'new' }], '2 new'],
  ])('%s', (_name, source, shown) => {
    expect(mountTree(source, [], { allowSelect: false }).shown()).toBe(shown)
  })

  test('follows what is folded', async () => {
    const { fold, shown } = mountTree(shelves, [], { allowSelect: false, defaultCollapsed: true })
    expect(shown()).toBe('1 2')
    await fold('1')
    expect(shown()).toBe('1 11 12 2')
    // 12 opens, then 1 closes and opens again: closing a branch must not forget what was open in
    // it.
    await fold('12')
    await fold('1')
    await fold('1')
    expect(shown()).toBe('1 11 12 121 122 2')
  })
})

describe('picking', () => {
  test('marks a branch by its leaves', async () => {
    const { tap, shown, reported } = mountTree(shelves, [{ id: '121' }])
    expect(shown()).toBe('1- 11 12- 121+ 122 2')
    await tap('122')
    expect(shown()).toBe('1- 11 12+ 121+ 122+ 2')
    await tap('11')
    expect(shown()).toBe('1+ 11+ 12+ 121+ 122+ 2')
    // 11 comes first though it was tapped last, and 121 is the record's number, though the host
    // gave it as text.
    expect(reported()).toEqual([11, 121, 122])
  })

  test('a tap on a branch picks all its leaves, the next one none', async () => {
    const { tap, shown, update } = mountTree(shelves, [{ id: 11 }, { id: 2 }])
    await tap('1')
    expect(shown()).toBe('1+ 11+ 12+ 121+ 122+ 2+')
    await tap('1')
    expect(shown()).toBe('1 11 12 121 122 2+')
    expect(update.mock.lastCall).toEqual([[shelves[1]]])
  })

  test('the id of a branch picks nothing', () => {
    // Marks rise from the leaves. 12 has children, so `selectLeaves` doesn't look up its own id.
    expect(mountTree(shelves, [{ id: 12 }]).shown()).toBe('1 11 12 121 122 2')
  })

  test('a value of the host is taken without an echo', async () => {
    const { tree, tap, shown, update, reported } = mountTree(shelves, [])
    await tree.setProps({ modelValue: [{ id: 2 }] })
    expect(shown()).toBe('1 11 12 121 122 2+')
    expect(update).not.toHaveBeenCalled()
    await tap('121')
    expect(reported()).toEqual([2, 121])
  })
})

describe('a new source', () => {
  test('turns the picked ids into its own records and drops those it lacks', async () => {
    const { tree, update } = mountTree([], [{ id: 11 }, { id: 404 }])
    await tree.setProps({ source: shelves })
    // A single report: the empty source at the start left both ids waiting. The brackets stand for
    // the calls, their arguments and the picked records.
    expect(update.mock.calls).toEqual([[[shelves[2]]]])
    expect(tree.emitted('selectChanged')).toHaveLength(1)

    await tree.setProps({ source: [] })
    expect(update.mock.lastCall).toEqual([[]])
  })

  test('that the host makes whenever it draws does not draw for ever', async () => {
    const load = vi.fn(() => shelves.slice())
    const host = mount({
      components: { TreeView },
      data: () => ({ picked: [{ id: 11 }] }),
      methods: { load },
      template: '<TreeView v-model="picked" :source="load()" />{{ picked }}',
    })
    await host.get('[role=treeitem]').trigger('click')
    expect(host.vm.picked).toEqual([shelves[2], shelves[4], shelves[5]])
    // One draw at the start, one for the tap. If a new array of the same records led to a report,
    // that would change `picked` and cause the next draw.
    expect(load).toHaveBeenCalledTimes(2)
  })
})

test('lists the ids below a node level by level', () => {
  const { tree } = mountTree(shelves)
  const { getFullChildrenIdListById } = tree.vm as unknown as { getFullChildrenIdListById(id: number): unknown }
  expect(getFullChildrenIdListById(1)).toEqual([1, 11, 12, 121, 122])
})
