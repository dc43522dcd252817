// Engines have no event of their own for this: an element under a resting finger gets a "longpress". Whoever acts on it
// calls preventDefault, and no tap follows.

const holdTime = 500
/** How far, in pixels, a finger may slip while it holds */
const slack = 12

let timer: ReturnType<typeof setTimeout> | undefined
let start = { x: 0, y: 0 }
let isUsed = false

document.addEventListener('touchstart', begin, { capture: true, passive: true })
document.addEventListener('touchmove', follow, { capture: true, passive: true })
document.addEventListener('touchend', end, { capture: true, passive: false })
document.addEventListener('touchcancel', stop, { capture: true, passive: true })

function begin({ touches, target }: TouchEvent): void {
  stop()
  isUsed = false
  const [finger] = touches
  if (touches.length !== 1 || !finger) return
  start = { x: finger.clientX, y: finger.clientY }
  timer = setTimeout(() => {
    isUsed = target?.dispatchEvent(new Event('longpress', { bubbles: true, cancelable: true })) === false
  }, holdTime)
}

function follow({ touches: [finger] }: TouchEvent): void {
  if (finger && Math.hypot(finger.clientX - start.x, finger.clientY - start.y) > slack) stop()
}

function end(event: TouchEvent): void {
  stop()
  if (isUsed && event.cancelable) event.preventDefault()
}

function stop(): void {
  clearTimeout(timer)
}
