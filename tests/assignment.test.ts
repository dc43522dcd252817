import { expect, test } from 'vitest'
import { failCalls, openPage, topPage as top } from './browser'
import { openAbove } from './steps'

const path = '/weixin/videru.elevatorassignment/action'

test('a member of staff leads to their plots and the elevators there', async () => {
  const page = await openPage('/pages/elevatorassignment/index')
  await top(page).getByRole('button', { name: '赵晓燕' }).tap()
  await top(page).getByText('赵晓燕人员 负责项目列表').waitFor()

  await top(page).getByRole('button', { name: '筛选' }).tap()
  await page.getByRole('dialog').getByText('项目名称').tap()
  await page.getByRole('dialog', { name: '请选择项目' }).getByText('江畔名苑').tap()
  await page.getByRole('dialog', { name: '筛选' }).getByText('确定').tap()
  const cards = top(page).locator('article')
  await cards.getByText('翠湖花园').waitFor({ state: 'detached' })
  await expect.poll(() => cards.allInnerTexts()).toEqual([expect.stringMatching(/江畔名苑[\s\S]*负责数量:\s*2台/)])

  await cards.tap()
  await top(page).getByText('3幢东梯').waitFor()
  await expect.poll(() => cards.count()).toBe(2)
})

test('the filter opens as the page is filtered, whatever was tried before, and a failure keeps the tree', async () => {
  const page = await openPage('/pages/elevatorassignment/index')
  const filter = page.getByRole('dialog', { name: '筛选' })
  const rows = top(page).getByRole('button', { name: /\d$/ })
  const pick = async (kind: string, name: string) => {
    await filter.getByRole('group', { name: kind }).getByText('请选择').tap()
    await page.getByRole('dialog', { name: '请选择' }).getByText(name).tap()
  }
  await rows.getByText('孙丽').waitFor()
  await top(page).getByRole('button', { name: '筛选' }).tap()
  await pick('部门', '青禾电梯 > 维保一部')
  await filter.getByText('确定').tap()
  await rows.getByText('孙丽').waitFor({ state: 'detached' })
  const tree = async () => (await rows.allInnerTexts()).join().replace(/\s/g, '')
  await expect.poll(tree).toMatch(/^维保一部\d+,李明\d+,陈志强\d+$/)

  await top(page).getByRole('button', { name: '筛选' }).tap()
  await filter.getByText('人员').tap()
  await filter.getByRole('group', { name: '部门' }).waitFor({ state: 'detached' })
  await page.goBack()
  await filter.waitFor({ state: 'detached' })
  await top(page).getByRole('button', { name: '筛选' }).tap()
  await filter.getByText('青禾电梯 > 维保一部').waitFor()

  await filter.getByText('人员').tap()
  await pick('人员', '李明（13800000002）')
  await failCalls(page, path, { code: 0 })
  await filter.getByText('确定').tap()
  await page.getByText('操作失败').waitFor()
  expect(await rows.count()).toBe(3)
})

test('a name with signs of an address arrives whole', async () => {
  const name = '三部 A&teamId=x 100%#1'
  const page = await openPage('/pages/user/contact/index')
  await page.route(`**${path}`, async (route) => {
    const response = await route.fetch()
    const text = await response.text()
    await route.fulfill({ response, body: text.replaceAll('"维保二部"', JSON.stringify(name)) })
  })
  await openAbove(page, '/pages/elevatorassignment/index')
  await top(page).getByText(name).tap()
  await top(page).getByText(`${name}部门 负责项目列表`).waitFor()
  await top(page).getByText('江畔名苑').tap()
  await top(page).getByText('3幢东梯').waitFor()
  await top(page).getByText(`${name}部门 负责项目列表`).waitFor()
})
