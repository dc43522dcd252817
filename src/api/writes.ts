// What a page shows follows what the other pages write.
import { useTabStatus } from 'vant/es/composables/use-tab-status'
import { hasInjectionContext, shallowRef, watch } from 'vue'
import { answers, pause } from '@/platform/pause'
import { openPages, type Page, tryUsePage } from '@/platform/shell'
import { beginWith, callContext, isBegunUnseen } from '@/utils/helpers/callContext'

/** Write by write the page that knows what to show after it: its sender, until that shows another tab. */
const writes = shallowRef<readonly (Page['id'] | undefined)[]>([])

/**
 * Milliseconds before the tries to follow. In a dead spot the last one is repeated. What the server refuses that often
 * waits until the page is seen again.
 */
const pauses = [0, 2000, 8000, 30_000]

const idInSight = (): Page['id'] | undefined => openPages().slice(-1)[0]?.id

/**
 * Called by each write that is sent. What it answers is to be called as it ends. After a failure the sender follows, too:
 * without an answer it doesn't know what to show, and a refusal mostly means that a colleague was faster.
 */
export function beginWrite(): (hasFailed?: boolean) => void {
  // Whoever has left during the first call of a write sees another page by now.
  const sender = isBegunUnseen() ? undefined : idInSight()
  return (hasFailed) => {
    writes.value = [...writes.value, hasFailed ? undefined : sender]
    showsWrite = !hasFailed
  }
}

/** Nobody has touched the phone since a write has succeeded. */
let showsWrite = false
function noteTouch(): void {
  showsWrite = false
}
addEventListener('touchstart', noteTouch, { capture: true, passive: true })
addEventListener('click', noteTouch, true)

/** For a write whose answer was lost, once a look has found it done */
export function noteArrival(): void {
  showsWrite = true
}

/** Whether what is asked now shows a write that has just succeeded: "操作失败" would be taken for that. */
export const isShowingWrite = () => showsWrite

/** Grows with each write: what was asked before may be outdated. */
export const writesSoFar = () => writes.value.length

/**
 * Called when the page in sight may have missed what was written on it: by a popup that many pages share, or before it
 * shows another tab.
 */
export function followOwnWrites(): void {
  const page = idInSight()
  writes.value = writes.value.map((sender) => (sender === page ? undefined : sender))
}

/**
 * Keeps what a page shows up to date: calls `refresh` when another page has written something, once the calling page is
 * in sight, and again after some pauses while it answers false. The calls that `refresh` makes at once are silent. What
 * stands in a tab, or is not shown for another reason, waits until it is.
 *
 * Whoever also asks by other ways, such as a reload, notes it, and nothing is asked twice: `const noteEnd = noteRequest()`
 * as the request goes out, `noteEnd(isAnswered)` when it counts. Without an answer the page follows its own writes, too.
 */
export function followWrites(refresh: () => unknown, isShown = () => true): () => (isAnswered: boolean) => void {
  const page = tryUsePage()
  if (!page) return () => () => {}
  const tab = hasInjectionContext() ? useTabStatus() : null
  const isInSight = () => page.isInSight && tab?.value !== false && isShown()
  /** So many writes lie before the latest request, and before the latest that was answered. */
  let asked = writes.value.length
  let shown = asked
  let isNew = true
  let latest = 0
  const isBehind = () => isInSight() && writes.value.slice(asked).some((sender) => sender !== page.id)

  async function follow(): Promise<void> {
    // What is written between two tries begins them anew.
    const own = isBehind() && ++latest
    for (let tries = 0; tries < pauses.length; tries++) {
      if (tries > 0) await pause(pauses[tries]!)
      if (own !== latest || !isBehind()) return
      const before = { asked, answers }
      asked = writes.value.length
      if ((await beginWith({ isFollowing: true }, refresh)) !== false || own !== latest) return
      asked = before.asked
      if (answers === before.answers) tries = Math.min(tries, pauses.length - 2)
    }
  }
  watch([writes, isInSight], follow, { flush: 'post' })
  return () => {
    const { isFollowing } = callContext()
    const own = writes.value.length
    // What opens to show a write is behind until it has loaded.
    if (isNew && showsWrite) shown = Math.min(shown, own - 1)
    isNew = false
    asked = own
    return (isAnswered) => {
      if (isAnswered) shown = own
      if (isAnswered || isFollowing) return
      asked = shown
      writes.value = writes.value.map((sender, place) => (place < shown ? sender : undefined))
    }
  }
}
