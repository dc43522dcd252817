import { expect, test } from 'vitest'
import { orientationOf } from './exif'

/** The head of a JPEG from a camera: a segment of the file format, then the table in the given byte order. */
function headOf(orientation: number, isLittle: boolean): ArrayBuffer {
  const head = new DataView(new ArrayBuffer(80))
  const write = (at: number, ...words: number[]) =>
    words.forEach((word, place) => void head.setUint16(at + 2 * place, word))
  write(0, 0xffd8, 0xffe0, 16)
  write(20, 0xffe1, 50, 0x4578, 0x6966, 0, isLittle ? 0x4949 : 0x4d4d)
  head.setUint32(34, 8, isLittle)
  head.setUint16(38, 2, isLittle)
  head.setUint16(40, 0x010f, isLittle)
  head.setUint16(52, 0x0112, isLittle)
  head.setUint16(60, orientation, isLittle)
  return head.buffer
}

test.each([
  ['a photo held upright, by a little-endian camera', headOf(6, true), 6],
  ['one held upside down, by a big-endian camera', headOf(3, false), 3],
  ['a head that is cut off', headOf(6, true).slice(0, 45), 1],
  ['another kind of picture', new TextEncoder().encode('\x89PNG\r\n\x1a\n').buffer, 1],
  ['nothing', new ArrayBuffer(0), 1],
])('%s', async (_name, content, orientation) => {
  expect(await orientationOf(new Blob([content]))).toBe(orientation)
})
