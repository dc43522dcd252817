/*
 * Drives the info page of an elevator, and the list that leads to it, and checks what stays on
 * screen after answers that come late, refuse or succeed. Each test opens a page of its own. Where
 * a call may still be running, clicks go out as events through `press`; elsewhere real taps are
 * used, which wait until the element can take them.
 */
import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { failCalls, openPage, topPage as top } from './browser'
import { allRead, holdBack, sentBy, showTab } from './steps'

const path = '/weixin/videru.basic.elevator/'
const first = '/pages/basic/elevator/info?id=a70000000000000000000001'

/** Also while a call runs and its indicator takes the taps. */
const press = (button: Locator) => button.dispatchEvent('click')

/** Holds back the answer to the first request for orders until a second one has been answered. */
async function overtake(page: Page, first: () => Promise<void>, second: () => Promise<void>): Promise<void> {
  // The release has to come after the second answer: let go sooner, the older answer would land
  // first and there would be no race to test.
  const letGo = await holdBack(page, `${path}getOrderList`, first)
  await sentBy(page, `${path}getOrderList`, second)
  await letGo()
  // What the late answer has done is drawn by then.
  await page.evaluate('new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn)))')
}

test('orders of another type or filter that come late never land in the list', async () => {
  const page = await openPage(first)
  const dialog = page.getByRole('dialog')
  const orders = top(page).locator('article:visible')
  // Uses `press` throughout, because the second filter is chosen while the answer to the first is
  // still held back.
  async function filterBy(choice: string) {
    await press(top(page).getByText('筛选'))
    await press(dialog.getByText(choice))
    await press(dialog.getByText('确定'))
  }

  await overtake(
    page,
    () => showTab(page, '维保历史'),
    async () => {
      await press(top(page).getByRole('button', { name: '保养工单' }))
      await press(dialog.getByText('维修工单'))
    },
  )
  // Six repair orders are expected. Orders added by the late answer would change this number, and
  // a list replaced by them would fail the check of the texts below.
  await expect.poll(() => orders.count()).toBe(6)
  await allRead(orders, '维修工单:')

  await overtake(
    page,
    () => filterBy('已签'),
    () => filterBy('未签'),
  )
  await expect.poll(() => orders.count()).toBe(1)
  expect(await orders.innerText()).toContain('未签字')
})

test('an inspection without photos is sent and stands in the list', async () => {
  const page = await openPage(first)
  await top(page).getByText('监督检验日期').waitFor()
  await showTab(page, '年检信息')
  await top(page).getByText('添加年检信息').tap()
  await top(page).getByText('翠湖花园').waitFor()
  // Without `exact` the text could also match longer labels that contain it, such as 下次检测日期.
  await top(page).getByText('检测', { exact: true }).tap()
  await top(page).getByRole('switch').tap()
  await top(page).getByText('下次检测日期').waitFor()
  await top(page).getByRole('textbox').fill('门机皮带偏松')
  await top(page).getByText('提交').tap()
  const survey = top(page).locator('article', { hasText: '门机皮带偏松' })
  expect(await survey.innerText()).toMatch(/自行检测\s+\d\d-\d\d\s+合格/)
})

test('an elevator is deleted once the server agrees, and leaves the list', async () => {
  const page = await openPage('/pages/basic/elevator/index')
  // Matches a count that starts with 1 to 9, so a 0 shown before the list has loaded is waited
  // out; 数量：12 gives 12.
  const counted = async () =>
    Number(
      (
        await top(page)
          .getByText(/数量：[1-9]/)
          .innerText()
      ).match(/\d+/)![0],
    )
  const before = await counted()
  await top(page).getByText('正常运行').first().tap()

  await failCalls(page, `${path}del`, { code: 0, msg: '电梯有未完成的工单' })
  const remove = top(page).getByRole('button', { name: '删除电梯' })
  const confirm = page.getByRole('dialog').getByText('确认')
  await remove.tap()
  await confirm.tap()
  await page.getByText('电梯有未完成的工单').waitFor()
  // The first dialog has to be gone before the button is tapped again, or the next confirmation
  // could hit the old one.
  await confirm.waitFor({ state: 'hidden' })

  await remove.tap()
  await confirm.tap()
  await top(page)
    .getByText(`数量：${before - 1}`)
    .waitFor()
})

test('an elevator that is being maintained cannot be deleted', async () => {
  const page = await openPage('/pages/basic/elevator/info?id=a70000000000000000000004')
  // `isDisabled` answers at once without retrying, so the state has to be on screen first.
  await top(page).getByText('正在保养').waitFor()
  expect(await top(page).getByRole('button', { name: '删除电梯' }).isDisabled()).toBe(true)
})
