import { beforeEach, expect, test, vi } from 'vitest'
import { shown } from '@/platform/feedback'
import type { TransferConfig } from '@/platform/http'
import { createAPI, getToken, setToken } from './createAPI'
import { deleteOnce, lookOptions, writeOnce } from './writeOnce'

const answers: (object | 'lost')[] = []
const sentAs: (string | undefined)[] = []
vi.mock('@/platform/http', () => {
  async function request(_address: string, _data: unknown, config: TransferConfig) {
    sentAs.push(config.request?.header?.Token)
    const response = answers.shift()
    const isLost = response === 'lost'
    const errMsg = isLost ? 'request:fail timeout' : 'request:ok'
    return { isSuccess: !isLost, response, statusCode: isLost ? 0 : 200, raw: [{ errMsg }] }
  }
  return { requestFunctions: { default: Object.assign(request, { methodName: 'request' }) } }
})
beforeEach(() => {
  answers.length = 0
  shown.toast = undefined
})

const done = { code: 1 }
const refused = { code: 0, msg: '该单据已审核' }
const isBusy = { code: 0, msg: '系统繁忙' }
const isGone = { code: 0, msg: '记录不存在' }
const sheet = (status: string) => ({ code: 1, data: { status } })

const agree = createAPI<void, unknown>('/sheet/agree', true)
const find = createAPI<void, { status: string }>('/sheet/getInfo', createAPI.autoConfig.silentSuccess)

test.each([
  { first: done, looks: [], ends: [true], words: '操作成功' },
  { first: 'lost', looks: [sheet('agreed')], ends: [true], words: '操作成功' },
  { first: refused, looks: [sheet('agreed')], ends: [true], words: '操作成功' },
  { first: refused, looks: [sheet('voided')], ends: [false], words: '该单据已审核' },
  { first: 'lost', looks: [isBusy], ends: [false], words: '操作失败' },
  // The second tap looks before it writes.
  { first: 'lost', looks: ['lost', sheet('agreed')], ends: [false, true], words: '操作成功' },
  { first: 'lost', looks: ['lost', sheet('open'), done], ends: [false, true], words: '操作成功' },
  { first: 'lost', looks: ['lost', 'lost'], ends: [false, false], words: '操作失败' },
])('after $first and $looks a write has succeeded: $ends', async ({ first, looks, ends, words }) => {
  answers.push(...([first, ...looks] as typeof answers))
  const write = writeOnce(
    agree,
    () => find(undefined, ...lookOptions),
    (found) => found?.status === 'agreed',
  )
  for (const success of ends) expect((await write()).status.success).toBe(success)
  expect(shown.toast?.text).toBe(words)
  expect(answers).toEqual([])
})

test('what became of a write is asked under the name of who has written, though somebody else has signed in', async () => {
  answers.push('lost', sheet('agreed'))
  setToken('first')
  sentAs.length = 0
  const written = writeOnce(agree, () => find(), Boolean)()
  setToken('second')
  await written
  expect([...sentAs, getToken()]).toEqual(['first', 'first', 'second'])
})

test('what adds is sent again only when a look has shown that it has not arrived', async () => {
  answers.push('lost', isBusy, isBusy, sheet('open'), done)
  const add = writeOnce(
    agree,
    () => find(undefined, ...lookOptions),
    (seen) => seen?.status === 'agreed',
    { adds: true },
  )
  expect((await add()).status.success).toBe(false)
  expect((await add()).status.success).toBe(false)
  expect(answers).toHaveLength(2)
  expect((await add()).status.success).toBe(true)
})

test.each([
  { look: isGone, success: true },
  { look: { code: 1, data: [] }, success: true },
  { look: isBusy, success: false },
  { look: 'lost', success: false },
  { look: sheet('open'), success: false },
])('what is deleted is gone only when the server says so: $look', async ({ look, success }) => {
  answers.push('lost', look as object)
  const del = writeOnce(
    agree,
    () => find(undefined, ...lookOptions),
    (found) => !found,
  )
  expect((await del()).status.success).toBe(success)
})

test.each([
  { taps: [[isGone]], words: '操作成功' },
  { taps: [['lost', isGone]], words: '操作成功' },
  // The first one never arrived.
  { taps: [['lost', done]], words: '操作成功' },
  { taps: [[refused]], words: '该单据已审核' },
  { taps: [['lost', refused]], words: '该单据已审核' },
  { taps: [['lost', 'lost'], [isGone]], words: '操作成功' },
  { taps: [[refused], [done]], words: '操作成功' },
])(
  'a deletion without a record to look at is told again only for want of an answer: $taps',
  async ({ taps, words }) => {
    const del = deleteOnce(agree)
    for (const tap of taps) {
      answers.push(...(tap as typeof answers))
      await del()
      expect(answers).toEqual([])
    }
    expect(shown.toast?.text).toBe(words)
  },
)
