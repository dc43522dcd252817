export type Matrix = [number, number, number, number, number, number]

/** Changes the size and place of a picture as little as is needed for it to fill the square window. */
export function keepCovered(
  [scale, , , , x, y]: Matrix,
  { naturalWidth, naturalHeight }: { naturalWidth: number; naturalHeight: number },
  window: number,
): Matrix {
  const size = Math.max(scale, window / Math.min(naturalWidth, naturalHeight))
  // The picture is moved from where it would lie unscaled, and grows from its middle.
  const place = (offset: number, length: number) => {
    const centred = (window - length) / 2
    const room = (length * size - window) / 2
    return Math.min(Math.max(offset, centred - room), centred + room)
  }
  return [size, 0, 0, size, place(x, naturalWidth), place(y, naturalHeight)]
}
