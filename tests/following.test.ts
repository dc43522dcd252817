import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import type { PagePath } from '@/config/pages'
import { failCalls, openPage, topPage as top } from './browser'
import {
  amendAnswers,
  answer,
  button,
  choose,
  decide,
  dialog,
  dialogWith,
  goBack,
  openAbove,
  sees,
  showTab,
  tap,
} from './steps'

const field = (within: Page | Locator, name: string) => within.getByRole('textbox', { name })

async function renameUnit(app: Page): Promise<void> {
  await button(top(app), '编辑使用单位').tap()
  await field(top(app), '使用单位').fill('晴川物业服务集团')
  await button(top(app), '提交').tap()
  await sees(app, '晴川物业服务集团')
}

async function raiseAmount(app: Page): Promise<void> {
  await button(top(app), '编辑').tap()
  await app.getByPlaceholder('请输入合同金额').fill('13800.5')
  await button(top(app), '提交').tap()
  await decide(app, '提交')
  await sees(app, /13800.5/)
}

async function giveUp(app: Page): Promise<void> {
  await button(top(app), '放弃').tap()
  await app.getByPlaceholder('请填写内容').fill('预算取消')
  await answer(app, '放弃项目', '请选择')
  await answer(app, '选择放弃原因', '项目停建')
  await answer(app, '放弃项目')
  await sees(app, '项目已放弃')
}

test.each<[string, PagePath, string, string, (app: Page) => Promise<void>, string | undefined]>([
  [
    'property units',
    'pages/basic/wygroup/index',
    'basic.wygroup/getList',
    '晴川物业管理有限公司',
    renameUnit,
    '晴川物业服务集团',
  ],
  ['contracts', 'pages/accountant/contract/index', 'contract/getList', '12800.5', raiseAmount, '13800.5'],
  ['projects', 'pages/saleService/project/index', 'project/getList', '云栖科创园二期', giveUp, undefined],
])(
  'the list of %s follows what is done on the pages above it, once and in place',
  async (_, path, call, name, change, after) => {
    // So low that each list has to be scrolled.
    const app = await openPage(`/${path}`, { viewport: { width: 390, height: 480 } })
    const row = top(app).getByText(name).last()
    const list = top(app).locator('.paging-list').filter({ visible: true })
    const placeNow = () => list.evaluate(({ scrollTop }) => scrollTop)
    await row.waitFor()
    await list.evaluate((box) => box.scrollBy(0, 40))
    let requests = 0
    app.on('request', (request) => (requests += Number(request.url().includes(call))))

    // Looking alone costs no request.
    await row.tap()
    await goBack(app)
    const place = await placeNow()
    await row.tap()
    await change(app)
    expect(requests).toBe(0)
    await goBack(app)
    if (after) await top(app).getByText(after).last().waitFor()
    else await row.waitFor({ state: 'detached' })
    expect(place).toBeGreaterThan(0)
    if (after) expect(await placeNow()).toBe(place)
    expect(requests).toBe(1)
  },
)

test('after a lost answer the list shows what was added, also when it is cut off itself at first', async () => {
  // High enough for the whole list.
  const app = await openPage('/pages/basic/wygroup/index', { viewport: { width: 390, height: 2400 } })
  await button(top(app), '添加使用单位').tap()
  await field(top(app), '使用单位').fill('南湖物业服务有限公司')
  await choose(app, '地区', '选择地区', '浙江省,杭州市,西湖区')
  await failCalls(app, '/weixin/videru.basic.wygroup/add', 'answer lost')
  await failCalls(app, '/weixin/videru.basic.wygroup/getList', 'cut connection')
  await button(top(app), '提交').tap()
  await app.getByText('操作失败').waitFor()
  await goBack(app)
  await sees(app, '南湖物业服务有限公司')
})

test('the maintenance plan keeps its place between the months, and begins anew with another filter', async () => {
  const app = await openPage('/pages/maintain/index', { viewport: { width: 390, height: 480 } })
  const list = top(app).locator('.paging-list')
  const placeNow = () => list.evaluate(({ scrollTop }) => scrollTop)
  await list.locator('.line').first().waitFor()
  await list.evaluate((box) => box.scrollBy(0, 700))
  const place = await placeNow()
  expect(place).toBeGreaterThan(0)
  await button(top(app), '下月').tap()
  expect(await placeNow()).toBe(place)
  await top(app).locator('.tags button').first().tap()
  await expect.poll(placeNow).toBe(0)
})

test('the tabs of a page follow one another: a bill of goods and what is left to pay', async () => {
  const app = await openPage('/pages/storage/bill/index')
  await top(app).getByText('账单总额：￥64.7').tap()
  await showTab(app, '收款记录')
  const unpaid = top(app).getByText('未收金额：').last()
  await expect.poll(() => unpaid.textContent()).toBe('未收金额：￥32.35')
  await showTab(app, '基本信息')
  await tap(app, '调整报价')
  const prices = dialogWith(app, '改前总报价')
  await prices.getByPlaceholder('请填写').first().fill('103.1')
  await prices.getByPlaceholder(/说明文字/).fill('客户换了型号')
  await button(prices, '确认').tap()
  await showTab(app, '收款记录')
  await expect.poll(() => unpaid.textContent()).toBe('未收金额：￥82.35')
})

async function writeAbove(app: Page): Promise<void> {
  const edit = { action: 'edit', actionData: JSON.stringify({ id: 'a60000000000000000000001' }) }
  await openAbove(app, `/pages/basic/plot/form?${new URLSearchParams(edit)}`)
  await field(top(app), '街道地址').fill('翠湖路90号')
  await button(top(app), '提交').tap()
}

test('an open pick list follows in silence, and a closed one asks for nothing', async () => {
  const app = await openPage('/pages/storage/storeShelfGoods/index')
  const stores = dialog(app, '选择查看库房')
  const path = '/v6/weixin.storage.storeshelfgoods/init'
  let requests = 0
  app.on('request', (request) => (requests += Number(request.url().endsWith(path))))
  await stores.getByText('总库').waitFor()

  await failCalls(app, path, { code: 0, msg: '服务器忙' }, 1)
  const answered = app.waitForResponse(`**${path}`)
  await writeAbove(app)
  await answered
  await stores.getByText('总库').tap()
  expect(await app.getByText('服务器忙').count()).toBe(0)
  await stores.waitFor({ state: 'detached' })
  requests = 0

  const goods = top(app).locator('.shelf-goods').first()
  await goods.waitFor()
  const followed = app.waitForResponse('**/*storeshelfgoods/getList')
  await writeAbove(app)
  await followed
  await goods.waitFor()
  expect(requests).toBe(0)
})

test('the month statistics of a company follow without losing their place', async () => {
  const app = await openPage('/pages/office/sign/statistics/index')
  let leave = ''
  await amendAnswers(app, '/weixin/videru.office.signstatistics/getMonthly', () => ({
    staffs: Array.from({ length: 600 }, (_, place) => ({ id: `${place}`, name: `员工${place}${leave}` })),
  }))
  await tap(app, '月份统计')
  const list = top(app).locator('.paging-list')
  await sees(app, '员工0')
  await list.evaluate((box) => box.scrollBy(0, 3000))
  leave = '（已批假）'
  await writeAbove(app)
  await sees(app, leave)
  expect(await list.evaluate(({ scrollTop }) => scrollTop)).toBe(3000)
})
