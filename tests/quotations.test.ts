import { idOf } from '@server/ids'
import { knownOrders } from '@server/orders/known'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { failCalls, openApp, openPage, signIn, topPage as top } from './browser'
import { addToCart, chooseApprover, submit, tap } from './sheetSteps'
import {
  attach,
  button,
  cutCalls,
  decide,
  dialogWith,
  drawSignature,
  holdBack,
  isAt,
  line,
  loseRights,
  openAbove,
  openFromMenu,
  sees,
  sentBy,
  showTab,
  touch,
} from './steps'

const path = '/v6/weixin.storage.offersheet/'
const quotation = (place: number) => openPage(`/pages/storage/offersheet/info?id=${idOf('offersheets', place)}`)
const input = (page: Page, name: string) => top(page).getByPlaceholder(`请填写${name}`)

test('with the price right totals follow the quantity, the amount chooses the flow, and the histories show the rest', async () => {
  const page = await openFromMenu('物料报价', '13800000001')
  await tap(page, '发起报价')
  await top(page).getByText('标准报价单').tap()
  await dialogWith(page, '选择模板').getByText('大修改造报价单').tap()
  await tap(page, '查询历史报价单')
  await decide(page, '请先选择一个项目')
  await top(page).getByText('请选择项目').tap()
  await top(page).getByText('翠湖花园').first().tap()
  await top(page).getByText('请选择电梯').tap()
  await dialogWith(page, '选择电梯').getByText('1幢2单元').first().tap()
  await button(dialogWith(page, '选择电梯'), '确定').tap()
  await sees(page, /项目名称：\s*翠湖花园\s*电梯位置：\s*1幢2单元/)

  await tap(page, '+ 物料')
  await addToCart(page, '永磁同步曳引机')
  await tap(page, '确定')
  await sees(page, '【第1级】指定人')
  // A slip in the picker changes nothing of what was typed.
  await input(page, '物料总报价').fill('900')
  await tap(page, '+ 物料')
  const slipped = top(page).locator('.cart-row', { hasText: '永磁同步曳引机' }).first()
  for (const step of ['增加', '减少']) await button(slipped, step).tap()
  await tap(page, '确定')
  expect(await input(page, '物料总报价').inputValue()).toBe('900')
  await sentBy(page, `${path}init`, () => input(page, '报价数量').fill('0.5'))
  await sees(page, '总报价：￥7840.0')
  await top(page).locator('.approver-row').waitFor()
  const asked = await sentBy(page, `${path}init`, () => input(page, '安装总报价').fill('0.07'))
  expect(asked).toMatchObject({ __type: 'config', goodsCodeList: [{ number: 0.5, totalInstallPrice: 0.07 }] })
  await sees(page, '陆仟捌佰陆拾元零柒分')
  await chooseApprover(page, '孙丽')

  await tap(page, '历史报价')
  await sees(page, '1 台 x 15680.0 元 = 15680.0 元')
  await tap(page, '返回')
  await tap(page, '查询历史报价单')
  await sees(page, '报价人：李明')
  await tap(page, '返回')

  expect(await submit(page)).toMatchObject({
    template: { str: '大修改造报价单' },
    elevator: [{ str: '1幢2单元' }],
    receiveTime: null,
    goodsCodeList: [{ name: '永磁同步曳引机', number: 0.5, totalSellPrice: 6860, totalInstallPrice: 0.07 }],
    approval: { str: '孙丽' },
  })
  await sees(page, '报价总额：6860.07 元')
})

test('without the price right no guide price is in the page, and a quantity leaves only typed totals', async () => {
  const page = await openFromMenu('物料管理', '13800000002')
  await addToCart(page, '曳引轮')
  await tap(page, '确定')
  await dialogWith(page, '选择一个操作').getByText('发起报价').tap()
  await button(dialogWith(page, '选择一个操作'), '确认').tap()
  const total = async () => Number(await input(page, '物料总报价').inputValue())
  await input(page, '物料总报价').waitFor()
  const ofOne = await total()
  await input(page, '报价数量').press('End')
  await input(page, '报价数量').pressSequentially('0')
  await expect.poll(total).toBe(ofOne * 10)
  await input(page, '物料总报价').fill('900')
  await input(page, '安装总报价').fill('0')
  await input(page, '报价数量').fill('3')
  await sees(page, '玖佰元整')
  expect(await top(page).innerHTML()).not.toMatch(/1204\.|3612\./)
  expect(await top(page).getByText('指导价：****').count()).toBe(4)

  await tap(page, '关联工单')
  await top(page).locator('.link').first().tap()
  await sees(page, '维修工单 - ')
  await top(page).getByRole('group', { name: '项目名称：' }).tap()
  await showTab(page, '自定义项目')
  await top(page).getByText('老旧小区零星维修').tap()
  await sees(page, '基本信息：')
  expect(await top(page).innerText()).not.toMatch(/工单 - |电梯位置/)
})

test('as long as the price right is unknown ten pieces cost ten times as much, and then the guide price shows', async () => {
  const page = await openApp()
  await loseRights(page, Infinity)
  await signIn(page)
  await openAbove(page, '/pages/storage/offersheet/form')
  await tap(page, '+ 物料')
  await addToCart(page, '永磁同步曳引机')
  await tap(page, '确定')
  await input(page, '报价数量').press('End')
  await input(page, '报价数量').pressSequentially('0')
  await expect.poll(() => input(page, '物料总报价').inputValue()).toBe('137200')
  expect(await top(page).getByText('指导价：****').count()).toBeGreaterThan(0)
  await page.unroute('**/common/getList')
  await top(page).getByText('指导价：****').first().waitFor({ state: 'detached' })
})

test('an approved quotation takes a file, and a signature that outlives a failed write', async () => {
  const page = await quotation(1)
  await tap(page, '同意')
  await decide(page, '同意审核')
  await button(top(page), 'PDF').waitFor()

  const file = { name: '合同.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF') }
  await failCalls(page, `${path}proceed`, 'answer lost')
  await attach(page, file, () => tap(page, '+ 上传附件'))
  await page.getByText('操作成功').waitFor()
  await expect.poll(() => top(page).getByText('合同').allInnerTexts()).toEqual(['合同'])

  await tap(page, '同意')
  await drawSignature(page)
  await failCalls(page, `${path}proceed`, { code: 0 })
  await page.getByText('下一步').tap()
  await decide(page, '确定要提交甲方签字吗？')
  await page.getByText('操作失败').waitFor()
  await page.getByText('下一步').tap()
  await decide(page, '确定要提交甲方签字吗？')
  await top(page).getByAltText('甲方签字').waitFor()
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain('coordinates')

  await tap(page, '作废')
  await decide(page, '填写作废原因')
  await sees(page, /甲方结果：\s*已作废/)
})

test('the customer refuses with a reason', async () => {
  const page = await quotation(5)
  await tap(page, '拒绝')
  await dialogWith(page, '填写甲方拒绝原因').getByRole('textbox').fill('超出预算')
  await decide(page, '填写甲方拒绝原因')
  await sees(page, '超出预算')
  await sees(page, /甲方结果：\s*甲方拒绝/)
})

test('a refused quotation is sent again with all that it said, on the default template', async () => {
  const page = await quotation(3)
  await cutCalls(page, `${path}init`, 'fetchGoodsCodeList', 2)
  await tap(page, '重提')
  await sees(page, '加载中')
  await line(page, '光幕').waitFor()
  await chooseApprover(page, '孙丽')

  // The approver was chosen for another amount, whose flow is not known before the tap.
  await cutCalls(page, `${path}init`, 'config')
  await input(page, '安装总报价').fill('150')
  await tap(page, '提交')
  await dialogWith(page, '请确认审核人后再提交').waitFor()
  await page.locator('[class*=enter-active]').first().waitFor({ state: 'detached' })
  // Who taps on in a slow network has not read it yet.
  await touch(page, button(top(page), '提交'))
  await decide(page, '请确认审核人后再提交')
  await input(page, '安装总报价').fill('158')
  await chooseApprover(page, '孙丽')
  expect(await submit(page)).toMatchObject({
    template: { str: '标准报价单' },
    project: { str: '翠湖花园' },
    elevator: [{ str: '1幢1单元' }],
    receiveTime: expect.stringMatching(/^20\d\d-/),
    extraContent: '含税含安装，质保一年',
    goodsCodeList: [{ name: '光幕', number: 2, totalSellPrice: 1106, totalInstallPrice: 158 }],
  })
})

test('who left while the approvers were asked for hears at the next tap that the choice is gone', async () => {
  const address = `/pages/storage/offersheet/info?id=${idOf('offersheets', 3)}` as const
  const page = await openPage(address)
  await tap(page, '重提')
  await line(page, '光幕').waitFor()
  await chooseApprover(page, '孙丽')
  await cutCalls(page, `${path}init`, 'config')
  const cut = page.waitForEvent('requestfailed')
  await input(page, '安装总报价').fill('150')
  await cut
  const letGo = await holdBack(page, `${path}init`, () => tap(page, '提交'))
  await page.goBack()
  await isAt(page, 'index/index')
  await letGo()
  await openAbove(page, address)
  await tap(page, '重提')
  await top(page).locator('.approver-row').getByText('孙丽').waitFor({ state: 'hidden' })
  await tap(page, '提交')
  await decide(page, '请确认审核人后再提交')
})

test('a quotation that is started from an order is tied to it until a reset, and the order hears of its submit', async () => {
  const page = await openPage(`/pages/order/info/work?typeId=repair&orderId=${knownOrders.repair}`)
  async function start(): Promise<void> {
    await page.getByText('进行报价').tap()
    await sees(page, /维修工单 - .*项目名称：\s*翠湖花园\s*电梯位置：\s*1幢1单元/)
    await tap(page, '+ 物料')
    await addToCart(page, '曳引轮')
    await tap(page, '确定')
    await chooseApprover(page, '孙丽')
  }

  await tap(page, '更多操作')
  await start()
  await tap(page, '重置')
  await decide(page, '确定要清空所有信息吗？')
  await sees(page, /标准报价单.*请选择项目.*尚未选择物料.*审核规则\s*请选择/)
  await tap(page, '返回')

  await start()
  const reloaded = page.waitForRequest('**/videru.repair/getInfo')
  expect(await submit(page)).toMatchObject({ relevancy: { orderList: [{ id: knownOrders.repair, source: 'repair' }] } })
  await reloaded
})
