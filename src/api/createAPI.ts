import { type FilePart, requestFunctions, type TransferConfig, type TransferResult } from '@/platform/http'
import { openPages, relaunch } from '@/platform/shell'
import { EnumMaker } from '@/utils/enums/EnumMaker'
import {
  AppLoginPagePath,
  Channel,
  Device,
  DeviceVersion,
  Platform,
  ServerRequestURL,
  Version,
} from '@/utils/environments'
import { callContext, clearToken, getToken, setToken } from '@/utils/helpers/callContext'
import { showLoading, showToast } from '@/utils/helpers/common'
import { asItCame, type Sparse, tidy } from '@/utils/helpers/holes'
import { type AutoConfig, autoConfigHelper, flagsOf, type Outcome, presets, wordless } from './autoConfig'
import { beginWrite, isShowingWrite } from './writes'

export type { Sparse }
export { clearToken, getToken, setToken }
export type UploadFilePart = FilePart

/** Files under the field in which the server looks for them. */
export const asFileParts = (paths: readonly string[], name = 'file[]'): UploadFilePart[] =>
  paths.map((uri) => ({ name, uri }))

/** The ways to send a call beside the plain one. */
export const RequestMethods = EnumMaker(['upload', 'upload2'])
type RequestMethod = keyof typeof requestFunctions

export interface APIStatus {
  success: boolean
  /** Expected when the server refused the call for missing rights or an expired token. */
  fail: false | { expected: boolean; unexpected: boolean }
  forbidden: boolean
  tokenExpired: boolean
}

/** What any reply may tell, also a refusal. Without an answer of the server it is an empty record. */
interface ReplyHead {
  /** 1 or more is a success. */
  code: number
  msg: string
  /** Tells one refusal from another. */
  msgCode?: string
  /** Of the record that the call has added */
  id?: string
}

/** `Beside` are the further fields that an action sends beside `data`. Even a success may come without data. */
export type ServerReply<Answer, Beside = unknown> = ReplyHead & Partial<Beside> & { data?: Answer }

interface Result<Success, Reply> {
  status: APIStatus & { success: Success }
  response: Reply
  statusCode: number
  tempFilePath?: string
  /** The user has seen what came of it. */
  isTold?: boolean
  raw: TransferResult['raw']
}

export type APISuccess<Answer, Beside = unknown> = Result<true, ServerReply<Answer, Beside>>

/** The compiler hands out `response.data` only through `dataOf` or behind `succeeded`. */
export type APIResult<Answer, Beside = unknown> =
  APISuccess<Answer, Beside> | Result<false, ReplyHead & Partial<Beside>>

/** `status.success`, in the form that the compiler understands. */
export function succeeded<Answer, Beside>(result: APIResult<Answer, Beside>): result is APISuccess<Answer, Beside> {
  return result.status.success
}

/** What a call has answered. Nothing after a failure, which the call itself has shown. */
export function dataOf<Answer>(result: APIResult<Answer>): Answer | undefined {
  return succeeded(result) ? result.response.data : undefined
}

/** Nothing came from the server itself, so it may or may not have done the work. */
export function isUnanswered({ raw }: APIResult<unknown>): boolean {
  return raw[0].errMsg.includes(':fail')
}

/** The server itself has said no: asking again would change nothing. */
export function isRefused(result: APIResult<unknown>): boolean {
  const { status, response } = result
  return !isUnanswered(result) && !status.tokenExpired && (status.forbidden || response.code < 1)
}

/** The server sends a record that it doesn't have as an empty list. */
export function hasContent<Data>(answer: Data | null | undefined): answer is Data {
  return typeof answer === 'object' ? Object.keys(answer ?? {}).length > 0 : Boolean(answer)
}

/** The server says that there is no such record, or no longer. */
export function isGone(result: APIResult<unknown>): boolean {
  if (succeeded(result)) return !hasContent(result.response.data)
  return isRefused(result) && /不存在|已删除|已被删除/.test(result.response.msg)
}

/** How records name one another. */
export interface Reference {
  id: string
  str: string
}

/**
 * The request of a list: its page and sort, the `Own` fields that a page sends, and the names by which a filter may
 * narrow it. These are written like the `prop` of the filter's rows, which also decide the shape of what is sent.
 */
export type ListRequest<Own = unknown, FilterName extends string = never> = Paged &
  Partial<Own & Record<FilterName, unknown>>
type Paged = { _page?: number; _limit?: number; _sort?: string }

export interface PagingReply<Row> {
  list?: Row[]
  /** Rows on all pages together. */
  count?: number
  /** Number of pages. */
  links?: number
}

/**
 * An auto configuration given to the call takes the place of the operation's, a request configuration is laid over it.
 * The former can also follow the data at once, a preset by its name: `find({ id }, 'passive')`.
 */
export type CallOptions = [
  filesOrAuto?: UploadFilePart[] | AutoConfig | keyof typeof presets,
  requestConfig?: TransferConfig,
  auto?: AutoConfig,
]
export type APICall<Data, Answer, Beside = unknown> = (
  data?: Data,
  ...options: CallOptions
) => Promise<APIResult<Answer, Beside>>

export interface Operation<Data, Answer, Beside = unknown> extends APICall<Data, Answer, Beside> {
  /** The server's path, which is also the permission key of the action. */
  url: string
  /** The same action, sent in each of the ways. */
  methods: Record<RequestMethod, Operation<Data, Answer, Beside>>
}

/**
 * Makes the operation for a path of the server, or for a full address. A call always resolves, unless its request
 * configuration sets `enableReject`. Answers of the server are tidied, and their type tells of the holes.
 */
export function createAPI<Data, Answer, Beside = unknown>(
  path: string,
  auto?: AutoConfig,
): Operation<Data, Sparse<Answer>, Sparse<Beside>>
export function createAPI<Data, Answer, Beside = unknown>(
  path: string,
  method: RequestMethod,
  auto: AutoConfig,
): Operation<Data, Sparse<Answer>, Sparse<Beside>>
export function createAPI<Data, Answer, Beside = unknown>(
  path: string,
  method: RequestMethod,
  requestConfig: TransferConfig,
  auto: AutoConfig,
): Operation<Data, Sparse<Answer>, Sparse<Beside>>
export function createAPI(path: string, ...settings: unknown[]) {
  const auto = settings.pop() as AutoConfig | undefined
  const [method = 'default', requestConfig] = settings as [RequestMethod?, TransferConfig?]

  const methods = {} as Operation<unknown, unknown>['methods']
  for (const name of Object.keys(requestFunctions) as RequestMethod[]) {
    methods[name] = Object.assign(createCall(path, name, requestConfig, auto), { url: path, methods })
  }
  return methods[method]
}

createAPI.autoConfig = presets
createAPI.autoConfigHelper = autoConfigHelper

export function readOptions([first, requestConfig, auto]: CallOptions) {
  if (Array.isArray(first)) return { files: first, requestConfig, auto }
  return { requestConfig, auto: auto ?? (typeof first === 'string' ? presets[first] : first) }
}

function createCall(
  path: string,
  method: RequestMethod,
  ownRequestConfig?: TransferConfig,
  ownAuto: AutoConfig = false,
): APICall<unknown, unknown> {
  const request = requestFunctions[method]
  const isServerPath = path.startsWith('/')
  const address = isServerPath ? ServerRequestURL + path : path
  const { writes } = flagsOf(ownAuto)

  return async (data, ...options) => {
    const { files, requestConfig, auto = ownAuto } = readOptions(options)
    const { isFollowing, hearFailure } = callContext()
    const { loading, toast } = flagsOf(isFollowing ? wordless : auto)
    const config = { ...ownRequestConfig, ...requestConfig }
    const token = getToken()
    // A look that the server notes would else follow itself.
    const noteWrite = writes && !isFollowing && beginWrite()
    // Without a mask it is a page that loads, and that shows by itself when no answer comes.
    const isShown = !loading && !writes && isShowingWrite()
    if (isServerPath) {
      config.request = { ...config.request, header: serverHeaders(request.methodName, token, config.request?.header) }
    }

    const hideLoading = loading ? showLoading({ title: '加载中', mask: true }) : undefined
    if (hideLoading) config.onLoading?.(hideLoading)
    const finish = (transfer: TransferResult) => {
      hideLoading?.()
      const reply = (transfer.response ?? {}) as ServerReply<unknown>
      const response = isServerPath ? tidyReply(reply) : reply
      const outcome = judge(transfer, response.code, isServerPath)
      const tell = () => report(outcome, response.msg, token)
      const isTold = Boolean(toast[outcome] && (outcome !== 'fail' || response.msg || !isShown))
      if (isTold) hearFailure && outcome === 'fail' ? hearFailure(tell) : tell()
      const { statusCode, tempFilePath, raw } = transfer
      const status = statusOf(outcome)
      const result = { status, response, statusCode, tempFilePath, isTold, raw } as APIResult<unknown>
      if (noteWrite && !result.status.tokenExpired) noteWrite(!succeeded(result))
      return result
    }

    return request(address, asItCame(data), config, files, config.enableReject).then(finish, (transfer) => {
      throw finish(transfer)
    })
  }
}

/** An answer such as `{ list: [] }` is still an answer, though a field of that shape would be a hole. */
function tidyReply(reply: ServerReply<unknown>): ServerReply<unknown> {
  const response = tidy(reply)
  if (!response.data && Object.keys(reply.data ?? {}).length > 0) response.data = tidy(reply.data)
  return response
}

function serverHeaders(methodName: string, token: string, own?: Record<string, string>) {
  return {
    'X-Requested-With': 'XMLHttpRequest',
    'X-Powered-By': 'MBRLNX',
    'X-Channel': Channel.name,
    'X-Version': Version,
    'X-Device': String(Device),
    'X-Device-Version': DeviceVersion,
    'X-Method': methodName,
    ...own,
    Platform: String(Platform),
    Token: token,
  }
}

function judge({ isSuccess, statusCode }: TransferResult, code: number, isServerPath: boolean): Outcome {
  if (!isServerPath) return isSuccess ? 'success' : 'fail'
  if (statusCode === 403) return 'forbidden'
  if (statusCode === 400) return 'tokenExpired'
  return isSuccess && code >= 1 ? 'success' : 'fail'
}

export function statusOf(outcome: Outcome): APIStatus {
  const success = outcome === 'success'
  const forbidden = outcome === 'forbidden'
  const tokenExpired = outcome === 'tokenExpired'
  const expected = forbidden || tokenExpired
  return { success, fail: !success && { expected, unexpected: !expected }, forbidden, tokenExpired }
}

const texts = { success: '操作成功', fail: '操作失败', forbidden: '权限不足，操作失败' }

function report(outcome: Outcome, msg: string, token: string) {
  if (outcome === 'tokenExpired') openLoginPage(token)
  else showToast(msg || texts[outcome])
}

/** A late answer must not disturb a user who is signing in, or throw out one who has signed in again. */
function openLoginPage(expiredToken: string) {
  const isOpen = openPages().some(({ route }) => `/${route}` === AppLoginPagePath)
  if (expiredToken === getToken() && !isOpen) relaunch({ url: AppLoginPagePath })
}
