import type { Stroke } from '../VSignCustom/strokes'

/** Where the strokes of the last kept signature lie, for `getPersistedState`. */
export const SignatureModalPersistedKey = 'components/signatureModal'

export interface SignatureModalPersistedState {
  lineData?: Stroke[]
  /** Id of the staff member who drew them, written by owners that reuse strokes per person */
  staff?: string
}

export interface SignatureResult {
  imageDataURL: string
  lineData: Stroke[]
  /** The box around the strokes in pixels of the image */
  area: { pos: { x: number; y: number }; size: { width: number; height: number } }
}

export function areaOf(lineData: Stroke[], pixelRatio: number): SignatureResult['area'] {
  const points = lineData.flatMap(({ coordinates }) => coordinates)
  const [left, width] = extent(points.map(({ x }) => x))
  const [top, height] = extent(points.map(({ y }) => y))
  return {
    pos: { x: left * pixelRatio, y: top * pixelRatio },
    size: { width: width * pixelRatio, height: height * pixelRatio },
  }
}

/** Where the values start and how far they reach. What lies outside of the paper doesn't count. */
function extent(values: number[]): [start: number, length: number] {
  const sorted = values.sort((a, b) => a - b)
  const start = Math.max(sorted[0] ?? 0, 0)
  return [start, Math.max(sorted[sorted.length - 1] ?? 0, 0) - start]
}
