/*
 * Runs calls through the real call layer with the transport and the shell mocked, and checks what
 * is sent, how a reply is judged and what the user gets to see. All three transport methods lead
 * to `send`, which receives the method's name first, then the address, the data, the configuration
 * and the files; the tests read its arguments by these positions. The toast, the open pages and
 * the token outlive a single call, so they are set back before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { reactive } from 'vue'
import { nativeToast, shown } from '@/platform/feedback'
import { relaunch } from '@/platform/shell'
import { AppLoginPagePath, ServerRequestURL } from '@/utils/environments'
import { copyOf, partOf } from '@/utils/helpers/holes'
import type { AutoConfig } from './autoConfig'
import { createAPI, dataOf, RequestMethods, setToken } from './createAPI'
import { convertAPIResult, injectAPIData, mockAPI } from './derivedCalls'

const { send, pages } = vi.hoisted(() => ({ send: vi.fn(), pages: [] as { route: string }[] }))

vi.mock('@/platform/http', () => {
  const request = (methodName: string) =>
    Object.assign((...args: unknown[]) => send(methodName, ...args), { methodName })
  return { requestFunctions: { default: request('request'), upload: request('upload'), upload2: request('upload2') } }
})
vi.mock('@/platform/shell', () => ({ openPages: () => pages, relaunch: vi.fn() }))

const path = '/weixin/test/action'

function answer(response: unknown, statusCode = 200) {
  return { isSuccess: statusCode === 200, statusCode, response, raw: [{ data: response, statusCode, errMsg: '' }] }
}

// `clearAllMocks` forgets the recorded calls but keeps implementations, so each test has to set
// its own reply.
beforeEach(() => {
  vi.clearAllMocks()
  pages.length = 0
  nativeToast.close()
  setToken('token-1')
})

/**
 * On the own server a 403 or 400 counts as an expected failure, a code of 0 or a 500 as an
 * unexpected one.
 */
const refused = { expected: true, unexpected: false }
const failed = { expected: false, unexpected: true }
const allOff = { success: false, fail: false, forbidden: false, tokenExpired: false }

/**
 * `words` is the toast for a reply without a message. The two refusals carry code 1, so their rows
 * also show that the HTTP status outranks the code. An expired token has no words, since it leads
 * to the sign-in page instead of a toast.
 */
const answers = {
  success: { statusCode: 200, code: 1, status: { ...allOff, success: true }, words: '操作成功' },
  fail: { statusCode: 200, code: 0, status: { ...allOff, fail: failed }, words: '操作失败' },
  forbidden: {
    statusCode: 403,
    code: 1,
    status: { ...allOff, fail: refused, forbidden: true },
    words: '权限不足，操作失败',
  },
  tokenExpired: {
    statusCode: 400,
    code: 1,
    status: { ...allOff, fail: refused, tokenExpired: true },
    words: undefined,
  },
}

type Flag = 'loading' | keyof typeof answers
const { silentSuccess, selfManaged, passive, muted } = createAPI.autoConfig
/**
 * The listed flags must be on and the others off. `silentSuccess`, for example, starts from true
 * with only `toast.success` turned round, which leaves the loading mark and three toasts.
 */
const presets: [name: string, auto: AutoConfig | undefined, flags: Flag[]][] = [
  ['true', true, ['loading', 'success', 'fail', 'forbidden', 'tokenExpired']],
  ['silentSuccess', silentSuccess, ['loading', 'fail', 'forbidden', 'tokenExpired']],
  ['selfManaged', selfManaged, ['loading', 'forbidden', 'tokenExpired']],
  ['passive', passive, ['fail', 'forbidden', 'tokenExpired']],
  ['muted', muted, ['forbidden', 'tokenExpired']],
  ['all toasts', { toast: true }, ['success', 'fail', 'forbidden', 'tokenExpired']],
  ['one toast', { loading: false, toast: { fail: true } }, ['fail']],
  ['false', false, []],
  ['none', undefined, []],
]

test.each(presets)('feedback of "%s"', async (_name, auto, flags) => {
  const call = createAPI(path, auto)
  for (const [outcome, { statusCode, code, status, words }] of Object.entries(answers)) {
    for (const msg of ['', '服务器的话']) {
      // Eight calls run within one test, four outcomes with two messages each, so `beforeEach` is
      // not enough to reset what they leave behind.
      vi.mocked(relaunch).mockClear()
      nativeToast.close()
      // The loading mark is gone once the call resolves, so it has to be looked at while the
      // request is under way.
      send.mockImplementation(async () => {
        expect(shown.loading).toEqual(flags.includes('loading') ? { title: '加载中', mask: true } : undefined)
        return answer({ code, msg }, statusCode)
      })
      expect((await call()).status).toEqual(status)

      const isOn = flags.includes(outcome as Flag)
      expect(shown.toast?.text).toBe(isOn && words ? msg || words : undefined)
      expect(vi.mocked(relaunch).mock.calls).toEqual(isOn && !words ? [[{ url: AppLoginPagePath }]] : [])
      expect(shown.loading).toBeUndefined()
    }
  }
})

// Success takes both a 200 and a positive code: the HTML page has no code, and the 500 fails in
// spite of its code 1. The transport's own error text must not reach `msg`, so the toast falls
// back to the default words.
test.each([
  [
    'no answer',
    { isSuccess: false, statusCode: 0, response: undefined, raw: [{ errMsg: 'request:fail undefined' }] },
    false,
  ],
  ['a page in place of a reply', answer('<html>'), false],
  ['a further positive code', answer({ code: 2 }), true],
  ['an error of the server', answer({ code: 1 }, 500), false],
])('%s', async (_name, transfer, success) => {
  send.mockResolvedValue(transfer)
  const { status, response } = await createAPI(path, true)()
  expect(status.success).toBe(success)
  expect(response.msg).toBeUndefined()
  expect(shown.toast?.text).toBe(success ? '操作成功' : '操作失败')
})

test('a full address is judged by the transfer alone and is told nothing about the user', async () => {
  send.mockResolvedValueOnce(answer({ code: 0 })).mockResolvedValueOnce(answer('', 400))
  const call = createAPI('https://files.example.com/a', true)
  const header = { Accept: 'text/plain' }
  expect((await call(undefined, undefined, { request: { header } })).status.success).toBe(true)
  expect((await call()).status).toEqual({ ...allOff, fail: failed })
  // The configuration arrives as the caller gave it, without the token and device headers that the
  // own server gets.
  expect(send.mock.calls[0]!.slice(0, 4)).toEqual([
    'request',
    'https://files.example.com/a',
    undefined,
    { request: { header } },
  ])
  expect(relaunch).not.toHaveBeenCalled()
})

test('what is sent', async () => {
  send.mockResolvedValue(answer({ code: 1 }))
  const files = [{ name: 'file[]', uri: 'photo.jpg' }]
  const call = createAPI<{ id: number }, unknown>(path, RequestMethods.upload, { request: { timeout: 1 } }, false)
  const header = { 'X-Version': 'own', Platform: 'own', Token: 'own' }
  await call({ id: 1 }, files, { request: { header } })

  const [method, address, data, config, sentFiles] = send.mock.calls[0]!
  expect([method, address, data, sentFiles]).toEqual(['upload', ServerRequestURL + path, { id: 1 }, files])
  // The call's `request` replaces the operation's as a whole, which is why the timeout of 1 is
  // missing here. Its headers win over the defaults, as `X-Version` shows, but `Platform` and
  // `Token` cannot be overridden.
  expect(config.request).toEqual({
    header: {
      'X-Requested-With': 'XMLHttpRequest',
      'X-Powered-By': 'MBRLNX',
      'X-Channel': 'release_noupdate',
      'X-Version': 'own',
      'X-Device': expect.any(String),
      'X-Device-Version': expect.any(String),
      'X-Method': 'upload',
      Platform: 'APP',
      Token: 'token-1',
    },
  })

  // The same action in another way, with the operation's own configuration.
  await call.methods.default({ id: 2 })
  expect(send.mock.lastCall![0]).toBe('request')
  expect(send.mock.lastCall![3].request.timeout).toBe(1)
  expect(call.methods.default.url).toBe(path)
})

// Null, empty arrays and nested objects left with nothing are dropped, while 0, false and an empty
// string are values and stay. A null inside a series stays too, since without it the 3 would move
// from third place to second.
test.each([
  ['null', null, undefined],
  ['an empty record', [], undefined],
  ['an empty page', { list: [] }, {}],
  ['values that only look empty', { a: 0, b: false, c: '' }, { a: 0, b: false, c: '' }],
  ['holes at any depth', [{ id: '1', info: { type: [], load: 8 }, gps: null }], [{ id: '1', info: { load: 8 } }]],
  ['a reference to nothing', { id: '1', plot: { id: null, str: null } }, { id: '1' }],
  ['a series with a gap', { counts: [1, null, 3] }, { counts: [1, null, 3] }],
])('the answer is tidied: %s', async (_name, data, seen) => {
  send.mockResolvedValue(answer({ code: 1, data }))
  expect(JSON.stringify(dataOf(await createAPI(path)()))).toBe(JSON.stringify(seen))
})

test('a record goes back as it came, but for what was changed', async () => {
  const info = { brand: [], load: null }
  const data = { id: '1', gps: [], remark: null, secret: null, info, card: [{ code: 'A', type: {} }], phone: '1' }
  send.mockResolvedValue(answer({ code: 1, data }))
  type Stored = { remark: string; secret: string; phone: string; card: { code: string }[] }
  const call = createAPI<object, Stored>(path)
  const { secret, ...form } = reactive(copyOf(dataOf(await call())!))
  // @ts-expect-error: it may be missing, whatever the record declares
  form.card[0]!.code = 'B'

  const card = [{ code: 'B', type: {} }]
  await call({ ...form, remark: '新', phone: undefined })
  // The holes that tidying hid, such as `gps`, `info.brand` and the card's `type`, are back.
  // `phone` had a value and is now undefined, so it goes out as null; `secret` was taken out of
  // the form and stays out.
  expect(send.mock.lastCall![2]).toEqual({ id: '1', gps: [], remark: '新', info, card, phone: null })
  // A part brings back the hidden null of a field it names, here `remark`. An undefined `phone`
  // from a plain object is not turned into null.
  await call({ ...partOf(form, 'remark', 'card'), ...partOf({ phone: undefined }, 'phone') })
  expect(send.mock.lastCall![2]).toEqual({ remark: null, card })
  expect(data.card[0]!.code).toBe('A')
})

test('a path that looks like a foreign address stays on the own server', async () => {
  send.mockResolvedValue(answer({ code: 1 }))
  await createAPI('//elsewhere.example.com/a')()
  // A browser would read `//host/a` as another host under the same scheme, so the parsed origins
  // are compared.
  expect(new URL(send.mock.lastCall![1]).origin).toBe(new URL(ServerRequestURL).origin)
})

test("a call's auto configuration takes the place of the operation's", async () => {
  send.mockResolvedValue(answer({ code: 1 }))
  const call = createAPI(path, true)
  // The operation's `true` would show a success toast. `{ loading: true }` is not merged with it,
  // so the toasts are off.
  await call(undefined, undefined, undefined, { loading: true })
  await call({}, 'passive')
  await injectAPIData(call, {})({}, false)
  expect(shown.toast).toBeUndefined()
  // The configuration may stand right after the data, and must not be taken for the files there.
  expect(send.mock.calls.map((sent) => sent[4])).toEqual([undefined, undefined, undefined])
})

test('data is handed out only after a success, what stands beside it always', async () => {
  send.mockResolvedValue(answer({ code: 0, msgCode: '100', id: '7', remark: ['甲'], data: { name: '乙' } }))
  const call = injectAPIData(createAPI<object, { name: string }, { remark: string[] }>(path), {})
  const result = await call()
  const { id, msgCode, remark } = result.response
  expect([call.url, id, msgCode, remark?.[0], dataOf(result)]).toEqual([path, '7', '100', '甲', undefined])
  // @ts-expect-error: nobody has looked at the status
  result.response.data
})

test.each([
  ['the token is still the current one', () => {}, true],
  ['the user has signed out meanwhile', () => setToken(''), false],
  ['the user has signed in again meanwhile', () => setToken('token-2'), false],
  ['the sign-in page is already open', () => pages.push({ route: AppLoginPagePath.slice(1) }), false],
])('an expired token when %s', async (_name, meanwhile, opens) => {
  // The change falls between sending and answering. A late 400 for an old token must not disturb a
  // user who has signed in again, so the sign-in page opens only if the token is unchanged and
  // that page is not open yet. The status reports the expiry in all four cases.
  send.mockImplementation(async () => {
    meanwhile()
    return answer({}, 400)
  })
  expect((await createAPI(path, muted)()).status.tokenExpired).toBe(true)
  expect(relaunch).toHaveBeenCalledTimes(opens ? 1 : 0)
})

test('a transfer that rejects still ends the loading, and the call rejects with its result', async () => {
  send.mockRejectedValue(answer({ code: 0, msg: '失败' }, 500))
  const call = createAPI(path, true)(undefined, undefined, { enableReject: true })
  await expect(call).rejects.toMatchObject({ status: { fail: failed }, response: { msg: '失败' }, statusCode: 500 })
  expect(shown.loading).toBeUndefined()
  expect(shown.toast?.text).toBe('失败')
})

test('calls made from others', async () => {
  const { formats, getters } = convertAPIResult
  const rows = [{ id: 1 }, { id: 2 }]
  const call = createAPI<object, { types: object[] }>(path)
  const types = convertAPIResult(call, 'types', formats.paging)

  send.mockResolvedValueOnce(answer({ code: 1, msg: '好', data: { types: rows } }))
  expect((await types()).response).toEqual({ code: 1, msg: '好', data: { links: 1, count: 2, list: rows } })

  // A refused reply is passed on unconverted, even though it holds rows.
  const refusal = { code: 0, msg: '', data: { types: rows } }
  send.mockResolvedValueOnce(answer(refusal))
  expect((await types()).response).toEqual(refusal)

  const local = mockAPI<object[], object[]>(async (status, { data }) => {
    status.success = true
    return data!
  })
  const paged = convertAPIResult(local, getters.list, formats.paging)
  expect(dataOf(await paged(rows))?.count).toBe(2)

  send.mockResolvedValue(answer({ code: 1 }))
  const fields = createAPI<{ a?: number; b?: number; c?: number }, unknown>(path)
  // Injected fields win over the caller's: `b` goes from 0 to 2, and `c` from 0 to 1 + 1 = 2,
  // worked out from the caller's `a`.
  await injectAPIData(injectAPIData(fields, { b: 2 }), (data) => ({ c: data!.a! + 1 }))({ a: 1, b: 0, c: 0 })
  expect(send.mock.lastCall![2]).toEqual({ a: 1, b: 2, c: 2 })
})
