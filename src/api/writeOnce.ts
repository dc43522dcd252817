import { beginWith, sameWrite } from '@/utils/helpers/callContext'
import { showToast } from '@/utils/helpers/common'
import { type APIResult, dataOf, isGone, isUnanswered, statusOf, succeeded } from './createAPI'
import { noteArrival } from './writes'

/** What a user waits for who has just waited for a write */
export const shortWait = { request: { timeout: 15_000 } }
/** The options of a call that looks what has become of a write: `find({ id }, ...lookOptions)` */
export const lookOptions = [{ loading: true, toast: { tokenExpired: true } }, shortWait] as const

/**
 * For a write that the server takes once: its answer may be lost, it may have been done on another phone, and when a
 * connection dies, the engine itself sends it again. After any failure this looks at what is so, and ends like a success
 * if that is what was wanted:
 *
 *     const agree = writeOnce(() => calls.agree({ id }), record.look, (sheet) => sheet?.status?.id === agreed.id)
 *
 * `hasArrived` is handed nothing when the server says that there is no such record. It isn't asked when the look fails.
 * With `adds`, a second try would make a second record: then only an answered look allows one, not a refused one.
 */
export function writeOnce<Args extends unknown[], Answer, Beside, Seen>(
  write: (...args: Args) => Promise<APIResult<Answer, Beside>>,
  look: (...args: Args) => Promise<APIResult<Seen>>,
  hasArrived: (seen: NonNullable<Seen> | undefined, ...args: Args) => boolean,
  { adds = false } = {},
): (...args: Args) => Promise<APIResult<Answer | Seen, Beside>> {
  /** Nobody knows yet what became of the last try. */
  let isInDoubt = false

  async function lookFor(args: Args): Promise<{ seen: APIResult<Seen>; arrived?: APIResult<Seen, Beside> }> {
    const seen = await look(...args)
    isInDoubt = !succeeded(seen) && !isGone(seen)
    const record = isGone(seen) ? undefined : dataOf(seen)
    if (isInDoubt || !hasArrived(record ?? undefined, ...args)) return { seen }
    return { seen, arrived: asDone(seen, record ?? undefined) }
  }

  return async (...args) => {
    const andThen = sameWrite()
    if (isInDoubt) {
      const { seen, arrived } = await lookFor(args)
      if (arrived) return arrived
      if (isUnanswered(seen) || (adds && isInDoubt)) {
        // A second try might do it twice.
        showToast('操作失败')
        return seen as APIResult<Seen, Beside>
      }
    }
    const { result, tellFailure } = await andThen(() => tryQuietly(() => write(...args)))
    if (succeeded(result) || result.status.tokenExpired) return result
    const { arrived } = await andThen(() => lookFor(args))
    if (!arrived) tellFailure()
    return arrived ?? result
  }
}

/**
 * For a deletion that has no record of its own to look at, as in a list. What the server doesn't find any more is deleted,
 * and without an answer it is told once more.
 */
export function deleteOnce<Args extends unknown[], Answer>(
  del: (...args: Args) => Promise<APIResult<Answer>>,
): (...args: Args) => Promise<APIResult<Answer>> {
  return async (...args) => {
    const andThen = sameWrite()
    const send = () => andThen(() => tryQuietly(() => del(...args)))
    const first = await send()
    const { result, tellFailure } = isUnanswered(first.result) ? await send() : first
    if (succeeded(result)) return result
    if (isGone(result)) return asDone(result)
    tellFailure()
    return result
  }
}

const underway = new Set<string>()

/** Tells the user if a write about a subject is still on its way, from a page or dialog that they have left. */
export function tellIfUnderway(subject: string): boolean {
  const isUnderway = underway.has(subject)
  if (isUnderway) showToast('正在提交，请稍候')
  return isUnderway
}

/** Runs one write about a subject at a time. */
export async function writeAlone<Result>(subject: string, write: () => Promise<Result>): Promise<Result | undefined> {
  if (tellIfUnderway(subject)) return undefined
  underway.add(subject)
  return write().finally(() => underway.delete(subject))
}

/** Keeps back what the user would be told of a failure. */
async function tryQuietly<Result>(call: () => Promise<Result>) {
  let tellFailure = () => {}
  const hearFailure = (tell: () => void) => {
    tellFailure = tell
  }
  const result = await beginWith({ hearFailure }, call)
  return { result, tellFailure }
}

/** What the server shows is what was wanted. */
function asDone<Seen, Beside>(seen: APIResult<Seen>, data?: Seen): APIResult<Seen, Beside> {
  noteArrival()
  showToast('操作成功')
  const response = { code: 1, msg: '操作成功', data }
  return { ...seen, status: statusOf('success'), response } as APIResult<Seen, Beside>
}
