import { idOf } from '@server/ids'
import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { failCalls, openPage, topPage as top } from './browser'
import { attach, button, chooseFile, pickType, row, sentBy, showTab } from './steps'

const dialog = (app: Page) => app.getByRole('dialog').last()
const press = (within: Locator, name: string) => button(within, name).tap()

/** Opens the picker of a row, taps these texts in it, and waits until it has gone. */
async function pick(app: Page, within: Locator, name: string, title: string, ...texts: string[]): Promise<void> {
  await row(within, name).getByRole('button').first().tap()
  const picker = app.getByRole('dialog', { name: title })
  for (const text of texts) await picker.getByText(text).last().tap()
  await picker.waitFor({ state: 'hidden' })
}

async function submit(app: Page): Promise<void> {
  await press(top(app), '提交')
  await press(dialog(app), '确认')
}

test('sales staff add a maintenance contract with a new contact, a file and a generated plan', async () => {
  const app = await openPage('/pages/index/index/pages/saleServiceEntry')
  await top(app)
    .getByRole('button', { name: /^合同.*总额/ })
    .tap()
  await press(top(app), '添加')
  const form = top(app)
  await form.getByText('添加收款合同').waitFor()
  await pickType(app, form, '合同分类', '保养合同')
  await form.getByPlaceholder('请输入合同金额').fill('50000')
  await pick(app, form, '关联项目', '选择关联项目', '翠湖花园')
  await expect.poll(() => row(form, '关联客户').getByRole('textbox').inputValue()).toBe('万和物业服务有限公司')

  await row(form, '甲方联系人').getByRole('button').tap()
  const contacts = app.getByRole('dialog', { name: '选择联系人' })
  await press(contacts, '添加')
  await app.getByPlaceholder('请输入姓名').fill('刘工')
  await press(app.getByRole('dialog', { name: '添加联系人' }), '提交')
  await contacts.getByText('刘工').tap()
  await press(contacts, '确认')

  await press(form, '自动生成账单')
  const plan = app.getByRole('dialog', { name: '添加分期账单' })
  await pickType(app, plan, '账单类型', '保养账单')
  await plan.getByPlaceholder('单位/个月').fill('12')
  await pick(app, plan, '结算间隔', '请选择结算间隔', '每月')
  await pick(app, plan, '开始日期', '开始日期', '确定')
  await pick(app, plan, '账单负责人', '选择负责人', '李明', '确定')
  await press(plan, '确认')
  await form.getByText('账单总额：50000.04，还有 -0.04 未分配').waitFor()

  await failCalls(app, '/v5/weixin.saleservice.contract/upload', 'cut connection')
  await chooseFile(app, '上传附件', '扫描 #1.pdf')
  await form.getByText('点此重传').waitFor()
  await press(form, '提交')
  await app.getByText('有图片或文件上传失败').waitFor()
  await press(form, '点此重传')
  await form.getByText('点此重传').waitFor({ state: 'detached' })
  await press(form, '扫描 #1.pdf')
  await press(dialog(app), '重命名')
  await app.getByPlaceholder('请输入名称').fill('正本')
  await press(dialog(app), '提交')
  await form.getByText('正本.pdf').waitFor()

  await failCalls(app, '/v5/weixin.saleservice.contract/add', { code: 0, msg: '服务器忙' })
  await submit(app)
  await app.getByText('服务器忙').waitFor()
  await failCalls(app, '/v5/weixin.saleservice.contract/add', 'cut connection')
  await submit(app)
  await app.getByText('操作失败').waitFor()
  await press(top(app), '提交')
  await press(dialog(app), '仍要提交')
  await top(app).getByRole('button', { name: '未收款 万和物业服务有限公司 50000' }).tap()
  for (const text of ['收款合同详情', '刘工', '共12个', '正本.pdf']) await top(app).getByText(text).waitFor()
})

test('a contract is edited without loss, ended by force and deleted with its bills', async () => {
  const path = '/v5/weixin.installservice.contract/'
  const app = await openPage('/pages/accountant/contract/index?tab=pay&role=installService')
  const listed = top(app).getByRole('button', { name: /云栖园区建设发展有限公司 32000/ })
  await listed.tap()
  await top(app).getByText('恒力机电安装工程队').waitFor()

  await failCalls(app, `${path}getInfo`, { code: 0 })
  await press(top(app), '编辑')
  await top(app).getByText('点击重试').waitFor()
  await press(top(app), '提交')
  await top(app).getByText('16000 元').last().tap()
  await press(top(app), '编辑')
  await app.getByPlaceholder('请输入账单金额').fill('15999.995')
  await pick(app, app.getByRole('dialog', { name: '编辑分期账单' }), '账单负责人', '选择负责人', '赵晓燕', '确定')
  await press(dialog(app), '确认')
  const edit = await sentBy(app, `${path}edit`, () => submit(app))
  const kept = { id: expect.any(String), billMoney: 16000 }
  const changed = { ...kept, chargeMan: [{ str: '李明' }, { str: '赵晓燕' }] }
  expect(edit).toMatchObject({ totalMoney: 32000, partyB: [{ name: '马永强' }], billList: [kept, changed] })

  await press(top(app), '强制终结')
  await dialog(app).getByPlaceholder('请输入备注信息').fill('对方撤场')
  await attach(app, 'public/static/imgs/default-avatar.png', async () => {
    await dialog(app).getByText('添加图片').tap()
    await app.getByText('从相册选择').tap()
  })
  await dialog(app).getByRole('button', { name: '图片 1' }).waitFor()
  await failCalls(app, `${path}over`, { code: 0, msg: '服务器忙' })
  await press(dialog(app), '确认')
  await app.getByText('服务器忙').waitFor()
  await press(dialog(app), '确认')
  await top(app).getByRole('definition').getByText('对方撤场').waitFor()
  await top(app).getByRole('definition').getByRole('button', { name: '图片 1' }).waitFor()
  await top(app).getByRole('definition').getByText('8000 元').waitFor()
  expect(await top(app).getByRole('button', { name: '编辑' }).count()).toBe(0)

  // The closing dialog's picture has a button of the same name.
  await top(app).getByLabel('删除', { exact: true }).waitFor({ state: 'hidden' })
  await press(top(app), '删除')
  await press(dialog(app), '确认')
  await dialog(app).getByText('该操作属于非常重要的安全性操作').waitFor()
  await failCalls(app, `${path}del`, 'answer lost')
  await press(dialog(app), '确认')
  // It was the only one that installation had to pay.
  await top(app).getByText('暂无数据').filter({ visible: true }).waitFor()
  await listed.waitFor({ state: 'detached' })
})

test('a repair for a customer without maintenance gets a type of its own, typed names and a typed contact', async () => {
  const app = await openPage('/pages/accountant/contract/index?tab=receive')
  await press(top(app), '添加')
  const form = top(app)
  await row(form, '合同分类').getByRole('button').tap()
  await top(app).getByText('修理合同', { exact: true }).tap()
  await top(app).getByRole('dialog').getByRole('button', { name: '添加下级' }).tap()
  await app.getByPlaceholder('请输入名称').fill('大修')
  await dialog(app)
    .getByRole('button', { name: /确认|确定|提交/ })
    .tap()
  await top(app).getByText('大修', { exact: true }).tap()
  await top(app).getByRole('dialog').getByRole('button', { name: '选择' }).tap()

  await form.getByPlaceholder('请输入合同金额').fill('8800')
  await form.getByRole('radio', { name: '非维保客户' }).tap()
  await form.getByPlaceholder('请输入关联项目').fill('临江厂房')
  await form.getByPlaceholder('请输入关联客户').fill('临江纸业')
  await row(form, '甲方联系人').getByRole('button').tap()
  const contacts = app.getByRole('dialog', { name: '选择联系人' })
  await press(contacts, '添加')
  await app.getByPlaceholder('请输入姓名').fill('吴厂长')
  await press(app.getByRole('dialog', { name: '添加联系人' }), '提交')
  await contacts.getByText('吴厂长').tap()
  await press(contacts, '确认')

  expect(await sentBy(app, '/v5/weixin.accountant.contract/add', () => submit(app))).toMatchObject({
    type: { name: '大修' },
    project: '临江厂房',
    client: '临江纸业',
    partyA: [{ str: '吴厂长' }],
    partyB: '',
  })
  await top(app).getByRole('button', { name: '未收款 临江纸业 8800' }).waitFor()
})

test('each tab keeps its filter, columns and totals', async () => {
  const app = await openPage('/pages/accountant/contract/index?tab=receive')
  await press(top(app), '编辑列')
  await dialog(app).getByText('收款状态').tap()
  await dialog(app).getByText('品牌台量').tap()
  await press(dialog(app), '关闭')
  await top(app).locator('.has-more').getByText('合擎 2台').waitFor()

  await top(app).getByRole('button', { name: '筛选' }).tap()
  await row(dialog(app), '电梯品牌').getByRole('textbox').fill('远岚')
  const request = await sentBy(app, '/v5/weixin.accountant.contract/getList', () => press(dialog(app), '确定'))
  const brand = { str: '远岚', num: { min: null, max: null } }
  expect(request).toMatchObject({ __type: 'receive', _limit: 30, name: null, isOver: '', brand })

  await showTab(app, '付款类合同')
  await press(top(app), '所查结果统计')
  await dialog(app).getByText('452000元').waitFor()
  await press(dialog(app), '关闭')
  await showTab(app, '收款类合同')
  await press(top(app), '所查结果统计')
  await dialog(app).getByText('600000元').waitFor()
})

test('a payable bill gets a new payee, takes its project from a contract, and is deleted again', async () => {
  const app = await openPage('/pages/index/index/pages/accountantEntry')
  await showTab(app, '财务付款')
  await top(app)
    .getByRole('button', { name: /^账单.*总额/ })
    .tap()
  await press(top(app), '添加')
  const form = top(app)
  await pickType(app, form, '账单类型', '工程账单')
  await form.getByPlaceholder('请输入账单金额').fill('9.95')
  await pick(app, form, '应付日期', '应付日期', '确定')
  await pick(app, form, '账单负责人', '选择联系人', '李明', '确定')

  await row(form, '收款单位').getByRole('button').tap()
  await press(dialog(app), '添加')
  await app.getByPlaceholder('请输入名称').fill('钱江吊装')
  // The list asks again by itself, and says nothing that would deny the new entry.
  await failCalls(app, '/v5/weixin.accountant.bill/init', 'cut connection')
  await press(app.getByRole('dialog', { name: '添加收款单位' }), '提交')
  const payee = app.getByRole('dialog', { name: '选择收款单位' }).getByText('钱江吊装')
  await payee.waitFor()
  expect(await app.getByText('操作失败').count()).toBe(0)
  await payee.tap()
  await pick(app, form, '关联合同', '选择关联合同', '云栖科创园二期 （安装）')
  await row(form, '关联项目').getByText('云栖科创园二期').waitFor()
  await submit(app)

  const listed = top(app).getByRole('button', { name: '9.95 工程账单 未付款' })
  await listed.tap()
  for (const text of ['付款账单详情', '钱江吊装', '云栖园区建设发展有限公司']) await top(app).getByText(text).waitFor()
  await press(top(app), '删除')
  await press(dialog(app), '确认')
  await top(app)
    .getByRole('button', { name: /^126000/ })
    .waitFor()
  await listed.waitFor({ state: 'detached' })
})

test('the filter of receivable bills forgets the project when the client changes, not when it opens', async () => {
  const app = await openPage('/pages/accountant/bill/index?tab=receive')
  const [client, project] = ['关联客户', '关联项目'].map((name) => row(dialog(app), name).getByRole('textbox'))
  await top(app).getByRole('button', { name: '筛选' }).tap()
  await client!.fill('远景')
  await project!.fill('滨江')
  await press(dialog(app), '确定')
  await top(app).getByRole('button', { name: '筛选' }).tap()
  expect(await project!.inputValue()).toBe('滨江')
  await client!.tap()
  await client!.fill('云栖')
  await expect.poll(() => project!.inputValue()).toBe('')
})

test('a bill shows the receipts and invoices that the ledger holds for it', async () => {
  const app = await openPage(`/pages/accountant/bill/info?id=${idOf('bills', 5)}`)
  await top(app).getByText('部分收款').waitFor()
  const amounts = top(app).getByRole('definition').filter({ hasText: /^\d+$/ })
  await expect.poll(() => amounts.allInnerTexts()).toEqual(['28000', '14000', '14000'])
  await expect.poll(() => top(app).getByText('共 14000 元').count()).toBe(2)

  await top(app).getByRole('button', { name: '14000' }).last().tap()
  await top(app).getByRole('button', { name: '图片 1' }).tap()
  await app.locator('.van-image-preview img').waitFor()
})
