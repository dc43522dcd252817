/*
 * Presses the back key on small mounted pages and looks at which popups close, in what order and
 * on which layer. The mocked shell keeps the hook that a page registers, so `pressBack` speaks to
 * the page mounted last. Tests open popups by setting flags in `open`; the watchers run
 * synchronously, so stack and layers are right by the next statement.
 */
import { mount } from '@vue/test-utils'
import { describe, expect, test, vi } from 'vitest'
import { defineComponent, h, reactive } from 'vue'
import { backButton } from './backButton'

type BackHook = (from: 'backbutton' | 'app') => boolean
/** Answers whether the page stays. */
let pressBack: BackHook
vi.mock('@/platform/shell', () => ({
  onBackPress: (hook: BackHook) => {
    // Runs when a page is mounted, not when the mock is made, so `pressBack` is declared by then.
    pressBack = hook
  },
}))

type Name = 'dialog' | 'list' | 'picker'

/** A page with a dialog of its own and two components that bring a popup each. */
function mountPage() {
  // Has to be reactive, since popups enter and leave the stack through a watcher on these flags.
  const open = reactive({ dialog: false, list: false, picker: false })
  const layers = {} as Record<Name, Readonly<{ value: number }>>
  const closed: Name[] = []
  // Lowering the flag takes the popup off the stack; otherwise the next press would meet the same
  // one again. Nothing is returned, so the page stays.
  const close = (name: Name) => () => {
    open[name] = false
    closed.push(name)
  }
  const popup = (name: Name) =>
    defineComponent(() => {
      layers[name] = backButton({ isComponent: true }).hookup(() => open[name], close(name))
      return () => null
    })
  const shown = reactive({ list: true })
  const [List, Picker] = [popup('list'), popup('picker')]
  const page = mount(
    defineComponent(() => {
      // Without `isComponent` this creates and provides the stack. It runs in the parent's setup,
      // before the two children look for that stack.
      layers.dialog = backButton().hookup(() => open.dialog, close('dialog'))
      return () => [shown.list && h(List), h(Picker)]
    }),
  )
  return { page, open, layers, closed, shown }
}

describe('the back key of the phone', () => {
  test.each<{ opened: Name[]; closed: Name[] }>([
    { opened: [], closed: [] },
    { opened: ['dialog', 'list'], closed: ['list', 'dialog'] },
    { opened: ['picker', 'list', 'dialog'], closed: ['dialog', 'list', 'picker'] },
  ])('closes $opened as $closed, then leaves the page', ({ opened, closed }) => {
    const page = mountPage()
    for (const name of opened) page.open[name] = true
    // One press more than there are popups: the last finds an empty stack and answers false.
    const stays = [...opened, 'page'].map(() => pressBack('backbutton'))
    expect(page.closed).toEqual(closed)
    expect(stays).toEqual([...opened.map(() => true), false])
  })

  test('closes a popup that was opened again before the ones opened meanwhile', () => {
    const { open, closed } = mountPage()
    open.dialog = true
    open.list = true
    // Closing and opening in one turn counts because the watcher is synchronous; a batched one
    // would see no change. The dialog moves to the end of the set, behind the list.
    open.dialog = false
    open.dialog = true
    pressBack('backbutton')
    pressBack('backbutton')
    expect(closed).toEqual(['dialog', 'list'])
  })

  test('passes over a component that was destroyed while open', async () => {
    const { open, closed, shown, page } = mountPage()
    open.dialog = true
    open.list = true
    shown.list = false
    // The list is destroyed with the next rendering. Its flag is still true, so it's the end of
    // its scope that removes it from the stack.
    await page.vm.$nextTick()
    expect(pressBack('backbutton')).toBe(true)
    expect(closed).toEqual(['dialog'])
  })

  test('leaves the page with a popup that allows it', () => {
    const [isOpen, whenPressed] = [() => true, () => true]
    mount({ setup: () => void backButton().hookup(isOpen, whenPressed), render: () => null })
    expect(pressBack('backbutton')).toBe(false)
  })
})

test('a back made by the app closes the topmost popup only, and leaves', () => {
  const { open, closed } = mountPage()
  open.dialog = true
  open.list = true
  // The answer is false although a popup was closed, since just the back key can be held up by
  // one.
  expect(pressBack('app')).toBe(false)
  expect(closed).toEqual(['list'])
})

test('a popup lies above all that were open when it opened', () => {
  const { open, layers } = mountPage()
  open.dialog = true
  open.list = true
  expect([layers.dialog.value, layers.list.value]).toEqual([1, 2])
  open.dialog = false
  open.picker = true
  // The layer is the topmost one plus 1, here 2 + 1. Counting the open popups instead would give 2
  // and put the picker level with the list.
  expect([layers.list.value, layers.picker.value]).toEqual([2, 3])
})

test('outside a page popups still lie above one another', () => {
  // No page provides a stack here, so both popups share the set of the module. Layers 1 and 2
  // require that no earlier test has left a popup in it.
  const Popup = defineComponent(() => {
    const layer = backButton({ isComponent: true }).hookup(() => true, vi.fn())
    return () => layer.value
  })
  expect(mount(defineComponent(() => () => [h(Popup), '/', h(Popup)])).text()).toBe('1/2')
})
