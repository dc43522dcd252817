import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { failCalls, openPage, topPage as top } from './browser'
import { button, goBack, sentBy } from './steps'

const path = '/weixin/videru.team/'

async function pick(page: Page, row: string, choice: string): Promise<void> {
  await top(page).getByText(row).tap()
  await page.getByRole('dialog').getByText(choice, { exact: true }).tap()
  await page.getByRole('dialog').waitFor({ state: 'hidden' })
}

const press = (page: Page, name: string) => button(top(page), name).tap()

test('among hundreds somebody is found by letter or number, and called from their own page', async () => {
  // Another page, until the server has its answer ready.
  const page = await openPage('/pages/user/contact/form?action=add')
  const data = Array.from({ length: 780 }, (_, index) => {
    const letter = String.fromCharCode(65 + Math.floor(index / 30))
    return { id: String(index), name: `${letter}${index % 30}`, mobile: `1390000${1000 + index}`, PY: { str: letter } }
  })
  await page.route(`**${path}getContactList`, (route) => route.fulfill({ json: { code: 1, data } }))
  await page.route(`**${path}getContactInfo`, (route) => {
    const staff = data[Number(route.request().postDataJSON().id)]
    return route.fulfill({ json: { code: 1, data: { staff } } })
  })
  await page.evaluate(`(async () => {
    const { open } = await import('/src/platform/shell/index.ts')
    HTMLAnchorElement.prototype.click = function () { window.called = this.href }
    open({ url: '/pages/user/contact/index' })
  })()`)
  const person = (name: string) => top(page).getByText(name, { exact: true })

  await top(page).getByRole('navigation').getByText('X', { exact: true }).tap()
  await person('X0').tap()
  await button(top(page), '13900001690').tap()
  expect(await page.evaluate('window.called')).toBe('tel:13900001690')
  await goBack(page)
  await person('X0').waitFor()
  expect(await top(page).getByRole('listitem').count()).toBeLessThan(60)

  // No letter is as high as a finger: it comes down anywhere on the bar's width, and slides to the right one.
  const bar = (await top(page).getByRole('navigation').boundingBox())!
  expect(bar.width).toBeGreaterThanOrEqual(44)
  const finger = await page.context().newCDPSession(page)
  const atLetter = (place: number) => [{ x: bar.x + 2, y: bar.y + (bar.height * (place + 0.5)) / 27 }]
  await finger.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: atLetter(3) })
  await person('D0').waitFor()
  await finger.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: atLetter(12) })
  await person('M0').waitFor()
  await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })

  await top(page).getByRole('searchbox').fill('00001031')
  await person('B1').waitFor()
  await expect.poll(() => top(page).getByRole('listitem').count()).toBe(1)
})

test('an added person is edited, keeps what was never set, and is deleted', async () => {
  const page = await openPage('/pages/user/contact/index')
  await top(page).getByRole('button', { name: '添加员工' }).tap()
  await top(page).getByRole('textbox', { name: '姓名' }).fill('郑小兰')
  await top(page).getByText('更多联系方式').tap()
  await top(page).getByRole('textbox', { name: '联系方式1' }).fill('0571-86000009')
  await top(page).getByRole('textbox', { name: '手机' }).fill('13800000009')
  await pick(page, '所在职位', '维保工')
  await press(page, '确定')
  await page.getByText('请选择所在部门').waitFor()
  await pick(page, '所在部门', '维保二部')
  await press(page, '确定')

  await top(page).getByText('郑小兰').tap()
  await top(page).getByText('青禾电梯>维保二部').waitFor()
  await top(page).getByText('0571-86000009').waitFor()
  await top(page).getByText('未知入职时间').waitFor()
  await press(page, '编辑')
  await top(page).getByRole('textbox', { name: '手机' }).fill('13800000010')
  await press(page, '确定')
  await top(page).getByText('13800000010').waitFor()

  await press(page, '编辑')
  await top(page).getByRole('textbox', { name: '手机' }).waitFor()
  expect(await top(page).getByText('1970').count()).toBe(0)
  await goBack(page)
  await top(page).getByText('删除').tap()
  await page.getByRole('dialog').getByText('确认').tap()
  await top(page).getByRole('searchbox').waitFor()
  await top(page).getByText('郑小兰').waitFor({ state: 'detached' })
})

test('days go back as text, and as the empty text where there is none', async () => {
  const page = await openPage('/pages/user/contact/index')
  const days = { joinDay: Date.parse('2021-06-01T12:00:00+08:00') / 1000, endLaborDay: 0, endSafeDay: null }
  const staff = { id: '2', name: '李明', ...days, card: [{ endTime: days.joinDay }, { endTime: 0 }, { code: 'T33' }] }
  const json = { code: 1, data: { isManager: true, staff } }
  await page.route(`**${path}getContactInfo`, (route) => route.fulfill({ json }))
  await top(page).getByText('李明').first().tap()
  await press(page, '编辑')
  await top(page).getByText('有效期至').first().waitFor()
  expect(await sentBy(page, `${path}editContact`, () => press(page, '确定'))).toMatchObject({
    joinDay: '2021-06-01',
    endLaborDay: '',
    endSafeDay: '',
    card: [{ endTime: '2021-06-01' }, { endTime: '' }, { endTime: '' }],
  })
})

test('a person that could not be loaded is neither saved nor added anew', async () => {
  const page = await openPage('/pages/user/contact/index')
  const writes: string[] = []
  page.on('request', (request) => /(add|edit)Contact$/.test(request.url()) && writes.push(request.url()))
  await top(page).getByText('李明').tap()
  await top(page).getByText('2021-06-01').waitFor()
  await failCalls(page, `${path}getContactInfo`, { code: 0 })
  await press(page, '编辑')
  await top(page).getByText('加载失败').waitFor()
  await press(page, '确定')
  await top(page).getByRole('textbox', { name: '姓名' }).waitFor()
  expect(writes).toEqual([])
})
