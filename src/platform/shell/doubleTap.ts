/** Milliseconds and pixels between the halves of a double tap. */
const longest = 250
const widest = 30

let last: { tap: PointerEvent; layer: Element | null } | undefined

/**
 * Gloves tap twice. When the first half has opened or closed a page or a popup, the second one is not meant for what
 * lies there now.
 */
export function dropLateTaps(): void {
  addEventListener('click', onTap, true)
}

function onTap(tap: PointerEvent): void {
  const target = tap.target as Element
  const layer = target.closest('.van-popup, .van-overlay, .page')
  const isLate = last && last.layer !== layer && isDoubleTap(last.tap, tap)
  last = { tap, layer }
  // Two quick taps on the arrow go back by two pages, like two presses of the back key.
  if (isLate && !target.closest('.page > .bar')) {
    tap.stopPropagation()
    tap.preventDefault()
  }
}

function isDoubleTap(first: PointerEvent, second: PointerEvent): boolean {
  // Clicks of a mouse are counted, those of a key have no count at all.
  if (second.pointerType === 'mouse' || second.detail === 0) return second.detail > 1
  // Phones count each tap as a first one, so time and place have to tell.
  const distance = Math.hypot(second.clientX - first.clientX, second.clientY - first.clientY)
  return second.timeStamp - first.timeStamp < longest && distance < widest
}
