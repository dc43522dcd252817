import { expect, test, vi } from 'vitest'
import type { APIResult } from '@/api/createAPI'
import { nativeToast, shown } from '@/platform/feedback'
import { useForm } from './useForm'
import { useRecord } from './useRecord'

interface Person {
  name: string
  phones?: { number: string }[]
}

/** A call whose answers arrive when and in the order that the test wants. */
function createCall() {
  const answers: ((data: Person | null, success?: boolean) => Promise<void>)[] = []
  const call = () =>
    new Promise<APIResult<Person | null>>((resolve) => {
      answers.push(async (data, success = true) => {
        resolve({
          status: { success },
          response: { data },
          raw: [{ errMsg: 'request:ok' }],
        } as APIResult<Person | null>)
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
  ['the empty record of the server', [] as never, true],
])('%s is a failure and leaves what is shown', async (_, data, success) => {
  const { call, answers } = createCall()
  const record = useRecord(call)
  await answers[0]!({ name: 'shown' })
  void record.reload()
  await answers[1]!(data, success)
  expect(record).toMatchObject({ state: 'failed', data: { name: 'shown' } })
})

test.each([
  ['a refusal', { response: { code: 0, msg: '无权查看' } }, '无权查看'],
  ['a refusal without a reason', { response: { code: 0, msg: '' } }, '加载失败'],
  ['an answer that lacks its record', { response: { code: 1, msg: '操作成功' } }, '加载失败'],
  ['what the call itself has told', { response: { code: 0, msg: '权限不足' }, isTold: true }, undefined],
])('over a shown record the user hears once of a failed reload: %s', async (_, failure, words) => {
  nativeToast.close()
  const raw = [{ errMsg: 'request:ok' }]
  const find = vi
    .fn()
    .mockResolvedValueOnce({ status: { success: true }, response: { data: { name: 'shown' } }, raw })
    .mockResolvedValueOnce({ status: { success: false }, raw, ...failure })
  const record = useRecord<undefined, Person>(find)
  await vi.waitUntil(() => record.data)
  await record.reload()
  expect([record.data?.name, shown.toast?.text]).toEqual(['shown', words])
})

test('the same question keeps what is shown, and another one empties it until its own answer', async () => {
  const { call, answers } = createCall()
  const request = { id: '1' }
  const record = useRecord<{ id: string }, Person>(call, () => request)
  await answers[0]!({ name: 'first' })
  void record.reload()
  expect(record).toMatchObject({ state: 'loading', data: { name: 'first' } })
  request.id = '2'
  void record.reload()
  expect(record).toMatchObject({ state: 'loading', data: undefined })
  await answers[1]!({ name: 'first, late' })
  await answers[2]!(null, false)
  expect(record).toMatchObject({ state: 'failed', data: undefined })
  void record.reload()
  await answers[3]!({ name: 'second' })
  expect(record).toMatchObject({ state: 'done', data: { name: 'second' } })
})

test.each([
  { success: true, state: 'done', data: { name: 'none yet' } },
  { success: false, state: 'failed', data: undefined },
])('"none yet" is told from "no answer": $state', async ({ success, ...expected }) => {
  const { call, answers } = createCall()
  const record = useRecord(call, undefined, { empty: { name: 'none yet' } })
  await answers[0]!([] as never, success)
  expect(record).toMatchObject(expected)
})

test.each(['new', 'loaded'])('a reset restores a %s record at every depth, again and again', async (kind) => {
  const { call, answers } = createCall()
  const start = () => ({ name: 'a', phones: [{ number: '1' }] })
  const form = useForm<Person>(kind === 'new' ? start() : call)
  await answers[0]?.(start())
  for (const number of ['2', '3']) {
    form.data!.phones![0]!.number = number
    form.reset()
    expect(form.data).toMatchObject(start())
  }
})
