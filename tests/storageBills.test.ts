import { idOf } from '@server/ids'
import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { failCalls, openPage, topPage as top } from './browser'
import {
  answer,
  attach,
  button,
  chooseFile,
  dialog,
  goBack,
  holdBack,
  isAt,
  openAbove,
  openFromMenu,
  row,
  sees,
  sentBy,
  tap,
} from './steps'

const path = (action: string) => `/v6/weixin.storage.${action}`
const bills = (app: Page) => top(app).locator('.bill-card:visible')
const prices = (within: Locator) => within.locator('.price input')
const press = (within: Locator, name: string, place = 0) => button(within, name).nth(place).tap()

async function submit(app: Page, action: string) {
  await tap(app, '提交')
  return sentBy(app, path(action), () => answer(app, '确定要提交吗？'))
}

test('ticked deliveries become a bill, which is deleted and gives them free again', async () => {
  const app = await openFromMenu('物料账单')
  await expect.poll(() => bills(app).count()).toBe(4)
  await tap(app, '待生成账单')
  await tap(app, '层门门锁')
  const choice = app.getByRole('dialog').filter({ hasText: '流转时间：' })
  await press(choice, '确认')
  await answer(app, '请至少选择一个流转记录')

  // Two deliveries of rope, and the lock, which was ticked first.
  const ropes = choice.getByRole('checkbox', { name: /限速器钢丝绳/ })
  const lock = choice.getByRole('checkbox', { name: /层门门锁/ })
  for (const box of [lock, ropes.nth(0), lock, ropes.nth(1), lock]) await box.tap()
  await failCalls(app, path('bill/init'), { status: 502 }, 1)
  await sentBy(app, path('bill/init'), () => press(choice, '确认'))
  await press(choice, '确认')
  await sees(app, '待报价物料：2种')
  expect(await top(app).locator('h3').allInnerTexts()).toEqual(['层门门锁', '限速器钢丝绳'])
  await sees(app, '流转数量：16.5')

  for (const [place, typed] of ['300.109', '0', '0.2'].entries())
    await prices(top(app)).nth(place).pressSequentially(typed)
  await sees(app, '本次报价合计：￥300.30')
  await tap(app, '提交')
  await answer(app, '请将物料价格填写完整')
  await prices(top(app)).nth(3).pressSequentially('-12')
  await chooseFile(app, '+ 上传附件', '清单.txt')
  await sees(app, '.txt')
  expect(await submit(app, 'bill/add')).toMatchObject({
    chargeMan: [{ str: '王建国' }],
    goodsList: [
      { totalSellPrice: 300.1, totalInstallPrice: 0 },
      { totalSellPrice: 0.2, totalInstallPrice: 12, deliveryIds: [expect.any(String), expect.any(String)] },
    ],
    files: [{ name: '清单' }],
  })
  await sees(app, '成本总价：￥')
  await top(app).locator('article', { hasText: '层门门锁' }).waitFor({ state: 'detached' })

  await goBack(app)
  await tap(app, '物料账单')
  await tap(app, '账单总额：￥312.3')
  await sees(app, '报价总计：￥312.30')
  await tap(app, '删除')
  await answer(app, '确定要删除吗？')
  await expect.poll(() => bills(app).count()).toBe(4)
  await tap(app, '待生成账单')
  await sees(app, '层门门锁')
})

const deliveries = (app: Page) => app.getByRole('dialog').filter({ hasText: '流转时间：' })
async function tick(app: Page, goods: RegExp): Promise<void> {
  await tap(app, '层门门锁')
  await deliveries(app).getByRole('checkbox', { name: goods }).first().tap()
}

test('the form of ticked deliveries waits for a user who looks at another page meanwhile', async () => {
  const app = await openFromMenu('物料账单')
  await tap(app, '待生成账单')
  await tick(app, /层门门锁/)
  const letGo = await holdBack(app, path('bill/init'), () => press(deliveries(app), '确认'))
  await app.goBack()
  await deliveries(app).waitFor({ state: 'hidden' })
  await openAbove(app, '/pages/user/announce/index')
  await isAt(app, 'announce/index')
  await letGo()
  await app.waitForTimeout(300)
  await isAt(app, 'announce/index')
  await goBack(app)
  await sees(app, '待报价物料：1种')
})

test.each([
  {
    change: 'price',
    button: '调整报价',
    question: /改前总报价/,
    values: ['1000', '2000'],
    async enter(form: Locator, value: string) {
      const inputs = prices(form).filter({ visible: true })
      await inputs.first().fill(value)
      await inputs.last().fill('0')
    },
    results: ['报价小计： ￥1000', '报价小计： ￥2000'],
  },
  {
    change: 'salesperson',
    button: '调整人员',
    question: /当前销售负责人/,
    values: ['陈志强', '孙丽'],
    async enter(form: Locator, name: string) {
      await row(form, '修改为：').getByRole('button').filter({ visible: true }).tap()
      await answer(form.page(), '选择销售负责人', new RegExp(name))
    },
    results: [/^销售负责人：陈志强/, /^销售负责人：孙丽/],
  },
])(
  'a $change that was left on its way never replaces a later one',
  async ({ button: name, question, values, enter, results }) => {
    const app = await openFromMenu('物料账单')
    await bills(app).filter({ hasText: '部分收款' }).tap()
    const form = dialog(app, question)
    const confirm = () => press(form, '确认')
    const openForm = () =>
      button(top(app), name)
        .nth(name === '调整人员' ? 1 : 0)
        .tap()
    async function fillIn(value: string): Promise<void> {
      await openForm()
      await enter(form, value)
      await form.getByRole('textbox').filter({ visible: true }).last().fill('与客户重新商定')
    }
    await fillIn(values[0]!)
    const letGo = await holdBack(app, path('bill/edit'), confirm)
    await app.goBack()
    await form.waitFor({ state: 'hidden' })
    await openForm()
    await app.getByText('正在提交，请稍候').waitFor()
    await letGo()
    await sees(app, results[0]!)
    await fillIn(values[1]!)
    await confirm()
    await form.waitFor({ state: 'hidden' })
    await sees(app, results[1]!)
  },
)

test('a price without an answer comes back to who has left it, and replaces nothing unasked', async () => {
  const app = await openFromMenu('物料账单')
  await bills(app).filter({ hasText: '部分收款' }).tap()
  const form = dialog(app, /改前总报价/)
  const fields = prices(form).filter({ visible: true })
  await button(top(app), '调整报价').first().tap()
  for (const [place, value] of ['1000', '0'].entries()) await fields.nth(place).fill(value)
  await form.getByRole('textbox').filter({ visible: true }).last().fill('与客户重新商定')
  await failCalls(app, path('bill/edit'), { status: 502 })
  const letGo = await holdBack(app, path('bill/edit'), () => press(form, '确认'))
  await app.goBack()
  await form.waitFor({ state: 'hidden' })
  await letGo()
  await form.waitFor()
  await fields.first().fill('2000')
  await press(form, '确认')
  await answer(app, '上次提交可能已经成功', '仍要提交')
  await sees(app, '报价小计： ￥2000')
  await form.waitFor({ state: 'hidden' })
})

test('prices and people are changed and logged, the bill is closed, and no refusal loses what was typed', async () => {
  const app = await openFromMenu('物料账单')
  await bills(app).filter({ hasText: '部分收款' }).tap()
  await sees(app, /部分开票：￥\d/)

  await tap(app, '调整报价')
  const price = dialog(app, /改前总报价：￥/)
  await prices(price).first().fill('')
  await press(price, '确认')
  await answer(app, '请将物料价格填写完整')
  await prices(price).first().fill('1000')
  await prices(price).last().fill('0.5')
  expect(await sentBy(app, path('bill/edit'), () => press(price, '确认'))).not.toHaveProperty('remark')
  await price.getByPlaceholder('至少5个字').fill('客户追加了工时')
  await press(price, '确认')
  await sees(app, '改后总报价：￥1000.50')

  await tap(app, '调整人员')
  await answer(app, /当前账单负责人：王建国,李明/, '王建国,李明')
  await answer(app, '选择账单负责人', /陈志强/)
  await answer(app, '选择账单负责人', '确定')
  await dialog(app, /当前账单负责人/)
    .getByRole('textbox')
    .fill('陈志强一起跟进')
  await answer(app, /当前账单负责人/)
  await sees(app, '改后账单负责人：（3 人）王建国,李明,陈志强')

  await press(top(app), '调整人员', 1)
  await answer(app, /当前销售负责人/, '李明')
  await answer(app, '选择销售负责人', '清空选择')
  await dialog(app, /当前销售负责人/)
    .getByRole('textbox')
    .fill('暂时无人负责')
  const cleared = await sentBy(app, path('bill/edit'), () => answer(app, /当前销售负责人/))
  expect(cleared).toEqual({ __type: 'sellChargeMan', id: expect.any(String), remark: '暂时无人负责' })
  await sees(app, '改前销售负责人：李明')

  await chooseFile(app, '+ 上传附件', '对账单.txt')
  await sees(app, '对账单')

  await tap(app, '强制终结')
  await dialog(app, '填写终结原因').getByRole('textbox').fill('客户已注销')
  await failCalls(app, path('bill/over'), { status: 502 }, 1)
  await sentBy(app, path('bill/over'), () => answer(app, '填写终结原因'))
  await answer(app, '填写终结原因')
  await sees(app, '终结说明：客户已注销')
  expect(await top(app).getByRole('button', { name: '强制终结' }).count()).toBe(0)

  await tap(app, '收款记录')
  await sees(app, '银行转账')
  await top(app).locator('footer', { hasText: '未收金额：￥0.0' }).waitFor()
  await tap(app, '票据记录')
  await sees(app, /^开票：￥\d/)
  await goBack(app)
  await bills(app).filter({ hasText: '部分收款' }).getByText('终结').waitFor()

  await failCalls(app, path('bill/getInfo'), { status: 502 }, 1)
  await bills(app).first().tap()
  await tap(app, '点击重试')
  await sees(app, '修改记录：')
  await goBack(app)
  await failCalls(app, path('bill/getInfo'), { code: 0 }, 1)
  await bills(app).first().tap()
  await answer(app, '无此账单或您无权查看!')
  await tap(app, '所查结果的统计')
  await dialog(app, '所查结果统计').getByText('收款终结总额：').waitFor()
})

test('a photo that the phone hands over only after "确认" is sent with the reason', async () => {
  const app = await openFromMenu('物料账单')
  await bills(app).filter({ hasText: '部分收款' }).tap()
  await tap(app, '强制终结')
  const reason = dialog(app, '填写终结原因')
  await reason.getByRole('textbox').fill('客户已注销')
  const opened = app.waitForEvent('filechooser')
  await reason.getByLabel('添加图片').tap()
  await app.getByText('从相册选择', { exact: true }).tap()
  const chooser = await opened
  const sent = await sentBy(app, path('bill/over'), async () => {
    await press(reason, '确认')
    await chooser.setFiles('public/static/imgs/marker.png')
  })
  expect(sent).toMatchObject({ reason: { content: '客户已注销', imageList: [{ name: 'marker' }] } })
})

test('a supplier is added with a contact and an article, and is found by that article', async () => {
  const app = await openFromMenu('供应商')
  await tap(app, '新增')
  await top(app).getByPlaceholder('填写供应商名称').fill('绍兴联众轴承厂')
  await tap(app, '+ 联系方式')
  await app.getByPlaceholder('填写姓名').fill('钱芳')
  await answer(app, '新建联系方式')
  await answer(app, '请将姓名和电话填写完整')
  await app.getByPlaceholder('填写电话').fill('13700000009')
  await answer(app, '新建联系方式')
  await sees(app, '钱芳（13700000009）')
  expect(await submit(app, 'supplier/add')).toEqual({
    id: null,
    name: '绍兴联众轴承厂',
    linkMan: [{ name: '钱芳', mobile: '13700000009' }],
    ticket: {},
  })

  await tap(app, '绍兴联众轴承厂')
  await tap(app, '供应商信息')
  await sees(app, '财务信息：')
  await tap(app, '钱芳')
  await answer(app, '钱芳')
  await tap(app, '商品')
  await tap(app, '新增')
  const typed = { 填写物料名称: '调心滚子轴承', 填写物料具体规格型号: '22216', 请填写物料计量单位: '套', '0.00': '5' }
  for (const [hint, text] of Object.entries(typed)) await top(app).getByPlaceholder(hint).fill(text)
  await top(app).getByPlaceholder('0.00').fill('')
  expect(await submit(app, 'supplier/goods')).toMatchObject({ __type: 'add', id: null, supplierPrice: null })
  await tap(app, '￥-')
  await sees(app, '1 / 1')
  await goBack(app)
  await goBack(app)

  await top(app).getByPlaceholder('请输入供应商名称/物料名称').fill('滚子')
  await top(app).locator('.text-red', { hasText: '调心滚子轴承' }).waitFor()
  await expect.poll(() => top(app).locator('article').count()).toBe(1)
})

test('a stored supplier keeps all that it had and gets a contact with a picture', async () => {
  const id = idOf('suppliers', 1)
  const app = await openPage(`/pages/storage/supplier/form?id=${id}`)
  await press(top(app), '删除：马文斌')
  await tap(app, '重置')
  await answer(app, '确定要重置所有信息吗？')
  await tap(app, '+ 联系方式')
  await app.getByPlaceholder('填写姓名').fill('钱芳')
  await app.getByPlaceholder('填写电话').fill('13700000009')
  await attach(app, 'public/static/imgs/marker.png', async () => {
    await answer(app, '新建联系方式', '更换')
    await app.getByText('从相册选择').tap()
  })
  await app.getByRole('img', { name: '微信图片' }).waitFor()
  await answer(app, '新建联系方式')
  expect(await submit(app, 'supplier/edit')).toMatchObject({
    id,
    name: '杭州恒驰电梯配件有限公司',
    linkMan: [{ name: '马文斌' }, { name: '钱芳', url: expect.stringMatching(/\.png$/) }],
    ticket: { bank: '钱塘银行' },
    ticketType: [{ str: expect.any(String) }],
  })
  await app.locator('[data-page="pages/storage/supplier/form"]').waitFor({ state: 'detached' })
})

test('a stored article of a supplier is edited with its price in yuan, and keeps its pictures', async () => {
  const [id, supplierId] = [idOf('supplierArticles', 1), idOf('suppliers', 1)]
  const app = await openPage(`/pages/storage/supplier/goodsForm?supplier=${supplierId}&id=${id}`)
  await top(app).getByPlaceholder('请填写物料网址').fill('shop1.example.com/1')
  // The form looks at the article first, by the same path.
  const write = app.waitForRequest((call) => Boolean(call.postData()?.includes('"__type":"add"')))
  await submit(app, 'supplier/goods')
  expect((await write).postDataJSON()).toMatchObject({
    id,
    supplierId,
    name: '永磁同步曳引机',
    supplierPrice: 9800,
    images: [{}, {}],
  })
  await app.locator('[data-page="pages/storage/supplier/goodsForm"]').waitFor({ state: 'detached' })
})

test('a month of an earlier year is picked on the wheels, and a cancelled turn does not last', async () => {
  const app = await openPage('/pages/storage/profit/index')
  const wheels = app.getByRole('dialog').locator('.van-picker-column')
  const years = wheels.first().getByRole('button')
  async function turnTo(place: number): Promise<number> {
    await years.nth(place).tap()
    await wheels.last().getByText('12月').waitFor({ state: 'attached' })
    return Number.parseInt(await years.nth(place).innerText(), 10)
  }
  await tap(app, '月度查询')
  const lastYear = await turnTo(1)
  const confirm = () => app.getByRole('dialog').getByText('确定').tap()
  const sent = await sentBy(app, path('profit/getInfo'), confirm)
  expect(sent).toEqual({ __dateType: 'month', __index: [lastYear, expect.any(Number)] })

  await tap(app, '月度查询')
  await turnTo(2)
  await app.getByRole('dialog').getByText('取消').tap()
  await tap(app, '月度查询')
  expect(await sentBy(app, path('profit/getInfo'), confirm)).toEqual(sent)
})

test('the profit leads from its summary to the bills behind a row, and keeps period and filter apart', async () => {
  const app = await openFromMenu('销售利润')
  await sees(app, /数据截止\d/)
  await tap(app, '人员利润表')
  await sees(app, '2 条账单')

  await tap(app, '季度查询')
  const confirm = () => app.getByRole('dialog').getByText('确定').tap()
  const period = { __dateType: 'quarter', __index: [expect.any(Number), expect.any(Number)] }
  expect(await sentBy(app, path('profit/getList'), confirm)).toMatchObject(period)
  await tap(app, '筛选')
  await app.getByRole('dialog').getByRole('textbox').first().fill('李明')
  expect(await sentBy(app, path('profit/getList'), confirm)).toMatchObject({ ...period, staffName: '李明' })
  const allTime = await sentBy(app, path('profit/getList'), () => tap(app, '全部'))
  expect(allTime).toMatchObject({ __type: 'staff', staffName: '李明' })
  expect(allTime).not.toHaveProperty('__dateType')

  await sees(app, '2 条账单')
  const total = await top(app).locator('dd').first().innerText()
  await tap(app, '2 条账单')
  await sees(app, `账单金额合计：${total} 元`)
  await expect.poll(() => bills(app).count()).toBe(2)
  await bills(app).first().tap()
  await sees(app, '销售负责人：李明')
})

test('without the rights no cost or supplier price is in the page, and no change is offered', async () => {
  const app = await openFromMenu('物料账单', '13800000002')
  const showsNoPrice = async () =>
    expect(await top(app).locator('article:visible, .pair').allInnerTexts()).not.toContainEqual(
      expect.stringMatching(/￥|\d 元/),
    )
  await bills(app).first().tap()
  await sees(app, '物料成本总价：****')
  expect(await button(top(app), /调整|上传|删除|终结/).count()).toBe(0)
  await goBack(app)
  await tap(app, '待生成账单')
  await sees(app, '成本总价：****')
  await showsNoPrice()

  await goBack(app)
  await tap(app, '供应商')
  await sees(app, '****')
  await showsNoPrice()
  await tap(app, '杭州恒驰电梯配件有限公司')
  await top(app).locator('.pair').first().waitFor()
  await showsNoPrice()
  await tap(app, '采购历史')
  await sees(app, '采购金额：****')
  await showsNoPrice()
})
