// Calls that are made of other calls, or stand in for one.
import type { TransferConfig } from '@/platform/http'
import { callContext } from '@/utils/helpers/callContext'
import { showToast } from '@/utils/helpers/common'
import { getDefaultValue, getValue, type Source } from '@/utils/helpers/value'
import type { AutoConfig } from './autoConfig'
import {
  type APICall,
  type APIResult,
  type APIStatus,
  readOptions,
  statusOf,
  succeeded,
  type UploadFilePart,
} from './createAPI'
import { writesSoFar } from './writes'

/** The same call, whose successful answer is replaced by the formatted value found in it. */
export function convertAPIResult<Data, Answer, Key extends keyof Answer, Converted>(
  call: APICall<Data, Answer>,
  source: Key,
  format: (value: Answer[Key] | undefined) => Converted,
): APICall<Data, Converted>
export function convertAPIResult<Data, Answer, Value, Converted>(
  call: APICall<Data, Answer>,
  source: (data: Answer | undefined) => Value,
  format: (value: Value) => Converted,
): APICall<Data, Converted>
export function convertAPIResult(
  call: APICall<unknown, unknown>,
  source: Source<unknown>,
  format: (value: unknown) => unknown,
): APICall<unknown, unknown> {
  return async (...args) => {
    const result = await call(...args)
    if (!succeeded(result)) return result
    const data = format(getValue(result.response.data, source))
    return { ...result, response: { ...result.response, data } }
  }
}

convertAPIResult.getters = {
  paging: 'list' as const,
  list: <Data>(data: Data) => data,
}
convertAPIResult.formats = {
  paging: <Row>(list?: Row[]) => ({ links: 1, count: list?.length ?? 0, list }),
  list: <Row>(list: Row[]) => list,
}

/** A load whose record is made into what a page edits or shows. Of nothing nothing is made, which is a failure. */
export function loadedAs<Data, Answer, Made>(
  call: APICall<Data, Answer>,
  make: (record: NonNullable<Answer>) => Made | null | undefined,
): APICall<Data, Made | null> {
  return convertAPIResult(
    call,
    (record) => record,
    (record) => (record && make(record)) ?? null,
  )
}

/**
 * The same call, for which `data` null is a failure. Once tidied it looks like an empty list, and would tell the user
 * that there is nothing to do.
 */
export function needsData<Data, Answer, Beside>(
  call: APICall<Data, Answer, Beside> & { url: string },
): APICall<Data, Answer, Beside> & { url: string } {
  const checked: APICall<Data, Answer, Beside> = async (...args) => {
    const { isFollowing } = callContext()
    const result = await call(...args)
    return Object(result.raw[0].data).data === null ? asFailure(result, isFollowing) : result
  }
  return Object.assign(checked, { url: call.url })
}

/** For the actions whose codes above 1 tell of something else than that they are done. */
export function doneOnlyByCodeOne<Data, Answer>(call: APICall<Data, Answer>): APICall<Data, Answer> {
  return async (...args) => {
    const result = await call(...args)
    return Number(result.response.code) === 1 ? result : { ...result, status: { ...result.status, success: false } }
  }
}

/** A look that has found nothing to write over: passed on as it came, it would count as a write that has succeeded. */
export function asFailure<Answer, Beside>(
  result: APIResult<Answer, Beside>,
  isSilent = false,
): APIResult<Answer, Beside> {
  if (!succeeded(result)) return result
  if (!isSilent) showToast('加载失败')
  return { ...result, isTold: true, status: { ...statusOf('fail'), success: false } }
}

/** A call that asks the server until there is an answer, and again only when something has been written since. */
export function askOnce<Answer, Args extends unknown[]>(
  call: (...args: Args) => Promise<APIResult<Answer>>,
): (...args: Args) => Promise<APIResult<Answer>> {
  let asked: Promise<APIResult<Answer>> | undefined
  let since = 0
  async function ask(...args: Args) {
    const result = await call(...args)
    if (!result.status.success) asked = undefined
    return result
  }
  return (...args) => {
    if (since !== writesSoFar()) asked = undefined
    since = writesSoFar()
    asked ??= ask(...args)
    return asked
  }
}

/** A call that sends nothing: the given function sets the status and returns the answer's data. */
export function mockAPI<Data, Answer>(
  fill: (
    status: APIStatus,
    call: { data?: Data; files?: UploadFilePart[]; requestConfig?: TransferConfig; auto?: AutoConfig },
  ) => Answer | Promise<Answer>,
): APICall<Data, Answer> {
  return async (data, ...options) => {
    const status: APIStatus = { success: false, fail: false, forbidden: false, tokenExpired: false }
    const answer = await fill(status, { data, ...readOptions(options) })
    return { status, response: { data: answer }, raw: [{ errMsg: 'mock:ok' }] } as APIResult<Answer>
  }
}

type Extra<Data> = Partial<Data> | ((data?: Partial<Data>) => Partial<Data>)

/** The same call with further fields, which win over the caller's. It keeps the `url`. */
export function injectAPIData<Data, Answer, Beside>(
  call: APICall<Data, Answer, Beside> & { url: string },
  extra: Extra<Data>,
): APICall<Partial<Data>, Answer, Beside> & { url: string }
export function injectAPIData<Data, Answer, Beside>(
  call: APICall<Data, Answer, Beside>,
  extra: Extra<Data>,
): APICall<Partial<Data>, Answer, Beside>
export function injectAPIData(call: APICall<object, unknown> & { url?: string }, extra: Extra<object>) {
  const injected: APICall<object, unknown> = (data, ...options) =>
    call({ ...data, ...getDefaultValue(extra, data) }, ...options)
  return Object.assign(injected, { url: call.url })
}

const questions = new WeakMap<object, Map<string, unknown>>()

/** The same, but one function for the same fields: what keeps its last answer knows it again. */
export function questionAbout<Data, Answer>(
  call: APICall<Data, Answer>,
  fields: Partial<Data>,
): APICall<Partial<Data>, Answer> {
  const known = questions.get(call) ?? new Map<string, unknown>()
  const key = JSON.stringify(fields)
  if (!known.has(key)) known.set(key, injectAPIData(call, fields))
  questions.set(call, known)
  return known.get(key) as APICall<Partial<Data>, Answer>
}
