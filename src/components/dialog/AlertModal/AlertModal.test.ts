import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import PopupBase from '../PopupBase.vue'
import AlertModal from './AlertModal.vue'
import type { AnyState } from './types'

enableAutoUnmount(afterEach)
beforeEach(() => {
  document.body.innerHTML = ''
})

const confirmed = { confirm: true, cancel: false }
const cancelled = { confirm: false, cancel: true }

function mountDialog(props?: { title?: string; disableCloseOnClickOverlay?: boolean }, slots?: { body: string }) {
  const component = mount(AlertModal, { props, slots })
  return { component, dialog: component.vm, popup: component.findComponent(PopupBase) }
}

const buttons = () => [...document.querySelectorAll<HTMLElement>('footer button')]

async function press(text: string): Promise<void> {
  buttons()
    .find((button) => button.textContent?.trim() === text)!
    .click()
  await flushPromises()
}

/** Tells whether a call has been answered without waiting for it. */
function follow<Answer>(call: Promise<Answer>): { answer?: Answer } {
  const seen: { answer?: Answer } = {}
  void call.then((answer) => {
    seen.answer = answer
  })
  return seen
}

test.each([
  { kind: 'alert', texts: ['确认'], pressed: '确认', status: confirmed },
  { kind: 'confirm', texts: ['取消', '确认'], pressed: '确认', status: confirmed },
  { kind: 'confirm', texts: ['取消', '确认'], pressed: '取消', status: cancelled },
  { kind: 'hint', texts: ['关闭'], pressed: '关闭', status: cancelled },
] as const)('$kind shows $texts, $pressed answers $status', async ({ kind, texts, pressed, status }) => {
  const { dialog } = mountDialog()
  const state = { name: '' }
  const call = dialog[kind]({ title: '确定要提交吗？', state })
  await nextTick()
  expect(buttons().map((button) => button.textContent?.trim())).toEqual(texts)
  await press(pressed)
  const answer = await call
  expect(answer.status).toEqual(status)
  expect(answer.state).toBe(state)
  expect(dialog.config).toBeUndefined()
})

test.each([
  { way: 'overlay', locked: false, closes: true },
  { way: 'back', locked: false, closes: true },
  { way: 'overlay', locked: true, closes: false },
  { way: 'back', locked: true, closes: true },
] as const)('leaving by $way with the overlay locked: $locked', async ({ way, locked, closes }) => {
  const { dialog, popup } = mountDialog({ disableCloseOnClickOverlay: locked })
  const seen = follow(dialog.alert({}))
  await nextTick()
  popup.vm.$emit('close', way)
  await flushPromises()
  expect(seen.answer?.status).toEqual(closes ? cancelled : undefined)
})

test.each([
  { entered: 'a choice', enter: (state: AnyState) => (state.chosen = '甲'), closes: false },
  {
    entered: 'a text that the content keeps for itself',
    enter: () => document.querySelector('textarea')!.dispatchEvent(new Event('input', { bubbles: true })),
    closes: false,
  },
  { entered: 'nothing', enter: () => {}, closes: true },
])('a tap beside a dialog with $entered closes it: $closes', async ({ enter, closes }) => {
  const { dialog, popup } = mountDialog({}, { body: '<textarea />' })
  const leave = async (way: string) => {
    popup.vm.$emit('close', way)
    await flushPromises()
  }
  const seen = follow(dialog.confirm({ state: {} }))
  dialog.execute((state) => (state.chosen = 'the default of the content'))
  await flushPromises()
  popup.vm.$emit('opened')
  enter(dialog.config!.state)
  await flushPromises()
  await leave('overlay')
  expect(seen.answer?.status).toEqual(closes ? cancelled : undefined)
  await leave('back')
  expect(seen.answer?.status).toEqual(cancelled)

  const next = follow(dialog.confirm({}))
  await flushPromises()
  await leave('overlay')
  expect(next.answer?.status).toEqual(cancelled)
})

test('a tap beside a dialog that came back keeps it, though something was entered in another one since', async () => {
  const { dialog, popup } = mountDialog()
  let refuse = (_result: unknown) => {}
  const fill = (line: number, write?: () => Promise<never>) => {
    void dialog.confirm({ line, state: { value: '' }, write })
    popup.vm.$emit('opened')
    dialog.config!.state.value = '录错了'
    return flushPromises()
  }
  await fill(1, () => new Promise((resolve) => (refuse = resolve as typeof refuse)))
  const { id } = dialog.config!
  await press('确认')
  await press('取消')
  await fill(2)
  await press('取消')
  refuse(undefined)
  await flushPromises()
  popup.vm.$emit('close', 'overlay')
  await flushPromises()
  expect(dialog.config?.id).toBe(id)
})

test.each([
  { given: {}, own: undefined, shown: '提示' },
  { given: {}, own: '选择位置', shown: '选择位置' },
  { given: { title: '请填写' }, own: '选择位置', shown: '请填写' },
])('the title is $shown', async ({ given, own, shown }) => {
  void mountDialog({ title: own }).dialog.alert(given)
  await nextTick()
  expect(document.querySelector('h2')?.textContent).toBe(shown)
})

test('a saving interceptor runs once however often a button is pressed, and holds the dialog on failure', async () => {
  const { dialog } = mountDialog()
  const saves: ((answer?: { cancel: boolean }) => void)[] = []
  const actionInterceptor = vi.fn(() => new Promise((resolve) => saves.push(resolve)))
  const seen = follow(dialog.confirm({ actionInterceptor }))
  await nextTick()
  await press('确认')
  await press('确认')
  await press('取消')
  expect(actionInterceptor).toHaveBeenCalledTimes(1)

  saves[0]!({ cancel: true })
  await flushPromises()
  expect(seen.answer).toBeUndefined()

  await press('确认')
  saves[1]!()
  await flushPromises()
  expect(seen.answer?.status).toEqual(confirmed)
})

test('an interceptor that fails keeps what was typed, but lets the user out', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const { dialog } = mountDialog()
  const seen = follow(
    dialog.confirm({
      actionInterceptor() {
        throw new Error('no record')
      },
    }),
  )
  await nextTick()
  await press('确认')
  expect(seen.answer).toBeUndefined()
  await press('取消')
  expect(seen.answer?.status).toEqual(cancelled)
})

test('a newer dialog takes the place of the older one, which is answered', async () => {
  const { dialog } = mountDialog()
  const [first, second] = [follow(dialog.alert({ title: '1' })), follow(dialog.alert({ title: '2' }))]
  await flushPromises()
  expect(first.answer?.status).toEqual(cancelled)
  expect(second.answer).toBeUndefined()
  await press('确认')
  expect(second.answer?.status).toEqual(confirmed)
})

test('a dialog replaced while it saves is answered by how the saving ends', async () => {
  const { dialog } = mountDialog()
  let save = () => {}
  const actionInterceptor = () => new Promise<void>((resolve) => (save = resolve))
  const saving = follow(dialog.confirm({ actionInterceptor }))
  await nextTick()
  await press('确认')
  void dialog.alert({ title: '2' })
  await flushPromises()
  expect(saving.answer).toBeUndefined()
  save()
  await flushPromises()
  expect(saving.answer?.status).toEqual(confirmed)
  expect(dialog.config?.title).toBe('2')
})

test('nobody waits for a dialog whose page has gone', async () => {
  const { component, dialog } = mountDialog()
  const seen = follow(dialog.confirm({ actionInterceptor: () => ({ cancel: true }) }))
  component.unmount()
  await flushPromises()
  expect(seen.answer?.status).toEqual(cancelled)
})

test('watchers run as long as the dialog is shown', async () => {
  const { dialog } = mountDialog()
  const state = { client: { id: 1 }, project: 7 as number | null }
  const watcher = vi.fn((_id, _old, edited: typeof state) => {
    edited.project = null
  })
  let isHeld = true
  void dialog.confirm({ state, watchers: { 'client.id': watcher }, actionInterceptor: () => ({ cancel: isHeld }) })
  const edited = dialog.config!.state as typeof state
  const choose = async (id: number) => {
    edited.client = { id }
    await nextTick()
  }

  await choose(2)
  expect(watcher).toHaveBeenLastCalledWith(2, 1, edited, expect.anything())
  expect(state.project).toBeNull()

  dialog.close()
  await flushPromises()
  await choose(3)
  expect(watcher).toHaveBeenCalledTimes(2)

  isHeld = false
  dialog.close()
  await flushPromises()
  void dialog.confirm({ state })
  await choose(4)
  expect(watcher).toHaveBeenCalledTimes(2)
})

test('watchers overlook what is changed through execute, until 100 ms after the last such change', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const { dialog } = mountDialog()
  const watcher = vi.fn()
  void dialog.confirm({ state: { count: 0 }, watchers: { count: watcher } })
  const count = async (isQuiet: boolean) => {
    dialog.execute((state) => state.count++, isQuiet)
    await nextTick()
  }
  await count(true)
  vi.advanceTimersByTime(60)
  await count(true)
  vi.advanceTimersByTime(60)
  await count(false)
  expect(watcher).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(40)
  await count(false)
  expect(watcher).toHaveBeenCalledTimes(1)
  vi.useRealTimers()
})
