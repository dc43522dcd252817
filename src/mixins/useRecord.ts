import { shallowReactive } from 'vue'
import { type APICall, type APIResult, dataOf, hasContent, isRefused, isUnanswered, succeeded } from '@/api/createAPI'
import { lookOptions, writeOnce } from '@/api/writeOnce'
import { followWrites } from '@/api/writes'
import { closePage, tryUsePage } from '@/platform/shell'
import { showToast } from '@/utils/helpers/common'

export interface LoadedRecord<Data> {
  /**
   * Stays as it was while the same question is asked again, and when that fails. Another question empties it at once.
   * A page may put a changed copy in its place.
   */
  data: Data | undefined
  readonly state: 'loading' | 'done' | 'failed'
  reload(): Promise<void>
}

/** One that a page shows, and that others change too */
export interface FollowedRecord<Data> extends LoadedRecord<Data> {
  /** What is so by now, for `writeOnce`. An answer is shown, too. */
  look(): Promise<APIResult<Data | null>>
  /** A write that the record takes once, by `writeOnce`. It shows what has come of it. */
  decision<Args extends unknown[], Answer>(
    write: (...args: Args) => Promise<APIResult<Answer>>,
    hasArrived: (found: Data, ...args: Args) => boolean,
  ): (...args: Args) => Promise<APIResult<Answer | Data | null>>
}

export interface RecordOptions<Data> {
  /** What an answer without content stands for: an empty list, "none yet". Without this it is a failure. */
  empty?: Data
  /** Nothing is asked before the first `reload`: for pages that wait for their opener. */
  lazy?: boolean
  /** Runs for the answers that count. */
  onLoaded?(data: Data): unknown
  /** Whether it follows other pages: not beside an `onLoaded`, unless said so, for what that makes may be typed on. */
  follows?: boolean
  /**
   * "close" leaves the page, unless that lies below another and has a record to keep. A record that follows stays without
   * an answer, too, and is asked for again.
   */
  onFailure?: 'close' | ((result: APIResult<unknown>) => unknown)
}

/**
 * One record of the server, loaded at once: `useRecord(find, { id })`. A request that changes is given as a function,
 * and `data` never belongs to another one than the last that was asked. What the call adds by itself is no part of the
 * question. Only the answer to the latest question counts. The page shows that it loads, so no mask lies over it.
 * What other pages write is followed in place.
 */
export function useRecord<Request, Data>(
  api: APICall<Request, Data | null>,
  request?: NoInfer<Request | (() => Request | undefined)>,
  { empty, lazy, onLoaded, follows = !onLoaded, onFailure }: RecordOptions<NoInfer<Data>> = {},
): FollowedRecord<Data> {
  const page = tryUsePage()
  let latest = 0
  /** What `data` belongs to, as text: a page may change the parts of its request. */
  let question: string | undefined

  const record = shallowReactive({
    data: undefined as Data | undefined,
    state: 'loading' as LoadedRecord<Data>['state'],
    reload: async () => void (await ask()),
    async look() {
      let seen!: APIResult<Data | null>
      await ask(true, async (asked) => {
        seen = await api(asked, ...lookOptions)
        return seen
      })
      return seen
    },
    decision,
  })
  const noteRequest = follows ? followWrites(() => question === undefined || ask(true)) : undefined

  /** Answers whether the record is up to date. One that follows fails in silence. */
  async function ask(isSilent = false, call?: (asked?: Request) => Promise<APIResult<Data | null>>): Promise<boolean> {
    latest += 1
    const own = latest
    const noteEnd = noteRequest?.()
    const asked = request instanceof Function ? request() : request
    const text = JSON.stringify([asked])
    if (text !== question) record.data = undefined
    question = text
    const hadFailed = record.state === 'failed'
    record.state = 'loading'
    // What follows by itself needs no words while the old record stands there, unless the server refuses it.
    const isKept = follows && !isSilent && Boolean(record.data)
    const result = await (call ? call(asked) : api(asked, isKept ? 'muted' : 'passive'))
    if (own !== latest) return true
    // A page that was left while it wrote may be opened again: it asks anew then.
    const isLeft = page?.isClosed
    const answer = isLeft ? undefined : dataOf(result)
    const data = hasContent(answer) ? answer : result.status.success && !isLeft ? empty : undefined
    noteEnd?.(data !== undefined)
    if (data !== undefined) accept(data)
    else if (isSilent || isLeft) record.state = record.data && !hadFailed ? 'done' : 'failed'
    else fail(result, isKept)
    return data !== undefined
  }

  function decision<Args extends unknown[], Answer>(
    write: (...args: Args) => Promise<APIResult<Answer>>,
    hasArrived: (found: Data, ...args: Args) => boolean,
  ) {
    const decide = writeOnce(write, record.look, (found, ...args: Args) => Boolean(found && hasArrived(found, ...args)))
    return async (...args: Args) => {
      const result = await decide(...args)
      if (succeeded(result)) void record.reload()
      return result
    }
  }

  function accept(data: Data): void {
    record.data = data
    record.state = 'done'
    onLoaded?.(data)
  }

  function fail(result: APIResult<unknown>, isKept: boolean): void {
    record.state = 'failed'
    if (isKept && isUnanswered(result)) return
    if (onFailure instanceof Function) return void onFailure(result)
    const leaves = onFailure && page && (!record.data || page.isInSight)
    // Where there is no record, the page shows a retry in its place.
    if (!result.isTold && (leaves || record.data)) showToast((isRefused(result) && result.response.msg) || '加载失败')
    if (leaves) closePage(page)
  }

  if (!lazy) void record.reload()
  return record
}
