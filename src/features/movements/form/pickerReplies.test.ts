import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { usePickerReplies } from './pickerReplies'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** Taking a reply lasts as many milliseconds as it says. One of 13 fails. */
function listen() {
  const replies = effectScope().run(usePickerReplies)!
  const [asked, taken]: [number[], number[]] = [[], []]
  const reply = replies.hear<number>(async (duration, isLatest) => {
    asked.push(duration)
    await new Promise((resolve) => setTimeout(resolve, duration))
    if (isLatest()) taken.push(duration)
    return duration !== 13
  })
  return { replies, reply, asked, taken }
}

test('of a burst only the last reply is asked for, and a slow one loses to a later one', async () => {
  const { reply, asked, taken } = listen()
  reply(1)
  reply(2000)
  await vi.advanceTimersByTimeAsync(350)
  reply(5)
  await vi.runAllTimersAsync()
  expect({ asked, taken }).toEqual({ asked: [2000, 5], taken: [5] })
})

test.each([0, 350])('a reply that is dropped after %i ms is never taken', async (wait) => {
  const { replies, reply, taken } = listen()
  reply(100)
  await vi.advanceTimersByTimeAsync(wait)
  replies.drop()
  await vi.runAllTimersAsync()
  expect(taken).toEqual([])
})

test.each([
  [10, true],
  [13, false],
])('settling takes the waiting reply at once, and tells of a failure only once', async (duration, isTaken) => {
  const { replies, reply, asked } = listen()
  reply(duration)
  const settled = replies.settle()
  await vi.advanceTimersByTimeAsync(duration)
  expect([await settled, await replies.settle()]).toEqual([isTaken, true])
  await vi.runAllTimersAsync()
  expect(asked).toEqual([duration])
})
