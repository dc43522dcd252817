import { watch } from 'vue'
import { entryPage } from '@/config/pages'
import { closePage, closesItself, layers, mayLeave, pages, relaunch, sliding, topPage } from './stack'

/** Browsers keep some 50 entries. Deeper pages share the last one. */
const mostEntries = 40
/** For pages and popups that open without a tap. */
const spareEntries = 2
/** Milliseconds after a tap in which an entry counts as the user's own. Safari allows 10 s. */
const tapTime = 9000
/** Milliseconds after which a move of the history is looked after: the user's own may have overtaken it. */
const moveTime = 500

/**
 * For what lies above all pages. The back key closes it before any page, the latest first, and so does a relaunch.
 * Answers what to call when it has closed.
 */
export function takeBackKey(close: () => void): () => void {
  layers.add(close)
  return () => layers.delete(close)
}

/** What the back key, the browser's back, the edge swipe and the arrow of the title bar do. */
export function pressBack(): void {
  if (!useBackPress()) leaveApp()
}

/** False when nothing is left to close. */
function useBackPress(): boolean {
  // Meant for the page that slides out
  if (closesItself.value) return true
  const closeLayer = [...layers].pop()
  if (closeLayer) closeLayer()
  else if (mayLeave('backbutton')) {
    const page = topPage()
    if (!page || pages.value.length === 1 || page.route === entryPage) return false
    closePage(page, 'backbutton')
  }
  return true
}

// The browser tells of its back key only by moving in its history. So the history holds one entry for each page above
// a first one that stands for the way out, and some to spare, each marked with its number. The pages lead, the history
// follows. With nothing to close it stands at the way out, where the next back key leaves the app by itself: no script
// could end it.
//
// An entry that no tap has led to does harm: the back key of Safari steps over it and over one more, that of Chrome
// over all that the app has made. So they are made soon after a tap only. A page that opens later, after a slow answer,
// lives on the spare ones.

/** The entry that the history stands at, or is on its way to. */
let place = 0
/** The highest entry that there is */
let highest = 0
/** Set while the history is on its way. */
let moving: ReturnType<typeof setTimeout> | undefined
/** Where that began */
let start = 0
/** The app is to be left as soon as the history has come to rest. */
let isLeaving = false
/** The latest tap since the back key, by the clock of `performance` */
let lastTap = Number.NEGATIVE_INFINITY

/** Opens the entry page, whatever was open before a reload. */
export function startShell(): void {
  if (typeof history.state !== 'number') history.replaceState(0, '')
  place = history.state
  highest = place
  addEventListener('popstate', onPopState)
  addEventListener('click', onTap, true)
  watch([pages, isAnythingOpen], follow)
  relaunch({ url: `/${entryPage}` })
}

function onTap({ isTrusted }: MouseEvent): void {
  if (!isTrusted) return
  lastTap = performance.now()
  follow()
}

function onPopState(event: PopStateEvent): void {
  // Links within a page's text make entries of their own.
  if (typeof event.state !== 'number') return
  // With a back key pressed on the way, only the place where the history comes to rest tells how often.
  if (moving && event.state !== place) return
  settle()
  if (event.hasUAVisualTransition) sliding.value = false
}

function settle(): void {
  const hasFailed = Boolean(moving) && history.state === start
  // The entries behind are always there: a slow phone is still on its way, and a second move would close another page.
  if (hasFailed && place < start) {
    moving = setTimeout(settle, moveTime)
    return
  }
  const presses = hasFailed ? 0 : place - history.state
  clearTimeout(moving)
  moving = undefined
  place = history.state
  if (isLeaving) {
    isLeaving = false
    leaveApp()
    return
  }
  // A link within a page's text has taken the place of the entries ahead.
  if (hasFailed) highest = place
  if (presses > 0) lastTap = Number.NEGATIVE_INFINITY
  for (let left = presses; left > 0; left--) {
    if (!useBackPress()) {
      leaveApp()
      return
    }
  }
  follow()
}

/** Whether the back key has anything to do but to leave. */
function isAnythingOpen(): boolean {
  return pages.value.length > 1 || closesItself.value || layers.size > 0 || Boolean(topPage()?.backHandlers.size)
}

/** Brings the history in line with the pages. */
function follow(): void {
  if (moving) return
  const needed = Math.min(pages.value.length + spareEntries, mostEntries)
  const wanted = isAnythingOpen() ? needed : 0
  const isOwn = performance.now() - lastTap < tapTime
  if (isOwn && (highest < needed || place < wanted)) {
    while (place < needed) history.pushState(++place, '')
    highest = place
  }
  const reachable = Math.min(wanted, highest)
  if (place !== reachable) move(reachable)
}

function move(entry: number): void {
  start = place
  history.go(entry - place)
  place = entry
  moving = setTimeout(settle, moveTime)
}

/** A browser goes back to what was before the app. The phone package ends it. */
export const wayOut = {
  leave(): void {
    isLeaving = Boolean(moving) || place > 0
    // Where nothing was before the app, it stays, and the next back key ends it from the first entry.
    if (!isLeaving) history.go(-1)
    else if (!moving) move(0)
  },
}

export function leaveApp(): void {
  wayOut.leave()
}
