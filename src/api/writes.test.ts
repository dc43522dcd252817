import { flushPromises } from '@vue/test-utils'
import { expect, onTestFinished, test, vi } from 'vitest'
import { effectScope, shallowRef } from 'vue'
import { noteAnswer } from '@/platform/pause'
import type { Page } from '@/platform/shell'
import { sameWrite } from '@/utils/helpers/callContext'
import { beginWrite, followOwnWrites, followWrites } from './writes'

const { shell } = vi.hoisted(() => ({ shell: {} as { pages: { value: Page[] }; caller: Page } }))
vi.mock('@/platform/shell', () => ({ openPages: () => shell.pages.value, tryUsePage: () => shell.caller }))

function pageOf(id: string): Page {
  const page = {
    id,
    wait: {},
    get isInSight() {
      return shell.pages.value.at(-1) === page
    },
  } as unknown as Page
  return page
}
const [list, form] = [pageOf('list'), pageOf('form')]

/** A list that lies below a form, and refreshes with these answers. */
function openForm(refresh = vi.fn(async () => true)) {
  shell.pages = shallowRef([list])
  shell.caller = list
  const noteRequest = effectScope().run(() => followWrites(refresh))!
  const show = (...pages: Page[]) => {
    shell.pages.value = pages
    return flushPromises()
  }
  shell.pages.value = [list, form]
  return { refresh, noteRequest, show }
}

test('a covered page follows once for all writes, and not for a mere look', async () => {
  const { refresh, show } = openForm()
  await show(list)
  await show(list, form)
  expect(refresh).not.toHaveBeenCalled()
  beginWrite()()
  beginWrite()()
  await flushPromises()
  expect(refresh).not.toHaveBeenCalled()
  await show(list)
  await show(list, form)
  await show(list)
  expect(refresh).toHaveBeenCalledTimes(1)
})

test('a write that ends after its page has closed is followed at once', async () => {
  const { refresh, show } = openForm()
  const end = beginWrite()
  await show(list)
  end()
  await flushPromises()
  expect(refresh).toHaveBeenCalledTimes(1)
})

test('a write whose page was left during its first call is followed by the page below', async () => {
  const { refresh, show } = openForm()
  const andThen = sameWrite()
  await show(list)
  andThen(beginWrite)()
  await flushPromises()
  expect(refresh).toHaveBeenCalledTimes(1)
})

test('only an own write in doubt leads to a request, and nothing that was asked for meanwhile', async () => {
  const { refresh, noteRequest, show } = openForm()
  beginWrite()()
  noteRequest()
  await show(list)
  beginWrite()()
  await flushPromises()
  expect(refresh).not.toHaveBeenCalled()
  beginWrite()(true)
  await flushPromises()
  expect(refresh).toHaveBeenCalledTimes(1)
})

test('another tab follows what its page has written beside it, once, unless it has asked since', async () => {
  const { refresh, noteRequest, show } = openForm()
  await show(list)
  beginWrite()()
  await flushPromises()
  expect(refresh).not.toHaveBeenCalled()
  for (const _ of ['there', 'back']) {
    followOwnWrites()
    await flushPromises()
  }
  expect(refresh).toHaveBeenCalledTimes(1)
  beginWrite()()
  noteRequest()
  followOwnWrites()
  await flushPromises()
  expect(refresh).toHaveBeenCalledTimes(1)
})

test('a page whose own request fails follows what was written before it, by itself too', async () => {
  const { refresh, noteRequest, show } = openForm()
  await show(list)
  beginWrite()()
  noteRequest()
  noteRequest()(false)
  await flushPromises()
  expect(refresh).toHaveBeenCalledTimes(1)
  beginWrite()()
  noteRequest()(true)
  noteRequest()(false)
  await flushPromises()
  expect(refresh).toHaveBeenCalledTimes(1)
})

test.each([
  ['opens to show a write asks again by itself', '', 1],
  ['is loaded by a tap later on does not', 'click', 0],
])('what %s after a failure', async (_name, tap, times) => {
  beginWrite()()
  const { refresh, noteRequest, show } = openForm()
  await show(list)
  if (tap) dispatchEvent(new Event(tap))
  noteRequest()(false)
  await flushPromises()
  expect(refresh).toHaveBeenCalledTimes(times)
})

test('what fails is tried again, as long as the page is in sight, and when it is seen again', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const { refresh, show } = openForm(vi.fn(async () => refresh.mock.calls.length > 2))
  beginWrite()()
  await show(list)
  await vi.advanceTimersByTimeAsync(2000)
  expect(refresh).toHaveBeenCalledTimes(2)
  await show(list, form)
  await vi.advanceTimersByTimeAsync(60_000)
  expect(refresh).toHaveBeenCalledTimes(2)
  await show(list)
  await vi.advanceTimersByTimeAsync(60_000)
  expect(refresh).toHaveBeenCalledTimes(3)
})

test('in a dead spot the tries go on until the page is left, while a server that refuses is left alone', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const { refresh, show } = openForm(vi.fn(async () => false))
  beginWrite()()
  await show(list)
  await vi.advanceTimersByTimeAsync(130_500)
  expect(refresh).toHaveBeenCalledTimes(7)
  await show(list, form)
  await vi.advanceTimersByTimeAsync(600_000)
  expect(refresh).toHaveBeenCalledTimes(7)

  refresh.mockClear().mockImplementation(async () => {
    noteAnswer()
    return false
  })
  await show(list)
  await vi.advanceTimersByTimeAsync(600_000)
  expect(refresh).toHaveBeenCalledTimes(4)
})

test('what is written between two tries begins them anew, not a second time', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const times: number[] = []
  const start = Date.now()
  const { show } = openForm(
    vi.fn(async () => {
      times.push(Date.now() - start)
      noteAnswer()
      return false
    }),
  )
  beginWrite()()
  await show(list)
  await vi.advanceTimersByTimeAsync(1000)
  beginWrite()(true)
  await vi.advanceTimersByTimeAsync(600_000)
  expect(times).toEqual([0, 1000, 3000, 11_000, 41_000])
})
