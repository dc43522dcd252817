/*
 * Drives a scrolling list in a browser and judges it by where its rows stand on the screen, not by
 * its inner state. The tests note the place of a row, scroll or change the list, and measure
 * again. Rows are found by the number at the start of their text, which shifts when rows are added
 * or removed above, so one row is followed under changing numbers. Where pages are loaded, the
 * count of requests is read from the page itself.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { openApp } from './browser'

async function openList(button: string): Promise<Page> {
  const page = await openApp('/kit.html?PagingList')
  await page.getByRole('button', { name: button, exact: true }).tap()
  await row(page, 1).waitFor()
  return page
}

/**
 * The anchor and the dot keep place 2 from also finding rows 12 or 25.
 */
const row = (page: Page, place: number) => page.locator('article', { hasText: new RegExp(`^${place}\\. `) })
const requests = async (page: Page) => Number((await page.getByText('请求').textContent())?.replace(/\D/g, ''))
const scrollBy = (page: Page, distance: number) =>
  page.locator('.paging-list').evaluate(async (list, by) => {
    // Goes in full steps with a frame between them, so the list can draw rows on the way. A
    // distance of 4000 takes 14 steps and so asks for 4200 pixels; 9000 takes exactly 30.
    const step = Math.sign(by) * 300
    for (let left = Math.abs(by); left > 0; left -= 300) {
      list.scrollTop += step
      await new Promise(requestAnimationFrame)
    }
  }, distance)
/**
 * A row that is not visible has no box. NaN keeps it from passing as one at the top edge.
 */
const topOf = async (page: Page, place: number) => Math.round((await row(page, place).boundingBox())?.y ?? Number.NaN)

test('rows scroll without jumping, few are drawn, and what is folded open stays open', async () => {
  const page = await openList('整表 5000 行')
  const start = await topOf(page, 2)
  await row(page, 2).getByText('展开').tap()
  await scrollBy(page, 9000)
  // The row has left the document, so its being folded open must be remembered outside its
  // element.
  expect(await row(page, 2).count()).toBe(0)
  expect(await page.locator('article').count()).toBeLessThan(20)

  await scrollBy(page, -9000)
  await expect.poll(() => topOf(page, 2)).toBe(start)
  expect(await row(page, 2).getByText('收起').count()).toBe(1)
})

test('what is in sight stays when rows above it come, go or change their height, also under a moving finger', async () => {
  const page = await openList('整表 5000 行')
  await scrollBy(page, 4000)
  const place = await topOf(page, 25)
  const stays = (now: number) => expect.poll(async () => Math.abs((await topOf(page, now)) - place)).toBeLessThan(2)

  const drawn = await row(page, 25).elementHandle()
  await page.getByText('前面加 30 行').tap()
  // With 30 rows put in front, row 25 is now number 55.
  await stays(55)
  // A row made anew loses the tap that has begun on it.
  expect(await drawn?.evaluate((row) => row.isConnected)).toBe(true)

  // A list at rest hears of nothing but its size.
  await page.waitForTimeout(300)
  await page.getByText('随行滚动的标题').evaluate((heading) => {
    heading.style.height = '200px'
  })
  await stays(55)
  for (const [change, result] of [
    ['展开', '收起'],
    ['处理', '已处理。'],
  ] as const) {
    // A real tap would first scroll row 53 into view and so move what is being measured. The event
    // alone leaves the list where it is.
    await row(page, 53).getByText(change).dispatchEvent('click')
    await row(page, 53).getByText(result).first().waitFor()
    await stays(55)
  }
  await row(page, 53).getByText('删除').dispatchEvent('click')
  // One row fewer above, so 55 becomes 54.
  await stays(54)

  // Most of the rows above have never been drawn.
  const jumps = await page.locator('.paging-list').evaluate(async (list) => {
    const places = () => new Map([...list.querySelectorAll('h3')].map((row) => [row, row.getBoundingClientRect().top]))
    const found: number[] = []
    // Stops well before the top, where a step of 100 could no longer be made in full.
    while (list.scrollTop > 300) {
      const before = places()
      list.scrollTop -= 100
      await new Promise((shown) => requestAnimationFrame(() => setTimeout(shown)))
      // A row drawn before and after the step must have moved down by exactly 100: from 40 to 140
      // gives 0, from 40 to 152 a jump of 12. Rows drawn only now have nothing to be compared
      // with.
      for (const [row, top] of places()) if (before.has(row)) found.push(Math.abs(top - before.get(row)! - 100))
    }
    return found
  })
  expect(Math.max(...jumps)).toBeLessThan(2)
})

test('a page is loaded before the end is reached; a refresh keeps the place, a reload starts at the top', async () => {
  const page = await openList('分页')
  await expect.poll(() => page.locator('.paging-list').evaluate((list) => list.scrollHeight)).toBeGreaterThan(2000)
  await scrollBy(page, 3000)
  await row(page, 18).waitFor()
  const place = await topOf(page, 18)

  const before = await requests(page)
  await page.clock.install()
  await page.getByText('刷新').tap()
  // Lets timers due within three seconds fire, so the refresh can finish before the place is
  // measured.
  await page.clock.runFor(3000)
  expect(await requests(page)).toBeGreaterThan(before)
  expect(await topOf(page, 18)).toBe(place)

  await page.getByText('分页').tap()
  await row(page, 1).waitFor()
  expect(await page.locator('.paging-list').evaluate((list) => list.scrollTop)).toBe(0)
})

test('a hidden list loads when told, but no further pages by itself', async () => {
  const page = await openApp('/kit.html?PagingList')
  await page.clock.install()
  await page.getByText('隐藏').tap()
  await page.getByText('分页').tap()
  await page.clock.runFor(3000)
  // The one request is the load that was asked for. Three seconds later no further page has
  // followed.
  expect(await requests(page)).toBe(1)

  await page.getByText('隐藏').tap()
  await row(page, 1).waitFor()
})
