import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope, shallowRef } from 'vue'
import type { APIResult } from '@/api/createAPI'
import type { Page } from '@/platform/shell'
import { usePickerReplies } from './pickerReplies'

const { shell, alert } = vi.hoisted(() => ({ shell: {} as { pages: { value: Page[] } }, alert: vi.fn() }))
const picker = {} as Page
const form = {
  get isInSight() {
    return shell.pages.value.at(-1) === form
  },
} as Page
vi.mock('@/platform/shell', () => ({ tryUsePage: () => form, relaunch: vi.fn() }))
vi.mock('@/mixins/usePageDialogs', () => ({ usePageDialogs: () => ({ alert }) }))

beforeEach(() => {
  vi.useFakeTimers()
  alert.mockClear()
  shell.pages = shallowRef([form])
})
afterEach(() => void vi.useRealTimers())

type Outcome = 'lost' | 'refused' | string

/** What a reply needs of the server takes as many milliseconds as the reply says, with the next of these outcomes. */
function listen(...outcomes: Outcome[]) {
  const replies = effectScope().run(usePickerReplies)!
  const [asked, taken]: [number[], number[]] = [[], []]
  const reply = replies.hear<number, string>(
    (duration) => async () => {
      asked.push(duration)
      const outcome = outcomes.shift() ?? ''
      await new Promise((resolve) => setTimeout(resolve, duration))
      return {
        status: { success: outcome !== 'lost' && outcome !== 'refused' },
        response: { code: 0, msg: '', data: outcome },
        raw: [{ errMsg: outcome === 'lost' ? 'request:fail timeout' : 'request:ok' }],
      } as APIResult<string>
    },
    (duration, missing) => {
      taken.push(duration)
      return missing ? [missing] : []
    },
  )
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
  expect({ taken, isWaiting: replies.isWaiting }).toEqual({ taken: [], isWaiting: false })
})

test('what is picked in a dead spot arrives once that lies behind', async () => {
  const { replies, reply, taken } = listen('lost', 'lost')
  reply(10)
  await vi.advanceTimersByTimeAsync(2500)
  expect({ taken, isWaiting: replies.isWaiting }).toEqual({ taken: [], isWaiting: true })
  await vi.advanceTimersByTimeAsync(10_000)
  expect({ taken, isWaiting: replies.isWaiting }).toEqual({ taken: [10], isWaiting: false })
})

test.each<[string, Outcome[], boolean[], number[]]>([
  ['takes the waiting reply at once', [], [true, true], [10]],
  ['fails as long as the server is silent', ['lost', 'lost'], [false, true], [10]],
  ['fails once when it refuses, and then leaves the lines as they are', ['refused', 'refused'], [false, true], []],
  ['fails where goods are missing, until the user knows', ['油杯', '油杯'], [false, true], [10]],
])('settling %s', async (_name, outcomes, expected, isTaken) => {
  const { replies, reply, taken } = listen(...outcomes)
  reply(10)
  const settled: boolean[] = []
  for (const _ of expected) {
    const settling = replies.settle()
    await vi.advanceTimersByTimeAsync(10)
    settled.push(await settling)
  }
  expect({ settled, taken }).toEqual({ settled: expected, taken: isTaken })
})

test('a refusal that nobody waits for is told, and the lines can be changed again', async () => {
  const { replies, reply, taken } = listen('refused')
  reply(10)
  await vi.advanceTimersByTimeAsync(400)
  expect({ taken, isWaiting: replies.isWaiting }).toEqual({ taken: [], isWaiting: false })
  expect(alert).toHaveBeenCalledTimes(1)
})

test('what is missing is told when the form is in sight, unless the next reply does without it', async () => {
  const { reply } = listen('油杯', '', '钢丝绳')
  shell.pages.value = [form, picker]
  for (const _ of ['too much', 'less']) {
    reply(10)
    await vi.advanceTimersByTimeAsync(400)
  }
  shell.pages.value = [form]
  await vi.advanceTimersByTimeAsync(0)
  expect(alert).not.toHaveBeenCalled()

  shell.pages.value = [form, picker]
  reply(10)
  await vi.advanceTimersByTimeAsync(400)
  expect(alert).not.toHaveBeenCalled()
  for (const pages of [[form], [form, picker], [form]]) {
    shell.pages.value = pages
    await vi.advanceTimersByTimeAsync(0)
  }
  expect(alert.mock.calls).toEqual([[expect.objectContaining({ text: '钢丝绳' })]])
})
