/*
 * Drives the goods pages in a browser, from filling a cart to adding, editing and deleting a goods
 * code. The first tests tap through the pages as a user does, and stage a failure with `failCalls`
 * just before the tap that runs into it. The later ones start a picker from `openPicker`, which
 * runs a call as text inside the page, and read with `repliesOf` what the picker answered. Those
 * answers pile up in `window.replies`, so a picker that replies twice shows as a second entry.
 */
import { idOf } from '@server/ids'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import type { GoodsCodeRecord } from '@/api/storage/goodsCode'
import { failCalls, openApp, openPage, signIn, topPage as top } from './browser'
import { callServer } from './onSite'
import { button, goBack, sentBy, showTab } from './steps'

const path = '/v6/weixin.storage.goodscode/'
/**
 * The same goods that the picker test below finds under the code WL1037.
 */
const rope = idOf('goods', 37)

/**
 * A text may match several rows, and Playwright refuses to tap a locator that matches more than
 * one element, hence `first()`.
 */
const row = (page: Page, text: string) => top(page).locator('.cart-row', { hasText: text }).first()
/**
 * Looked up anew at each use. With one dialog above another it means the one that stands last in
 * the document.
 */
const dialog = (page: Page) => page.getByRole('dialog').last()

/**
 * Returns after the second tap, without waiting for the server. The caller has to wait for the
 * outcome it expects, be it a message, a request or the next page.
 */
async function submit(page: Page): Promise<void> {
  await button(top(page), '提交').tap()
  await button(dialog(page), '确认').tap()
}

test('from the home page a cart is filled through list, search and detail page, and starts a document', async () => {
  const page = await openApp()
  await signIn(page)
  await top(page).getByText('库房', { exact: true }).tap()
  await button(top(page), '物料管理').tap()
  await button(top(page), '门系统').tap()
  await button(top(page), '层门门锁').tap()
  await button(row(page, '三角锁'), '增加').tap()

  await top(page).getByText('请输入物料号/物料名称').tap()
  await top(page).getByRole('searchbox').fill('导轨油')
  await button(row(page, '导轨油'), '数量 0').tap()
  // 2.25 lies halfway between two tenths, and the detail page is expected to show 2.3: a quantity
  // keeps one decimal and is rounded up here.
  await dialog(page).getByPlaceholder('点此输入数量').fill('2.25')
  await button(dialog(page), '确认').tap()
  await row(page, '导轨油').getByRole('heading').tap()
  await button(top(page), '数量 2.3').waitFor()
  await button(top(page), '增加').tap()
  await goBack(page)
  await button(top(page), '确定').tap()

  await dialog(page).getByText('进行入库').waitFor()
  // Declining the question must leave the cart as it was, so two kinds are still expected below.
  await button(dialog(page), '取消').tap()
  await top(page).getByText('物料2种').tap()
  const panel = top(page).getByLabel('已选物料', { exact: true })
  await button(panel, '数量 3').waitFor()
  await panel.getByText('清空已选').tap()
  await button(dialog(page), '确认').tap()
  await top(page).getByText('请选择物料').waitFor()
  await panel.waitFor({ state: 'hidden' })
})

test('every tab of a goods code shows its records, one that failed at the next try', async () => {
  const page = await openPage(`/pages/storage/goodsCode/info?id=${rope}`)
  // The text may also stand in a tab that is hidden at the moment, so matches that can't be seen
  // don't count.
  const shown = async (tab: string, text: string) => {
    await showTab(page, tab)
    await top(page).getByText(text).filter({ visible: true }).first().waitFor()
  }
  await top(page).getByText('曳引系统 > 钢丝绳').waitFor()
  // `count()` doesn't wait. Without the line above it would find no buttons on a page that is
  // still loading, and prove nothing.
  expect(await button(top(page), /编辑|删除|增加/).count()).toBe(0)

  await failCalls(page, `${path}getInfo`, { code: 0 })
  await shown('供应商', '点击重试')
  await shown('库存分布', '待确认')
  // The second visit must ask the server again. Were the refusal kept as the content of the tab,
  // "点击重试" would still stand here.
  await shown('供应商', '报价：￥4.20')
  await shown('入库记录', '去入库记录列表中查看')
  await shown('出库记录', '总库 → 滨江分库')
  await shown('流转记录', '装机应用：')
})

test('a goods code is added, edited with its price unlocked, and deleted out of the cart', async () => {
  const page = await openPage('/pages/storage/goodsCode/index')
  await button(top(page), '新建').tap()
  await top(page).getByPlaceholder('填写物料名称').fill('盘车手轮')
  await top(page).getByPlaceholder('填写物料具体规格型号').fill('Φ350')
  await top(page).getByPlaceholder('请填写物料计量单位').fill('个')
  // A locator is resolved at each use, so this one serves the new form here and the edit form
  // further down.
  const sellPrice = top(page).getByPlaceholder('0.00').first()
  await sellPrice.fill('19.9')
  await submit(page)
  // The refusal must not cost what was typed: the name and the price are not filled in again, yet
  // the goods show up later as 盘车手轮 at ￥19.90.
  await page.getByText('请填写物料分类').waitFor()

  await top(page).getByText('请至少选择一级分类').tap()
  await top(page).getByText('制动器', { exact: true }).tap()
  await dialog(page).getByText('选择此项').tap()
  await top(page).getByText('选择...', { exact: true }).tap()
  await top(page).getByRole('checkbox').first().tap()
  await goBack(page)
  await top(page).getByText('自定义标签：').tap()
  await dialog(page).getByText('易损件').tap()
  await button(dialog(page), '确定').tap()
  await top(page).getByText('适用梯型：').tap()
  await dialog(page).getByText('货梯').tap()
  await dialog(page).getByText('客梯').tap()
  await button(dialog(page), '确定').tap()
  await submit(page)

  await button(top(page), '制动器').tap()
  await top(page).getByText('块式制动器').first().waitFor()
  // The wheel acts on what lies under the pointer, so the pointer has to be over the list before
  // it turns.
  await row(page, '制动闸瓦').hover()
  await page.mouse.wheel(0, 3000)
  await button(row(page, '盘车手轮'), '增加').tap()
  await top(page).getByText('盘车手轮').tap()
  await top(page).getByText('￥19.90').waitFor()
  // The two elevator types may come in either order. The `s` flag lets the dots run across line
  // breaks, as the article has several lines.
  expect(await top(page).getByRole('article').innerText()).toMatch(/(货梯，客梯|客梯，货梯).*易损件.*翠湖花园/s)
  expect(await top(page).getByText('提醒标题').count()).toBe(0)
  await button(top(page), '编辑').tap()
  await top(page).getByText('允许修改').waitFor()
  // In the edit of a stored goods code the price is locked until "允许修改" is tapped.
  expect(await sellPrice.isDisabled()).toBe(true)
  await top(page).getByText('允许修改').tap()
  await sellPrice.fill('21')
  await submit(page)
  await top(page).getByText('￥21.0').waitFor()

  // Recording starts before the deletion, so that a page asking once more for the details of the
  // deleted record is caught.
  const asked: string[] = []
  page.on('request', (request) => asked.push(request.url()))
  await button(top(page), '删除').tap()
  await button(dialog(page), '确认').tap()
  // The deleted goods were the one thing in the cart, so the cart has to be empty now.
  await top(page).getByText('请选择物料').waitFor()
  await page.getByText('盘车手轮').first().waitFor({ state: 'detached' })
  expect(asked.filter((url) => url.endsWith('getInfo'))).toEqual([])
})

test('a price that was sent without an answer is taken back by locking it again', async () => {
  const page = await openPage(`/pages/storage/goodsCode/form?id=${rope}`)
  // Asks the server directly, past the form, so that the comparison at the end is about what is
  // stored and not about what is shown.
  const find = () => callServer<GoodsCodeRecord>(page, `${path}getInfo`, { __type: 'details', id: rope })
  const { sellGuidePrice } = await find()
  await top(page).getByText('允许修改').tap()
  await top(page).getByPlaceholder('0.00').first().fill('888')
  // With the answer lost, the form can't know whether 888 has been stored.
  await failCalls(page, `${path}edit`, 'answer lost')
  await submit(page)
  await page.getByText('操作失败').waitFor()
  // The second tap locks the price again. The edit that follows has to put the old price back, for
  // leaving the price out could let a stored 888 stand.
  await top(page).getByText('允许修改').tap()
  await sentBy(page, `${path}edit`, () => submit(page))
  expect(await find()).toMatchObject({ sellGuidePrice })
})

test('a change of the labels empties the chosen ones, and "重置" brings back what was loaded', async () => {
  const page = await openPage(`/pages/storage/goodsCode/form?id=${rope}`)
  const labels = top(page).getByRole('group', { name: '自定义标签：' })
  await labels.getByText('易损件,需预订').tap()
  await button(dialog(page), '管理标签').tap()
  await top(page).getByText('添加顶级').tap()
  await dialog(page).getByRole('textbox').fill('进口')
  await dialog(page).getByText('提交').tap()
  // The new label has to be there before the page is left, or the dialog below might open on the
  // old list.
  await top(page).getByText('进口').waitFor()
  await goBack(page)
  await dialog(page).getByText('进口').waitFor()
  await button(dialog(page), '关闭').tap()
  await labels.getByText('请选择...').waitFor()

  // Takes out the linked project, which the last line expects back after "重置" along with the
  // labels.
  await button(top(page), '删除').last().tap()
  await button(top(page), '重置').tap()
  await button(dialog(page), '确认').tap()
  await labels.getByText('易损件,需预订').waitFor()
  await top(page).getByText('[维保项目] 翠湖花园').waitFor()
})

/** Calls an opener over the list of property units. `reply` keeps what the picker answers. */
async function openPicker(call: string): Promise<Page> {
  const page = await openPage('/pages/basic/wygroup/index')
  await top(page).getByText('添加使用单位').waitFor()
  // `call` is pasted in as code, so it may use the names imported here as well as `reply`. It
  // isn't awaited: this returns once the picker has been started, and the answers come later.
  await page.evaluate(`(async () => {
    const { typedCalls } = await import('/src/api/storage/common.ts')
    const { relevancyLists } = await import('/src/api/storage/relevancy.ts')
    const { injectAPIData, mockAPI } = await import('/src/api/derivedCalls.ts')
    const { askBeforeRemoving } = await import('/src/features/goods/cart/useCart.ts')
    const { pickGoods, pickGoodsIntoCart, pickStockIntoCart } = await import('/src/features/goods/goodsPickers.ts')
    const { pickOrder } = await import('/src/features/relevancy/orderLinks.ts')
    const { pickSheetLines } = await import('/src/features/relevancy/sheetLinks.ts')
    window.replies = []
    const reply = (value) => window.replies.push(value)
    ${call}
  })()`)
  return page
}

/** The opener is on top again, with nothing closed below it. */
async function repliesOf(page: Page): Promise<unknown[]> {
  await top(page).getByText('添加使用单位').waitFor()
  return page.evaluate('window.replies')
}

test('"确定" on a detail page above the search closes the three pages and replies the cart once', async () => {
  const page = await openPicker(`pickGoodsIntoCart({ select: { submitSource: ({ code }) => code, cart: {
    confirmButton: true,
    requireConfirm: true,
    valueChangeInterceptor: askBeforeRemoving('确定要去掉吗？'),
    list: [{ goodsCode: { id: '${idOf('goods', 1)}', code: 'WL1001' }, number: 1 }],
  } } }, reply)`)
  // From 1 this leads to 0, which `askBeforeRemoving` questions. Declined, the line keeps its 1,
  // as the first entry of the reply shows.
  await button(row(page, 'WL1001'), '减少').tap()
  await button(dialog(page), '取消').tap()
  await top(page).getByText('请输入物料号/物料名称').tap()
  await top(page).getByRole('searchbox').fill('WL1037')
  await top(page).getByText('限速器钢丝绳').tap()
  await top(page).getByText('单位：米').waitFor()
  await button(top(page), '增加').tap()
  // The second click must not reply again or close one page too many. The outer array holds one
  // entry per reply, and `toMatchObject` also compares the length.
  await button(top(page), '确定').dblclick()
  expect(await repliesOf(page)).toMatchObject([
    [
      { number: 1, renderData: { submit: 'WL1001' } },
      { number: 1, renderData: { id: rope, submit: 'WL1037' } },
    ],
  ])
})

test('a single pick on the search page reaches the opener', async () => {
  const page = await openPicker('pickGoods({}, reply)')
  await button(top(page), '筛选').tap()
  await dialog(page).getByRole('textbox', { name: '关键字' }).fill('油杯')
  await button(dialog(page), '确定').tap()
  await top(page).getByText('油杯').first().tap()
  expect(await repliesOf(page)).toMatchObject([{ name: '油杯' }])
})

test('no more of a stock row is picked than lies there', async () => {
  const page = await openPicker(`pickStockIntoCart({
    api: injectAPIData(typedCalls('/v6/weixin.storage.delivery/init')('goodsSearch'), { store: { id: '${idOf('stores', 2)}' } }),
    select: { cart: { confirmButton: true } },
  }, reply)`)
  await button(row(page, '库存：3 台'), '数量 0').tap()
  await dialog(page).getByPlaceholder('点此输入数量').fill('50')
  await button(dialog(page), '确认').tap()
  await button(top(page), '确定').tap()
  // 50 is cut to the 3 that lie there. Two replies are expected here, where `requireConfirm` is
  // not set; the cart test above sets it and expects one.
  expect(await repliesOf(page)).toMatchObject([[{ number: 3 }], [{ number: 3 }]])
})

test('an order is found in the second tab by the words typed in the first', async () => {
  const page = await openPicker(`pickOrder(relevancyLists('/v6/weixin.storage.delivery/init'), reply)`)
  await top(page).getByRole('searchbox').fill('江畔名苑')
  // Nothing is typed in this tab. That the order found belongs to 江畔名苑 shows that the words came
  // along.
  await showTab(page, '保养工单')
  await top(page).locator('.link', { hasText: '保养工单' }).first().tap()
  expect(await repliesOf(page)).toMatchObject([[{ source: 'maintain', plot: { str: '江畔名苑' } }]])
})

test('the quantity linked of a sheet line outlives a search', async () => {
  const page = await openPicker(`pickSheetLines('applysheet', { api: mockAPI((status, { data }) => {
    status.success = true
    const goodsCodeList = [{ id: 'l1', goodsCode: { id: 'g1', name: '门滑块' }, number: 40, storeNumber: 10 }, { id: 'l2' }]
    return { list: [{ id: 's1', remark: { content: '找' + data.keywords }, goodsCodeList }], count: 1 }
  }) }, reply)`)
  await top(page).getByText('申请物料：2种').tap()
  await button(top(page), '增加').tap()
  await top(page).getByRole('searchbox').fill('滑块')
  // The mock puts the keywords into the remark, so this text proves that the list on the page is
  // the answer to the search.
  await top(page).getByText('备注：找滑块').waitFor()
  await button(top(page), '增加').tap()
  await button(top(page), '确定').tap()
  // One tap before the search and one after it make 2. The 40 of the mocked line comes back as 4,
  // since the server counts in tenths. `pop` takes the last reply, whatever came before it.
  expect((await repliesOf(page)).pop()).toMatchObject({
    disabledGoodsCode: [],
    selected: [{ id: 'g1', list: [{ id: 'l1', number: 2, applysheet: { id: 's1', number: 4 } }] }],
  })
})
