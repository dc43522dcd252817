/*
 * Runs the outbox in a mounted component with file storage mocked and the server played by hand.
 * Each call to `send` is held in `calls` until the test answers it, so a test can look at what
 * waits while a call is open. The three cases cover refusals, the order of sending with calls that
 * get no answer, and a change of user.
 */
import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { defineComponent } from 'vue'
import { type APIResult, setToken } from '@/api/createAPI'
import type { CacheParts } from '@/features/orders/localCache'
import { keptFiles } from '@/platform/keptFiles'
import { useStaffStore } from '@/stores/staff'
import { showToast } from '@/utils/helpers/common'
import { useOutbox } from './useOutbox'

/**
 * `staffId` has to match the signed-in user, or the outbox would drop the turn without calling
 * `send`.
 */
const side: CacheParts = { mainId: 'order', itemId: 'pit', typeId: 'before', staffId: 'me' }
const answered = { status: { success: true }, response: { code: 1 }, raw: [{ errMsg: 'uploadFile:ok' }] }
const silence = { status: { success: false }, response: {}, raw: [{ errMsg: 'uploadFile:fail timeout' }] }

/** The outbox of one side, and the calls that wait for their answers */
function open() {
  setActivePinia(createPinia())
  useStaffStore().info = { id: 'me' }
  // Each test uses its own file names: the outbox remembers dropped paths at module level, so a
  // name dropped in one test would stay hidden in the next.
  vi.spyOn(keptFiles, 'keep').mockImplementation(async (path) => `kept ${path}`)
  vi.spyOn(keptFiles, 'open').mockImplementation(async (path) => `open ${path}`)
  vi.spyOn(keptFiles, 'remove').mockResolvedValue()
  const calls: { path: string; answer: (result: unknown) => void }[] = []
  const send = (_parts: CacheParts, _files: unknown, path: string) =>
    new Promise<APIResult<unknown>>((resolve) => calls.push({ path, answer: resolve as () => void }))
  const { outbox } = mount(
    defineComponent({
      setup: () => ({
        outbox: useOutbox<string>({ parts: () => [side], send, isKnown: ({ response }) => response.msgCode === '100' }),
      }),
      render: () => null,
    }),
  ).vm
  // The flag is true while an entry is on its way or queued, even at a progress of 0.
  const waiting = () => outbox.at(side).map(({ source, progress }) => [source, progress !== undefined])
  return { outbox, calls, waiting }
}

test('what the server refuses stays until the user deletes it, but for what the server has already', async () => {
  const { outbox, calls, waiting } = open()
  const refusal = (msgCode?: string) => ({ ...answered, status: { success: false }, response: { code: 0, msgCode } })
  const added = outbox.add(side, ['refused', 'known'])
  // Calls come one at a time, so the second exists only after the first is answered. The first
  // refusal has no code and stays; '100' satisfies `isKnown` and is dropped.
  for (const [turn, msgCode] of [undefined, '100'].entries()) {
    await vi.waitFor(() => expect(calls).toHaveLength(turn + 1))
    calls[turn]!.answer(refusal(msgCode))
  }
  await added
  expect(waiting()).toEqual([['open kept refused', false]])
  await outbox.drop(outbox.at(side)[0]!)
  expect(waiting()).toEqual([])
})

test('photos go one after the other, none twice, and those behind a call without an answer wait for the user', async () => {
  const { outbox, calls, waiting } = open()
  const added = outbox.add(side, ['a', 'b', 'c'])
  await vi.waitFor(() => expect(calls).toHaveLength(1))
  // All three are already marked as underway, so this must add no call.
  void outbox.sendAll(outbox.at(side))
  calls[0]!.answer(answered)
  await vi.waitFor(() => expect(calls).toHaveLength(2))
  expect(waiting()).toEqual([
    ['open kept b', true],
    ['open kept c', true],
  ])
  calls[1]!.answer(silence)
  await added
  // Only b was called. c took over its silence when its turn came, so both lose their progress.
  expect(waiting()).toEqual([
    ['open kept b', false],
    ['open kept c', false],
  ])
  const toast = vi.spyOn(showToast, 'execute')
  const sentAgain = outbox.sendAll(outbox.at(side))
  await vi.waitFor(() => expect(calls.map(({ path }) => path.slice(-1))).toEqual(['a', 'b', 'b']))
  calls[2]!.answer(silence)
  await sentAgain
  // Two photos failed, but one tap gives one toast.
  expect(toast.mock.calls.map(([text]) => text)).toEqual(['操作失败'])

  // One that was just taken is on its way by itself, and the tap is about the photo behind it.
  const [b, c] = outbox.at(side)
  // b takes the turn ahead of c and gets the silence. `sendOne` shows no toast for that, so the
  // second one comes from `sendAll`, for c.
  void outbox.sendOne(b!)
  const sentBehind = outbox.sendAll([c!])
  await vi.waitFor(() => expect(calls).toHaveLength(4))
  calls[3]!.answer(silence)
  await sentBehind
  expect(toast).toHaveBeenCalledTimes(2)
})

test('a colleague who has signed in does not wait for what the last user has left on its way', async () => {
  const { outbox, calls } = open()
  void outbox.add(side, ['slow'])
  await vi.waitFor(() => expect(calls).toHaveLength(1))
  setToken('of the colleague')
  useStaffStore().info = { id: 'colleague' }
  void outbox.add({ ...side, staffId: 'colleague' }, ['theirs'])
  // The first call is never answered. In a shared queue the second would never start.
  await vi.waitFor(() => expect(calls.map(({ path }) => path)).toEqual(['open kept slow', 'open kept theirs']))
})
