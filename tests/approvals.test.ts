/*
 * Drives the approval pages by taps and typed text, and compares both what the pages show and what
 * the forms send. Small helpers find buttons, rows and dialog texts by their visible names, and
 * the steps of the tests are built from them. Tests that need a certain user sign in through
 * openMenuAs, while the others open a page directly. Many of them make a call fail on purpose and
 * then go on, so the order of waiting, failing and tapping matters throughout.
 */
import { idOf } from '@server/ids'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { failCalls, openApp, openPage, signIn, topPage as top } from './browser'
import { attach, goBack, holdBack, sees, sentBy, showTab, slowPhoto, swipeTo, touch } from './steps'

const path = '/weixin/videru.office.application/'
const menu = '/pages/office/application/index'
const photo = 'public/static/imgs/default-avatar.png'

const button = (app: Page, name: string | RegExp) => top(app).getByRole('button', { name, exact: true }).last()
/**
 * Where several rows share a name, the last one counts. After a second entry is added to a claim
 * there are two rows "类型", and this finds the new one.
 */
const row = (app: Page, name: string) => top(app).getByRole('group', { name, exact: true }).last()
/**
 * Dialogs are looked for in the whole page and not within the top page as buttons and rows are.
 */
const inDialog = (app: Page, text: string) => app.getByRole('dialog').getByText(text).last()
const write = (app: Page, name: string, text: string) => row(app, name).getByRole('textbox').fill(text)

/**
 * The taps run one after another, and a tap waits until its button is there, so one call can lead
 * through several pages.
 */
async function tap(app: Page, ...names: (string | RegExp)[]): Promise<void> {
  for (const name of names) await button(app, name).tap()
}

async function pick(app: Page, name: string, option: string): Promise<void> {
  await row(app, name).getByRole('button').first().tap()
  await inDialog(app, option).tap()
}

/**
 * The list of one's own applications must appear before this resolves, so a form that stays open
 * after the tap fails here. Tests compare the result with the fields they expect to be sent.
 */
const submit = (app: Page, action: string) =>
  sentBy(app, path + action, async () => {
    await tap(app, '提交')
    await sees(app, '我发起的审批')
  })

async function openMenuAs(app: Page, mobile?: string): Promise<void> {
  await signIn(app, mobile)
  await top(app).getByText('我的', { exact: true }).tap()
  await top(app).locator('.van-cell', { hasText: '审批' }).tap()
}

test('an application goes from its author to the approver, is refused, filed again, passed and copied', async () => {
  const author = await openApp()
  await openMenuAs(author, '13800000004')
  await tap(author, '用车')
  await write(author, '申请事由', '送门机板')
  // The lift cannot be chosen before the project is, which fixes the order of the next two picks.
  expect(await row(author, '电梯').getByRole('button').isDisabled()).toBe(true)
  await pick(author, '项目', '翠湖花园')
  await pick(author, '电梯', '1幢1单元')
  // No day is chosen. getByText accepts part of a text, so "确" finds the confirmation and the date
  // stays as the picker offers it.
  await pick(author, '用车日期', '确')
  await attach(author, photo, () => tap(author, '+ 上传'))
  await sees(author, 'default-avatar.png')
  await row(author, '关联申请').tap()
  await tap(author, /陈志强/)
  await sees(author, '[行政-用车] 陈志强')

  // After this refusal the form must still hold its entries, because the submit further down fills
  // in nothing again.
  await failCalls(author, `${path}addCommon`, { code: 0, msg: '服务器忙' })
  await tap(author, '提交')
  await author.getByText('服务器忙').waitFor()
  // The list that opens after it asks again by itself, and says nothing that would deny it.
  await failCalls(author, `${path}getMineList`, 'cut connection')
  await submit(author, 'addCommon')
  await sees(author, '申请事由：送门机板')
  // count() looks once and does not wait. The new application has to be seen first, or this would
  // pass before the list could have reported its failure.
  expect(await author.getByText('操作失败').count()).toBe(0)
  await tap(author, /催审/)
  await inDialog(author, '确认').tap()
  await author.getByText('操作成功').waitFor()

  // Another phone, on the same records.
  const approver = await openApp()
  await approver.context().addCookies(await author.context().cookies())
  await openMenuAs(approver)
  // The name must have a 4 before the label, so this tap also checks the number of waiting
  // applications.
  await tap(approver, /4.*我的审批/, /送门机板/)
  for (const text of ['电梯：1幢1单元', 'default-avatar.png', '行政 - 用车']) await sees(approver, text)
  await tap(approver, '拒绝')
  await top(approver).getByRole('textbox').fill('写明回程时间')
  await tap(approver, '提交')
  await sees(approver, '未通过')
  await goBack(approver)
  await button(approver, /送门机板/).waitFor({ state: 'detached' })

  await tap(author, /送门机板/, '重新提交')
  await write(author, '补充说明', '下午回')
  const again = await submit(author, 'renewCommon')
  // Filing again carries the earlier reason over, but not the application that was linked the
  // first time.
  expect(again).toMatchObject({ id: expect.any(String), explain: '送门机板', relevancy: { application: null } })

  await showTab(approver, '已审批')
  await showTab(approver, '待审批')
  await tap(approver, /下午回/, '补充说明')
  await top(approver).getByRole('textbox').fill('顺路带上李明')
  await tap(approver, /选择人员/)
  await inDialog(approver, '李明').tap()
  await inDialog(approver, '确定').tap()
  await tap(approver, '提交')
  await sees(approver, '@李明')

  // Agreeing alone is not enough here: the first submit is held back until the approver names the
  // next one or ends the flow. The same button goes through once the end is chosen.
  await tap(approver, '同意', '提交')
  await approver.getByText('请选择下一级审批人').waitFor()
  await top(approver).getByText('同意并结束流程').tap()
  await tap(approver, '提交', '抄送')
  await inDialog(approver, '孙丽').tap()
  // The tap before it proves that the dialog has its people, so a count of 0 means the name is
  // missing and not merely late.
  expect(await inDialog(approver, '赵晓燕').count()).toBe(0)
  await inDialog(approver, '确定').tap()
  await sees(approver, '孙丽 (13800000005)')
})

// Both flows take the same steps under different labels, so the labels come from the table. The
// first entry serves the title alone.
test.each([
  ['by hand', /运送曳引轮/, '同意并转交至下一级审批人', '审批人', '同意并结束流程'],
  ['by a rule', /123\.45 元/, '同意并临时转交', '临时转交给', '同意并继续'],
])('an approver named %s agrees and hands over to a colleague', async (_flow, application, handOver, to, finish) => {
  const first = await openApp()
  await openMenuAs(first)
  await tap(first, /我的审批/, application, '同意')
  await top(first).getByText(handOver).tap()
  await pick(first, to, '孙丽')
  await row(first, to).getByText('孙丽').waitFor()
  await tap(first, '提交')
  await sees(first, '孙丽 (13800000005)')
  expect(await button(first, '同意').count()).toBe(0)

  const second = await openApp()
  await second.context().addCookies(await first.context().cookies())
  await openMenuAs(second, '13800000005')
  // parseInt takes the digits that a text begins with: "4我的审批" gives 4, and a label without a
  // number gives NaN.
  const waiting = async () => Number.parseInt((await button(second, /我的审批/).textContent()) ?? '', 10)
  // NaN is not greater than 0, so this keeps asking until the number has been loaded.
  await expect.poll(waiting).toBeGreaterThan(0)
  const before = await waiting()
  await tap(second, /我的审批/, application, '同意')
  await top(second).getByText(finish).tap()
  await tap(second, '提交')
  await button(second, '撤销').waitFor()
  // One step back leaves the application and the next one the list, as the number stands on the
  // menu.
  await goBack(second)
  await goBack(second)
  // Without any the number is gone.
  await expect.poll(async () => (await waiting()) || 0).toBe(before - 1)
})

test('the amount of a claim decides its approvers, and what was entered stays', async () => {
  const app = await openPage(menu)
  await tap(app, '费用报销')
  await sees(app, '6200000000000001')
  await pick(app, '类型', '差旅费')
  await write(app, '金额', '999.99')
  await row(app, '项目').tap()
  await showTab(app, '自定义')
  await tap(app, /公司日常/, /选择收款方/, /恒达五金/, '+ 增加新的条目')
  await pick(app, '类型', '材料费')
  await write(app, '金额', '0.02')
  // 999.99 and 0.02 make 1000.01, here in capital numerals. Neither entry reaches 1000 alone, so
  // the text and the approval level below it must follow from the sum.
  await sees(app, '壹仟元零壹分')
  await sees(app, '2级审批：指定人')
  await attach(app, photo, async () => {
    // The first button belongs to the first entry, although the row helpers now find the second.
    // That is why the image is expected with the 999.99 below.
    await top(app).getByText('添加图片').first().tap()
    await app.getByText('从相册选择').tap()
  })
  await button(app, '1张图片').waitFor()
  await row(app, '关联合同').tap()
  await top(app).locator('article').first().tap()

  const { items, extra, relevancy, manager } = await submit(app, 'addCash')
  // Arrays must agree in length, so there are exactly two entries and one image. Empty braces ask
  // for an object without naming its fields.
  expect(items).toMatchObject([
    { type: { str: '差旅费' }, price: 999.99, project: { type: 'custom', customer: '行政部' }, images: [{}] },
    { type: { str: '材料费' }, price: 0.02, project: {} },
  ])
  // The extra fields travel as JSON text within the body and have to be parsed before they can be
  // compared.
  expect(JSON.parse(extra).search.officepayee.contents[1].value).toBe('杭州恒达五金商行')
  expect([relevancy.contract.totalMoney > 0, manager]).toEqual([true, undefined])

  await tap(app, /1000\.01 元/, '撤销')
  await inDialog(app, '确认').tap()
  await button(app, '重新提交').waitFor()
  await goBack(app)
  await button(app, /1000\.01 元.*已撤销/).waitFor()
})

test('a receipt that arrives while the others are looked at is kept', async () => {
  const app = await openPage(menu)
  await tap(app, '费用报销')
  await sees(app, '6200000000000001')
  await attach(app, await slowPhoto(app), async () => {
    await top(app).getByText('添加图片').first().tap()
    await app.getByText('从相册选择').tap()
  })
  // The photo is still on its way, so the dialog opens with no images. Confirming after it has
  // arrived must not put that empty list back.
  await button(app, '0张图片').tap()
  await top(app).getByLabel('1张图片').waitFor()
  await inDialog(app, '确认').tap()
  // The button is read after the dialog has closed, so its number is the one that the confirmation
  // left behind.
  await app.getByRole('dialog', { name: '图片信息' }).waitFor({ state: 'hidden' })
  await button(app, '1张图片').waitFor()
})

test('another type is never filed with the fields of the one before', async () => {
  const app = await openPage(menu)
  await tap(app, '出差')
  await write(app, '出差地点', '宁波')
  // The wait starts before the tap that causes the answer. Started afterwards, it could miss a
  // quick one.
  const refetched = app.waitForResponse(`**${path}getTemplateInfo`)
  // The button shows the half of the day that is set, and a tap switches it. The end goes from
  // "下午" to "上午", which leaves 0.5 days.
  await tap(app, '下午')
  await sees(app, '0.5 天')
  // The answer for the changed time must be in before the next call is made to fail, or the
  // failure could hit this one instead of the change of type.
  await refetched
  await failCalls(app, `${path}getTemplateInfo`, 'cut connection')
  const failed = app.waitForRequest(`**${path}getTemplateInfo`)
  await pick(app, '审批类别', '销假')
  await failed
  // The template of the new type never came, so the old fields are still there. Submitting must
  // bring the new form to confirm and not send the old one.
  await tap(app, '提交')
  await row(app, '出差地点').waitFor({ state: 'detached' })
  await inDialog(app, '确认').tap()

  // This moves the start to the afternoon while the end is still the morning, so the start lies
  // after the end and submitting is refused. The next tap on "上午" moves the end, and the range
  // runs from afternoon to afternoon.
  await row(app, '开始时间').getByText('上午').tap()
  await tap(app, '提交')
  await app.getByText('请正确选择开始结束时间').waitFor()
  await tap(app, '上午')
  expect(await submit(app, 'addSign')).toMatchObject({ type: { str: '销假' }, extra: '', startTime: { type: 'PM' } })
})

test('an approver who was picked for other days is seen to change before the application goes out', async () => {
  const app = await openApp()
  await openMenuAs(app, '13800000004')
  await tap(app, '请假')
  // Found by its structure and not by a name, because the name on it changes during the test.
  const approver = top(app).locator('button:has(> .person)')
  // It begins at the approver offered by default, so a later call also proves that the earlier
  // choice was undone. It would time out if the picked one were still shown.
  async function choose() {
    await approver.getByText('王建国').tap()
    await inDialog(app, '陈志强').tap()
    await approver.getByText('陈志强').waitFor()
  }
  await choose()
  await failCalls(app, `${path}getTemplateInfo`, 'cut connection')
  const failed = app.waitForRequest(`**${path}getTemplateInfo`)
  await tap(app, '下午')
  // With the request for the new days lost, the page still shows the old choice, and submitting
  // has to find out about the change.
  await failed
  await tap(app, '提交')
  const news = app.getByRole('dialog', { name: '审批信息已更新，请确认后再提交' })
  await news.waitFor()
  // Who taps on in a slow network has not read it yet.
  await touch(app, button(app, '提交'))
  await news.getByText('确认', { exact: true }).tap()
  await choose()

  // The answer comes long before the tap, to a part of the form that may be out of sight.
  await tap(app, '上午')
  // This time the answer arrives and the default approver is back before the tap. The dialog must
  // come all the same, since the user may not have noticed.
  await approver.getByText('王建国').waitFor()
  await tap(app, '提交')
  await news.getByText('确认', { exact: true }).tap()
  await choose()
  expect(await submit(app, 'addSign')).toMatchObject({ manager: idOf('staff', 3) })
})

test('who leaves while the approvers are asked for hears that the application has not gone out', async () => {
  const app = await openPage(menu)
  await tap(app, '请假')
  // The approver appears once the first template is there, so the failure set up next meets the
  // request for the changed time.
  await top(app).locator('button:has(> .person)').waitFor()
  await failCalls(app, `${path}getTemplateInfo`, 'cut connection')
  const failed = app.waitForRequest(`**${path}getTemplateInfo`)
  await tap(app, '下午')
  await failed
  // The earlier answer was lost, so submitting asks for the approvers itself. Holding that answer
  // back keeps the application unsent while the user leaves.
  const letGo = await holdBack(app, `${path}getTemplateInfo`, () => tap(app, '提交'))
  await app.goBack()
  await app.getByText('尚未提交，再次打开可继续').waitFor()
  await letGo()
})

test('a type that the user may not file leads back to the menu with the reason', async () => {
  const app = await openPage(menu)
  await failCalls(app, `${path}getTemplateInfo`, { code: 0, msg: '您所在部门不能提交该申请' })
  await tap(app, '请假')
  await app.getByText('您所在部门不能提交该申请').waitFor()
  // Finding this button shows that the app is back at the menu, and that the refusal of one type
  // does not block another.
  await tap(app, '用车')
  await row(app, '申请事由').waitFor()
})

test('an invoice is asked for a new company and a bill', async () => {
  const app = await openPage(menu)
  await tap(app, '开票申请')
  await top(app).getByText('+ 选择').first().tap()
  await tap(app, '新增开票信息')
  await app.getByPlaceholder('请填写企业名称').fill('南湖置业')
  await inDialog(app, '票据类型').tap()
  await inDialog(app, '普票').tap()
  await failCalls(app, '/weixin/videru.office.ticket/add', { code: 0, msg: '服务器忙' })
  await inDialog(app, '确认').tap()
  await app.getByText('服务器忙').waitFor()
  // The dialog outlives the refused call with its entries, so a second confirmation is enough to
  // add the company.
  await inDialog(app, '确认').tap()
  await tap(app, /南湖置业/)
  await write(app, '开票金额', '12.5')
  await tap(app, '+ 选择')
  await showTab(app, '维保账单')
  await top(app).getByRole('tabpanel', { name: '维保账单' }).locator('button.cells').first().tap()
  await inDialog(app, '选择').tap()
  await sees(app, '凭据编号：')

  const { ticket, proofs } = await submit(app, 'addV5Ticket')
  expect(ticket).toMatchObject({ money: 12.5, name: '南湖置业', type: { str: '普票' } })
  // The proofs are sent as JSON text, unlike the ticket, and hold a single object for the one bill
  // chosen.
  expect(JSON.parse(proofs)).toMatchObject({ proofType: { id: 'v5_bill' }, proofMoney: expect.any(Number) })
})

test('the columns of the bills change with the confirmation, and only on their tab', async () => {
  const app = await openPage('/pages/office/application/proofsList')
  const headings = (tab: string) => top(app).getByRole('tabpanel', { name: tab }).locator('.heading span')
  const box = (name: string) => app.getByRole('dialog').getByRole('checkbox', { name })
  const atFirst = ['项目名称', '客户名称', '账单金额']
  await tap(app, '编辑列')
  // With three columns chosen a further one is disabled, so the test clears one before it takes
  // the contract number.
  expect(await box('合同编号').getAttribute('class')).toContain('disabled')
  await box('客户名称').tap()
  await box('合同编号').tap()
  // The boxes have changed, but the table must keep its columns until the confirmation.
  await expect.poll(() => headings('销售账单').allTextContents()).toEqual(atFirst)
  await inDialog(app, '确认').tap()
  await headings('销售账单').getByText('合同编号').waitFor()
  // The new column goes to the end: without the customer, project and amount move up and the
  // contract number follows them.
  await expect.poll(() => headings('销售账单').allTextContents()).toEqual(['项目名称', '账单金额', '合同编号'])

  await showTab(app, '维保账单')
  await headings('维保账单').first().waitFor()
  await expect.poll(() => headings('维保账单').allTextContents()).toEqual(atFirst)
})

test('a filter keeps its detailed type when it is opened again, and belongs to its tab', async () => {
  const app = await openPage('/pages/office/application/list?pageType=apply')
  const filterRow = (name: string) => app.getByRole('dialog').getByRole('group', { name, exact: true })
  await tap(app, /筛选/)
  await filterRow('类型').tap()
  await inDialog(app, '请假').tap()
  await filterRow('详细类别').tap()
  await inDialog(app, '病假').tap()
  await filterRow('详细类别').getByText('病假').waitFor()
  // Passed as a function, so that sentBy decides when the tap happens and can listen before it.
  const confirm = () => app.getByRole('dialog', { name: '筛选' }).getByText('确定').tap()
  expect(await sentBy(app, `${path}getApplyList`, confirm)).toMatchObject({
    status: { id: '' },
    'inTime-min': null,
    staff: null,
  })

  await showTab(app, '已审批')
  await sees(app, '李明提交的年假申请')
  await showTab(app, '待审批')
  await tap(app, /筛选/)
  await filterRow('详细类别').getByText('病假').waitFor()

  // A type that was chosen but never confirmed counts for nothing at the next opening.
  await filterRow('类型').tap()
  await inDialog(app, '费用报销').tap()
  // Another main type clears the detailed one, which belonged to the type before.
  await filterRow('详细类别').getByText('病假').waitFor({ state: 'detached' })
  // A tap beside the dialog closes it without confirming, so the filter must fall back to what was
  // confirmed last.
  await app
    .locator('.van-overlay')
    .first()
    .tap({ position: { x: 10, y: 300 } })
  await app.getByRole('dialog', { name: '筛选' }).waitFor({ state: 'hidden' })
  await tap(app, /筛选/)
  await filterRow('详细类别').getByText('病假').tap()
  // The options must fit the restored type as well, not just the label: this one belongs to leave
  // and not to expense claims.
  await inDialog(app, '事假').waitFor()
})

test('from a menu the payee book offers no choice, and only the own payees can be changed', async () => {
  const app = await openPage('/pages/office/application/payeeList')
  // The anchors allow no words beyond the hint on swiping, so an added invitation to choose a
  // payee would fail here.
  await sees(app, /^提示：左滑可进行编辑、删除$/)
  await top(app).getByText('恒达五金').tap()
  // Finding the payee in the list again shows that the tap before it has not led away.
  await swipeTo(app, '删除', '恒达五金')
  await app.getByText('不是本人添加的收款方信息，不允许删除！').waitFor()

  await swipeTo(app, '编辑', '6200000000000001')
  await app.getByRole('textbox', { name: '银行' }).fill('杭州西溪支行')
  // The list asks again by itself, and says nothing that would deny the change.
  await failCalls(app, `${path}getPayeeList`, 'cut connection')
  await inDialog(app, '确认').tap()
  await sees(app, '杭州西溪支行')
  expect(await app.getByText('操作失败').count()).toBe(0)
  await swipeTo(app, '删除', '6200000000000001')
  await inDialog(app, '确认').tap()
  await top(app).getByText('6200000000000001').waitFor({ state: 'detached' })
})
