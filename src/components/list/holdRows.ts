import { nextTick, type Ref, watch } from 'vue'

/** Keeps the rows of a plain list in their places while others come or go above them, which not all engines do. */
export function holdRows(list: Readonly<Ref<HTMLElement | null>>, rows: () => unknown): void {
  const placeOf = (element: Element) => element.getBoundingClientRect().top

  watch(rows, async () => {
    const box = list.value
    // Who is at the top sees what comes there.
    if (!box?.scrollTop) return
    box.style.overflowAnchor = 'none'
    const row = [...box.querySelectorAll('li')].find((row) => placeOf(row) >= placeOf(box))
    const before = row ? placeOf(row) : 0
    await nextTick()
    if (row?.isConnected) box.scrollTop += placeOf(row) - before
  })
}
