/*
 * Holds each answer back until the test releases it, so that answers can come out of order or
 * fail.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { mockAPI } from '@/api/derivedCalls'
import type { ExamQuestion } from '@/api/exam/records'
import { useBrowsing } from './useBrowsing'

test('a late answer is kept for its own question, and only a failed one is asked for again', async () => {
  const asked: { id: string; answer(success: boolean): void }[] = []
  const find = mockAPI<{ id: string }, ExamQuestion>(async (status, { data: { id } = { id: '' } }) => {
    status.success = await new Promise((answer) => asked.push({ id, answer }))
    return { id }
  })
  const set = useBrowsing(find)
  // The entry without an id is dropped, which puts 'second' at position 1.
  set.show([{ id: 'first' }, {}, { id: 'second' }])
  set.position = 1
  asked[1]?.answer(false)
  asked[0]?.answer(true)
  await flushPromises()
  expect(set.current).toMatchObject({ data: undefined, state: 'failed' })

  set.position = 0
  expect(set.current.data?.questionId).toBe('first')
  // Coming back to the failed question asks a second time, while 'first' was shown from what had
  // been kept.
  set.position = 1
  expect(asked.map(({ id }) => id)).toEqual(['first', 'second', 'second'])
})
