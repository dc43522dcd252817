/*
 * Follows goods through the storage documents, from stock-in over stock-out to delivery, and
 * compares the forms, the requests and the stock held by the server. `submit` returns the body
 * that was sent, and `stockOf` reads the stock before and after a step. Many tests are about
 * timing: `holdStock` and `holdBack` keep a call waiting while the user goes on, and `failCalls`
 * and `cutCalls` make it fail. In those the order of the steps is the subject, so a line moved up
 * or down may leave nothing tested.
 */
import { idOf } from '@server/ids'
import type { Fields } from '@server/request'
import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { failCalls, openPage, topPage as top } from './browser'
import { openOrder, startOrder } from './onSite'
import {
  amendAnswers,
  answer,
  button,
  choose,
  cutCalls,
  decide,
  dialog,
  goBack,
  holdBack,
  isAt,
  line,
  openAbove,
  openFromMenu,
  openSetUp,
  row,
  sentBy,
  showTab,
  tap,
  touch,
} from './steps'

const path = (call: string) => `/v6/weixin.storage.${call}`
const li = '13800000002'

/**
 * Pages and tabs can hold the same text out of sight, and a wait on such a match would never end.
 */
const shown = (app: Page, text: string | RegExp) => top(app).getByText(text).filter({ visible: true }).first()
const sees = (app: Page, text: string | RegExp) => shown(app, text).waitFor()

/**
 * Gives back what was sent and not what was answered. Whether the server took it has to be checked
 * by the caller.
 */
async function submit(app: Page, call: string) {
  await tap(app, '提交')
  return sentBy(app, path(call), () => answer(app, /^确定要.+吗？$/))
}

/**
 * Waits for the name of who voided it, so the stock can be read right after this.
 */
async function voidIt(app: Page) {
  await tap(app, '作废')
  await answer(app, '填写作废原因')
  await sees(app, '作废人员：')
}

/** What the server holds of a goods code, by store and in tenths */
async function stockOf(app: Page, id: string): Promise<Record<string, number>> {
  // A store without these goods may have no entry at all, hence the fallbacks to 0 where the
  // result is used.
  return app.evaluate(`(async () => {
    const { typedCalls } = await import('/src/api/storage/common.ts')
    const { response } = await typedCalls('${path('goodscode/getInfo')}')('storeGoods')({ id: '${id}' }, false)
    return Object.fromEntries(response.data.list.map(({ store, number }) => [store.str, number]))
  })()`)
}

test('goods are bought on a procurement request, shelved, repriced and voided', async () => {
  const app = await openFromMenu('物料管理')
  await button(top(app).locator('.cart-row', { hasText: '曳引轮' }).first(), '增加').tap()
  await tap(app, '确定')
  await app.getByRole('dialog').getByText('进行入库').tap()
  await button(app.getByRole('dialog'), '确认').tap()
  // Resolved at each use, so it finds the line in the new form and later in the edit form.
  const wheel = line(app, '曳引轮')
  await button(wheel, '增加').tap()
  await button(wheel, '增加').tap()

  const [price, total] = ['物料单价：', '物料总价：'].map((label) => row(wheel, label).getByRole('textbox')) as [
    Locator,
    Locator,
  ]
  await total.pressSequentially('10')
  // The cart brought 1 and two taps make 3, and 10 / 3 gives a price of 3.33. The total stays as
  // typed while the input has the focus, or it would change under the user's fingers.
  expect([await price.inputValue(), await total.inputValue()]).toEqual(['3.33', '10'])
  await total.blur()
  // On leaving the input the total follows the rounded price: 3 × 3.33 is 9.99.
  await expect.poll(() => total.inputValue()).toBe('9.99')

  await choose(app, '入库库房：', '选择库房', '[场地库房] 总库')
  await choose(app, '供应商：', '选择供应商', '宁波远望电气商行')
  await choose(app, '付款类别：', '选择付款类别', '垫付')
  await row(wheel, '货架位置：').getByRole('button').tap()
  await dialog(app, '选择库存位置').getByRole('searchbox').fill('C-1-3')
  await answer(app, '选择库存位置', '确定')
  // The supplier and the payment type were chosen outside the line, and the line has to show them
  // too.
  for (const chosen of ['宁波远望电气商行', '垫付', 'C-1-3']) await wheel.getByText(chosen).waitFor()
  await tap(app, '关联单据')
  await app.getByText('关联采购申请单').tap()
  await shown(app, /(申请|采购)物料：2种/).tap()
  await button(top(app), '增加').first().tap()
  await goBack(app)
  await sees(app, '本次标记入库：1')
  await choose(app, '采购人：', '选择采购人', /王建国/)
  // Checked a second time, as the choice of the buyer must not undo the link.
  await sees(app, '本次标记入库：1')

  await failCalls(app, path('instore/add'), 'cut connection')
  const wheelId = (await submit(app, 'instore/add')).goodsCodeList[0].goodsCode.id
  await app.getByText('操作失败').waitFor()
  // Read after the failed try and not before it. Had that try been stored in spite of the cut, its
  // goods would already be counted here.
  const before = await stockOf(app, wheelId)
  await tap(app, '提交')
  const sent = await sentBy(app, path('instore/add'), () => answer(app, '上次提交可能已经成功', '仍要提交'))
  expect(sent).toMatchObject({ id: null, date: null, store: { str: '总库' }, buyStaff: { str: '王建国' } })
  expect(sent.goodsCodeList).toMatchObject([{ number: 3, price: 3.33, totalPrice: 9.99, storeShelf: 'C-1-3' }])
  // `__id__` serves the form alone and must not reach the server.
  expect(sent.goodsCodeList[0]).not.toHaveProperty('__id__')

  await sees(app, '曳引轮')
  // The form and the page below it can show the same words, so the next steps wait until the form
  // is gone.
  await app.locator('[data-page="pages/storage/instore/form"]').waitFor({ state: 'detached' })
  const { 总库: stock = 0 } = before
  // 3 pieces are 30 tenths. The other stores must not have changed.
  expect(await stockOf(app, wheelId)).toEqual({ ...before, 总库: stock + 30 })
  await goBack(app)
  await tap(app, '物料入库')
  await showTab(app, '入库记录')
  await shown(app, '曳引轮').tap()
  await sees(app, '货架位置：C-1-3')
  await tap(app, '查看入库单')
  // The sum in words, 9.99 yuan. After the price is set to 4 below, it is 3 × 4, so 12.
  await sees(app, '玖元玖角玖分')
  await tap(app, '编辑')
  // In a stored stock-in the quantity is fixed, while the price can still be changed.
  expect(await button(wheel, '增加').isDisabled()).toBe(true)
  await price.fill('4')
  await submit(app, 'instore/edit')
  await sees(app, '壹拾贰元')

  await failCalls(app, path('instore/cancel'), { code: 0 })
  await tap(app, '作废')
  await dialog(app, '填写作废原因').getByRole('textbox').fill('型号不对')
  await sentBy(app, path('instore/cancel'), () => answer(app, '填写作废原因'))
  await app.getByText('操作失败').waitFor()
  // The reason isn't typed again: the refused try has to leave it in the dialog, and the page
  // shows it afterwards.
  await answer(app, '填写作废原因')
  await sees(app, '作废人员：')
  await sees(app, '型号不对')
  expect(await stockOf(app, wheelId)).toEqual(before)
  await goBack(app)
  await sees(app, '￥12.0')
})

test('a requisition is issued to a technician, who receives the goods and delivers them on a quotation', async () => {
  const keeper = await openFromMenu('物料出库')
  await tap(keeper, '进行出库')
  await choose(keeper, '出库库房：', '选择出库库房', '[场地库房] 总库')
  await choose(keeper, '去向：', '选择去向', '[个人库房] 李明')
  await tap(keeper, '+ 物料')
  await keeper.getByText('从申请单中导入').tap()
  await shown(keeper, '申请物料：2种').tap()
  await button(top(keeper), '增加').first().tap()
  await goBack(keeper)
  const issued = line(keeper, '靴衬')
  await button(issued, '增加').first().tap()
  // Choosing the store that is already set must not empty the lines.
  await choose(keeper, '出库库房：', '选择出库库房', '[场地库房] 总库')
  await sees(keeper, '当前出库：1')
  const { goodsList } = await submit(keeper, 'outstore/add')
  expect(goodsList).toMatchObject([
    { source: [{ number: 1 }], relevancy: { applysheetInfo: { list: [{ number: 1 }] } } },
  ])
  await keeper.locator('[data-page="pages/storage/outstore/form"]').waitFor({ state: 'detached' })

  const technician = await openFromMenu('物料入库', li, keeper)
  const goodsId = goodsList[0].id
  // Taken before the goods are accepted. They are on their way and not yet in the technician's
  // stock, so the acceptance is what adds the 10.
  const before = await stockOf(technician, goodsId)
  await showTab(technician, '待处理入库')
  await shown(technician, '总库 → 李明').tap()
  await tap(technician, '确认接收')
  await answer(technician, '确定要确认接收吗？')
  await sees(technician, '入库人员：')
  expect(await stockOf(technician, goodsId)).toEqual({ ...before, 李明: (before.李明 ?? 0) + 10 })
  await shown(technician, '[申请单]').tap()
  await sees(technician, '总库')
  // One step back for each page opened above the menu; the words just name them.
  for (const _ of ['sheet', 'stock-out', 'list']) await goBack(technician)

  await tap(technician, '物料流转')
  await tap(technician, '进行流转')
  await tap(technician, '提交')
  // Whether the delivery is paid for has no default, and the form asks for it before it sends
  // anything.
  await answer(technician, '请选择是否有偿')
  await tap(technician, '有偿')
  await tap(technician, '请选择项目')
  await shown(technician, '翠湖花园').tap()
  await tap(technician, '请选择电梯')
  await dialog(technician, '选择电梯').getByText(/幢/).first().tap()
  await answer(technician, '选择电梯', /^确定/)
  await tap(technician, '+ 物料')
  await button(top(technician).locator('.cart-row', { hasText: '靴衬' }), '增加').tap()
  await tap(technician, '确定')
  await tap(technician, '关联报价')
  await shown(technician, '报价物料：2种').tap()
  await shown(technician, '门挂轮').tap()
  // The goods are linked to a quoted item of another name, so the line has to say which one it is.
  await sees(technician, '报价物料 - 门挂轮')
  const sent = await submit(technician, 'delivery/add')
  expect(sent).toMatchObject({ store: { str: '李明' }, isFree: { id: '0' }, elevator: [{}], remark: { content: '' } })

  await shown(technician, '李明 → 翠湖花园[').tap()
  await sees(technician, '报价物料 - 门挂轮')
  // The delivery took the one piece that had been accepted, which leaves what was there at the
  // start. Voiding it brings the 10 tenths back.
  expect((await stockOf(technician, goodsId)).李明).toBe(before.李明)
  await voidIt(technician)
  expect((await stockOf(technician, goodsId)).李明).toBe((before.李明 ?? 0) + 10)
})

test('a stock-out is imported from a quotation, and voiding it gives the goods back', async () => {
  const app = await openFromMenu('物料出库')
  await tap(app, '进行出库')
  await choose(app, '出库库房：', '选择出库库房', '[场地库房] 总库')
  await choose(app, '去向：', '选择去向', '[个人库房] 李明')
  await tap(app, '+ 物料')
  await app.getByText('从报价单中导入').tap()
  await shown(app, '报价物料：2种').tap()
  await button(top(app), '增加').first().tap()
  await tap(app, '确定')
  await sees(app, '本次标记出库：1')
  await button(top(app).locator('.line-card'), '增加').first().tap()
  const { goodsList } = await submit(app, 'outstore/add')
  expect(goodsList).toMatchObject([
    { source: [{ number: 1 }], relevancy: { offersheetInfo: { list: [{ number: 1 }] } } },
  ])

  await app.locator('[data-page="pages/storage/outstore/form"]').waitFor({ state: 'detached' })
  // Read after the stock-out was sent. Voiding adds 10 to this, so the goods had left the store on
  // submission, before anyone accepted them.
  const { 总库: left = 0 } = await stockOf(app, goodsList[0].id)
  await top(app).locator('.movement-card', { hasText: '总库 → 李明' }).filter({ hasText: '待确认' }).first().tap()
  await sees(app, '[报价单]')
  await voidIt(app)
  expect((await stockOf(app, goodsList[0].id)).总库).toBe(left + 10)
  // A voided document offers no further action.
  expect(await button(top(app), /作废|确认接收|编辑/).count()).toBe(0)
})

/** Keeps the stock of picked goods from a stock-out, until what it answers is called. */
async function holdStock(app: Page): Promise<() => void> {
  // A promise runs its function at once, so `release` is already the real one when it is returned.
  let release = () => {}
  const released = new Promise<void>((resolve) => {
    release = resolve
  })
  await app.route(`**${path('outstore/init')}`, async (route) => {
    // Calls of another type pass straight through. Once released, the promise stays settled, so
    // later calls for the stock aren't held either.
    if (route.request().postDataJSON().__type === 'goodsStoreShelf') await released
    await route.continue()
  })
  return release
}

test('the last change in the picker comes before "提交", and before any other change of the lines', async () => {
  const app = await openPage('/pages/storage/outstore/form?dedicated=1')
  await choose(app, '出库库房：', '选择出库库房', '[场地库房] 滨江分库')
  await choose(app, '去向：', '选择去向', '[场地库房] 总库')
  async function pickOneMore() {
    await tap(app, '+ 物料')
    await app.getByText('直接选择').tap()
    await button(top(app).locator('.cart-row').first(), '增加').tap()
    await tap(app, '确定')
  }
  await pickOneMore()
  await choose(app, '去向货架位置：', '选择库存位置', 'A区1号货架-上层')

  const release = await holdStock(app)
  await pickOneMore()
  await sees(app, '当前出库：1')
  // Taps at bare coordinates, because a tap on the locator would first wait until the button can
  // be used. The place is measured once and used for both.
  const { x, y, width, height } = (await button(top(app).locator('.line-card'), '增加').first().boundingBox())!
  for (const _ of ['1', '2']) await app.touchscreen.tap(x + width / 2, y + height / 2)
  // The picked goods are still waiting for their stock, so neither tap may count.
  await sees(app, '当前出库：1')
  await tap(app, '提交')
  // "提交" has to wait as well: asking now would send the line without its last change.
  expect(await dialog(app, '确定要出库吗？').count()).toBe(0)
  release()
  const { goodsList } = await sentBy(app, path('outstore/add'), () => answer(app, '确定要出库吗？'))
  // 1 from the first pick and 1 from the second. The two taps in between added nothing, and the
  // shelf chosen before the second pick is still there.
  expect(goodsList).toMatchObject([{ source: [{ number: 2 }], toStoreShelf: { str: 'A区1号货架-上层' } }])
  await sees(app, '待确认出库')
})

test('goods that are taken out and in again keep their remark, but no shelf of a destination that was changed meanwhile', async () => {
  const app = await openPage('/pages/storage/outstore/form')
  await choose(app, '出库库房：', '选择出库库房', '[场地库房] 滨江分库')
  await choose(app, '去向：', '选择去向', '[场地库房] 总库')
  const first = top(app).locator('.cart-row').first()
  async function openPicker() {
    await tap(app, '+ 物料')
    await app.getByText('直接选择').tap()
  }
  await openPicker()
  await button(first, '增加').tap()
  await tap(app, '确定')
  await choose(app, '去向货架位置：', '选择库存位置', 'A区1号货架-上层')
  await tap(app, '其他说明')
  await dialog(app, '其它备注说明').getByRole('textbox').fill('整台')
  await answer(app, '其它备注说明')

  await openPicker()
  await button(first, '减少').tap()
  await answer(app, '确定要取消出库在这个位置的物料吗？')
  // The line has to be gone before the same goods are added again, or it would simply have been
  // changed.
  await app.locator('.line-card').waitFor({ state: 'detached' })
  const release = await holdStock(app)
  await button(first, '增加').tap()
  await tap(app, '确定')
  // The destination changes while the goods are held back, so the shelf remembered for them
  // belongs to another store by the time they arrive.
  await choose(app, '去向：', '选择去向', '[个人库房] 李明')
  release()
  // The remark is about the goods and comes back with them. The shelf is null, as it doesn't exist
  // at the new destination.
  await sees(app, '当前出库：1')
  expect((await submit(app, 'outstore/add')).goodsList).toMatchObject([
    { remark: { content: '整台' }, toStoreShelf: null },
  ])
})

test('goods that are picked in a dead spot arrive, and what a colleague takes meanwhile is told', async () => {
  const app = await openPage('/pages/storage/outstore/form')
  await choose(app, '出库库房：', '选择出库库房', '[场地库房] 总库')
  await choose(app, '去向：', '选择去向', '[个人库房] 李明')
  await tap(app, '+ 物料')
  await app.getByText('直接选择').tap()
  // Twice the first row and once the third, so 2 of one kind and 1 of another.
  for (const place of [0, 0, 2]) await button(top(app).locator('.cart-row').nth(place), '增加').tap()

  // Of the first goods one is left, of the second nothing.
  let stock = 10
  // `stock` is read at each request, so setting it later changes the following answers. The goods
  // at `list[1]` are left out of the answer, as if nothing of them were there.
  await app.route(`**${path('outstore/init')}`, async (route) => {
    const { __type, list } = route.request().postDataJSON()
    if (__type !== 'goodsStoreShelf') return route.fallback()
    const json = await (await route.fetch()).json()
    const left = json.data.filter(({ goodsCode }: Fields) => goodsCode.id !== list[1])
    for (const shelf of left) shelf.number = stock
    await route.fulfill({ json: { ...json, data: left } })
  })
  // Two calls in a row are cut. No step below asks for another try, so the form has to repeat the
  // call by itself.
  await cutCalls(app, path('outstore/init'), 'goodsStoreShelf', 2)
  await tap(app, '确定')
  await sees(app, '加载中')
  const news = dialog(app, '部分物料未能加入')
  await news.waitFor()
  // While the message is still sliding in, the touch below could land beside it.
  await app.locator('[class*=enter-active]').first().waitFor({ state: 'detached' })
  // Aims at the button that lies beneath the message. The message must survive the touch, for it
  // is the one place that tells what has changed.
  await touch(app, button(top(app), '提交'))
  // 10 tenths turn the wanted 2 into 1, and the second kind is dropped, which leaves one kind in
  // the form.
  expect(await news.innerText()).toMatch(/：库存不足，已由 2 改为 1 .*\n.+：已无库存/)
  await answer(app, '部分物料未能加入')
  await news.waitFor({ state: 'hidden' })
  await sees(app, '已选物料：1种')

  // The colleague goes on.
  stock = 5
  await failCalls(app, path('outstore/add'), { code: 0, msg: '物料库存不足' })
  expect((await submit(app, 'outstore/add')).goodsList).toMatchObject([{ source: [{ number: 1 }] }])
  // After the refusal the form shows the new stock, 5 tenths as 0.5. The quantity stays at 1, for
  // the user to decide.
  await sees(app, '货位库存：0.5')
  await sees(app, '库存不足')
  await sees(app, '当前出库：1')
})

test('goods that arrive while the user has left the form stand in it when it is opened again', async () => {
  const address = '/pages/storage/outstore/form'
  const app = await openPage(address)
  await choose(app, '出库库房：', '选择出库库房', '[场地库房] 滨江分库')
  await tap(app, '+ 物料')
  await app.getByText('直接选择').tap()
  await button(top(app).locator('.cart-row').first(), '增加').tap()
  const release = await holdStock(app)
  await tap(app, '确定')
  await sees(app, '加载中')
  // It asks aloud, and the user doesn't wait for it.
  const aloud = app.waitForRequest(`**${path('outstore/init')}`)
  // The wait for the request was set up before this tap, as a request sent earlier than the wait
  // would be missed.
  await tap(app, '提交')
  await aloud
  await app.goBack()
  await isAt(app, 'index/index/index')
  // Also set up before the release, for the same reason.
  const answered = app.waitForResponse(`**${path('outstore/init')}`)
  release()
  // The whole answer must have arrived while the form is closed, or the reopened form might just
  // receive it in the usual way.
  await (await answered).finished()
  await openAbove(app, address)
  await sees(app, '已选物料：1种')
})

test('another store asks before it drops goods that are still on their way to the form', async () => {
  const app = await openPage('/pages/storage/outstore/form')
  await choose(app, '出库库房：', '选择出库库房', '[场地库房] 总库')
  await tap(app, '+ 物料')
  await app.getByText('直接选择').tap()
  await button(top(app).locator('.cart-row').first(), '增加').tap()
  // Holds back the calls that "确定" causes, until `letGo` is called.
  const letGo = await holdBack(app, path('outstore/init'), () => tap(app, '确定'))
  await choose(app, '出库库房：', '选择出库库房', '[场地库房] 滨江分库')
  // The form shows no line yet, but the goods on their way count as chosen. Declining keeps the
  // store, so they may still come in.
  await answer(app, '更换出库库房将清空已选物料，是否继续？', '取消')
  await letGo()
  await sees(app, '已选物料：1种')
})

test('a document that a colleague has voided meanwhile is not reported as voided by the user', async () => {
  const app = await openPage(`/pages/storage/instore/infoInstore?id=${idOf('instores', 1)}`)
  await tap(app, '作废')
  const reason = dialog(app, '填写作废原因')
  await reason.getByRole('textbox').fill('录错了')
  // From now on the document reads as voided by somebody else, and the user's own attempt is
  // refused. Both have to be in place before the confirmation.
  await amendAnswers(app, 'instore/getInfo', () => ({ cancel: { staff: { id: 'colleague', str: '李明' }, time: 1 } }))
  await failCalls(app, path('instore/cancel'), { code: 0, msg: '该单据已作废' })
  await button(reason, '确认').tap()
  await app.getByText('该单据已作废').waitFor()
  // The dialog is still open with the reason in it. Closing it would look as if this user's
  // voiding had gone through.
  expect(await reason.getByRole('textbox').inputValue()).toBe('录错了')
})

test('the receiver may type the name of a shelf', async () => {
  const app = await openPage(`/pages/storage/outstore/infoOutstore?id=${idOf('outstores', 1)}`)
  await row(line(app, '限速器钢丝绳'), '入库货架位置：').getByRole('button').tap()
  await dialog(app, '选择库存位置').getByRole('searchbox').fill('A-1-3')
  // No entry of the list is chosen, so the typed name itself is taken.
  await answer(app, '选择库存位置', '确定')
  await failCalls(app, path('outstore/process'), { code: 0 })
  // The first round is refused and the second goes through. Both must send the typed shelf, so the
  // refusal may not clear it.
  for (const outcome of ['操作失败', '入库人员：']) {
    await tap(app, '确认接收')
    const { goodsList } = await sentBy(app, path('outstore/process'), () => answer(app, '确定要确认接收吗？'))
    // A typed shelf is sent as plain text, while one from the list is sent as an object with
    // `str`. The second line has none and sends null.
    expect(goodsList).toMatchObject([{ toStoreShelf: 'A-1-3' }, { toStoreShelf: null }])
    await app.getByText(outcome).waitFor()
  }
})

test('a shelf that is set in the form takes the place of the one that the receiver has chosen', async () => {
  const app = await openPage(`/pages/storage/outstore/infoOutstore?id=${idOf('outstores', 1)}`)
  const pickShelf = async (label: string, shelf: string) => {
    await row(line(app, '限速器钢丝绳'), label).getByRole('button').tap()
    await answer(app, '选择库存位置', shelf)
  }
  // Chosen on the page of the document and not submitted, so it is merely the receiver's intention
  // when the edit starts.
  await pickShelf('入库货架位置：', '东墙货架-上层')
  await tap(app, '编辑')
  await pickShelf('去向货架位置：', '东墙货架-下层')
  await submit(app, 'outstore/edit')
  await sees(app, '东墙货架-下层')
  await tap(app, '确认接收')
  const { goodsList } = await sentBy(app, path('outstore/process'), () => answer(app, '确定要确认接收吗？'))
  // The shelf saved by the form is the later decision, so the upper one chosen before must not be
  // sent.
  expect(goodsList[0].toStoreShelf.str).toBe('东墙货架-下层')
})

test('another project drops the links to quotations, and "重置" brings them back', async () => {
  const app = await openPage(`/pages/storage/delivery/form?id=${idOf('deliveries', 1)}`)
  const link = shown(app, '报价物料 - 层门门锁')
  await link.waitFor()
  await row(top(app), '关联工单：').getByRole('button').tap()
  // Picks an order of another project, which takes the delivery away from the project of its
  // quotations.
  await top(app).locator('.link').filter({ hasNotText: '翠湖花园' }).first().tap()
  await sees(app, '物料流转单')
  await link.waitFor({ state: 'detached' })
  await tap(app, '重置')
  await answer(app, '确定要清空所有信息吗？')
  // Submitted right after "重置", so the body shows whether the project and the link with its 2
  // pieces are really back and not just displayed.
  const { project, goodsList } = await submit(app, 'delivery/edit')
  expect(project.str).toBe('翠湖花园')
  expect(goodsList).toMatchObject([
    { source: [{ number: 2 }], relevancy: { offersheetInfo: { list: [{ number: 2 }] } } },
  ])
})

test('the page of a goods code opens the log of its stock-ins, whose filter no longer asks for goods', async () => {
  const goodsCodeId = idOf('goods', 37)
  const app = await openPage(`/pages/storage/goodsCode/info?id=${goodsCodeId}`)
  await showTab(app, '入库记录')
  await tap(app, '去入库记录列表中查看')
  await sees(app, '限速器钢丝绳的入库列表')
  await sees(app, '物料名称：')
  await shown(app, '筛选').tap()
  const filter = app.getByRole('dialog')
  await filter.getByText('移库入库').tap()
  // The goods are fixed by the page that opened the log, so asking for them again would make no
  // sense.
  expect(await filter.innerText()).not.toContain('入库物料')
  const none = { min: null, max: null }
  // An exact comparison. The goods travel in `__context` and not as a field of the filter, and
  // fields left empty are sent as null or an empty string.
  expect(await sentBy(app, path('instore/getList'), () => button(filter, '确定').tap())).toEqual({
    ...{ __type: 'instoreLog', __context: { goodsCodeId }, _page: 1, _limit: 30 },
    ...{ store: null, staff: null, date: none, type: '647ee5e11dbdbe126e5d7b25', paymentType: '' },
    ...{ isCancel: '', cancel: { staff: null, time: none } },
  })
  await expect.poll(() => top(app).locator('.movement-card').count()).toBe(1)
})

test('typing in one of a hundred lines draws only that line again', async () => {
  const app = await openPage('/pages/storage/instore/index')
  await sees(app, '进行入库')
  // Starts at goods 1 and gives each line a quantity of 2, which the total below relies on.
  const goodsCodeList = Array.from({ length: 100 }, (_, place) => ({
    goodsCodeId: idOf('goods', place + 1),
    number: 2,
  }))
  await openSetUp(app, 'pages/storage/instore/form', {}, { goodsCodeList })
  await sees(app, '已选物料：100种')
  await sees(app, '不修正')
  // A component that is drawn again has another tree.
  const trees = `[...document.querySelectorAll('.line-card')].map((card) => card.__vueParentComponent.parent.parent.subTree)`
  // `void` keeps the trees in the page; otherwise the assignment would be the result, and
  // Playwright would try to send it over.
  await app.evaluate(`void (window.trees = ${trees})`)
  await row(top(app), '物料单价：').nth(1).getByRole('textbox').fill('12.5')
  // 2 × 12.5 is 25. Waiting for it makes sure that the line has been drawn again before the trees
  // are compared.
  await expect.poll(() => row(top(app), '物料总价：').nth(1).getByRole('textbox').inputValue()).toBe('25')
  // Collects the places whose tree is a different object now. Just the second line, at place 1,
  // may be among them.
  expect(
    await app.evaluate(`${trees}.flatMap((tree, place) => (tree === window.trees[place] ? [] : [place]))`),
  ).toEqual([1])
})

test('a delivery that is started from an order goes to its elevator, and the order lists it', async () => {
  const app = await openPage('/pages/index/index/index')
  const id = await startOrder(app, 'maintain', idOf('elevators', 6))
  await openOrder(app, 'work', 'maintain', id)
  await decide(app, '是否进行现场认证？', '取消')
  await button(top(app), '更多操作').tap()
  await app.getByText('进行流转').tap()
  // The elevator comes from the order; nobody has chosen it in the form.
  await row(top(app), '电梯：').getByText('消防梯').waitFor()
  await tap(app, '无偿')
  await tap(app, '不修正')
  await app
    .getByRole('dialog')
    .getByText(/^确[定认]$/)
    .tap()
  await tap(app, '+ 物料')
  const picked = top(app).locator('.cart-row').first()
  await button(picked, '增加').tap()
  await tap(app, '确定')

  // A slip in the picker, which the form has followed, costs nothing that was entered.
  await tap(app, '其他说明')
  await dialog(app, '其它备注说明').getByRole('textbox').fill('旧件已带回')
  await answer(app, '其它备注说明')
  await tap(app, '+ 物料')
  await button(picked, '减少').tap()
  await answer(app, '确定要取消流转在这个位置的物料吗？')
  // The form must have followed the picker down to nothing before the goods are added again.
  await app.locator('.line-card').waitFor({ state: 'detached' })
  await button(picked, '增加').tap()
  await tap(app, '确定')

  // Whoever leaves at once, without waiting for the answer, finds the form again after more work on the order.
  await failCalls(app, path('delivery/add'), { code: 0, msg: '服务器忙' })
  await tap(app, '提交')
  // The refusal is held back, so the user can leave while the outcome is still open.
  const refuse = await holdBack(app, path('delivery/add'), () => answer(app, /^确定要.+吗？$/))
  await touch(app, button(top(app), '返回'))
  await button(app, '进行流转').waitFor()
  // The menu of the order is still open, and going back closes it.
  await app.goBack()
  await button(top(app), '编辑').first().tap()
  await dialog(app, /^编辑维保结果/)
    .getByRole('textbox')
    .fill('旧件待返厂')
  await decide(app, '编辑维保结果')
  await refuse()
  // The refusal arrives long after the form was left, and the user has to hear of it all the same.
  await app.getByText('服务器忙').waitFor()
  await button(top(app), '更多操作').tap()
  await button(app, '进行流转').tap()
  // Nothing was entered again after the refusal: the remark, the project and the link to the order
  // come from the form that was kept. The date is set to the end of a day.
  expect(await submit(app, 'delivery/add')).toMatchObject({
    project: { str: '文溪商务大厦', source: 'plot' },
    relevancy: { orderList: [{ id, source: 'maintain' }] },
    date: expect.stringMatching(/^\d{4}-\d\d-\d\d 23:59$/),
    goodsList: [{ remark: { content: '旧件已带回' } }],
  })
  // It may lie out of view in the order, so it is enough that it is in the page.
  await top(app).getByText('流转到').first().waitFor({ state: 'attached' })
  // Neither the menu nor the question that was declined lies over the order.
  await expect.poll(() => app.getByRole('dialog').filter({ visible: true }).count()).toBe(0)
})

test('without the right to see costs, no amount of a stock-in is in the page', async () => {
  const app = await openFromMenu('物料入库', li)
  await shown(app, '3 种').tap()
  await sees(app, '￥****')
  // Searches the markup and not the visible text, so an amount that is merely hidden would be
  // found too.
  expect(await top(app).innerHTML()).not.toMatch(/6\.80|68\.0|总计|作废/)
})

test('required shelves stop a new stock-in, but not the edit of a stored one, whose shelves are locked', async () => {
  const app = await openFromMenu('物料入库')
  // Comes before the form is opened, as the setting arrives with the answer to `init`.
  await amendAnswers(app, path('instore/init'), () => ({ instore_storeShelf_must: 1 }))
  await shown(app, '3 种').tap()
  await tap(app, '编辑')
  await sees(app, '实际入库日期：')
  // The line has no shelf and can't be given one here, so demanding it would make the document
  // impossible to edit.
  expect((await submit(app, 'instore/edit')).goodsCodeList[0].storeShelf).toBeFalsy()
  await sees(app, '入库人员：')
  await goBack(app)

  await tap(app, '进行入库')
  await choose(app, '入库库房：', '选择库房', '[场地库房] 总库')
  await tap(app, '+ 物料')
  await button(top(app).locator('.cart-row').first(), '增加').tap()
  await tap(app, '确定')
  await tap(app, '提交')
  // The same setting does stop the new stock-in, whose shelf can still be chosen.
  await answer(app, '物料货架位置必填')
})

test('a paid delivery needs the quotations that the company asks for, unless a bill has locked it', async () => {
  const app = await openPage(`/pages/storage/delivery/infoDelivery?id=${idOf('deliveries', 2)}`)
  await amendAnswers(app, path('delivery/init'), () => ({ deliveryGoodsLinkOffersheet: 1 }))
  await tap(app, '编辑')
  await sees(app, '实际流转日期：')
  await tap(app, '提交')
  // One kind is paid for and has no quotation, so nothing is sent.
  await answer(app, '有偿物料（1 种）未关联报价单')
  await goBack(app)

  // Gives the lines a bill. They can't be linked any more, so the demand has to fall silent as
  // well.
  await amendAnswers(app, path('delivery/getInfo'), ({ goodsList }) => ({
    goodsList: (goodsList as object[]).map((line) => ({ ...line, billId: 'bill' })),
  }))
  await tap(app, '编辑')
  await sees(app, '实际流转日期：')
  // Checked after the date is shown, since a form still loading has no such button either.
  expect(await top(app).getByText('关联报价').count()).toBe(0)
  expect((await submit(app, 'delivery/edit')).goodsList).toMatchObject([{ billId: 'bill' }])
})
