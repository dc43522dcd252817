/*
 * Takes invoices through their life: issued or received against a bill, edited, voided, listed and
 * opened from a push message. `fillHead`, `link` and `addLine` fill the parts of the form in that
 * order, and `sentBy` hands back the body of the request that a step causes. Amounts are typed in
 * yuan and sent as whole cents, which is what most of the comparisons are about.
 */
import { idOf } from '@server/ids'
import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { failCalls, openPage, topPage as top } from './browser'
import { answer, button, chooseFile, dialog, goBack, openFromMenu, row, sees, sentBy, takePhoto, tap } from './steps'

const path = '/v5/weixin.accountant.ticket/'
const press = (within: Locator, name: string) => button(within, name).first().tap()
const rows = (app: Page) => top(app).locator('button.cells:visible')
const headings = (app: Page) => top(app).locator('.heading.cells:visible span').allTextContents()

/**
 * The business comes last here and has to be set before `link`: the bills on offer depend on it,
 * and changing it drops a linked one.
 */
async function fillHead(app: Page, line: string): Promise<void> {
  await tap(app, '请选择收票单位')
  await top(app).getByText('企业名称:').first().tap()
  await tap(app, '请选择日期')
  await answer(app, '选择日期', '确定')
  await tap(app, '请选择业务')
  await answer(app, '请选择业务', line)
}

async function link(app: Page, opener: string): Promise<void> {
  await tap(app, opener)
  await rows(app).first().tap()
  await answer(app, '详细信息', '选择')
}

/** Types key by key into the inputs with these hints. */
async function addLine(app: Page, typed: Record<string, string>): Promise<void> {
  await tap(app, '添加记录')
  await answer(app, '添加票据记录', '请选择票据科目')
  await tap(app, '电梯配件')
  await top(app).getByRole('dialog').getByRole('button', { name: '选择' }).tap()
  for (const [hint, text] of Object.entries(typed)) {
    // Separate key strokes let the input correct the text while it grows, which filling it in one
    // go would skip.
    await dialog(app, '添加票据记录').getByPlaceholder(hint, { exact: true }).pressSequentially(text)
  }
  await answer(app, '添加票据记录')
}

test('an invoice is issued for a bill of parts and an application, edited and voided, and the bill follows', async () => {
  const app = await openFromMenu('票据')
  await tap(app, '开票')
  await tap(app, '添加')
  await fillHead(app, '配件')
  await link(app, '选择账单')
  await sees(app, '3600.5 元')
  await tap(app, '提交')
  // A linked bill without a record must not be sent.
  await app.getByText('请设置账单票据记录').waitFor()
  await addLine(app, { 请填写金额: '100.0049', 请填写税率: '13.5' })
  await link(app, '选择开票')
  await row(top(app), '本次开票金额：').getByRole('textbox').pressSequentially('9.9549')
  await chooseFile(app, '+ 上传', '发票.pdf')
  await sees(app, '发票.pdf')
  await tap(app, '选择人员')
  await answer(app, '选择人员', '李明')
  await answer(app, '选择人员', /^确定/)

  await failCalls(app, `${path}add`, { status: 502 }, 1)
  const refused = await sentBy(app, `${path}add`, () => tap(app, '提交'))
  // 100.0049 is cut to 100.00, or 10000 cents, and 13.5 to 13. The tax is then 1300 and the total
  // 11300. 9.9549 becomes 995, cut and not rounded.
  expect(refused).toMatchObject({
    nature: 'ticketPay',
    business: { str: '配件' },
    proofs: [
      { subjects: [{ type: { name: '电梯配件' }, money: 10000, taxRate: 13, taxMoney: 1300, totalMoney: 11300 }] },
    ],
    ticketApplications: [{ money: 995 }],
    files: [{ name: '发票', extension: 'pdf' }],
    signImage: {},
    remindStaff: [{ str: expect.any(String) }, { str: '李明' }],
  })
  await tap(app, '提交')
  // After a 502 nobody knows whether the invoice was stored, so the form asks before it sends the
  // same again. The body must be equal to the first one, with nothing lost or added by the
  // failure.
  const again = await sentBy(app, `${path}add`, () => answer(app, '上次提交可能已经成功', '仍要提交'))
  expect(again).toEqual(refused)

  await tap(app, '113')
  await sees(app, '开票累计金额：113 元')
  await tap(app, '编辑')
  await press(top(app).getByRole('region', { name: '关联账单' }), '编辑')
  await dialog(app, '编辑票据记录').getByPlaceholder('价税合计').fill('1000')
  await answer(app, '编辑票据记录')
  // Here the total is given and the net amount derived: 100000 / 1.13 is 88495.6, so 88496, and
  // the remaining 11504 is the tax. The people reminded by the first submission are not sent
  // again.
  expect(await sentBy(app, `${path}edit`, () => tap(app, '提交'))).toMatchObject({
    proofs: [{ subjects: [{ money: 88496, taxMoney: 11504 }] }],
    ticketApplications: [{ money: 995 }],
    remindStaff: [],
    remindLastStaff: 0,
  })
  await sees(app, '开票累计金额：1000 元')

  await tap(app, '作废')
  await answer(app, '作废票据', '请选择作废原因')
  await tap(app, '新增')
  await dialog(app, '新增作废原因').getByRole('textbox').fill('重复开具')
  await answer(app, '新增作废原因')
  await tap(app, '重复开具')
  await answer(app, '操作：重复开具', '选择此项')
  await dialog(app, '作废票据').getByRole('textbox').fill('已收回')
  await failCalls(app, `${path}cancel`, { status: 502 }, 1)
  await sentBy(app, `${path}cancel`, () => answer(app, '作废票据'))
  // The refusal must leave the dialog open, with its footer released again, before the second try.
  await dialog(app, '作废票据').locator('footer:not(.pressed)').waitFor()
  await failCalls(app, `${path}cancel`, 'answer lost')
  await answer(app, '作废票据')
  // This time the answer gets lost, and still the page has to end up showing the invoice as
  // voided, with nothing left on the bill.
  await sees(app, '开票累计金额：0 元')
  expect(await top(app).getByRole('region', { name: '作废原因' }).textContent()).toMatch(/重复开具.*已收回/)
  expect(await button(top(app), /作废|编辑/).count()).toBe(0)
})

test('a received invoice settles a payable bill, with a tax-free line and a signed receipt', async () => {
  const app = await openPage('/pages/accountant/ticket/form?type=receive')
  await fillHead(app, '配件')
  // An exact comparison: a received invoice asks for payable bills, and no further condition may
  // slip in.
  expect(await sentBy(app, `${path}getProofsList`, () => link(app, '选择账单'))).toEqual({
    _page: 1,
    _limit: 20,
    nature: 'pay',
    __type: 'v5Store',
  })
  await sees(app, '收票累计金额：0 元')

  await tap(app, '添加记录')
  await dialog(app, '添加票据记录').getByPlaceholder('请填写金额').fill('77')
  // Leaves the dialog with 77 typed in. The single subject expected below shows that this line was
  // dropped.
  await app.goBack()
  await addLine(app, { 价税合计: '50', 请填写税率: '0' })
  await takePhoto(app, '从相册选择')
  await top(app).getByRole('button', { name: '图片 1' }).waitFor()

  // A rate of 0 is a rate and not a missing one: the total of 50 is the net amount as well.
  expect(await sentBy(app, `${path}add`, () => tap(app, '提交'))).toMatchObject({
    nature: 'ticketReceive',
    proofs: [{ subjects: [{ money: 5000, taxRate: 0, taxMoney: 0, totalMoney: 5000 }] }],
    signImage: { url: expect.stringMatching(/^\/upload\//) },
  })
  await app.getByText('提交成功').waitFor()
})

test('each tab of the list has its own columns, filter and totals, and old invoices only show', async () => {
  const app = await openPage('/pages/accountant/ticket/index')
  await rows(app).first().waitFor()
  await tap(app, '编辑列')
  await answer(app, '编辑列', '性质')
  await answer(app, '编辑列', '取消')
  await expect.poll(() => headings(app)).toEqual(['性质', '票面金额', '票据单位'])

  await failCalls(app, `${path}getList`, { status: 502 }, 1)
  await tap(app, '已作废')
  await top(app).getByRole('button', { name: '所查询结果统计' }).tap()
  // The list call fails, so the four totals stay at their placeholder and don't pass for zeros.
  await expect.poll(() => dialog(app, '查询结果统计如下：').locator('dd').allTextContents()).toEqual(Array(4).fill('…'))
  await answer(app, '查询结果统计如下：', '关闭')

  await tap(app, '总流水')
  // The column 性质 belongs to the tab where it was added and doesn't follow to this one.
  await expect.poll(() => headings(app)).toEqual(['票面金额', '票据单位'])
  await top(app).getByRole('button', { name: '筛选' }).tap()
  await app.getByRole('group', { name: '摘要备注' }).getByRole('textbox').fill('旧版')
  expect(await sentBy(app, `${path}getList`, () => press(app.getByRole('dialog'), '确定'))).toMatchObject({
    __type: 'all',
    name: null,
    remark: '旧版',
    wbgroup: { staff: null },
    ticketTime: { min: null, max: null },
  })
  await expect.poll(() => rows(app).count()).toBe(2)
  await tap(app, '10600')
  await sees(app, '收入-维保-保养费')
  expect(await button(top(app), /作废|编辑/).count()).toBe(0)
  await goBack(app)
  await tap(app, '3180')
  await sees(app, '开票申请')
})

test('bills of every line can be linked, and go when the line is changed', async () => {
  const app = await openPage('/pages/accountant/ticket/form?type=pay')
  const cards = top(app).getByText('开票累计金额：')
  for (const line of ['销售', '工程', '维保', '物料']) {
    await top(app).getByRole('group', { name: '业务', exact: true }).getByRole('button').tap()
    await answer(app, '请选择业务', line)
    // The card of the line before has to be gone first, or it would satisfy the wait at the end of
    // the round.
    await cards.waitFor({ state: 'detached' })
    await link(app, '选择账单')
    await cards.waitFor()
  }
})

test('a push message shows its invoice without buttons', async () => {
  const app = await openPage(`/pages/accountant/ticket/info?id=${idOf('invoices', 1)}&from=push`)
  await sees(app, '24330001')
  // Counted after the number of the invoice is shown, as a page still loading has no buttons
  // either.
  expect(await button(top(app), /作废|编辑/).count()).toBe(0)
})
