import { now, timeText } from '@server/clock'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { failCalls, openPage, topPage } from './browser'
import { answer, dialog, goBack, holdBack, isAt, openFromMenu, sees, sentBy, tap } from './steps'

const path = '/weixin/videru.statistics.reports/'
const tableRows = (app: Page) => topPage(app).locator('button.cells')
const cards = (app: Page) => topPage(app).locator('article')
const chart = (app: Page, label: RegExp) => topPage(app).getByRole('img', { name: label })
const filter = (app: Page) => dialog(app, '筛选')

test('a manager goes from the month down to single orders, and reads the charts on the way', async () => {
  // The report of a month that has only just begun may not exist yet.
  const month = timeText(now() - 45 * 86400).slice(0, 7)
  const app = await openPage('/pages/index/index/pages/videruEntry')
  await app.clock.setSystemTime(`${month}-15T12:00:00+08:00`)
  await tap(app, '月度报表')
  const bar = topPage(app).getByText(`${month.replace('-', '年')}月`)
  await bar.tap()
  const yearBefore = app.getByRole('dialog').getByText(`${Number(month.slice(0, 4)) - 1}年`, { exact: true })
  await yearBefore.tap()
  await bar.waitFor({ state: 'detached' })
  await app.getByRole('dialog').getByText('取消').tap()
  // A month that was only looked at has not been loaded.
  await bar.tap()
  await yearBefore.tap()
  await failCalls(app, `${path}main_init`, 'cut connection')
  await app.getByRole('dialog').getByText('确定').tap()
  await sees(app, '点击重试')
  expect(await topPage(app).getByText('保养报表').count()).toBe(0)
  await topPage(app).getByRole('button', { name: '清除时间' }).tap()
  await bar.waitFor()
  await tap(app, '保养报表')
  await sees(app, /分钟\d\d秒/)
  const orderCount = await topPage(app).locator('p', { hasText: '本月保养工单数' }).locator('b').innerText()

  await tap(app, '员工保养工作统计')
  await sees(app, `${orderCount} 本月保养工单数`)
  const orders = await sentBy(app, '/orderlist_component', () => tap(app, '李明'))
  expect(orders).toMatchObject({ isStaff: '1', month, _type: 'maintain', _sort: 'inTime desc', _page: 1, _limit: 15 })
  await cards(app).first().tap()
  await isAt(app, 'pages/order/info/view')
  for (const page of ['orderlist', 'staff', 'index']) {
    await goBack(app)
    await isAt(app, `pages/statistics/reports/maintain/${page}`)
  }

  await tap(app, '保养工单耗时统计')
  await chart(app, /^0~0.5小时 工单 [1-9]/).waitFor()
  await tap(app, '排序')
  const sorted = await sentBy(app, '/maintain_difftime_component', () => answer(app, '排序', '工单耗时 升序'))
  expect(sorted._sort).toBe('diffTime asc')
  await sees(app, '按 工单耗时 升序')
  await tap(app, '筛选')
  const unfilled = await sentBy(app, '/maintain_difftime_component', () => answer(app, '筛选', '确定'))
  expect(unfilled).toMatchObject({ plot: null, info: { position: null }, _type: 'list', _sort: 'diffTime asc' })
  await tap(app, '筛选')
  await filter(app).getByRole('textbox').fill('99幢')
  await answer(app, '筛选', '确定')
  await sees(app, '暂无数据')
  await chart(app, /^0~0.5小时，0.5~1小时，1~3小时，3小时以上$/).waitFor()
  await goBack(app)

  await tap(app, '保养质监评分')
  await chart(app, /80分以上 数量\(单\) [1-9]/).waitFor()
  await tap(app, '历史汇总')
  const history = chart(app, new RegExp(`${month} 好 \\d+ 中 \\d+ 差`))
  await history.waitFor()
  // Sorted rows have the same history: it stays, even when it can't be loaded again.
  await app.route(`**${path}maintain_inspect_component`, (route) =>
    route.request().postData()?.includes('"chart"') ? route.abort() : route.fallback(),
  )
  await tap(app, '排序')
  await answer(app, '排序', '质监评分 升序')
  await app.getByText('操作失败').waitFor()
  expect(await history.count()).toBe(1)
  await goBack(app)
  await isAt(app, 'pages/statistics/reports/maintain/index')
  await goBack(app)

  await tap(app, '维修报表')
  await failCalls(app, `${path}repair_over_component`, { status: 502 })
  await tap(app, '电梯报修统计')
  await tap(app, '点击重试')
  const reported = await sentBy(app, '/orderlist_component', () => tableRows(app).first().tap())
  expect(reported).toMatchObject({ isStaff: '0', _type: 'repair' })
  await cards(app).first().tap()
  await isAt(app, 'pages/repair/report/info')
})

test('the faults lead through every level to their orders, with names of any characters', async () => {
  const app = await openFromMenu('电梯故障统计')
  const allTime = await sentBy(app, '/getFaultInfo', () => tap(app, '故障率统计'))
  expect(allTime).toEqual({ type: 'rate', time: null })
  await sees(app, /^1\. /)
  await tap(app, '点此选择时间')
  const ofMonth = await sentBy(app, '/getFaultInfo', () =>
    app.getByRole('dialog').getByRole('button', { name: '确定' }).tap(),
  )
  expect(ofMonth.time).toMatch(/^\d{4}-\d\d$/)
  await topPage(app).getByRole('button', { name: '清除时间' }).tap()
  await sees(app, '点此选择时间')

  const name = 'A&B #1 100% "门"'
  await app.route(
    '**/getFaultsList',
    async (route) => {
      const json = await (await route.fetch()).json()
      json.data.list[0].name.name = name
      await route.fulfill({ json })
    },
    { times: 1 },
  )
  await tap(app, '查看全部')
  let total = ''
  for (const level of ['faultList', 'wygroupList', 'plotList', 'elevatorList']) {
    await isAt(app, `pages/statistics/fault/${level}`)
    if (level !== 'faultList') await sees(app, `当前位置:故障率统计> ${name}> `)
    total = await tableRows(app).first().locator('span').nth(1).innerText()
    await tableRows(app).first().tap()
  }
  await sees(app, '维修工单列表')
  await expect.poll(() => cards(app).count()).toBe(Number(total))

  await tap(app, '筛选')
  await answer(app, '筛选', '正在维修')
  const sent = await sentBy(app, '/getOrderList', () => answer(app, '筛选', '确定'))
  expect(sent).toMatchObject({
    faultType: 'rate',
    type: 'elevator',
    isOrderStatus: '0',
    _staff: null,
    'time-min': null,
  })
  await sees(app, '暂无数据')
})

test('an overdue date lists its elevators, sorted and filtered', async () => {
  const app = await openFromMenu('日期统计')
  const tile = topPage(app)
    .getByRole('region', { name: '超期预警' })
    .getByRole('button', { name: /^[1-9]\d* 限速器校验/ })
  const count = Number.parseInt(await tile.innerText(), 10)
  const first = await sentBy(app, '.remind/getList', () => tile.tap())
  expect(first).toEqual({ _page: 1, _limit: 15, _type: 'speedLimiterOver', _sort: 'inTime desc' })
  await sees(app, '限速器校验 - 超期预警')
  await expect.poll(() => cards(app).count()).toBe(count)

  await tap(app, '排序')
  await answer(app, '排序', '下次校验 正序')
  await tap(app, '筛选')
  const filtered = await sentBy(app, '.remind/getList', () => answer(app, '筛选', '确定'))
  expect(filtered._sort).toBe('info.speedLimiter asc')
  expect(filtered.elevator).toEqual({ wygroup: null, plot: null, info: { type: { id: [] }, position: null } })
})

test('the map tells who stands where, and shows nothing of a filter that no longer holds', async () => {
  const path = '/weixin/videru.location/getList'
  const app = await openFromMenu('位置汇总')
  const map = topPage(app).getByRole('region', { name: '地图' })
  const pins = map.locator('.leaflet-marker-icon')
  await map.locator('canvas.leaflet-tile-loaded').first().waitFor()

  // The company stands in the middle, its picture just above it.
  const { width, height } = (await map.boundingBox())!
  await expect
    .poll(async () => {
      await map.tap({ position: { x: width / 2, y: height / 2 - 10 } })
      return map.getByRole('tooltip').allInnerTexts()
    })
    .toContain('青禾电梯维保有限公司\n浙江省杭州市西湖区青禾路1号')

  await tap(app, '筛选')
  await answer(app, '筛选', '看人员')
  await filter(app).getByText('使用单位').waitFor({ state: 'detached' })
  await filter(app).getByRole('textbox').fill('李明')

  // A load without the filter is still on its way when that is confirmed. No finger gets past its mask.
  const letGo = await holdBack(app, path, () => topPage(app).getByText('刷新').dispatchEvent('click'))
  const sent = await sentBy(app, path, () => filter(app).getByRole('button', { name: '确定' }).dispatchEvent('click'))
  expect(sent).toEqual({ _type: 'staff', clientTeam: null, name: '李明' })
  await expect.poll(() => pins.count()).toBe(2)
  await letGo()

  // The pin moves to the middle, away from the finger, and keeps its text.
  await pins.last().tap()
  await expect.poll(async () => Math.abs((await pins.last().boundingBox())!.x + 14 - width / 2)).toBeLessThan(1)
  await map.locator('.leaflet-pan-anim').waitFor({ state: 'detached' })
  await map.getByRole('tooltip').getByText('部门：青禾电梯 - 维保一部').waitFor()
  expect(await map.locator('canvas').count()).toBe(0)
})
