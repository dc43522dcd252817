/*
 * Exercises the list of elevators: searching and filtering it, opening it with a filter already
 * set, adding to it, and tapping its cards. Some tests open the list directly; the others start on
 * the contacts page, so that listeners, faults or changed answers are in place before the list
 * sends its first request. The order of those preparations matters in each of them.
 */
import { expect, test } from 'vitest'
import { failCalls, openPage, topPage as top } from './browser'
import { atTheElevator } from './onSite'
import { allRead, amendAnswers, button, decide, goBack, openAbove, openSetUp } from './steps'

test('the list is searched by plot and filtered by department', async () => {
  const page = await openPage('/pages/basic/elevator/index')
  const cards = top(page).locator('article')
  await top(page).getByPlaceholder('项目名称').fill('明月')
  await top(page).getByText('搜索').tap()
  await cards.getByText('明月雅苑').first().waitFor()
  await allRead(cards, '明月')

  await top(page).getByText('筛选').tap()
  await page.getByRole('dialog').getByText('负责部门').tap()
  const departments = page.getByRole('dialog', { name: '请选负责部门' })
  await departments.getByRole('searchbox').fill('二部')
  // 维保一部 doesn't contain 二部, so its leaving shows that the search has taken effect before a
  // department is tapped.
  await departments.getByText('维保一部').waitFor({ state: 'detached' })
  await departments.getByText('维保二部').tap()
  await departments.getByText('确定').tap()
  await page.getByRole('dialog', { name: '筛选' }).getByText('确定').tap()
  // Both 明月雅苑 and 明月商务大厦 match the search typed earlier. The department has to narrow that result,
  // not replace it, so just the second plot may remain.
  await cards.getByText('明月雅苑').first().waitFor({ state: 'detached' })
  await allRead(cards, '明月商务大厦')
})

test('a list that its opener sets up loads once, with that filter', async () => {
  const page = await openPage('/pages/user/contact/index')
  await top(page).getByText('王建国').waitFor()
  let requests = 0
  page.on('request', (request) => {
    if (request.url().endsWith('/videru.basic.elevator/getList')) requests += 1
  })
  // `clientgroup.staff` is one key with a dot in its name, not a nested object.
  const staff = { id: 'a30000000000000000000004', name: '赵晓燕' }
  const filter = { plot: null, wygroup: null, 'clientgroup.staff': [staff] }
  const setData = [['filter.data', filter]]
  await openSetUp(page, 'pages/basic/elevator/index', { initializeAfterNavigationEvent: 1 }, { setData })
  const cards = top(page).locator('article')
  await cards.first().waitFor()
  await allRead(cards, '赵晓燕')
  await top(page).getByText('筛选').tap()
  await page.getByRole('dialog').getByText('赵晓燕').waitFor()
  // Read last, after the cards and the dialog have been checked. A list that loaded once without
  // the filter and again with it would give 2.
  expect(requests).toBe(1)
})

test('an elevator added in a hurry stands in the list', async () => {
  const page = await openPage('/pages/basic/elevator/index')
  const dialog = page.getByRole('dialog')
  await top(page).getByText('添加电梯').tap()
  const staff = top(page).getByText('请选择维保人员')
  // Staff can't be picked at first, which is why the department is chosen below before this field
  // is tapped.
  expect(await staff.isEnabled()).toBe(false)

  await top(page).getByText('请选择项目小区').tap()
  await dialog.getByText('文溪商务大厦').tap()
  await top(page).getByPlaceholder('请填写电梯位置').fill('货运通道')
  await top(page).getByText('请选择部门分组').tap()
  await dialog.getByText('维保二部').tap()
  await staff.tap()
  await dialog.getByText('赵晓燕').tap()
  await dialog.getByText('确定').tap()
  await top(page).getByText('提交').tap()
  await top(page).getByText('货运通道').waitFor()
  // `isVisible` doesn't wait, so it is polled until the page has drawn the field.
  await expect.poll(() => top(page).getByText('巡查日期').isVisible()).toBe(true)
})

test.each([
  ['were refused', { code: 0 }],
  ['hang', 'no answer'],
] as const)('a tap asks again for the settings of the company when they %s', async (_, fault) => {
  const page = await openPage('/pages/user/contact/index')
  await top(page).getByText('王建国').waitFor()
  await failCalls(page, '/weixin/staff/findClient', fault)
  // Listening starts before the list is opened and is awaited afterwards; otherwise the request
  // could be over before anybody waits for it.
  const asked = page.waitForRequest(/findClient$/)
  await openAbove(page, '/pages/basic/elevator/index')
  await asked
  await top(page).locator('article').first().tap()
  // Either outcome counts as a reaction to the tap: the info page or a visible dialog.
  await page.locator('[data-page="pages/basic/elevator/info"], [role=dialog]:visible').first().waitFor()
})

test('the list shows what was begun from its popup', async () => {
  const page = await openPage('/pages/user/contact/index', atTheElevator)
  await amendAnswers(page, '/weixin/staff/findClient', () => ({ isQrcode: true }))
  await openAbove(page, '/pages/basic/elevator/index')
  await top(page).locator('article', { hasText: '正常运行' }).first().tap()
  await button(page, '开始保养').tap()
  await decide(page, '确定使用以下信息')
  await decide(page, '是否进行现场认证？', '取消')
  await goBack(page)
  // Nothing here reloads the list after going back, so it has to take up the new state by itself.
  await top(page).locator('article').first().getByText('正在保养').waitFor()
})
