import { waitInSight } from '@/platform/feedback'

/** What holds for the calls that a function begins at once, and no longer after an `await`. */
interface CallContext {
  /** In whose name they go out */
  token?: string
  /** What their user waits for: the mask lies over that page alone. */
  wait?: object
  /** A page asks in order to follow. Masks and words would be taken for those of the write. */
  isFollowing?: boolean
  /** Takes what the user would be told of a failure, to tell it later or never. */
  hearFailure?(tell: () => void): void
}

let context: CallContext = {}
export const callContext = (): Readonly<CallContext> => context

export function beginWith<Result>(changes: CallContext, begin: () => Result): Result {
  const outer = context
  context = { ...outer, ...changes }
  try {
    return begin()
  } finally {
    context = outer
  }
}

let requestToken = ''
export const getToken = () => context.token ?? requestToken
export function setToken(token: string): void {
  requestToken = token
}
export const clearToken = () => setToken('')

export const currentWait = () => context.wait ?? waitInSight()
/** The user sees another page by now, or has left the dialog that waits. */
export const isBegunUnseen = () => currentWait() !== waitInSight()

/**
 * For what takes several calls. The later ones are begun through the answered function: they mask no other page, and go
 * out under the name of who began, though somebody else may have signed in meanwhile.
 */
export function sameWrite(): <Result>(call: () => Result) => Result {
  const own = { token: getToken(), wait: currentWait() }
  return (call) => beginWith(own, call)
}
