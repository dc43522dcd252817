import { reactive } from 'vue'
import { beginWith, sameWrite } from '@/utils/helpers/callContext'
import { copyOf } from '@/utils/helpers/holes'
import { asStored, isSame, withOwnChanges, withStoredIds } from '@/utils/helpers/mergedList'
import { type APICall, type APIResult, dataOf, isUnanswered } from './createAPI'
import { asFailure } from './derivedCalls'
import { shortWait } from './writeOnce'

/** Writes over what the server has by now, such as what a colleague has added. Without that nothing is written. */
export async function writeOver<Request, Seen, Answer, Beside>(
  find: APICall<Request, Seen>,
  request: Request,
  write: (now: NonNullable<Seen>) => Promise<APIResult<Answer, Beside>>,
): Promise<APIResult<Answer, Beside> | undefined> {
  const andThen = sameWrite()
  const look = await find(request, 'silentSuccess')
  const now = dataOf(look)
  return now ? andThen(() => write(now)) : void asFailure(look)
}

interface Edited<Request, Seen, Data extends object, Answer> {
  find: APICall<Request, Seen>
  request: Request
  /** What is edited of the answer */
  draftOf(now: NonNullable<Seen>): Data
  /** What the user begins with: a list, or the dialog's own `state`, which takes in what the others have done. */
  start: Data
  merge?(start: NoInfer<Data>, own: NoInfer<Data>, now: NoInfer<Data>): NoInfer<Data>
  /** For a list that must hold something. Where each has taken out what the other has left, nothing would remain. */
  isRequired?: boolean
  write(merged: NoInfer<Data>): Promise<APIResult<Answer>>
}

/**
 * For one opening of a dialog on what others change, too: its `write`, by which only the user's own changes count. To be
 * called as the dialog opens: what the others have done until then turns up in it while the user types.
 */
export function changesOver<Request, Seen, Data extends object, Answer>({
  find,
  request,
  draftOf,
  start,
  merge = withOwnChanges,
  isRequired,
  write,
}: Edited<Request, Seen, Data, Answer>) {
  let before = copyOf(start)
  const writeMerged = mergingWriter<Data>(merge)

  async function takeIn(): Promise<void> {
    const seen = dataOf(await beginWith({ isFollowing: true }, () => find(request, undefined, shortWait)))
    const now = seen && draftOf(seen)
    if (!now || isSame(before, now)) return
    Object.assign(reactive(start), merge(before, start, now))
    before = copyOf(now)
  }
  // A pick list keeps the ticks that it has opened with.
  if (!Array.isArray(start)) void takeIn()

  return (own: Data) =>
    writeOver(find, request, (now) =>
      writeMerged({ start: before, own, now: draftOf(now) }, (merged) =>
        write(isRequired && Object.keys(merged).length === 0 ? own : merged),
      ),
    )
}

/**
 * For one opening of a form or dialog: writes what the user has made of `start` together with what others have, by a
 * `merge` such as `mergedList`. A try without an answer may have arrived. What it has changed is no work of others, so
 * that the user can still take it back.
 */
export function mergingWriter<Data>(merge: (start: Data, own: Data, now: Data) => Data) {
  const unanswered: { sent: Data; theirs: Data }[] = []
  return async <Result extends APIResult<unknown>>(
    { start, own, now }: Record<'start' | 'own' | 'now', Data>,
    write: (merged: Data) => Promise<Result>,
  ): Promise<Result> => {
    const undo = (found: Data, tried: { sent: Data; theirs: Data }) =>
      merge(asStored(tried.theirs, tried.sent, now), tried.theirs, found)
    const theirs = unanswered.reduceRight(undo, now)
    const merged = merge(start, unanswered.length > 0 ? withStoredIds(start, own, now) : own, theirs)
    // The user may go on with the same rows.
    const sent = copyOf(merged)
    const result = await write(merged)
    if (isUnanswered(result)) unanswered.push({ sent, theirs })
    return result
  }
}
