/*
 * Reads the generated tag styles back and requires a contrast of at least 4.5 between letters and
 * ground.
 */
import { expect, test } from 'vitest'
import { colorStyles } from './colors'

function luminance(hex: string): number {
  const [red = 0, green = 0, blue = 0] = hex.match(/../g)!.map((digits) => {
    const share = Number.parseInt(digits, 16) / 255
    return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4
  })
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue
}

test('the word on every tag can be read', () => {
  const tags = [...colorStyles().matchAll(/\.tag-(\w+) \{ color: #(\w+); background: #(\w+)/g)]
  const faint = tags.filter(([, , letters, ground]) => (luminance(ground!) + 0.05) / (luminance(letters!) + 0.05) < 4.5)
  // Without this, a pattern that no longer matched the styles would leave both lists empty and the
  // test would still pass.
  expect(tags.map(([, name]) => name)).toEqual(expect.arrayContaining(['red', 'cyan', 'black', 'gray']))
  expect(faint.map(([, name]) => name)).toEqual([])
})
