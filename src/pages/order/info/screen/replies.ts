import type { APIResult } from '@/api/createAPI'

/** Nothing came from the server itself, so it may or may not have done the work. */
export function isUnanswered({ raw }: APIResult<unknown>): boolean {
  return raw[0].errMsg.includes(':fail')
}

/** The server itself has said no: asking again would change nothing. */
export function isRefused(result: APIResult<unknown>): boolean {
  const { status, response } = result
  return !isUnanswered(result) && !status.tokenExpired && (status.forbidden || response.code < 1)
}
