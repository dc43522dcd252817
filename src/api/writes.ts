// What a page shows follows what the other pages write.
import { shallowRef, watch } from 'vue'
import { answers, pause } from '@/platform/pause'
import { openPages, type Page, tryUsePage } from '@/platform/shell'

/** Write by write the page that knows what to show after it: its sender, until that shows another tab. */
const writes = shallowRef<readonly (Page['id'] | undefined)[]>([])
let isRefreshing = false

/**
 * Milliseconds before the tries to follow. In a dead spot the last one is repeated. What the server refuses that often
 * waits until the page is seen again.
 */
const pauses = [0, 2000, 8000, 30_000]

const pageInSight = (): Page | undefined => openPages().slice(-1)[0]

/**
 * Called by each write that is sent. What it answers is to be called once the server has, or may have, taken it. While
 * that is in doubt, the sender follows too: it doesn't know what to show.
 */
export function beginWrite(): (isInDoubt?: boolean) => void {
  const sender = pageInSight()?.id
  return (isInDoubt) => {
    writes.value = [...writes.value, isInDoubt ? undefined : sender]
  }
}

/**
 * Called when the page in sight may have missed what was written on it: by a popup that many pages share, or before it
 * shows another tab.
 */
export function followOwnWrites(): void {
  const page = pageInSight()?.id
  writes.value = writes.value.map((sender) => (sender === page ? undefined : sender))
}

/** Whether a page asks just now in order to follow. Masks and words would be taken for those of the write. */
export const isFollowing = () => isRefreshing

/**
 * Runs `refresh` when other pages have written something, however much: as soon as the calling page is in sight, and
 * some more times if it answers false. What the page writes itself is its own affair, until it shows another tab.
 * Whoever asks for the same by other ways tells so by the function that this one answers, and nothing is asked twice.
 * That answers where to tell whether there was an answer: without one, the page follows its own writes, too.
 * The calls that `refresh` makes at once are silent.
 */
export function followWrites(refresh: () => unknown): () => (isAnswered: boolean) => void {
  const page = tryUsePage()
  if (!page) return () => () => {}
  let known = writes.value.length
  /** The writes before the last request that was answered */
  let shown = known
  let latest = 0
  const isBehind = () => pageInSight() === page && writes.value.slice(known).some((sender) => sender !== page.id)

  async function follow(): Promise<void> {
    // What is written between two tries begins them anew.
    const own = isBehind() && ++latest
    for (let tries = 0; tries < pauses.length; tries++) {
      if (tries > 0) await pause(pauses[tries]!)
      if (own !== latest || !isBehind()) return
      const before = { known, answers }
      known = writes.value.length
      if ((await silently(refresh)) !== false || own !== latest) return
      known = before.known
      if (answers === before.answers) tries = Math.min(tries, pauses.length - 2)
    }
  }
  watch([writes, () => pageInSight() === page], follow, { flush: 'post' })
  return () => {
    const isFollow = isRefreshing
    const asked = writes.value.length
    known = asked
    return (isAnswered) => {
      if (isAnswered) shown = asked
      if (isAnswered || isFollow) return
      known = shown
      writes.value = writes.value.map((sender, place) => (place < shown ? sender : undefined))
    }
  }
}

function silently<Result>(ask: () => Result): Result {
  isRefreshing = true
  try {
    return ask()
  } finally {
    isRefreshing = false
  }
}
