import { beforeEach, expect, test, vi } from 'vitest'
import './longPress'

function touch(type: string, x = 0): Event {
  const event = Object.assign(new Event(type, { bubbles: true, cancelable: true }), {
    touches: type === 'touchend' ? [] : [{ clientX: x, clientY: 0 }],
  })
  document.body.dispatchEvent(event)
  return event
}

beforeEach(() => {
  vi.useFakeTimers()
})

test.each([
  { finger: 'rests', time: 600, slip: 5, isPress: true },
  { finger: 'taps', time: 200, slip: 0, isPress: false },
  { finger: 'scrolls', time: 600, slip: 40, isPress: false },
])('a finger that $finger: long press $isPress, and then no tap', ({ time, slip, isPress }) => {
  const onPress = vi.fn((event: Event) => event.preventDefault())
  document.body.addEventListener('longpress', onPress, { once: true })
  touch('touchstart')
  touch('touchmove', slip)
  vi.advanceTimersByTime(time)
  expect(touch('touchend').defaultPrevented).toBe(isPress)
  vi.advanceTimersByTime(1000)
  expect(onPress).toHaveBeenCalledTimes(isPress ? 1 : 0)
  document.body.removeEventListener('longpress', onPress)
})
