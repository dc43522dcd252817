import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { openApp } from './browser'

type Drag = (page: Page, y: number, from: number, to: number) => Promise<void>

const drags: Record<string, Drag> = {
  async finger(page, y, from, to) {
    const screen = await page.context().newCDPSession(page)
    await screen.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: from, y }] })
    await screen.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: [{ x: to, y }] })
    await screen.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  },
  async mouse(page, y, from, to) {
    await page.mouse.move(from, y)
    await page.mouse.down()
    await page.mouse.move(to, y)
    await page.mouse.up()
  },
}

test.each(Object.entries(drags))('a %s opens one row at a time, and no swipe or action taps it', async (_, drag) => {
  const page = await openApp('/kit.html?SwipeRow')
  const rows = page.locator('.van-swipe-cell__wrapper')
  const swipe = async (row: number, length: number) =>
    drag(page, (await rows.nth(row).boundingBox())!.y + 20, 150, 150 + length)
  const opened = () => rows.evaluateAll((all) => all.map(({ style }) => style.transform.includes('-160px')))

  await swipe(0, -74)
  expect(await opened()).toEqual([false, false])
  await swipe(0, -75)
  expect(await opened()).toEqual([true, false])
  await swipe(1, -100)
  expect(await opened()).toEqual([false, true])
  await swipe(1, 30)
  expect(await opened()).toEqual([false, false])

  await swipe(1, -100)
  await rows.nth(1).getByText('删除').click()
  expect(await opened()).toEqual([false, false])
  await page.getByText('恒达物业').tap()
  await expect.poll(() => page.locator('output').textContent()).toBe('删除安居物业,打开恒达物业')
})
