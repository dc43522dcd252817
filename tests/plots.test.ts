import { expect, test } from 'vitest'
import { failCalls, openPage, topPage as top } from './browser'
import { callServer } from './onSite'
import { button, holdBack, sentBy, showTab, touch } from './steps'

const path = '/weixin/videru.basic.plot/'
const edit = { action: 'edit', actionData: JSON.stringify({ id: 'a60000000000000000000001' }) }
const editForm = `/pages/basic/plot/form?${new URLSearchParams(edit)}` as const

test('a plot is added with the place that was tapped on the map', async () => {
  const page = await openPage('/pages/basic/plot/index')
  const dialog = page.getByRole('dialog')
  await top(page).getByText('排序').tap()
  await dialog.getByText('录入时间 降序').tap()
  await top(page).getByText('添加项目').tap()
  await top(page).getByRole('textbox', { name: '项目名称' }).fill('南湖花园')

  await top(page).getByText('地理位置').tap()
  const picker = page.getByRole('dialog', { name: '选择位置' })
  await picker.getByRole('button', { name: '放大' }).waitFor()
  await picker.getByRole('region', { name: '地图' }).tap()
  const places = page.getByRole('dialog', { name: '请选择' })
  const nearby = places.getByRole('radio').nth(1)
  const address = await nearby.locator('small').innerText()
  await nearby.tap()
  await places.getByText('确认').tap()
  await picker.getByRole('tooltip').getByText(address).waitFor()
  await picker.getByText('确定').tap()
  await top(page).getByText('提交').tap()
  const added = top(page).getByRole('button').filter({ hasText: '南湖花园' })
  expect(await added.innerText()).toContain(address)
})

test('a position that comes after the map was left opens nothing', async () => {
  const page = await openPage('/pages/basic/plot/form?action=add')
  await page.evaluate(`navigator.geolocation.getCurrentPosition = (answer) => {
    window.arrive = () => answer({ coords: { latitude: 30.27, longitude: 120.13, accuracy: 10 } })
  }`)
  await top(page).getByText('地理位置').tap()
  await page.getByText('定位', { exact: true }).tap()
  await page.getByText('定位中').waitFor()
  await page.goBack()
  await page.getByText('定位中').waitFor({ state: 'detached' })
  await page.evaluate('arrive()')
  await page.waitForTimeout(500)
  expect(await page.getByRole('dialog').filter({ visible: true }).count()).toBe(0)
  expect(await top(page).getByText('添加项目').isVisible()).toBe(true)
})

test('an edited plot is sent back whole', async () => {
  const page = await openPage(editForm)
  const loaded = await callServer<object>(page, `${path}find`, JSON.parse(edit.actionData))
  await top(page).getByRole('textbox', { name: '街道地址' }).fill('翠湖路90号')
  expect(await top(page).getByText('使用单位').count()).toBe(0)
  const sent = await sentBy(page, `${path}edit`, () => top(page).getByText('提交').tap())
  expect(sent).toEqual({ ...loaded, address: '翠湖路90号' })
})

test('a form that was left while it was sent is found as it was typed, until the server has taken it', async () => {
  const page = await openPage('/pages/basic/plot/index')
  await top(page).getByText('排序').tap()
  await page.getByRole('dialog').getByText('录入时间 降序').tap()
  const name = top(page).getByRole('textbox', { name: '项目名称' })
  const openForm = () => top(page).getByText('添加项目').tap()
  for (const isTaken of [false, true]) {
    await openForm()
    if (isTaken) expect(await name.inputValue()).toBe('南湖花园')
    else await name.fill('南湖花园')
    if (!isTaken) await failCalls(page, `${path}add`, { code: 0, msg: '请选择使用单位' })
    const letGo = await holdBack(page, `${path}add`, () => top(page).getByText('提交').tap())
    await (isTaken ? touch(page, button(top(page), '取消')) : page.goBack())
    // Nothing of the form lies above the list, nor its loading mark.
    await top(page).getByRole('button').filter({ hasText: '使用单位' }).first().tap()
    await page.goBack()
    await letGo()
    await page.getByText(isTaken ? '操作成功' : '请选择使用单位').waitFor()
  }
  await top(page).getByRole('button').filter({ hasText: '南湖花园' }).waitFor()
  await openForm()
  expect(await name.inputValue()).toBe('')
})

test('the contract tab claims nothing about a plot that could not be loaded, and loads it again', async () => {
  const page = await openPage('/pages/basic/plot/index')
  await top(page).getByText('翠湖花园').waitFor()
  await failCalls(page, `${path}find`, { code: 0 })
  await top(page).getByText('翠湖花园').tap()
  await top(page).getByText('点击重试').waitFor()
  await failCalls(page, `${path}find`, { code: 0 })
  await showTab(page, '合同信息')
  await top(page).getByText('点击重试').filter({ visible: true }).waitFor()
  expect(await top(page).getByText('暂无合同').count()).toBe(0)
  await showTab(page, '电梯信息')
  await showTab(page, '合同信息')
  await top(page).getByText('翠湖花园电梯维护保养合同').waitFor()
})
