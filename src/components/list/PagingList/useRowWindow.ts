import { nextTick, onBeforeUnmount, onMounted, type Ref, shallowRef, watch } from 'vue'

/** What is drawn before the height of any row is known */
const firstRows = { start: 0, end: 20, before: 0, after: 0 }

/** Milliseconds without a move after which a list rests */
const restTime = 150

/** A row that shows less of itself is no longer what the user looks at. */
const leastHeight = 20

/**
 * Chooses the few rows of a long list that are drawn: those in sight and one screen before and after them. They stand in
 * the normal flow between two gaps as high as the rows left out, so a row may have any height and change it at any time.
 * What is in sight keeps its place when rows above it come, go or change their height.
 */
export function useRowWindow(
  list: Readonly<Ref<HTMLElement | null>>,
  rowKeys: () => readonly PropertyKey[],
  /** Hears how many screens are left below the one in sight, never while the list is hidden. */
  onMove: (screensLeft: number) => void,
) {
  const drawn = shallowRef(firstRows)
  const heights = new Map<PropertyKey, number>()
  let usualHeight = 0
  let scroller: HTMLElement
  let mustGoToTop = false
  let isDrawing = false
  let restTimer = 0

  let keys: readonly PropertyKey[] = []
  /** Where each row begins by the heights of those above it, and where the last one ends */
  let tops = [0]
  /** How much higher the rows stand than that. The gap above them makes up for it until the list rests. */
  let lift = 0
  /** The first row in sight, and its place, which it keeps */
  let held: { key: PropertyKey; top: number } | undefined
  /** A heading in sight may grow under the user's hand, and then moves the rows. */
  let isHeadInSight = true

  function update(): void {
    if (!list.value || isDrawing) return
    const screen = scroller.clientHeight
    const isHidden = screen === 0 || list.value.offsetWidth === 0
    if (isHidden) return
    // What stands above the rows scrolls with them.
    if (mustGoToTop) scroller.scrollTop -= Math.max(0, distanceAbove(list.value.parentElement ?? list.value))
    mustGoToTop = false

    measure(list.value)
    // Who is at the top sees what comes there.
    if (scroller.scrollTop <= 0) lift = 0
    else if (held) lift = Math.round(placeOf(held.key) - held.top)

    const above = distanceAbove(list.value) + lift
    const next = choose(above - screen, above + 2 * screen)
    onMove((tops[keys.length]! - above) / screen - 1)
    // Setting the scroll place would stop a list that swings on.
    const shift = restTimer && next.before > Math.abs(lift) ? 0 : lift
    next.before -= lift - shift
    const { start, end, before, after } = drawn.value
    if (shift || next.start !== start || next.end !== end || next.before !== before || next.after !== after) {
      void draw(next, shift)
      return
    }
    isHeadInSight = above <= 0
    const first = keys.find((_, place) => tops[place + 1]! > above + leastHeight)
    held = first === undefined ? undefined : { key: first, top: placeOf(first) - lift }
  }

  /** It is drawn and measured before the user sees anything. */
  async function draw(next: typeof firstRows, shift: number): Promise<void> {
    isDrawing = true
    drawn.value = next
    await nextTick()
    isDrawing = false
    scroller.scrollTop += shift
    lift -= shift
    if (held) held.top += shift
    update()
  }

  /** How much of the element has been scrolled out of sight */
  function distanceAbove(element: HTMLElement): number {
    return scroller.getBoundingClientRect().top - element.getBoundingClientRect().top
  }

  function placeOf(key: PropertyKey): number {
    return tops[keys.indexOf(key)]! + (isHeadInSight ? 0 : list.value!.offsetTop)
  }

  function measure({ children }: HTMLElement): void {
    const { start } = drawn.value
    let isSame = true
    // The first and the last child are the gaps.
    for (let place = 1; place < children.length - 1; place += 1) {
      const { height } = (children[place] as HTMLElement).getBoundingClientRect()
      const key = keys[start + place - 1]
      isSame &&= key === undefined || heights.get(key) === height
      if (key !== undefined) heights.set(key, height)
      usualHeight ||= height
    }
    if (!isSame) addUp()
  }

  function addUp(): void {
    tops = [0]
    for (const key of keys) tops.push(tops[tops.length - 1]! + (heights.get(key) ?? usualHeight))
  }

  /** The rows in sight stay drawn: made anew, they would lose a tap that has begun, an open swipe and the keyboard. */
  function follow(present: readonly PropertyKey[]): void {
    held = held && findStaying(present, keys.indexOf(held.key), held.top)
    if (held) {
      const moved = present.indexOf(held.key) - keys.indexOf(held.key)
      const { start, end } = drawn.value
      drawn.value = { ...drawn.value, start: Math.max(0, start + moved), end: end + moved }
    }
    keys = present
    addUp()
  }
  watch(rowKeys, follow, { immediate: true })

  /** The first row from this one on that the new list has too. A row that has moved by itself has lost both neighbours. */
  function findStaying(present: readonly PropertyKey[], first: number, top: number): typeof held {
    for (let place = first; place < drawn.value.end && place < keys.length; place += 1) {
      const key = keys[place]!
      const now = present.indexOf(key)
      const stays = now >= 0 && (present[now - 1] === keys[place - 1] || present[now + 1] === keys[place + 1])
      if (stays) return { key, top: top + tops[place]! - tops[first]! }
    }
    return undefined
  }

  function choose(from: number, to: number) {
    if (keys.length === 0 || usualHeight === 0) return { ...firstRows }
    let start = 0
    while (start < keys.length && tops[start + 1]! <= from) start += 1
    let end = start
    while (end < keys.length && tops[end]! < to) end += 1
    return { start, end, before: tops[start]!, after: tops[keys.length]! - tops[end]! }
  }

  function scrollToTop(): void {
    mustGoToTop = true
    update()
  }

  function move(): void {
    clearTimeout(restTimer)
    restTimer = window.setTimeout(rest, restTime)
    update()
  }

  function rest(): void {
    restTimer = 0
    update()
  }

  // Older engines: a list is shown, and a row folded, by a tap.
  const updateSoon = () => requestAnimationFrame(update)
  const observer = window.ResizeObserver && new ResizeObserver(update)

  onMounted(() => {
    if (!list.value) return
    scroller = scrollParent(list.value)
    // Not all engines hold what is in sight by themselves, and none does it when that is drawn anew.
    scroller.style.overflowAnchor = 'none'
    scroller.addEventListener('scroll', move, { passive: true })
    observer?.observe(scroller)
    observer?.observe(list.value)
    // What stands above the rows may grow by itself.
    if (list.value.parentElement) observer?.observe(list.value.parentElement)
    if (!observer) addEventListener('click', updateSoon)
    // Measuring would hold up the request for the first rows.
    if (rowKeys().length > 0) update()
  })
  onBeforeUnmount(() => {
    clearTimeout(restTimer)
    scroller.removeEventListener('scroll', move)
    observer?.disconnect()
    removeEventListener('click', updateSoon)
  })

  return { drawn, update, scrollToTop }
}

function scrollParent(element: HTMLElement): HTMLElement {
  let parent = element.parentElement
  while (parent && !/auto|scroll/.test(getComputedStyle(parent).overflowY)) parent = parent.parentElement
  return parent ?? document.documentElement
}
