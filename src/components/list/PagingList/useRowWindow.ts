import { onBeforeUnmount, onMounted, type Ref, shallowRef } from 'vue'

/** What is drawn before the height of any row is known */
const firstRows = { start: 0, end: 20, before: 0, after: 0 }

/**
 * Chooses the few rows of a long list that are drawn: those in sight and one screen before and after them. They stand in
 * the normal flow between two gaps as high as the rows left out, so a row may have any height and change it at any time.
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

  function update(): void {
    if (!list.value) return
    const screen = scroller.clientHeight
    const isHidden = screen === 0 || list.value.offsetWidth === 0
    if (isHidden) return
    // What stands above the rows scrolls with them.
    if (mustGoToTop) scroller.scrollTop -= Math.max(0, distanceAbove(list.value.parentElement ?? list.value))
    mustGoToTop = false

    measure(list.value)
    const above = distanceAbove(list.value)
    const { height, ...next } = choose(above - screen, above + 2 * screen)
    const { start, end, before, after } = drawn.value
    if (next.start !== start || next.end !== end || next.before !== before || next.after !== after) drawn.value = next
    onMove((height - above) / screen - 1)
  }

  /** How much of the element has been scrolled out of sight */
  function distanceAbove(element: HTMLElement): number {
    return scroller.getBoundingClientRect().top - element.getBoundingClientRect().top
  }

  function measure({ children }: HTMLElement): void {
    const keys = rowKeys()
    const { start } = drawn.value
    // The first and the last child are the gaps.
    for (let place = 1; place < children.length - 1; place += 1) {
      const { height } = (children[place] as HTMLElement).getBoundingClientRect()
      const key = keys[start + place - 1]
      if (key !== undefined) heights.set(key, height)
      usualHeight ||= height
    }
  }

  function choose(from: number, to: number) {
    const keys = rowKeys()
    if (keys.length === 0 || usualHeight === 0) return { ...firstRows, height: 0 }
    let start = 0
    let end = 0
    let before = 0
    let shown = 0
    let height = 0
    for (const key of keys) {
      const own = heights.get(key) ?? usualHeight
      if (height + own <= from) {
        start += 1
        end += 1
        before += own
      } else if (height < to) {
        end += 1
        shown += own
      }
      height += own
    }
    return { start, end, before, after: height - before - shown, height }
  }

  function scrollToTop(): void {
    mustGoToTop = true
    update()
  }

  const updateSoon = () => requestAnimationFrame(update)
  const observer = window.ResizeObserver && new ResizeObserver(updateSoon)

  onMounted(() => {
    if (!list.value) return
    scroller = scrollParent(list.value)
    scroller.addEventListener('scroll', update, { passive: true })
    observer?.observe(scroller)
    observer?.observe(list.value)
    // Older engines: a list is shown, and a row folded, by a tap.
    if (!observer) addEventListener('click', updateSoon)
    // Measuring would hold up the request for the first rows.
    if (rowKeys().length > 0) update()
  })
  onBeforeUnmount(() => {
    scroller.removeEventListener('scroll', update)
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
