import { expect, test } from 'vitest'
import { openApp } from './browser'
import { drawSignature } from './steps'

test('a signature is drawn under the finger and comes out in pixels of the phone', async () => {
  const page = await openApp('/kit.html?SignatureModal', { deviceScaleFactor: 3 })
  await page.getByText('签字', { exact: true }).tap()
  await drawSignature(page)
  // The paper changes its size, the strokes stay where they are.
  await page.setViewportSize({ width: 360, height: 700 })
  await page.getByText('下一步').tap()

  const image = page.getByAltText('签字')
  const inkAt = await image.evaluate(async (element: HTMLImageElement) => {
    await element.decode()
    const canvas = Object.assign(document.createElement('canvas'), { width: element.naturalWidth, height: 2000 })
    const context = canvas.getContext('2d')!
    context.drawImage(element, 0, 0)
    const places = [
      [50, 150],
      [75, 150],
      [100, 150],
      [200, 300],
    ]
    return places.map(([left, top]) => context.getImageData(left! * 3, top! * 3, 1, 1).data[3]! > 0)
  })
  expect(inkAt).toEqual([true, false, true, true])
  expect(await page.locator('p').textContent()).toMatch(/^3 笔/)
})
