/*
 * Plays the life of requisitions and procurement requests in a browser, from filling the form to
 * approval, refusal or voiding. The first test hands one sheet through the sessions of three
 * users, so each part relies on the state the one before has left behind. What the app writes is
 * checked on the request body that `submit` or `sentBy` hands back, and what it shows is checked
 * on the top page. Calls to `failCalls` stand right before the step they are to hit, since they
 * change the answer to requests that follow.
 */
import { idOf } from '@server/ids'
import { expect, test } from 'vitest'
import { failCalls, openPage, topPage as top } from './browser'
import { addToCart, chooseApprover, submit, tap } from './sheetSteps'
import {
  button,
  decide,
  dialogWith,
  goBack,
  holdBack,
  line,
  openAbove,
  openFromMenu,
  sees,
  sentBy,
  showTab,
  touch,
} from './steps'

const path = '/v6/weixin.storage.applysheet/'
/**
 * Mobile numbers of the users that the pages are opened as. The first one also has to turn up in
 * the sent body as the mobile of the chosen approver.
 */
const [wang, li, zhao, sun] = ['13800000001', '13800000002', '13800000004', '13800000005']

test('a technician asks for known and unknown goods, the manager passes it on, the storekeeper maps and agrees', async () => {
  const author = await openFromMenu('物料管理', li)
  await addToCart(author, '曳引轮')
  await addToCart(author, '导向轮')
  await tap(author, '确定')
  await decide(author, '发起申请')
  await button(line(author, '曳引轮'), '其他说明').tap()
  await dialogWith(author, '其它备注说明').getByRole('textbox').fill('槽已磨损')
  await decide(author, '其它备注说明')
  // The same goods are picked a second time. They must join the existing line instead of making
  // another: 1 + 1 is sent as number 2, and the remark written before stays with it.
  await tap(author, '+ 物料')
  await addToCart(author, '曳引轮')
  await tap(author, '确定')

  await tap(author, '+ 新增')
  await button(dialogWith(author, '添加未知物料'), '确认').tap()
  await decide(author, '之中至少填写一种')
  await author.getByPlaceholder('点此填写物料名称').fill('老款按钮')
  // Beside the dialog
  await author.touchscreen.tap(195, 20)
  // The tap outside must have left the dialog open with the name typed so far, or there would be
  // nothing to confirm here.
  await decide(author, '添加未知物料')
  await button(line(author, '老款按钮'), '关联工单').tap()
  await top(author).getByRole('checkbox').first().tap()
  await tap(author, '返回')
  await line(author, '老款按钮').getByRole('heading').tap()
  await author.getByPlaceholder('点此填写规格型号').fill('方形')
  await decide(author, '编辑未知物料')
  await top(author).getByRole('textbox', { name: '点击此处填写内容' }).fill('周五前要')
  await chooseApprover(author, '王建国')

  const sent = await submit(author)
  expect(sent).toMatchObject({ approval: { str: '王建国', mobile: wang }, remark: { content: '周五前要' } })
  // `toMatchObject` below lets additional keys pass, so the exact keys are pinned here, in their
  // order. A known line without extras carries just its code and number, and an unknown one has no
  // `goodsCode`.
  expect(sent.goodsCodeList.map(Object.keys)).toEqual([
    ['goodsCode', 'number', 'relevancy', 'remark'],
    ['goodsCode', 'number'],
    ['number', 'unknown', 'remark', 'relevancy'],
  ])
  expect(sent.goodsCodeList).toMatchObject([
    { number: 2, remark: { content: '槽已磨损' } },
    { number: 1 },
    { unknown: { info: { specification: '方形' } }, remark: null, relevancy: { orderList: [{ source: 'repair' }] } },
  ])

  const manager = await openFromMenu('物料申请', wang, author)
  await showTab(manager, '该我审核')
  await top(manager).getByText('周五前要').tap()
  await tap(manager, '同意')
  await decide(manager, '此物料申请中包含1个未知物料')
  await manager.getByText('不转交').tap()
  // Waiting for one expected name comes first, because the check below for absent names would also
  // pass on a list that is still empty. Neither the author nor the manager may be offered as the
  // next approver.
  await dialogWith(manager, '转交给...').getByText('孙丽').waitFor()
  expect(await dialogWith(manager, '转交给...').innerText()).not.toMatch(/李明|王建国/)
  await dialogWith(manager, '转交给...').getByText('孙丽').tap()
  await decide(manager, '同意审核')
  // The button goes away once the approval has taken effect. Leaving the page earlier could show a
  // list that still holds the sheet.
  await button(top(manager), '同意').waitFor({ state: 'detached' })
  await tap(manager, '返回')
  await expect.poll(() => manager.getByText('周五前要').count()).toBe(0)

  const keeper = await openFromMenu('物料申请', sun, author)
  await showTab(keeper, '该我审核')
  await top(keeper).getByText('周五前要').tap()
  await tap(keeper, '同意')
  await keeper.getByText('立刻完善物料信息').tap()
  await button(dialogWith(keeper, '注意'), '确认').tap()
  await tap(keeper, '对应已有物料')
  await top(keeper).getByText('永磁同步曳引机').first().tap()
  // Quantities end up with one decimal: 0.04 would become 0.0 and is turned down as not greater
  // than 0, while 2.46 is accepted and shown as 2.5 further down.
  await keeper.getByPlaceholder('点此输入数量').fill('0.04')
  await button(dialogWith(keeper, '请输入对应数量'), '确认').tap()
  await decide(keeper, '数量至少大于0')
  await keeper.getByPlaceholder('点此输入数量').fill('2.46')
  await decide(keeper, '请输入对应数量')
  await tap(keeper, '提交')
  await decide(keeper, '确定要提交吗？')
  await sees(keeper, '申请数量：2.5 台')
  await tap(keeper, '查看修正记录')
  await top(keeper).getByText('由孙丽修正过').tap()
  await sees(keeper, '对应数量：2.5')
  await top(keeper).getByText('老款按钮').tap()
  await dialogWith(keeper, '物料信息').waitFor()
  await keeper.goBack()

  // With the unknown goods mapped, the same button now leads straight to the confirmation, without
  // the detour of completing the goods first.
  await tap(keeper, '同意')
  await decide(keeper, '同意审核')
  await tap(keeper, '抄送')
  await dialogWith(keeper, '选择抄送人员').getByText('维保一部').tap()
  await failCalls(keeper, `${path}send`, { code: 0 })
  await button(dialogWith(keeper, '选择抄送人员'), '确定').tap()
  await keeper.getByText('操作失败').waitFor()
  // The failed call must leave the dialog open and its selection intact, as the same button is
  // pressed again without choosing anew.
  await button(dialogWith(keeper, '选择抄送人员'), '确定').tap()
  await top(keeper).locator('.send-info').getByText('陈志强').waitFor()
  expect(await top(keeper).locator('.send-info').innerText()).not.toContain('李明')
})

test('a reason outlives a failed write, and a sheet that can not be loaded again at once stays and follows', async () => {
  const page = await openPage('/pages/storage/applysheet/index')
  await showTab(page, '该我审核')
  await top(page).getByText('门机异响').tap()
  await tap(page, '补齐物料信息')
  await sees(page, '新建物料')
  await tap(page, '新建物料')
  await top(page).getByPlaceholder('填写物料名称').fill('检修盒开关')
  await top(page).getByPlaceholder('填写物料具体规格型号').fill('黄色')
  await top(page).getByPlaceholder('请填写物料计量单位').fill('个')
  await top(page).getByText('请至少选择一级分类').tap()
  await top(page).getByText('制动器', { exact: true }).tap()
  await page.getByText('选择此项').tap()
  await tap(page, '提交')
  await button(page.getByRole('dialog').last(), '确认').tap()
  // No quantity is typed: the dialog is confirmed as it opens, and the line then shows the 1 that
  // was applied for, with the unit of the new goods.
  await decide(page, '请输入对应数量(申请数量：1)')
  await tap(page, '提交')
  await decide(page, '确定要提交吗？')
  await line(page, '检修盒开关').getByText('申请数量：1 个').waitFor()

  await tap(page, '拒绝')
  const reason = dialogWith(page, '填写拒绝原因')
  await reason.getByRole('textbox').fill('库里还有')
  // Nobody has to wait for a slow answer. What was typed comes back with the failure.
  for (const leave of [() => page.goBack(), () => touch(page, button(reason, '取消'))]) {
    await failCalls(page, `${path}proceed`, { code: 0 })
    // The answer is held until `letGo` runs, so the dialog is left while the write is still under
    // way. The failure then has to bring it back. The second round starts from the dialog that the
    // first one brought back.
    const letGo = await holdBack(page, `${path}proceed`, () => button(reason, '确认').tap())
    await leave()
    await reason.waitFor({ state: 'hidden' })
    await letGo()
    await reason.waitFor()
    await page.getByText('操作失败').waitFor()
    expect(await reason.getByRole('textbox').inputValue()).toBe('库里还有')
  }
  // The refusal itself gets through, but the next two attempts to load the sheet are cut. The page
  // has to stay open and try again until it shows the new state.
  await failCalls(page, `${path}getInfo`, 'cut connection', 2)
  const sent = await sentBy(page, `${path}proceed`, () => button(reason, '确认').tap())
  expect(sent).toMatchObject({ __type: 'refuse', content: '库里还有', imageList: [] })
  await top(page).getByText('已拒绝').first().waitFor()
  // A message that leads to another sheet at once: its page closes, and says why.
  await failCalls(page, `${path}getInfo`, 'cut connection')
  await openAbove(page, `/pages/storage/applysheet/info?id=${idOf('applysheets', 2)}`)
  await page.getByRole('status').getByText('加载失败').waitFor()
  // One step back is enough to reach the list, because the page that failed to load no longer lies
  // above the sheet.
  await goBack(page)
  await showTab(page, '与我相关')
  await top(page).locator('.sheet-card', { hasText: '门机异响' }).getByText('已拒绝').waitFor()
})

test('under a rule nobody is chosen, and a line that goes to nothing asks first', async () => {
  const page = await openFromMenu('物料申请', zhao)
  await tap(page, '发起申请')
  await top(page).getByText('【第1级】发起人主管').tap()
  await sees(page, '王建国')
  await tap(page, '抄送规则')
  await decide(page, '当前生效')
  expect(await top(page).getByText('陈志强').filter({ visible: true }).count()).toBe(0)

  await tap(page, '+ 物料')
  await addToCart(page, '曳引轮')
  await tap(page, '确定')
  // Going from 1 to 0 would remove the line, hence the question. Cancelling keeps the quantity at
  // 1; confirming leaves the form without goods, which the submission then refuses.
  await button(line(page, '曳引轮'), '减少').tap()
  await button(dialogWith(page, '确定要取消申请这个物料吗？'), '取消').tap()
  await button(line(page, '曳引轮'), '数量 1').waitFor()
  await button(line(page, '曳引轮'), '减少').tap()
  await decide(page, '确定要取消申请这个物料吗？')
  await tap(page, '提交')
  await decide(page, '请至少填写一种物料')
})

test('a procurement request survives a failed write, gives way to its list, and is voided by its author', async () => {
  const page = await openPage('/pages/storage/procurementsheet/form?dedicated=1')
  await tap(page, '+ 物料')
  await addToCart(page, '曳引轮')
  await tap(page, '确定')
  // The price is cut after two decimals, not rounded: 12.509 is sent as 12.5 and shown as 12.50,
  // where rounding would give 12.51.
  await line(page, '曳引轮').getByPlaceholder('请填写').fill('12.509')
  await top(page).locator('.project').tap()
  await top(page).getByText('翠湖花园').first().tap()
  await chooseApprover(page, '孙丽')
  await failCalls(page, '/v6/weixin.storage.procurementsheet/add', { code: 0 })
  const first = await submit(page)
  await page.getByText('操作失败').waitFor()
  // Sending again without touching the form must produce an equal body, which shows that the
  // failure has lost none of the input.
  expect(await submit(page)).toEqual(first)
  expect(first).toMatchObject({ project: { source: 'plot', str: '翠湖花园' }, goodsCodeList: [{ price: 12.5 }] })

  await tap(page, '筛选')
  await dialogWith(page, '入库状态').getByText('审核中').tap()
  await button(dialogWith(page, '入库状态'), '确定').tap()
  // The voided cards have to be gone before a card is tapped, otherwise the tap could land in the
  // list as it was before the filter.
  await top(page).locator('.sheet-card', { hasText: '已作废' }).waitFor({ state: 'detached' })
  await top(page).locator('.sheet-card').getByText('审核中').tap()
  await sees(page, '物料价格：￥12.50')
  await tap(page, '作废')
  await dialogWith(page, '填写作废原因').getByRole('textbox').fill('买错了')
  await decide(page, '填写作废原因')
  await sees(page, '买错了')
  // In the pattern, `$` binds to the last alternative alone, so the other two words match anywhere
  // in a button's name.
  expect(await button(top(page), /作废|同意|抄送$/).count()).toBe(0)
})
