import { settings } from '@/config/settings'
import { fileOfPath, makeTempPath } from './files'
import { formFields } from './formFields'
import { noteAnswer } from './pause'

export interface FilePart {
  /** Name of the form field */
  name: string
  uri: string
}

export interface TransferConfig {
  /** `timeout`: milliseconds without progress */
  request?: { timeout?: number; header?: Record<string, string> }
  /** A failed transfer rejects with its result. */
  enableReject?: boolean
  /** Told the part that has gone through, from 0 to 1 */
  onProgress?(ratio: number): void
  /** Told how to hide the loading mark of the call, for a user who goes on without the answer */
  onLoading?(hide: () => void): void
}

export interface TransferResult {
  /** An answer with HTTP 2xx */
  isSuccess: boolean
  /** The parsed JSON, else the text */
  response: unknown
  /** 0 without an answer */
  statusCode: number
  tempFilePath?: string
  /** `errMsg` ends in ":fail timeout" or ":fail undefined" without an answer: pages keep files for later by these texts. */
  raw: [{ data: unknown; statusCode: number; errMsg: string }]
}

type Call = (
  address: string,
  data?: unknown,
  config?: TransferConfig,
  files?: FilePart[],
  enableReject?: boolean,
) => Promise<TransferResult>

/** `methodName` tells the server how it was called. */
export type RequestFunction = Call & { methodName: string }

export const requestFunctions = {
  default: requestFunction('request', 'request', settings.timeouts.request),
  upload: requestFunction('upload', 'uploadFile', settings.timeouts.upload),
  upload2: requestFunction('upload2', 'uploadFile', settings.timeouts.upload),
}

/** Its `data` is the temporary path. The phone package lets the system write a real file. */
export const downloader = {
  async fetch(address: string, name: string, config: TransferConfig): Promise<Reply> {
    const timeout = settings.timeouts.download
    const reply = await send({ method: 'GET', address, timeout, config, responseType: 'blob' })
    return { ...reply, data: reply.data && reply.statusCode < 300 && makeTempPath(reply.data as Blob, name) }
  },
}

export async function download(address: string, config: TransferConfig = {}): Promise<TransferResult> {
  const reply = await downloader.fetch(address, fileName(address), config).catch(notSent)
  const result = resultOf('downloadFile', { ...reply, data: undefined })
  if (result.isSuccess) result.tempFilePath = reply.data as string
  return settle(result, config.enableReject)
}

function requestFunction(methodName: string, kind: 'request' | 'uploadFile', timeout: number): RequestFunction {
  const call: Call = async (address, data, config = {}, files = [], enableReject) => {
    // JSON goes out without any wait, so the server works while the page that asks is drawn.
    async function post(fields: object): Promise<Reply> {
      const body = kind === 'request' ? JSON.stringify(fields) : await formBody(fields, files)
      return readReply(await send({ method: 'POST', address, timeout, config, body }))
    }
    const reply = await post(data ?? {}).catch(notSent)
    if (!reply.failure) noteAnswer()
    return settle(resultOf(kind, reply), enableReject ?? config.enableReject)
  }
  return Object.assign(call, { methodName })
}

async function formBody(data: object, parts: FilePart[]): Promise<FormData> {
  const files = await Promise.all(parts.map(({ uri }) => fileOfPath(uri)))
  const form = new FormData()
  for (const [name, text] of formFields(data)) form.append(name, text)
  parts.forEach(({ name }, index) => {
    form.append(name, files[index]!)
  })
  return form
}

interface Reply {
  statusCode: number
  data?: unknown
  /** Why the server has not answered */
  failure?: 'timeout' | 'undefined' | 'not sent'
}

interface Transfer {
  method: 'GET' | 'POST'
  address: string
  timeout: number
  config: TransferConfig
  body?: string | FormData
  responseType?: XMLHttpRequestResponseType
}

/** Ends without an answer when nothing has moved for the whole time limit, however long the transfer takes. */
function send({ method, address, timeout, config, body, responseType = 'text' }: Transfer): Promise<Reply> {
  return new Promise((resolve) => {
    const call = new XMLHttpRequest()
    let timer: ReturnType<typeof setTimeout>
    const end = (reply: Reply) => {
      clearTimeout(timer)
      resolve(reply)
    }
    const restartTimer = () => {
      clearTimeout(timer)
      timer = setTimeout(() => {
        end({ statusCode: 0, failure: 'timeout' })
        call.abort()
      }, config.request?.timeout ?? timeout)
    }
    const onProgress = ({ loaded, total }: ProgressEvent) => {
      restartTimer()
      if (total > 0) config.onProgress?.(loaded / total)
    }
    call.open(method, address)
    call.responseType = responseType
    if (typeof body === 'string') call.setRequestHeader('Content-Type', 'application/json')
    for (const [name, value] of Object.entries(config.request?.header ?? {})) call.setRequestHeader(name, value)
    // Whoever listens here makes the browser ask a foreign server first, and many that hold files refuse to answer.
    if (body) call.upload.onprogress = onProgress
    call.onprogress = onProgress
    call.onload = () => end({ statusCode: call.status, data: call.response })
    call.onerror = () => end({ statusCode: 0, failure: 'undefined' })
    call.send(body)
    restartTimer()
  })
}

/** The server speaks JSON. A page or a status from 500 on comes from something on the way to it. */
function readReply({ statusCode, data, failure }: Reply): Reply {
  if (failure) return { statusCode, failure }
  try {
    return { statusCode, data: JSON.parse(data as string), failure: statusCode < 500 ? undefined : 'undefined' }
  } catch {
    return { statusCode, data, failure: 'undefined' }
  }
}

/** A file that is gone, or an address that is none. */
function notSent(): Reply {
  return { statusCode: 0, failure: 'not sent' }
}

function resultOf(kind: string, { statusCode, data, failure }: Reply): TransferResult {
  const errMsg = failure ? `${kind}:fail ${failure}` : `${kind}:ok`
  const isSuccess = statusCode >= 200 && statusCode < 300
  return { isSuccess, response: data, statusCode, raw: [{ data, statusCode, errMsg }] }
}

function settle(result: TransferResult, enableReject = false): Promise<TransferResult> {
  return enableReject && !result.isSuccess ? Promise.reject(result) : Promise.resolve(result)
}

/** The last step of the address, without its query */
function fileName(address: string): string {
  return address.replace(/[?#].*$/, '').replace(/^.*\//, '')
}
