import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { watchEffect } from 'vue'
import type { APIResult } from './createAPI'
import { arrivalOf, askInPassing, asyncArray, untilAnswered } from './untilAnswered'

vi.mock('@/platform/shell', () => ({ tryUsePage: () => undefined, openPages: () => [], relaunch: vi.fn() }))
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

type Reply = 'lost' | 'refused' | number[]

/** Gives the replies one after the other, and the last one for ever. */
function server(...replies: Reply[]) {
  return vi.fn(async (_feedback?: string) => {
    const reply = replies.length > 1 ? replies.shift()! : replies[0]!
    const raw = [{ errMsg: reply === 'lost' ? 'request:fail timeout' : 'request:ok' }]
    return { status: { success: Array.isArray(reply) }, response: { data: reply }, raw } as APIResult<number[]>
  })
}

test('a lost question is asked again after 2, 4, 8 … 30 s, aloud only at first, until anybody answers', async () => {
  const ask = server('lost', 'lost', 'lost', 'lost', 'lost', 'lost', 'refused')
  const start = Date.now()
  const times: number[] = []
  const result = untilAnswered((feedback) => {
    times.push((Date.now() - start) / 1000)
    return ask(feedback)
  })
  await vi.advanceTimersByTimeAsync(1000_000)
  expect(times).toEqual([0, 2, 6, 14, 30, 60, 90])
  expect(ask.mock.calls.flat()).toEqual(['passive', ...Array(6).fill('muted')])
  expect((await result).status.success).toBe(false)
})

test('once nobody waits, nothing is asked', async () => {
  const ask = server('lost')
  let isWanted = true
  void untilAnswered(ask, () => isWanted)
  await vi.advanceTimersByTimeAsync(2500)
  isWanted = false
  await vi.advanceTimersByTimeAsync(100_000)
  expect(ask).toHaveBeenCalledTimes(2)
})

test.each<[string, Reply[], boolean, number[][]]>([
  ['asks at once', ['lost', [7]], true, [[7]]],
  ['stops what needs the answer, while there is none', ['lost'], false, []],
  ['takes a refusal for an answer', ['lost', 'refused'], true, []],
  ['asks nothing twice', [[7], [8]], true, [[7]]],
])('to make sure %s', async (_name, replies, isSure, taken) => {
  const hear = vi.fn()
  const { makeSure } = askInPassing(server(...replies), hear)
  await vi.advanceTimersByTimeAsync(0)
  expect(await makeSure()).toBe(isSure)
  if (isSure) await vi.advanceTimersByTimeAsync(100_000)
  expect(hear.mock.calls.flat()).toEqual(taken)
})

test('a list of options loads until it is answered, and whoever shows it learns of it', async () => {
  const options = asyncArray(server('lost', Array(200_000).fill(7)), (data) => data)
  let shown = -1
  watchEffect(() => (shown = options.length), { flush: 'sync' })
  expect(shown).toBe(0)
  await vi.advanceTimersByTimeAsync(1000)
  expect(arrivalOf(options)).toBeInstanceOf(Promise)
  await vi.advanceTimersByTimeAsync(1000)
  expect(arrivalOf(options)).toBeUndefined()
  expect(shown).toBe(200_000)
})
