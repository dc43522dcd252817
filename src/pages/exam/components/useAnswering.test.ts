/*
 * Answers a set of four questions on a fake clock with mocked calls, to check which taps on the
 * submit button are sent.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { mockAPI } from '@/api/derivedCalls'
import type { Answer, AnswerLog } from '@/api/exam/records'
import { entryView } from './questionView'
import { useAnswering } from './useAnswering'

const answering = <Data, Reply>(reply: (data?: Data) => Reply) =>
  mockAPI<Data, Reply>((status, { data }) => {
    status.success = true
    return reply(data)
  })

test('any number of quick taps answers one question, and the next one waits for a choice or a moment', async () => {
  vi.useFakeTimers()
  const sent: Answer[] = []
  const options = [{ name: '开' }, { name: '关' }]
  const list = ['1', '2', '3', '4'].map((id) => ({ id, question: { id, options } }))
  const { set, choose, submit } = useAnswering({
    load: answering<undefined, AnswerLog>(() => ({ id: 'log', questions: { list } })),
    request: undefined,
    view: entryView,
    onLoaded() {},
    submit: answering<Answer, { isFinish?: boolean }>((answer) => {
      sent.push(answer!)
      return {}
    }),
    lookAgain: answering(() => ({ id: 'log' })),
    onFinish() {},
  })
  const tap = async () => {
    void submit()
    await flushPromises()
  }
  // Until the load has settled there is no question to choose an option of.
  await flushPromises()

  choose(0)
  // The first tap sends question 1 and moves on, which starts a wait of 1000 ms. The other two
  // fall into it.
  for (const _ of ['first', 'second', 'third']) await tap()
  expect(sent).toMatchObject([{ id: '1', answer: ['A'] }])
  expect(set.position).toBe(1)

  choose(1)
  await tap()
  expect(sent[1]).toMatchObject({ id: '2', answer: ['B'] })
  // These taps come 0, 600 and 1200 ms after question 2 was sent. Each stray tap starts the wait
  // anew, so even the last is held back.
  for (const pause of [0, 600, 600]) {
    vi.advanceTimersByTime(pause)
    await tap()
  }
  expect(sent).toHaveLength(2)
  // A full second without taps ends the wait, and question 3 goes out with nothing chosen.
  vi.advanceTimersByTime(1000)
  await tap()
  expect(sent[2]).toMatchObject({ id: '3', answer: [] })
  vi.useRealTimers()
})
