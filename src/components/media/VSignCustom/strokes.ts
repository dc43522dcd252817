interface Point {
  x: number
  y: number
}

/** One line of the pen. */
export interface Stroke {
  /** Pixels of the screen from the top left corner of the drawing surface */
  coordinates: Point[]
  /** How thick the line is at each point, as a part of the pen's width */
  widths?: number[]
}

const middle = (a: Point, b: Point): Point => ({ x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 })

/** Adds a point where the pen is now. The line gets thinner the faster the pen moves, in pixels a millisecond. */
export function extend({ coordinates, widths }: Required<Stroke>, point: Point, speed: number): void {
  const before = widths[widths.length - 1] ?? 0.8
  const wanted = Math.max(0.45, 1 / (1 + 0.35 * speed))
  coordinates.push(point)
  widths.push(0.75 * before + 0.25 * wanted)
}

/**
 * Draws what the point at `index` adds to the stroke: a curve from the middle of the last two points before it to the
 * middle between it and the one before. So a line has no corners, however far apart its points are.
 */
export function drawPart(surface: CanvasRenderingContext2D, stroke: Stroke, index: number, penWidth: number): void {
  const { coordinates: points } = stroke
  const point = points[index]!
  const last = points[index - 1] ?? point
  const start = index > 1 ? middle(points[index - 2]!, last) : last
  const end = middle(last, point)
  const width = (place: number) => penWidth * (stroke.widths?.[place] ?? 0.8)
  drawCurve(surface, [start, last, end], width(Math.max(index - 1, 0)), width(index))
}

/** Draws the way from the last middle to the last point. */
export function drawEnd(surface: CanvasRenderingContext2D, stroke: Stroke, penWidth: number): void {
  const { coordinates: points } = stroke
  const index = points.length - 1
  const end = points[index]!
  const start = middle(points[index - 1] ?? end, end)
  const width = penWidth * (stroke.widths?.[index] ?? 0.8)
  drawCurve(surface, [start, start, end], width, width)
}

function drawCurve(
  surface: CanvasRenderingContext2D,
  [start, control, end]: [Point, Point, Point],
  startWidth: number,
  endWidth: number,
): void {
  const length = Math.hypot(control.x - start.x, control.y - start.y) + Math.hypot(end.x - control.x, end.y - control.y)
  const steps = Math.ceil(length / 2) || 1
  let from = start
  for (let step = 1; step <= steps; step++) {
    const t = step / steps
    const along = (a: number, b: number, c: number) => (1 - t) ** 2 * a + 2 * t * (1 - t) * b + t ** 2 * c
    const to = { x: along(start.x, control.x, end.x), y: along(start.y, control.y, end.y) }
    surface.lineWidth = startWidth + t * (endWidth - startWidth)
    surface.beginPath()
    surface.moveTo(from.x, from.y)
    // A line without length would not be drawn, and a dot is one.
    surface.lineTo(to.x, to.y + 0.01)
    surface.stroke()
    from = to
  }
}
