// What colleagues do to a record while its form is open.
import { idOf } from '@server/ids'
import type { Route } from 'playwright-core'
import { expect, test } from 'vitest'
import type { CashRecord } from '@/api/accountant/cashRecords'
import type { TicketCompanyRecord } from '@/api/accountant/ticketCompany'
import type { PagingReply } from '@/api/createAPI'
import type { InstallItemRecord } from '@/api/installService/project'
import type { SignConfigRecord } from '@/api/office/signRecords'
import type { SalesProjectRecord } from '@/api/saleService/records'
import type { StorageCheckStoreInfo } from '@/api/storage/checkStore'
import type { StorageDeliveryRecord } from '@/api/storage/delivery'
import type { StorageInstoreRecord } from '@/api/storage/instore'
import type { GoodsCodeLine } from '@/api/storage/sheet'
import type { ContactRecord } from '@/api/user/contact'
import { failCalls, openPage, topPage as top } from './browser'
import { callServer } from './onSite'
import {
  answer,
  attach,
  button,
  dialog,
  line,
  openAbove,
  openFromMenu,
  row,
  sees,
  sentBy,
  showTab,
  swipeTo,
  tap,
} from './steps'

const sheets = '/v6/weixin.storage.applysheet/'

const edit = (kind: string) => `action=edit&actionData=${encodeURIComponent(JSON.stringify({ id: idOf(kind, 2) }))}`

/** The form, the call that loads its record, and a list in that */
const forms = [
  [`storage/supplier/form?id=${idOf('suppliers', 1)}`, '/v6/weixin.storage.supplier/getInfo', 'linkMan'],
  [`storage/supplier/goodsForm?id=${idOf('supplierArticles', 1)}`, '/v6/weixin.storage.supplier/goods', 'images'],
  [`storage/goodsCode/form?id=${idOf('goods', 37)}`, '/v6/weixin.storage.goodscode/getInfo', 'imageList'],
  [`user/contact/form?${edit('staff')}`, '/weixin/videru.team/getContactInfo', 'moreContact'],
  [`basic/plot/form?${edit('plots')}`, '/weixin/videru.basic.plot/find', 'wbstaff'],
  [`basic/wygroup/form?${edit('wygroups')}`, '/weixin/videru.basic.wygroup/find', 'client'],
  [`basic/wygroup/wystaff/form?${edit('wygroupStaff')}`, '/weixin/videru.basic.wygroup/staffFind', 'plot'],
  [`exam/dailylog/configForm?id=${idOf('dailyConfigs', 1)}`, '/weixin/videru.exam.dailyconfig/getInfo', 'staffs'],
  [`office/sign/config/form?id=${idOf('signRules', 1)}`, '/weixin/videru.office.signconfig/getInfo', 'signPlace'],
  [
    `saleService/project/install/form?project=${idOf('projects', 1)}&id=${idOf('installItems', 1)}`,
    '/v5/weixin.installservice.project/installTemplate',
    'elevatorBox',
  ],
] as const

test('a form leaves in each list what a colleague has added since it was opened', async () => {
  const app = await openPage('/pages/user/contact/index')
  const lost: string[] = []
  for (const [form, find, list] of forms) {
    let request = {}
    let added: unknown
    const listIn = (data: Record<string, unknown>) => ({ ...data, ...Object(data.staff) })[list] as unknown[]
    // The form comes a moment before the last entry.
    const loadEarly = async (route: Route) => {
      request = route.request().postDataJSON()
      const json = await (await route.fetch()).json()
      added = listIn(json.data).pop()
      await route.fulfill({ json })
    }
    await app.route(`**${find}`, loadEarly, { times: 1 })
    await openAbove(app, `/pages/${form}`)
    await button(top(app), /^(提交|确定)$/).tap()
    if (form.startsWith('storage')) await answer(app, '确定要提交吗？')
    await app.locator(`[data-page="pages/${form.split('?')[0]}"]`).waitFor({ state: 'detached' })
    const kept = listIn(await callServer(app, find, request))
    if (!kept.some((entry) => JSON.stringify(entry) === JSON.stringify(added))) lost.push(form)
  }
  expect(lost).toEqual([])
})

test('a certificate that a colleague has renewed outlasts another change of the person', async () => {
  const path = '/weixin/videru.team/'
  const app = await openPage(`/pages/user/contact/form?${edit('staff')}`)
  const name = row(top(app), '姓名').getByRole('textbox')
  await name.waitFor()
  const find = async () =>
    (await callServer<{ staff: ContactRecord }>(app, `${path}getContactInfo`, { id: idOf('staff', 2) })).staff
  const person = await find()
  const card = person.card!.map((one) => ({ ...one, code: 'T330106203000001', endTime: '2030-01-01' }))
  await callServer(app, `${path}editContact`, { ...person, card })
  await name.fill('李小明')
  expect(await sentBy(app, `${path}editContact`, () => tap(app, '确定'))).toMatchObject({ name: '李小明', card })
})

test('a place of an attendance rule that was moved before a lost answer is there once after the next try', async () => {
  const [path, id] = ['/weixin/videru.office.signconfig/', idOf('signRules', 2)]
  const app = await openPage(`/pages/office/sign/config/form?id=${id}`)
  await top(app).getByRole('region', { name: '考勤地点' }).getByText('翠湖花园').first().tap()
  await row(dialog(app, '编辑考勤地点'), '选择地点').getByRole('button').tap()
  await dialog(app, '选择地点').getByRole('radio').last().tap()
  await answer(app, '选择地点', '保存')
  await answer(app, '编辑考勤地点', '保存')
  await failCalls(app, `${path}edit`, 'answer lost')
  await tap(app, '提交')
  await app.getByText('操作失败').waitFor()
  const { signPlace: moved } = await callServer<SignConfigRecord>(app, `${path}getInfo`, { id })
  expect(moved).not.toMatchObject([{ name: '翠湖花园' }])
  expect(await sentBy(app, `${path}edit`, () => tap(app, '提交'))).toMatchObject({ signPlace: moved })
})

test('unknown goods that a colleague has assigned meanwhile stay assigned', async () => {
  const app = await openPage('/pages/storage/applysheet/index')
  await showTab(app, '该我审核')
  const { id } = await sentBy(app, `${sheets}getInfo`, () => top(app).getByText('门机异响').tap())
  await tap(app, '补齐物料信息')
  await sees(app, '新建物料')
  const assignedGoods = async () => {
    const { goodsCodeList = [] } = await callServer<{ goodsCodeList?: GoodsCodeLine[] }>(app, `${sheets}getInfo`, {
      id,
      __type: 'details',
    })
    return goodsCodeList.map(({ unknown, goodsCode }) => (unknown ? { goodsCode: goodsCode?.id, number: 2 } : null))
  }
  const assigned = (await assignedGoods()).map((line) => line && { ...line, goodsCode: idOf('goods', 1) })
  await callServer(app, `${sheets}proceed`, { __type: 'unknown', id, goodsCodeList: assigned }, 5)
  await tap(app, '提交')
  await sentBy(app, `${sheets}proceed`, () => answer(app, '确定要提交吗？'))
  expect(await assignedGoods()).toEqual(assigned)
})

test('photos that a colleague has added to a step of an installation outlast a change of its note', async () => {
  const [projectId, installId] = [idOf('projects', 1), idOf('installItems', 1)]
  const app = await openPage(`/pages/saleService/project/install/info?project=${projectId}&id=${installId}`)
  await button(top(app), '编辑').first().waitFor()
  const call = <Answer>(data: object) =>
    callServer<Answer>(app, '/v5/weixin.installservice.project/installTemplate', { projectId, installId, ...data })
  const firstNode = async () => {
    const { template } = await call<InstallItemRecord>({ __type: 'getInstall', id: installId })
    const [stage] = template?.stage ?? []
    return { stageId: stage!.id, node: stage!.item![0]! }
  }
  const { stageId, node } = await firstNode()
  const images = [...(node.images ?? []), { id: 'new', url: '/upload/1.png' }]
  await call({ __type: 'editItemContentWithImage', stageId, itemId: node.id, content: '', images })
  await button(top(app), '编辑').first().tap()
  await app.getByPlaceholder('点击此处填写内容').fill('井道已复测')
  await answer(app, '备注信息及图片')
  await dialog(app, '备注信息及图片').waitFor({ state: 'hidden' })
  expect((await firstNode()).node).toMatchObject({ content: '井道已复测', images })
})

test('what a colleague has written on a step of an installation outlasts a photo that is added to it', async () => {
  const [projectId, installId] = [idOf('projects', 1), idOf('installItems', 1)]
  const app = await openPage(`/pages/saleService/project/install/info?project=${projectId}&id=${installId}`)
  await sees(app, '与图纸相符。')
  const call = <Answer>(data: object) =>
    callServer<Answer>(app, '/v5/weixin.installservice.project/installTemplate', { projectId, installId, ...data })
  const firstStage = async () =>
    (await call<InstallItemRecord>({ __type: 'getInstall', id: installId })).template!.stage![0]!
  const { id: stageId, item } = await firstStage()
  const content = '井道偏差 20 mm，需返工'
  await call({ __type: 'editItemContentWithImage', stageId, itemId: item![0]!.id, content, images: [] })
  await button(top(app), '编辑').first().tap()
  await expect.poll(() => app.getByPlaceholder('点击此处填写内容').inputValue()).toBe(content)
  const more = `${content}。已通知土建`
  await call({ __type: 'editItemContentWithImage', stageId, itemId: item![0]!.id, content: more, images: [] })
  await attach(app, 'public/static/imgs/marker.png', async () => {
    await button(top(app), '添加图片').tap()
    await app.getByText('从相册选择').tap()
  })
  await answer(app, '备注信息及图片')
  await dialog(app, '备注信息及图片').waitFor({ state: 'hidden' })
  await sees(app, more)
  expect((await firstStage()).item![0]).toMatchObject({ content: more, images: [{ name: 'marker' }] })
})

test('photos that a colleague adds to the notes of a stocktaking, while the user writes there, stay', async () => {
  const [path, id] = ['/v6/weixin.storage.checkstore/', idOf('checkStores', 3)]
  const app = await openPage(`/pages/storage/checkStore/form?id=${id}`)
  await tap(app, '盘库随手记')
  const text = dialog(app, '编辑随手记').getByRole('textbox')
  await text.fill('A3 货架标签缺失')
  const imageList = [{ id: 'new', url: '/upload/1.png' }]
  await callServer(app, `${path}mark`, { __type: 'remark', id, remark: { content: '', imageList } })
  await answer(app, '编辑随手记')
  await dialog(app, '编辑随手记').waitFor({ state: 'hidden' })
  const { remark } = await callServer<StorageCheckStoreInfo>(app, `${path}getInfo`, { id })
  expect(remark).toEqual({ content: 'A3 货架标签缺失', imageList })
})

test('a client keeps the licence and the remark of a colleague when its code is changed', async () => {
  const [path, projectId] = ['/v5/weixin.saleservice.', idOf('projects', 1)]
  const app = await openPage(`/pages/saleService/project/edit?id=${projectId}`)
  await sees(app, '长期合作客户')
  const find = async () =>
    (await callServer<SalesProjectRecord>(app, `${path}project/getInfo`, { id: projectId })).client
  const theirs = { remark: '开票抬头已变更', image: { id: 'new', url: '/upload/1.png' } }
  await button(top(app), '编辑').tap()
  const code = app.getByPlaceholder('填写识别代码')
  await code.waitFor()
  await callServer(app, `${path}module.client/edit`, { ...(await find()), ...theirs })
  await code.fill('KH900')
  await answer(app, '编辑客户信息')
  await dialog(app, '编辑客户信息').waitFor({ state: 'hidden' })
  expect(await find()).toMatchObject({ number: 'KH900', ...theirs })
})

test('the texts of a project and its client are edited as a colleague has left them', async () => {
  const [path, projectId] = ['/v5/weixin.saleservice.', idOf('projects', 1)]
  const app = await openPage(`/pages/saleService/project/edit?id=${projectId}`)
  await sees(app, '客户信息')
  const change = (__field: string, data: object) =>
    callServer(app, `${path}project/edit`, { projectId, __field, ...data })
  const begins = async (title: string, hint: string, text: string) => {
    await expect.poll(() => dialog(app, title).getByPlaceholder(hint).inputValue()).toBe(text)
    await answer(app, title, '取消')
  }
  await change('remark', { remark: '周一交底' })
  await tap(app, '备注信息:')
  await begins('编辑备注信息', '备注信息', '周一交底')
  await change('address', { address: '江南大道589号' })
  await tap(app, '项目地址:')
  await begins('编辑地址信息', '填写详细地址', '江南大道589号')
  const { client } = await callServer<SalesProjectRecord>(app, `${path}project/getInfo`, { id: projectId })
  await callServer(app, `${path}module.client/edit`, { ...client, remark: '开票抬头已变更' })
  await button(top(app), '编辑').tap()
  await begins('编辑客户信息', '备注信息', '开票抬头已变更')
})

test('a client that a colleague takes off a project, while the user links another, stays off', async () => {
  const [path, projectId] = ['/v5/weixin.saleservice.project/', idOf('projects', 1)]
  const app = await openPage(`/pages/saleService/project/edit?id=${projectId}`)
  await tap(app, '设置关联')
  await answer(app, '选择关联客户', '城北人民医院')
  await callServer(app, `${path}edit`, { projectId, __field: 'linkClient', linkClient: [] })
  await sentBy(app, `${path}edit`, () => answer(app, '选择关联客户'))
  const { linkClient } = await callServer<SalesProjectRecord>(app, `${path}getInfo`, { id: projectId })
  expect(linkClient?.map(({ name }) => name)).toEqual(['城北人民医院'])
})

test('a project keeps a business when each of two people drops the one that the other has left', async () => {
  const [path, projectId] = ['/v5/weixin.saleservice.project/', idOf('projects', 1)]
  const app = await openPage(`/pages/saleService/project/edit?id=${projectId}`)
  const find = () => callServer<SalesProjectRecord>(app, `${path}getInfo`, { id: projectId })
  const [sales, installation] = (await find()).business!
  await tap(app, '合作业务:')
  await answer(app, '编辑业务合作', sales!.str)
  await callServer(app, `${path}edit`, { projectId, __field: 'business', business: [sales] })
  await sentBy(app, `${path}edit`, () => answer(app, '编辑业务合作'))
  expect((await find()).business).toEqual([installation])
})

test('whom a colleague takes off a project stays off when the user, after a lost answer, names somebody again', async () => {
  const [path, projectId] = ['/v5/weixin.saleservice.project/', idOf('projects', 1)]
  const app = await openPage(`/pages/saleService/project/edit?id=${projectId}`)
  await tap(app, '销售业务:')
  await answer(app, '选择人员', /李明/)
  await failCalls(app, `${path}edit`, 'answer lost')
  await answer(app, '选择人员')
  await app.getByText('操作失败').waitFor()
  const find = () => callServer<SalesProjectRecord>(app, `${path}getInfo`, { id: projectId })
  const [first, named] = (await find()).chargeMan_sale!
  expect([first?.str, named?.str]).toEqual(['王建国', '李明'])
  await callServer(app, `${path}edit`, { projectId, __field: 'chargeMan_sale', chargeMan_sale: [named] })
  await sentBy(app, `${path}edit`, () => answer(app, '选择人员'))
  expect((await find()).chargeMan_sale).toEqual([named])
})

/** While the user enters a new price for one line of a stock-in, a colleague changes it, too. */
async function pricedBeside(theirsOf: (stored: StorageInstoreRecord) => Partial<StorageInstoreRecord>) {
  const [path, id] = ['/v6/weixin.storage.instore/', idOf('instores', 1)]
  const app = await openPage(`/pages/storage/instore/form?id=${id}`)
  const price = line(app, '油杯').getByRole('textbox').first()
  await price.waitFor()
  const find = () => callServer<StorageInstoreRecord>(app, `${path}getInfo`, { __type: 'instore', id })
  const before = await find()
  await callServer(app, `${path}edit`, { ...before, ...theirsOf(before) })
  await price.fill('7')
  await tap(app, '提交')
  await sentBy(app, `${path}edit`, () => answer(app, '确定要提交修改吗？'))
  return { before, after: await find() }
}

test('what a colleague fills in on a stock-in outlasts a new price of another line', async () => {
  const supplier = { id: idOf('suppliers', 1), str: '杭州曳引配件有限公司' }
  const remark = { content: '发票已到', imageList: [{ id: 'new', url: '/upload/1.png' }] }
  const { after } = await pricedBeside(({ goodsCodeList }) => ({
    remark,
    goodsCodeList: goodsCodeList!.map(({ price: fen = 0, totalPrice = 0, ...one }) => ({
      ...one,
      price: fen / 100,
      totalPrice: totalPrice / 100,
      supplier: one.supplier ?? supplier,
      relevancy: undefined,
    })),
  }))
  expect(after).toMatchObject({ remark, goodsCodeList: [{ price: 700 }, {}, { supplier }] })
})

test('a stock-in whose buyer a colleague changes, while the user prices it, keeps no link to a request of another buyer', async () => {
  const buyStaff = { id: idOf('staff', 3), str: '陈志强' }
  const { before, after } = await pricedBeside(({ goodsCodeList }) => ({
    buyStaff,
    goodsCodeList: goodsCodeList!.map((one) => ({ ...one, relevancy: undefined })),
  }))
  const [{ relevancy }] = before.goodsCodeList as [GoodsCodeLine]
  expect(after).toMatchObject({ buyStaff: before.buyStaff, goodsCodeList: [{ price: 700, relevancy }, {}, {}] })
})

test('the work order that a colleague has linked to a delivery outlasts a remark on its goods', async () => {
  const [path, id] = ['/v6/weixin.storage.delivery/', idOf('deliveries', 2)]
  const app = await openPage(`/pages/storage/delivery/form?id=${id}`)
  await tap(app, '其他说明')
  await dialog(app, '其它备注说明').getByRole('textbox').fill('放在机房')
  await answer(app, '其它备注说明')
  const find = () => callServer<StorageDeliveryRecord>(app, `${path}getInfo`, { __type: 'delivery', id })
  const stored = await find()
  const theirs = {
    // The same one, as a work order tells it
    project: Object.fromEntries(Object.entries(stored.project!).reverse()),
    relevancy: { orderList: [{ id: 'order', orderid: 'WX-1' }] },
    elevator: [{ id: idOf('elevators', 2), str: '1幢2单元' }],
  }
  await callServer(app, `${path}edit`, { ...stored, ...theirs })
  await tap(app, '提交')
  await sentBy(app, `${path}edit`, () => answer(app, '确定要提交修改吗？'))
  expect(await find()).toMatchObject({ ...theirs, goodsList: [{ remark: { content: '放在机房' } }] })
})

test('the price of the work that a colleague has changed outlasts a new price of the goods', async () => {
  const path = '/v6/weixin.storage.bill/'
  const app = await openFromMenu('物料账单')
  const { id } = await sentBy(app, `${path}getInfo`, () => top(app).getByText('部分收款').first().tap())
  await tap(app, '调整报价')
  const prices = dialog(app, /改前总报价/).getByPlaceholder('请填写')
  const theirs = { totalSellPrice: 100, totalInstallPrice: 80, remark: '高空作业加价' }
  await callServer(app, `${path}edit`, { __type: 'goodsPrice', id, goodsIndex: 0, ...theirs })
  await prices.first().fill('120')
  await dialog(app, /改前总报价/)
    .getByPlaceholder(/说明文字/)
    .fill('客户换了型号')
  const sent = await sentBy(app, `${path}edit`, () => answer(app, /改前总报价/))
  expect(sent).toMatchObject({ totalSellPrice: 120, totalInstallPrice: 80, remark: '客户换了型号' })
})

test('the position that a colleague has marked for a project outlasts a change of its written address', async () => {
  const [path, projectId] = ['/v5/weixin.saleservice.project/', idOf('projects', 1)]
  const app = await openPage(`/pages/saleService/project/edit?id=${projectId}`)
  await tap(app, '项目地址:')
  const written = app.getByPlaceholder('填写详细地址')
  await written.waitFor()
  const find = () => callServer<SalesProjectRecord>(app, `${path}getInfo`, { id: projectId })
  const { address, area } = await find()
  const gps = { lat: 30.3, lng: 120.2 }
  await callServer(app, `${path}edit`, { projectId, __field: 'address', address, area, gps })
  await written.fill('江南大道588号东门')
  await sentBy(app, `${path}edit`, () => answer(app, '编辑地址信息'))
  expect(await find()).toMatchObject({ address: '江南大道588号东门', area, gps })
})

test.each([
  ['accountant', '/v5/weixin.accountant.ticket/', 'getTicketCompanyList', 'editTicketCompany', ''],
  ['office', '/weixin/videru.office.ticket/', 'getList', 'edit', '?type=1'],
] as const)('in the %s book a company keeps the new bank account when its phone is changed', async (...book) => {
  const [, path, getList, edit, query] = book
  const app = await openPage(`/pages/accountant/ticket/company/list${query}`)
  const find = async () => (await callServer<PagingReply<TicketCompanyRecord>>(app, path + getList, {})).list![0]!
  const company = await find()
  await sees(app, company.name!)
  const theirs = { name: '晴川物业（新）', bankAccount: '6222000000000009' }
  await callServer(app, path + edit, { ...company, ...theirs })
  await swipeTo(app, '编辑', company.name!)
  await app.getByPlaceholder('请填写联系电话').fill('0571-8888')
  await answer(app, '编辑开票信息')
  await dialog(app, '编辑开票信息').waitFor({ state: 'hidden' })
  expect(await find()).toMatchObject({ ...theirs, mobile: '0571-8888' })
})

test('a receipt that a colleague has linked to a bill stays linked when its handler is changed', async () => {
  const path = '/v5/weixin.accountant.cash/'
  const app = await openPage('/pages/accountant/cash/index')
  const { list } = await callServer<PagingReply<CashRecord>>(app, `${path}getList`, { __type: 'receive' })
  const receipt = list!.find(({ proofs }) => !proofs)!
  const actionData = encodeURIComponent(JSON.stringify({ id: receipt.id }))
  await openAbove(app, `/pages/accountant/cash/receiveOrPayEditForm?__type=receive&actionData=${actionData}`)
  const handler = row(top(app), '经手人').getByRole('textbox')
  await handler.waitFor()
  const proofs = { id: idOf('bills', 1), orderid: idOf('bills', 1), proofMoney: 100 }
  await callServer(app, `${path}edit`, { ...receipt, proofs })
  await handler.fill('小周')
  await sentBy(app, `${path}edit`, () => tap(app, '提交'))
  const changed = await callServer<CashRecord>(app, `${path}getInfo`, { id: receipt.id })
  expect(changed).toMatchObject({ handler: '小周', proofs: { id: proofs.id, proofMoney: 10000 } })
})
