import { expect, test } from 'vitest'
import { keepCovered, type Matrix } from './keepCovered'

/** A picture of 400 × 200 behind a window of 100: unscaled its middle lies in the middle of the window at -150, -50. */
const picture = { naturalWidth: 400, naturalHeight: 200 }

test.each<[string, Matrix, Matrix]>([
  ['in the middle', [1, 0, 0, 1, -150, -50], [1, 0, 0, 1, -150, -50]],
  ['up to its edge', [1, 0, 0, 1, 0, 0], [1, 0, 0, 1, 0, 0]],
  ['past its left and lower edge', [1, 0, 0, 1, 30, -130], [1, 0, 0, 1, 0, -100]],
  ['past its right edge, enlarged', [2, 0, 0, 2, -600, -50], [2, 0, 0, 2, -500, -50]],
  ['smaller than the window', [0.2, 0, 0, 0.2, -150, -80], [0.5, 0, 0, 0.5, -150, -50]],
])('a picture fills the window: %s', (_, wanted, allowed) => {
  expect(keepCovered(wanted, picture, 100)).toEqual(allowed)
})
