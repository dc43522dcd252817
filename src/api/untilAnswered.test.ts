import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { watchEffect } from 'vue'
import { shown } from '@/platform/feedback'
import { noteAnswer } from '@/platform/pause'
import { type AutoConfig, flagsOf } from './autoConfig'
import type { APIResult } from './createAPI'
import { arrivalOf, askInPassing, asyncArray, untilAnswered } from './untilAnswered'
import { beginWrite } from './writes'

vi.mock('@/platform/shell', () => ({ tryUsePage: () => undefined, openPages: () => [], relaunch: vi.fn() }))
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

type Reply = 'lost' | 'refused' | number[]

/** Gives the replies one after the other, and the last one for ever. */
function server(...replies: Reply[]) {
  return vi.fn(async (_auto?: AutoConfig) => {
    const reply = replies.length > 1 ? replies.shift()! : replies[0]!
    const raw = [{ errMsg: reply === 'lost' ? 'request:fail timeout' : 'request:ok' }]
    return {
      status: { success: Array.isArray(reply) },
      response: { code: Number(Array.isArray(reply)), msg: '不行', data: reply },
      raw,
    } as APIResult<number[]>
  })
}

test('a lost question is asked again after 2, 4, 8 … 30 s without a word, until it is answered or refused', async () => {
  const ask = server('lost', 'lost', 'lost', 'lost', 'lost', 'lost', 'refused')
  const start = Date.now()
  const times: number[] = []
  const result = untilAnswered((auto) => {
    times.push((Date.now() - start) / 1000)
    return ask(auto)
  })
  await vi.advanceTimersByTimeAsync(90_500)
  expect(times).toEqual([0, 2, 6, 14, 30, 60, 90])
  // Not even of a refusal: a hotspot's page may carry its status, and would say so every 30 s.
  for (const [auto] of ask.mock.calls) expect(flagsOf(auto!)).toEqual({ toast: { tokenExpired: true } })
  expect((await result).status.success).toBe(false)
  expect(shown.toast?.text).toBe('不行')
})

test('it is asked at once when another call is answered or the user taps, but not each time', async () => {
  const ask = server('lost')
  void untilAnswered(ask)
  for (const giveHope of [noteAnswer, () => document.body.click()]) {
    await vi.advanceTimersByTimeAsync(31_000)
    ask.mockClear()
    for (let time = 0; time < 5; time++) {
      giveHope()
      await vi.advanceTimersByTimeAsync(100)
    }
    expect(ask).toHaveBeenCalledTimes(1)
  }

  // A browser lets promises go on between the listeners of a tap, and a question may lock the button that was tapped.
  await vi.advanceTimersByTimeAsync(31_000)
  ask.mockClear()
  document.body.click()
  for (let turn = 0; turn < 20; turn++) await null
  expect(ask).not.toHaveBeenCalled()
})

test('a phone in the pocket asks nothing, and at once when it is taken out', async () => {
  const ask = server('lost')
  void untilAnswered(ask)
  const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true)
  await vi.advanceTimersByTimeAsync(100_000)
  expect(ask).toHaveBeenCalledTimes(1)
  hidden.mockRestore()
  document.dispatchEvent(new Event('visibilitychange'))
  await vi.advanceTimersByTimeAsync(0)
  expect(ask).toHaveBeenCalledTimes(2)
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

test('known options stand there while they are asked for again after a write, also in a dead spot', async () => {
  const ask = server([1, 2], [1, 2, 3], 'lost')
  const options = asyncArray(ask, (data) => data)
  await vi.advanceTimersByTimeAsync(0)
  expect([arrivalOf(options), ask.mock.calls.length]).toEqual([undefined, 1])
  for (let write = 0; write < 2; write++) {
    beginWrite()()
    expect(arrivalOf(options)).toBeUndefined()
    await vi.advanceTimersByTimeAsync(2000)
    expect(options).toEqual([1, 2, 3])
  }
})

test('options that were never answered still load after a write, and an older answer never takes the place of a newer', async () => {
  const answers: ((items: number[]) => void)[] = []
  const ask = () =>
    new Promise<APIResult<number[]>>((resolve) =>
      answers.push((data) =>
        resolve({ status: { success: true }, response: { code: 1, data }, raw: [{ errMsg: 'request:ok' }] } as never),
      ),
    )
  const options = asyncArray(ask, (data) => data)
  beginWrite()()
  let hasArrived = false
  void arrivalOf(options)?.then(() => {
    hasArrived = true
  })
  await vi.advanceTimersByTimeAsync(5000)
  expect(hasArrived).toBe(false)
  answers[1]!([1, 2, 3])
  await vi.advanceTimersByTimeAsync(0)
  answers[0]!([1, 2])
  await vi.advanceTimersByTimeAsync(0)
  expect([hasArrived, options]).toEqual([true, [1, 2, 3]])
})
