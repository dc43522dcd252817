/*
 * Follows a draft from its handle into storage and back, on a fake clock and with storage emptied
 * before each test. Changes to `state` can be read at once but reach storage in a later turn,
 * which `nextTurn` brings about; `stored` then reads the record without going through a handle.
 * Several handles may share the one key, so the tests also fix who wins and what a drop leaves
 * behind.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { getStorage, setStorage } from '@/platform/storage'
import { dropPersistedState, getPersistedState } from './persistedState'

const key = 'pages/work/log/form'
/**
 * The cast hides that the result is undefined while there is no record, which several tests rely
 * on.
 */
const stored = () => getStorage(`helpers/persistedState/${key}`) as { state: object; created: number; latest: number }
const nextTurn = () => vi.advanceTimersByTime(1)

interface Draft {
  text?: string
  files?: string[]
}
const open = (options?: Parameters<typeof getPersistedState<Draft>>[1]) => getPersistedState<Draft>(key, options)

beforeEach(() => {
  vi.useFakeTimers({ now: 1000 })
  localStorage.clear()
})
afterEach(() => {
  // Pending writes run while the clock is still fake, so none is left over for the next test.
  vi.runAllTimers()
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test('nothing is written before the first change, then all changes of a turn at once', () => {
  const initialState = { text: '' }
  const draft = open({ initialState })
  nextTurn()
  expect(stored()).toBeUndefined()

  const write = vi.spyOn(localStorage, 'setItem')
  draft.state.text = '更换'
  draft.state.files = ['a']
  draft.state.text = '更换钢丝绳'
  expect(draft.state).toEqual({ text: '更换钢丝绳', files: ['a'] })
  expect(write).not.toHaveBeenCalled()
  nextTurn()
  expect(write).toHaveBeenCalledOnce()
  // The clock starts at 1000 and one turn passes before the changes: `created` is the time of
  // opening, `latest` is 1001.
  expect(stored()).toEqual({ state: draft.state, created: 1000, latest: 1001 })
  // The handle works on a copy, so the caller's object keeps its empty text.
  expect(initialState).toEqual({ text: '' })

  const later = open()
  expect([later.isHistoryState, later.state, later.created]).toEqual([true, draft.state, 1000])
})

test('without delay each change is written at once', () => {
  open({ noDelay: true }).state.text = 'a'
  expect(stored().state).toEqual({ text: 'a' })
})

// In the last case `files` is undefined, so the check throws instead of answering false. That
// counts as a failed check too.
test.each<[string, unknown, Parameters<typeof open>[0]]>([
  ['is no record', '更换', undefined],
  [
    'is too old',
    { state: { text: 'a' }, created: 1, latest: 2 },
    { validate: (_state, _created, latest) => latest > 2 },
  ],
  ['breaks its check', { state: {} }, { validate: ({ files }) => files!.length > 0 }],
])('what %s counts as absent and is replaced', (_name, record, options) => {
  setStorage(`helpers/persistedState/${key}`, record)
  const draft = open({ ...options, initialState: { text: 'new' } })
  expect([draft.isHistoryState, draft.state]).toEqual([false, { text: 'new' }])
  // `save` writes the state even though nothing has changed since opening.
  draft.save()
  nextTurn()
  expect(stored().state).toEqual({ text: 'new' })
})

test('a dropped record does not come back through its handle', () => {
  const draft = open()
  draft.state.text = 'a'
  draft.drop()
  draft.state.text = 'b'
  // Once dropped, a handle ignores changes, replacements and saves alike, so its state stays at
  // 'a'.
  draft.replace({ text: 'c' })
  draft.save()
  nextTurn()
  expect(stored()).toBeUndefined()
  expect([draft.isDropped, draft.state]).toEqual([true, { text: 'a' }])
})

test('of two handles on one record the last word counts', () => {
  const first = open()
  const second = open()
  first.state.text = 'first'
  second.state.text = 'second'
  nextTurn()
  expect(stored().state).toEqual({ text: 'second' })

  // The drop holds although `first` is still open: a new handle finds no history.
  second.drop()
  const third = open()
  expect(third.isHistoryState).toBe(false)
  third.state.text = 'third'
  nextTurn()
  expect(stored().state).toEqual({ text: 'third' })
})

test('a record dropped by its key is written anew when its owner goes on', () => {
  const draft = open()
  draft.state.text = 'a'
  // This also cancels the write of 'a' that is still waiting for its turn.
  dropPersistedState(key)
  nextTurn()
  expect(stored()).toBeUndefined()
  // With `true` the new state is taken over without being written. The next change then writes
  // both: text 'b' and the empty files.
  draft.replace({ text: 'b' }, true)
  nextTurn()
  expect(stored()).toBeUndefined()
  draft.state.files = []
  nextTurn()
  expect(stored().state).toEqual({ text: 'b', files: [] })
})

test('a full storage keeps the state for this run', () => {
  // The failing write must not surface in the assignment to `state.text`, which with `noDelay`
  // writes immediately.
  vi.spyOn(localStorage, 'setItem').mockImplementation(() => {
    throw new Error('QuotaExceededError')
  })
  const draft = open({ noDelay: true })
  draft.state.text = 'a'
  expect(draft.state.text).toBe('a')
})
