import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { failCalls, openPage, topPage as top } from './browser'
import { goBack, sees, showTab } from './steps'

const path = '/weixin/videru.basic.wygroup/'

async function openStaff(page: Page): Promise<void> {
  await top(page).getByText('万和物业服务有限公司').tap()
  await showTab(page, '负责人员')
}

test('an added property unit stands in the list at once', async () => {
  // High enough for the whole list.
  const page = await openPage('/pages/basic/wygroup/index', { viewport: { width: 390, height: 2400 } })
  await page.getByText('添加使用单位').tap()
  await top(page).getByRole('textbox', { name: '使用单位' }).fill('南湖物业服务有限公司')
  await top(page).getByText('地区').tap()
  await page.getByRole('dialog').getByText('浙江省,杭州市,西湖区').tap()
  await top(page).getByText('提交').tap()
  await top(page).getByText('南湖物业服务有限公司').waitFor()

  await top(page).getByText('筛选').tap()
  await page.getByRole('dialog').getByText('地区').tap()
  await page.getByRole('dialog').getByText('浙江省,杭州市,滨江区').tap()
  await page.getByRole('dialog').getByText('确定').tap()
  await page.getByText('南湖物业服务有限公司').waitFor({ state: 'detached' })
  await expect.poll(() => top(page).getByText('江畔物业管理有限公司').count()).toBe(1)
})

test('the question to delete stays open until the server has done it', async () => {
  const page = await openPage('/pages/basic/wygroup/index')
  await top(page).getByText('江畔物业管理有限公司').tap()
  await failCalls(page, `${path}del`, { code: 0 })
  await top(page).getByText('删除使用单位').tap()
  const confirm = page.getByRole('dialog').getByText('确认')
  await confirm.tap()
  await page.getByText('操作失败').waitFor()
  await confirm.tap()
  await top(page).getByText('添加使用单位').waitFor()
  await top(page).getByText('江畔物业管理有限公司').waitFor({ state: 'detached' })
})

test('a record that could not be loaded is never saved', async () => {
  const page = await openPage('/pages/basic/wygroup/index')
  await top(page).getByText('万和物业服务有限公司').tap()
  await top(page).getByText('翠湖路18号').waitFor()
  await failCalls(page, `${path}find`, { code: 0 })
  await top(page).getByText('编辑使用单位').tap()
  const submit = top(page).getByRole('button', { name: '提交' })
  expect(await submit.isDisabled()).toBe(true)
  await top(page).getByText('点击重试').tap()
  await submit.tap()
  await top(page).getByText('翠湖路18号').waitFor()
})

test('an edited person stays with the property unit, and certificates without a date stay so', async () => {
  const page = await openPage('/pages/basic/wygroup/index')
  await openStaff(page)
  await failCalls(page, `${path}staffInit`, { code: 0 })
  await top(page).getByText('添加安全管理员').tap()
  await top(page).getByRole('textbox', { name: '姓名' }).fill('郑小兰')
  await top(page).getByText('点击重试').tap()
  await top(page).getByText('电梯作业人员证').waitFor()
  await top(page).getByText('提交').tap()
  await top(page).getByText('郑小兰').tap()
  await sees(page, '有效期至:')
  expect(await top(page).getByText('1970').count()).toBe(0)
  await top(page).getByText('编辑人员').tap()
  await top(page).getByRole('textbox', { name: '手机' }).fill('13900000009')
  await top(page).getByText('提交').tap()
  await top(page).getByText('13900000009').waitFor()
  await goBack(page)
  await goBack(page)
  await openStaff(page)
  await top(page).getByText('郑小兰').waitFor()
})
