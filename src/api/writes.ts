// What a page shows follows what the other pages write.
import { shallowRef, watch } from 'vue'
import { openPages, type Page, tryUsePage } from '@/platform/shell'

const all = shallowRef(0)
const own = new WeakMap<Page, number>()
let isRefreshing = false

const pageInSight = (): Page | undefined => openPages().slice(-1)[0]

/** Called by each write that is sent. What it answers is to be called once the server has taken it. */
export function beginWrite(): () => void {
  const sender = pageInSight()
  return () => {
    if (sender) own.set(sender, (own.get(sender) ?? 0) + 1)
    all.value += 1
  }
}

/** Whether a page asks just now in order to follow. Masks and words would be taken for those of the write. */
export const isFollowing = () => isRefreshing

/**
 * Runs `refresh` when other pages have written something, however much: as soon as the calling page is in sight, and
 * again the next time if it answers false. What the page writes itself is its own affair. Whoever asks for the same by
 * other ways tells so by the function that this one answers, and nothing is asked twice. The calls that `refresh` makes
 * at once are silent.
 */
export function followWrites(refresh: () => unknown): () => void {
  const page = tryUsePage()
  if (!page) return () => {}
  const latest = () => all.value - (own.get(page) ?? 0)
  let known = latest()

  watch(
    () => pageInSight() === page && latest(),
    async (writes) => {
      if (writes === false || writes === known) return
      const before = known
      known = writes
      if ((await silently(refresh)) === false) known = before
    },
    { flush: 'post' },
  )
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
