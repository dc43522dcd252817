/*
 * Walks through the money pages as a user does: receipts, payments, loans, accounts, statistics
 * and the messages that lead to them. Helpers act on the top page or a dialog, and the tests then
 * check what is shown or what the app sent. Several tests plant a server fault just before a
 * submit, and expect the form to stay open and a new entry not to be booked twice. Expected sums
 * combine the records a test starts with and its own earlier steps, so changing an amount means
 * changing the later checks.
 */
import { idOf } from '@server/ids'
import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { AccountantCashNature } from '@/utils/enums/accountant/cash'
import { failCalls, openApp, openPage, signIn, topPage as top } from './browser'
import { callServer } from './onSite'
import {
  answer,
  dialog,
  goBack,
  isAt,
  openAbove,
  openFromMenu,
  pickType,
  row,
  sees,
  sentBy,
  showTab,
  tap,
} from './steps'

const path = '/v5/weixin.accountant.cash/'
const fill = (within: Locator, name: string, text: string) => row(within, name).getByRole('textbox').fill(text)
/**
 * The option exact applies to strings only: '添加' must be the whole name, while a RegExp may match
 * a part of it.
 */
const button = (app: Page, name: string | RegExp) => top(app).getByRole('button', { name, exact: true })

/** Goes to another page of the company's money, on the same records. */
async function goTo(app: Page, page: string, query = ''): Promise<void> {
  // The query brings its own question mark, as in '?from=push&id=1'. The check of the page leaves
  // it out.
  await openAbove(app, `/pages/${page}${query}`)
  await isAt(app, page)
}

/** Today, by transfer, on the main account */
async function fillHead(app: Page, dateLabel: string): Promise<void> {
  await row(top(app), dateLabel).getByRole('button').tap()
  await answer(app, dateLabel, '确定')
  await pickType(app, top(app), '收支途径', '银行转账')
  await row(top(app), '资金账户').getByRole('button').tap()
  await tap(app, '基本户')
  // Waits until the form shows the account, so that the caller's next step finds the form and not
  // the chooser.
  await row(top(app), '资金账户').getByText('基本户').waitFor()
}

async function pickProof(app: Page, text: string): Promise<void> {
  // Matches out of sight are dropped, and the last of the others is taken. The tap only opens the
  // details; the proof is chosen when they are confirmed.
  await top(app).getByRole('button').filter({ hasText: text, visible: true }).last().tap()
  await answer(app, '详情')
}

/** Submits through a refusal, a cut connection and a lost answer. The last one has done the work. */
async function submitInVain(app: Page, call: 'add' | 'edit'): Promise<void> {
  // Remembered for the check at the end: none of the three failures may close the form.
  const form = await top(app).getAttribute('data-page')
  await failCalls(app, path + call, { code: 0, msg: '账期已关闭' })
  await tap(app, '提交')
  await app.getByText('账期已关闭').waitFor()

  // The order matters. A cut connection books nothing, a lost answer does, so the latter has to
  // come last for the callers to find exactly one booking.
  for (const fault of ['cut connection', 'answer lost'] as const) {
    await failCalls(app, path + call, fault)
    // The wait starts before the tap, as the request may fail before tap returns.
    const failed = app.waitForEvent('requestfailed', (request) => request.url().endsWith(call))
    await tap(app, '提交')
    // A new entry is first refused, then cut off, both without a question. After the cut the form
    // can't know whether the server got the entry, so the third submit asks first and has to be
    // insisted on. For an edit no question is expected.
    if (call === 'add' && fault === 'answer lost') await answer(app, '上次提交可能已经成功', '仍要提交')
    await failed
    await app.getByText('操作失败').waitFor()
  }
  expect(await top(app).getAttribute('data-page')).toBe(form)
}

/** After a lost answer the form warns of a second booking. The user leaves it, and finds the first. */
async function heedWarning(app: Page): Promise<void> {
  // Needs a submit with an unknown outcome before it, as submitInVain leaves behind for 'add'.
  // Otherwise no question appears, and this tap would submit.
  await tap(app, '提交')
  await answer(app, '上次提交可能已经成功', '取消')
  await dialog(app, '上次提交可能已经成功').waitFor({ state: 'hidden' })
  await button(app, '取消').tap()
  await isAt(app, 'cash/index')
}

async function submitTwice(app: Page): Promise<void> {
  // Both clicks happen within one script, so no answer from the server can come between them. Two
  // calls of tap would be at least 300 ms apart.
  await button(app, '提交').evaluate((submit: HTMLElement) => {
    submit.click()
    submit.click()
  })
}

async function addTypedRow(app: Page, amountLabel: string, amount: string): Promise<void> {
  await tap(app, '新增凭据')
  await fill(dialog(app, '关联凭据'), amountLabel, amount)
  // Confirmed without a type on purpose: the dialog has to refuse and keep the amount, so that
  // only the type is added before the second try.
  await answer(app, '关联凭据')
  await app.getByText('请选择款项类型').waitFor()
  await pickType(app, dialog(app, '关联凭据'), '款项类型', '经营收入')
  await answer(app, '关联凭据')
}

test('a receipt against a bill is booked once, shows in accounts, statistics and reports, and is deleted', async () => {
  const app = await openFromMenu('资金流水')
  await showTab(app, '收款')
  await button(app, '添加').tap()
  await fillHead(app, '收款日期')
  await tap(app, '关联凭据')
  await showTab(app, '维保账单')
  await pickProof(app, '翠湖花园')
  const proof = dialog(app, '关联凭据')
  // The number belongs to the chosen bill, so it can't be typed over.
  expect(await row(proof, '凭据编号').getByRole('textbox').isDisabled()).toBe(true)
  await pickType(app, proof, '款项类型', '往来借款')
  await fill(proof, '收款金额', '4321.5')
  await row(proof, '通知人员').getByRole('button').tap()
  await answer(app, '选择通知人员', /赵晓燕/)
  await answer(app, '选择通知人员')
  await answer(app, '关联凭据')
  await submitTwice(app)
  await button(app, /^4321.5 /).waitFor()
  // count() doesn't wait, so it only means something after the line above has found the entry. A
  // second booking from the double click would make it 2.
  expect(await button(app, /^4321.5 /).count()).toBe(1)

  await goTo(app, 'accountant/cashaccount/index')
  await tap(app, '基本户')
  await sees(app, '当前正在查阅基本户账户信息')
  await button(app, /^基本户 4321.5 /).waitFor()
  // Checked after the row of 基本户 has appeared. Before that, a list still loading would pass as
  // well.
  expect(await button(app, /^备用金/).count()).toBe(0)
  await button(app, /筛选/).tap()
  await fill(dialog(app, '筛选'), '账户名称', '基本')
  const filtered = await sentBy(app, 'cashaccount/getList', () => answer(app, '筛选', '确定'))
  // The name typed into the filter replaces the account tapped earlier, so its id must no longer
  // be sent.
  expect([filtered.accountName, filtered.cashAccountId]).toEqual(['基本', undefined])
  await tap(app, '重置')
  await button(app, /^备用金/)
    .first()
    .waitFor()

  await goTo(app, 'accountant/cashstatistics/index')
  await button(app, /^收\s*4321.5/).tap()
  await sees(app, '往来借款收款')
  await button(app, /^4321.5 收款/).waitFor()

  await goTo(app, 'count/cash/index')
  await tap(app, '+ 4321.5')
  await tap(app, '本期收支借还')
  await sees(app, '合计：4321.50')
  await top(app)
    .getByRole('button', { name: /流水金额/ })
    .tap()
  await sees(app, /赵晓燕/)

  await tap(app, '删除')
  const question = dialog(app, /^一旦删除/)
  // One character is too short a reason and must be refused. pressSequentially adds to what is
  // there, which makes 错录, just long enough.
  await question.getByRole('textbox').fill('错')
  await answer(app, /^一旦删除/)
  await app.getByText('请填写操作缘由（至少两个字）').waitFor()
  await question.getByRole('textbox').pressSequentially('录')
  await answer(app, /^一旦删除/)
  await isAt(app, 'count/cash/list')
  await showTab(app, '付款')
  await showTab(app, '收款')
  await sees(app, '暂无数据')
})

test('an entry of payments outlasts every failure, and is not booked again after a lost answer', async () => {
  const app = await openPage('/pages/accountant/cash/index')
  await showTab(app, '付款')
  await button(app, '添加').tap()
  await fillHead(app, '付款日期')
  await tap(app, '关联凭据')
  await showTab(app, '行政审批')
  expect(await top(app).getByRole('tab').count()).toBe(4)
  await pickProof(app, '李明')
  await pickType(app, dialog(app, '关联凭据'), '款项类型', '经营支出')
  await fill(dialog(app, '关联凭据'), '付款金额', '48')
  await answer(app, '关联凭据')
  // This row has no proof behind it, so a single submit books two payments: 48 against the
  // approval and 7.77 typed by hand.
  await addTypedRow(app, '付款金额', '7.77')
  await submitInVain(app, 'add')
  await heedWarning(app)

  await goTo(app, 'accountant/cash/index')
  await button(app, /^48 付款/).waitFor()
  // The refusal and the cut connection booked nothing, the lost answer booked both rows, and the
  // last submit was cancelled. That leaves 2; a repeated booking would give 4.
  expect(await button(app, /^(48|7.77) 付款/).count()).toBe(2)
})

test('a receipt without a proof is linked to a bill, and never saved before it has loaded', async () => {
  const app = await openPage('/pages/accountant/cash/index')
  await button(app, /^12800 收款/)
    .first()
    .tap()
  await sees(app, '预收维保费')
  await failCalls(app, `${path}getInfo`, { code: 0 })
  await tap(app, '编辑')
  await sees(app, '点击重试')
  // The record has not loaded yet, so this tap must save nothing. The money checked further down
  // shows that the loaded values were sent in the end, not those of an empty form.
  await tap(app, '提交')
  await fill(top(app), '经手人', '小周')

  await failCalls(app, `${path}init`, { code: 0 })
  await tap(app, '关联凭据')
  await pickProof(app, '滨江壹号院')
  await tap(app, '取消关联凭据')
  await sees(app, '翠湖花园')
  await tap(app, '关联凭据')
  await tap(app, '滨江壹号院')
  await dialog(app, '详情').waitFor()
  // One step back from the open details must lead to the form, past the list of bills. Nothing has
  // been chosen by then, so the bill is picked again below.
  await app.goBack()
  await isAt(app, 'receiveOrPayEditForm')
  await tap(app, '关联凭据')
  await pickProof(app, '滨江壹号院')
  await isAt(app, 'receiveOrPayEditForm')

  await submitInVain(app, 'edit')
  const sent = await sentBy(app, `${path}edit`, () => submitTwice(app))
  // 1280000 is the 12800 元 shown afterwards times 100. The rows of a new receipt differ: they send
  // the amount as typed, such as 60 for the bill of goods.
  expect(sent).toMatchObject({ money: 1280000, handler: '小周', proofs: { proofType: { str: '销售账单' } } })
  await isAt(app, 'cash/info')
  for (const text of ['小周', '销售账单', '12800 元']) await sees(app, text)
})

test('a borrowing is booked once, a repayment is changed and deleted', async () => {
  const app = await openPage('/pages/accountant/cash/index')
  await showTab(app, '借款')
  await button(app, '添加').tap()
  await fillHead(app, '借款日期')
  await fill(top(app), '借款金额', '9.95')
  await pickType(app, top(app), '款项类型', '往来借款')
  await tap(app, '关联审批')
  await pickProof(app, '李明')
  await sees(app, /费用报销-差旅费/)
  await submitInVain(app, 'add')
  await heedWarning(app)

  await showTab(app, '还款')
  await button(app, '添加').tap()
  await fillHead(app, '还款日期')
  await fill(top(app), '还款金额', '5')
  await pickType(app, top(app), '款项类型', '往来借款')
  await submitTwice(app)
  // Playwright refuses to tap when several elements match, so two repayments from the double
  // submit would fail here.
  await button(app, /^5 /).tap()
  await tap(app, '编辑')
  await fill(top(app), '还款金额', '6.5')
  // The account of a booked entry is fixed: the edit form shows it but doesn't let it be changed.
  expect(await row(top(app), '资金账户').getByRole('button').isDisabled()).toBe(true)
  await tap(app, '提交')
  await sees(app, '6.5 元')
  await tap(app, '删除')
  await dialog(app, /^一旦删除/)
    .getByRole('textbox')
    .fill('录错了')
  await answer(app, /^一旦删除/)
  // The sum after the deletion: the 6.5 no longer counts.
  await top(app).locator('.foot-sum').getByText('10000', { exact: true }).waitFor()

  await goTo(app, 'accountant/cash/index')
  await tap(app, '所查结果统计')
  // The 9.95 is the borrowing of this test, added once to 30000 from other records. Booked twice,
  // it would make 30019.90.
  await dialog(app, '所查结果统计').getByText('30009.95元').waitFor()
})

test('an account is added, disabled and corrected', async () => {
  const app = await openPage('/pages/accountant/cash/cashaccount/list')
  await tap(app, '新增账户信息')
  const form = dialog(app, '添加账户信息')
  await fill(form, '账号名称', '工资户')
  await answer(app, '添加账户信息')
  await app.getByText('请填写开户银行').waitFor()
  await fill(form, '开户银行', '钱塘银行')
  await fill(form, '银行账号', '6222')
  await fill(form, '当前余额', '3.45')
  // The server adds the account although the app hears nothing. The next try must therefore ask,
  // and once it is cancelled the account is already in the list.
  await failCalls(app, `${path}addCashAccount`, 'answer lost')
  await answer(app, '添加账户信息')
  await app.getByText('操作失败').waitFor()
  await answer(app, '添加账户信息')
  await answer(app, '上次提交可能已经成功', '取消')
  await answer(app, '添加账户信息', '取消')
  await top(app)
    .locator('article', { hasText: /工资户.*3\.45/ })
    .waitFor()

  await goTo(app, 'accountant/cashaccount/index')
  await tap(app, '账户管理')
  // Includes the new account once. Had the second try been sent as well, there would be 5.
  await sees(app, '共4个')
  await tap(app, '工资户')
  // This only switches the state within the dialog, which stays open. The next answer saves it.
  await answer(app, '编辑账户信息', '禁用')
  const sent = await sentBy(app, 'cashaccount/edit', () => answer(app, '编辑账户信息'))
  expect(sent).toMatchObject({ isDisable: true, balance: 3.45, chargeMan: [] })
  await button(app, /工资户\s*已禁用/).waitFor()

  await goBack(app)
  await button(app, /筛选/).tap()
  await answer(app, '筛选', '禁用')
  await answer(app, '筛选', '确定')
  await button(app, /^旧一般户/).waitFor()
  await tap(app, '所查结果统计')
  // Covers the disabled accounts alone: 3.45 from 工资户, to which 旧一般户 adds nothing.
  await dialog(app, '所查结果统计').getByText('期末余额：3.45元').waitFor()
})

test('a new phone number of an account leaves alone what a colleague has booked on it meanwhile', async () => {
  const app = await openPage('/pages/accountant/cashaccount/account')
  const findAccount = async () => {
    const found = await callServer<{ list: { id: string; balance: number }[] }>(
      app,
      '/v5/weixin.accountant.cashaccount/getList',
      { __type: 'account' },
    )
    // Relies on 基本户 being the first in the server's list, as the account edited in the dialog and
    // the one read here must be the same.
    return found.list[0]!
  }
  await tap(app, '基本户')
  // The dialog stays open with the old balance while the borrowing below is booked past it. Saving
  // before that would test nothing.
  await fill(dialog(app, '编辑账户信息'), '电话', '0571-88000000')

  const { id, balance } = await findAccount()
  await callServer(app, `${path}add`, {
    nature: AccountantCashNature.borrow.id,
    cashTime: '2026/08/01',
    money: 250,
    fundType: { id: idOf('fundTypes', 1) },
    payway: { id: idOf('payways', 1) },
    cashAccount: { id },
  })
  const booked = await findAccount()
  // Makes sure that the borrowing has changed the balance. Otherwise the last check would pass
  // even if the form sent back the old one.
  expect(booked.balance).not.toBe(balance)
  await answer(app, '编辑账户信息')
  await sees(app, '0571-88000000')
  // Apart from the phone number, everything must be as it was after the colleague's booking. An
  // old balance saved by the form would differ here.
  expect(await findAccount()).toMatchObject({ ...booked, mobile: '0571-88000000' })
})

test('a receipt settles a bill of goods', async () => {
  const app = await openPage('/pages/accountant/cash/receiveOrPayAddForm?__type=receive')
  await fillHead(app, '收款日期')
  await tap(app, '关联凭据')
  // The first tab loads its list through a request as well. Waiting for its rows keeps that
  // request from being taken for the one of the next tab.
  await top(app).locator('button.cells').first().waitFor()
  const asked = await sentBy(app, 'getReceivePayProofsList', () => showTab(app, '物料账单'))
  expect(asked).toEqual({ _page: 1, _limit: 30, __type: 'v6Storage' })
  await top(app).locator('button.cells:visible').first().tap()
  await answer(app, '详情')
  await pickType(app, dialog(app, '关联凭据'), '款项类型', '经营收入')
  await fill(dialog(app, '关联凭据'), '收款金额', '60')
  await answer(app, '关联凭据')
  expect(await sentBy(app, `${path}add`, () => tap(app, '提交'))).toMatchObject({
    relevancyProof: [{ money: 60, proofs: { proofType: { id: 'v5_bill', str: '物料账单' } } }],
  })
  await app.getByText('操作成功').waitFor()
})

test('the messages about money lead to their records', async () => {
  const app = await openPage('/pages/index/index/pages/accountantEntry')
  for (const [message, shown] of [
    [/[收付]款提醒/, '款项凭据'],
    [/票提醒/, '24330001'],
    [/资金流水日报/, '校对记录'],
    [/借贷临期提醒/, '临期提醒 (共 3 条)'],
  ] as const) {
    await top(app).getByRole('button', { name: message }).tap()
    await sees(app, shown)
    // Counted only after the record is shown, as count() doesn't wait. Records reached from a
    // message can be read but not changed.
    expect(await button(app, /编辑|删除|作废/).count()).toBe(0)
    await app.goBack()
    await isAt(app, 'accountantEntry')
  }
})

test('a fund type with "&" in its name leads to its records', async () => {
  const app = await openFromMenu('资金汇总')
  const amounts = top(app).locator('section', { hasText: '差旅&补贴' }).getByRole('button')
  const sent = await sentBy(app, 'cashstatistics/getInfo', () => amounts.last().tap())
  expect(sent).toMatchObject({ __listType: 'receiveAndPay', fundType: [], _limit: 20 })
  // In an address an unescaped "&" ends a value, which would leave only 差旅 of this name.
  await sees(app, '差旅&补贴小计')
  await button(app, /^312.5 付款/).waitFor()
})

test('a limited user is neither sent nor shown the balances of others', async () => {
  const app = await openApp()
  // openPage would sign in as the manager, so this test starts the app itself and signs in with
  // another number.
  await signIn(app, '13800000005')
  const answers: Promise<string>[] = []
  // Listening starts before the first page of figures opens. The bodies are gathered as promises
  // and read at the end, so none holds up the steps between.
  app.on('response', (response) => response.url().includes('count.cash') && answers.push(response.text()))

  await goTo(app, 'count/cash/index')
  await tap(app, '已校对')
  await sees(app, '备用金')
  // Taken while the balances are on show, since the steps below leave this page. textContent
  // includes hidden elements, so merely hiding a balance by style would not be enough.
  const shown = await app.locator('body').textContent()
  await tap(app, '校对记录')
  await sees(app, '账实相符')
  await goBack(app)
  await goBack(app)
  await tap(app, '图表')
  await top(app)
    .getByRole('img', { name: /备用金 1\.\d+/ })
    .waitFor()

  // The newest days are in sight, the earlier ones scroll in from the left.
  const edges = await top(app)
    .locator('.scroller')
    .first()
    .evaluate((scroller) => [scroller, scroller.firstElementChild!].map((one) => one.getBoundingClientRect()))
  // Equal right edges mean that the content is scrolled to its end. The left edge further out
  // means that it is wider than its frame, so there is something to scroll to.
  expect(edges[1]!.right).toBeCloseTo(edges[0]!.right)
  expect(edges[1]!.left).toBeLessThan(edges[0]!.left)

  expect(await top(app).getByText('全部').count()).toBe(0)
  expect(shown).not.toMatch(/期初金额|期末金额|本期收支借还|基本户/)
  // A page can leave out what it was sent, so the answers themselves are searched too.
  expect((await Promise.all(answers)).join()).not.toMatch(/money_start_total|"name":"基本户"/)
})

test('the loan register sums the lenders and warns of what is due', async () => {
  const app = await openFromMenu('借贷汇总')
  // The pattern spans the whole text, so a longer number that contains 850000 doesn't match.
  await sees(app, /^\s*850000\s*$/)
  await tap(app, '之江农商银行')
  await tap(app, '利率')
  await button(app, /^800000 3.65%/).tap()
  await sees(app, '本息已结清')

  // Opens the list with the query of a push message instead of by a tap, and must show the
  // reminder with its 3 entries.
  await goTo(app, 'count/borrow/list', '?from=push&id=1')
  await sees(app, '临期提醒 (共 3 条)')
  await sees(app, '今日')
  await button(app, '借贷信息').tap()
  await sees(app, '已完结')
})
