import { onScopeDispose, ref } from 'vue'

/** Answers false where the reply could not be taken. `isLatest` tells, after any waiting, whether it still counts. */
type Take<Reply> = (reply: Reply, isLatest: () => boolean) => boolean | Promise<boolean>

const burstMilliseconds = 350

/** A picker replies at every change. Of a burst of replies only the last is taken, and of overlapping ones the latest. */
export function usePickerReplies() {
  let timer: ReturnType<typeof setTimeout> | undefined
  let waiting: (() => void) | undefined
  let running: Promise<boolean> | undefined
  let goodsListLatestRequestId = 0
  const isWaiting = ref(false)

  async function run<Reply>(take: Take<Reply>, reply: Reply): Promise<void> {
    const own = ++goodsListLatestRequestId
    const isLatest = () => own === goodsListLatestRequestId
    running = Promise.resolve(take(reply, isLatest))
    try {
      await running
    } finally {
      if (isLatest()) {
        running = undefined
        isWaiting.value = Boolean(waiting)
      }
    }
  }

  function runWaiting(): void {
    clearTimeout(timer)
    waiting?.()
    waiting = undefined
  }

  /** Nothing that has been replied so far will be taken any more. */
  function drop(): void {
    clearTimeout(timer)
    waiting = undefined
    running = undefined
    goodsListLatestRequestId += 1
    isWaiting.value = false
  }
  onScopeDispose(drop)

  return {
    drop,

    /** The lines are about to be replaced: what is entered now would be lost. */
    get isWaiting() {
      return isWaiting.value
    },

    /** Makes the listener for the replies of a picker. */
    hear:
      <Reply>(take: Take<Reply>) =>
      (reply: Reply): void => {
        clearTimeout(timer)
        isWaiting.value = true
        waiting = () => void run(take, reply)
        timer = setTimeout(runWaiting, burstMilliseconds)
      },

    /** Takes the last reply now. False where that fails, and the lines are not what the user has just picked. */
    async settle(): Promise<boolean> {
      runWaiting()
      return (await running) ?? true
    },
  }
}
