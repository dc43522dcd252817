// What a page shows follows what the other pages write.
import { shallowRef, triggerRef, watch } from 'vue'
import { pause } from '@/platform/pause'
import { openPages, type Page, tryUsePage } from '@/platform/shell'

const all = shallowRef(0)
const own = new WeakMap<Page, number>()
let isRefreshing = false

/** Milliseconds before the tries to follow. What fails after the last one waits until the page is seen again. */
const pauses = [0, 2000, 8000, 30_000]

const pageInSight = (): Page | undefined => openPages().slice(-1)[0]

/**
 * Called by each write that is sent. What it answers is to be called once the server has, or may have, taken it. While
 * that is in doubt, the sender follows too: it doesn't know what to show.
 */
export function beginWrite(): (isInDoubt?: boolean) => void {
  const sender = pageInSight()
  return (isInDoubt) => {
    if (sender && !isInDoubt) own.set(sender, (own.get(sender) ?? 0) + 1)
    all.value += 1
  }
}

/** Called when the page in sight shows another tab: that one may have missed what was written beside it. */
export function followOwnWrites(): void {
  const page = pageInSight()
  if (page && own.delete(page)) triggerRef(all)
}

/** Whether a page asks just now in order to follow. Masks and words would be taken for those of the write. */
export const isFollowing = () => isRefreshing

/**
 * Runs `refresh` when other pages have written something, however much: as soon as the calling page is in sight, and
 * some more times if it answers false. What the page writes itself is its own affair, until it shows another tab.
 * Whoever asks for the same by other ways tells so by the function that this one answers, and nothing is asked twice.
 * The calls that `refresh` makes at once are silent.
 */
export function followWrites(refresh: () => unknown): () => void {
  const page = tryUsePage()
  if (!page) return () => {}
  const latest = () => all.value - (own.get(page) ?? 0)
  let known = latest()

  async function follow(): Promise<void> {
    for (const time of pauses) {
      if (time) await pause(time)
      if (pageInSight() !== page || latest() === known) return
      const before = known
      known = latest()
      if ((await silently(refresh)) !== false) return
      known = before
    }
  }
  watch(() => pageInSight() === page && latest(), follow, { flush: 'post' })
  return () => {
    known = latest()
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
