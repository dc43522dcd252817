import { expect, test } from 'vitest'
import type { APIResult } from '@/api/createAPI'
import { useRecord } from './useRecord'

interface Person {
  name: string
}

/** A call whose answers arrive when and in the order that the test wants. */
function createCall() {
  const answers: ((data: Person | null, success?: boolean) => Promise<void>)[] = []
  const call = () =>
    new Promise<APIResult<Person | null>>((resolve) => {
      answers.push(async (data, success = true) => {
        resolve({ status: { success }, response: { data } } as APIResult<Person | null>)
        await new Promise((done) => setTimeout(done))
      })
    })
  return { call, answers }
}

test('the answer to an older question never replaces the newer one', async () => {
  const { call, answers } = createCall()
  const record = useRecord(call)
  void record.reload()
  await answers[1]!({ name: 'new' })
  await answers[0]!({ name: 'old' })
  expect(record).toMatchObject({ state: 'done', data: { name: 'new' } })
})

test.each([
  ['a refused call', null, false],
  ['an answer without a record', null, true],
])('%s is a failure and leaves what is shown', async (_, data, success) => {
  const { call, answers } = createCall()
  const record = useRecord(call)
  await answers[0]!({ name: 'shown' })
  void record.reload()
  await answers[1]!(data, success)
  expect(record).toMatchObject({ state: 'failed', data: { name: 'shown' } })
})
