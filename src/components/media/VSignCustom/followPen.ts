export interface PenPoint {
  x: number
  y: number
  /** Milliseconds */
  time: number
}

interface Pen {
  down(point: PenPoint): void
  move(point: PenPoint): void
  up(): void
}

/** Tells how a finger, a pen or the mouse moves over the surface. While one draws, others are ignored. */
export function followPen(surface: HTMLElement, pen: Pen): void {
  let active: number | undefined
  let corner = { left: 0, top: 0 }

  const pointOf = ({ clientX, clientY }: { clientX: number; clientY: number }, time: number): PenPoint => ({
    x: clientX - corner.left,
    y: clientY - corner.top,
    time,
  })

  function begin(id: number, place: { clientX: number; clientY: number }, time: number): void {
    active = id
    corner = surface.getBoundingClientRect()
    pen.down(pointOf(place, time))
  }

  function end(): void {
    active = undefined
    pen.up()
  }

  if ('PointerEvent' in window) {
    surface.addEventListener('pointerdown', (event) => {
      if (active !== undefined || event.button !== 0) return
      surface.setPointerCapture(event.pointerId)
      begin(event.pointerId, event, event.timeStamp)
    })
    surface.addEventListener('pointermove', (event) => {
      if (event.pointerId !== active) return
      // The engine reports once a picture, fast fingers need all that lies between.
      const between = event.getCoalescedEvents?.() ?? []
      for (const part of between.length > 0 ? between : [event]) pen.move(pointOf(part, part.timeStamp))
    })
    for (const name of ['pointerup', 'pointercancel'] as const)
      surface.addEventListener(name, (event) => event.pointerId === active && end())
    return
  }

  const activeTouch = ({ changedTouches }: TouchEvent) =>
    Array.from(changedTouches).find(({ identifier }) => identifier === active)
  surface.addEventListener('touchstart', (event) => {
    event.preventDefault()
    const [touch] = Array.from(event.changedTouches)
    if (active === undefined && touch) begin(touch.identifier, touch, event.timeStamp)
  })
  surface.addEventListener('touchmove', (event) => {
    const touch = activeTouch(event)
    if (touch) pen.move(pointOf(touch, event.timeStamp))
  })
  for (const name of ['touchend', 'touchcancel'] as const)
    surface.addEventListener(name, (event) => activeTouch(event) && end())
}
