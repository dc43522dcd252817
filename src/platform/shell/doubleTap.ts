import { pages } from './stack'

/** Milliseconds and pixels between the halves of a double tap. */
const longest = 300
const widest = 30

let last: { tap: PointerEvent; pages: typeof pages.value } | undefined
let isSecond = false

/** Whether the tap that is being handled is the second half of a double tap. */
export function isSecondTap(): boolean {
  return isSecond
}

/** Gloves tap twice. When the first half has opened or closed a page, the second one is not meant for what lies there now. */
export function dropLateTaps(): void {
  addEventListener('click', onTap, true)
}

function onTap(tap: PointerEvent): void {
  isSecond = last !== undefined && isDoubleTap(last.tap, tap)
  const isLate = isSecond && last?.pages !== pages.value
  last = { tap, pages: pages.value }
  if (isLate && !isBackArrow(tap.target)) {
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

/** Two quick taps on the arrow go back by two pages, like two presses of the back key. */
function isBackArrow(target: EventTarget | null): boolean {
  return target instanceof Element && target.closest('.page > .bar') !== null
}
