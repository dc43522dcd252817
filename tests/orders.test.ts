import { idOf } from '@server/ids'
import { knownOrders } from '@server/orders/known'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import type { ElevatorRecord } from '@/api/basic/elevator'
import type { OrderAnswer } from '@/api/order/calls'
import { OrderMaintainItemSelectTypes } from '@/utils/enums/order/maintain'
import { failCalls, openApp, signIn, signInAgain, topPage as top } from './browser'
import { holdCameraOver } from './camera'
import {
  atTheElevator,
  callServer,
  openCamera,
  openOrder,
  orderOnServer,
  photo,
  section,
  side,
  startOrder,
  waitForHome,
} from './onSite'
import {
  button,
  decide,
  dialogWith,
  drawSignature,
  goBack,
  holdBack,
  loseRights,
  openAbove,
  sentBy,
  showTab,
  slowPhoto,
  tickBox,
} from './steps'

async function signedIn(mobile?: string): Promise<Page> {
  const app = await openApp('/', atTheElevator)
  await signIn(app, mobile)
  await waitForHome(app)
  return app
}

async function scanned(elevator: number): Promise<Page> {
  const app = await signedIn()
  await holdCameraOver(app, idOf('elevators', elevator))
  await button(top(app), '扫一扫').tap()
  return app
}

async function sign(app: Page): Promise<void> {
  await dialogWith(app, '请按此方向签字').waitFor()
  await drawSignature(app)
  await button(app, '下一步').tap()
}

/** A second of a real film */
async function film(app: Page) {
  const bytes = await app.evaluate(async () => {
    const canvas = document.createElement('canvas')
    const painting = setInterval(() => canvas.getContext('2d')!.fillRect(0, 0, 99, 99), 30)
    const recorder = new MediaRecorder(canvas.captureStream())
    const recorded = new Promise<Blob>((resolve) =>
      recorder.addEventListener('dataavailable', ({ data }) => resolve(data)),
    )
    recorder.addEventListener('start', () => setTimeout(() => recorder.stop(), 1000))
    recorder.start()
    const blob = await recorded
    clearInterval(painting)
    return [...new Uint8Array(await blob.arrayBuffer())]
  })
  return { name: '试验.webm', mimeType: 'video/webm', buffer: Buffer.from(bytes) }
}

const proofQuestion = '是否进行现场认证？'

test('an overdue maintenance, far from its elevator: from the scan over a pause to the signed end and a new plan', async () => {
  const app = await scanned(6)
  await button(app, '开始保养').tap()
  const place = dialogWith(app, '确定使用以下信息超期保养吗？')
  await place.getByText('季度保').tap()
  await decide(app, '建议您本次进行【半月保】，是否确认改为【季度保】')
  await button(place, '确认').tap()

  await decide(app, proofQuestion)
  await (await openCamera(app, button(top(app), '添加图片'), null)).setFiles(photo)
  await button(top(app), '确认上报').tap()
  await decide(app, '确定要上报吗？')

  await section(app, '电梯信息').getByText('季度保').waitFor()
  await tickBox(app, '机房环境').tap()
  const box = (await tickBox(app, '手动紧急操作装置').boundingBox())!
  await app.mouse.move(box.x + 300, box.y + 20)
  await app.mouse.down()
  await app.mouse.move(box.x + 100, box.y + 20, { steps: 3 })
  await app.mouse.up()
  await button(top(app), '需换件').nth(1).tap()
  await top(app).getByLabel('本次运行次数').getByRole('textbox').fill('12345')
  await (await openCamera(app, button(side(app), '上传'))).setFiles(photo)
  await side(app).getByText('1 张').waitFor()
  const video = await film(app)
  await (await openCamera(app, button(top(app), '添加视频'), '拍摄')).setFiles(video)
  await section(app, '视频').locator('img[src*="/upload/"]').waitFor()

  await button(top(app), '中途离开').tap()
  await decide(app, '中途离开吗？')
  await decide(app, proofQuestion, '取消')
  expect(await button(top(app), '签字结束').count()).toBe(0)
  await goBack(app)
  // The answer is lost, and so is the look at the order. The elevator tells that it goes on.
  await failCalls(app, '/weixin/videru.maintain/resume', 'answer lost')
  await failCalls(app, '/weixin/videru.maintain/getInfo', 'cut connection')
  await button(app, '继续保养').tap()
  const lookedAt = app.waitForResponse('**/videru.basic.elevator/find')
  await decide(app, '确定使用以下信息继续保养吗？')
  await app.getByText('继续工单失败').waitFor()
  await (await lookedAt).finished()
  await button(app, '继续保养').tap()
  await decide(app, proofQuestion, '取消')
  await section(app, '保养项目').getByText('2/21').waitFor()

  await button(top(app), '签字结束').tap()
  await sign(app)
  await dialogWith(app, '代签').getByText('陈志强').tap()
  await decide(app, '代签')
  const ending = app.waitForResponse('**/videru.maintain/end')
  // Whoever comes back before the answer hears what follows from it.
  const answer = await holdBack(app, '/videru.maintain/end', () => decide(app, '确定使用以下信息结束保养吗？'))
  await app.goBack()
  await button(app, '继续保养').tap()
  await app.locator('.loading.mask').waitFor()
  await answer()
  const { id, orderid, clientgroup } = (await (await ending).json()).data.orderInfo
  expect(clientgroup.staff).toMatchObject([{ name: '王建国' }, { name: '陈志强' }])

  // The app's own question waits until the plan is settled.
  await decide(app, '是否需要重新修正保养计划？')
  const planning = app.waitForResponse('**/setNextmaintain')
  await decide(app, '请选择下次保养日期')
  expect((await (await planning).json()).code).toBe(1)
  await decide(app, proofQuestion, '取消')
  expect(await app.evaluate(() => JSON.stringify(localStorage))).not.toMatch(/maintainItems|coordinates/)

  await button(top(app), '重新通知').tap()
  await dialogWith(app, '请选择安全管理员').getByText('钱国庆').tap()
  // Left before the refusal comes, the list returns as it was.
  const notice = '/weixin/videru.maintain/sendMessage'
  await failCalls(app, notice, { code: 0, msg: '系统繁忙' })
  const letGo = await holdBack(app, notice, () => button(dialogWith(app, '请选择安全管理员'), '确认').tap())
  await app.goBack()
  await letGo()
  await decide(app, '请选择安全管理员')
  await app.getByText('已通知安全管理员').waitFor()

  await goBack(app)
  await button(app, '开始保养').waitFor()
  await button(app, '电梯信息').tap()
  await showTab(app, '维保历史')
  await top(app).getByText(orderid).waitFor()
  await openOrder(app, 'view', 'maintain', id)
  await section(app, '无纸化工单').getByRole('button', { name: '图片 1' }).waitFor()
  expect(await tickBox(app, '手动紧急操作装置').textContent()).toContain('需换件')
  expect(await top(app).innerText()).toMatch(/12345次[\s\S]*现场照片（1）[\s\S]*运行试验 \(1\)/)
})

test('a repair: fault points, library and history, and a fault record that outlasts a failed end', async () => {
  const app = await scanned(2)
  await failCalls(app, '/weixin/videru.repair/start', 'answer lost')
  await button(app, '开始维修').tap()
  await decide(app, '确定使用以下信息开始维修吗？')

  await button(top(app), '签字结束').tap()
  await decide(app, '请选择至少一个故障点')
  await showTab(app, '控制系统')
  await top(app).getByText('控制柜').tap()
  await tickBox(app, '变频器').tap()
  await button(top(app), '签字结束').tap()
  await decide(app, '请选择一个故障原因')
  await top(app).getByRole('radio', { name: '部件老化' }).tap()

  await button(top(app), '编辑').tap()
  await app.getByPlaceholder('请填写维修结果及意见').fill('风扇已更换')
  await failCalls(app, '/weixin/videru.repair/remark', { code: 0, msg: '请稍后再试' })
  await button(dialogWith(app, '编辑维修结果'), '确认').tap()
  await app.getByText('请稍后再试').waitFor()
  await decide(app, '编辑维修结果')
  await top(app).getByText('王建国：风扇已更换').waitFor()

  await button(top(app), '更多操作').tap()
  await button(app, '故障码库').tap()
  await top(app).getByText('请选择电梯型号').tap()
  await app.getByRole('dialog').getByText('LY-1000').tap()
  await top(app).getByText('立岳 - LY-1000').waitFor()
  await top(app).getByLabel('故障代码').getByRole('textbox').fill('e02')
  await button(top(app), '搜索').tap()
  await top(app).getByText('加速时过电流').waitFor()
  await goBack(app)
  await button(app, '故障历史').waitFor()
  await app.goBack()

  await button(top(app), '签字结束').tap()
  await app.getByPlaceholder('填写设备故障特征').fill('加速时急停')
  await decide(app, '请填写故障信息')
  await sign(app)
  await dialogWith(app, '代签').getByText('陈志强').tap()
  await decide(app, '代签')
  await failCalls(app, '/weixin/videru.repair/end', { code: 0, msg: '系统繁忙' })
  // Whoever leaves before the refusal comes finds all of it again, and can't work on what is being ended.
  const letGo = await holdBack(app, '/weixin/videru.repair/end', () => decide(app, '结束维修吗？'))
  await app.goBack()
  await button(app, '继续维修').tap()
  await app.locator('.loading.mask').waitFor()
  await app.goBack()
  await letGo()
  await app.getByText('系统繁忙').waitFor()
  // Nor does closing the app lose any of it. Where the repair goes on, a start answers it.
  await app.reload()
  await waitForHome(app)
  await openOrder(app, 'work', 'repair', await startOrder(app, 'repair', idOf('elevators', 2)))

  await button(top(app), '签字结束').tap()
  expect(await app.getByPlaceholder('填写设备故障特征').inputValue()).toBe('加速时急停')
  await decide(app, '请填写故障信息')
  await button(app, '下一步').tap()
  await decide(app, '代签')
  const ending = app.waitForResponse('**/videru.repair/end')
  await decide(app, '结束维修吗？')
  const { id, faultpoints, clientgroup } = (await (await ending).json()).data.orderInfo
  expect(clientgroup.staff).toMatchObject([{ name: '王建国' }, { name: '陈志强' }])
  expect(faultpoints).toMatchObject([{ str: '控制系统 - 控制柜 - 变频器' }])

  await button(top(app), '重新通知').waitFor()
  await button(top(app), '更多操作').tap()
  await button(app, '故障历史').tap()
  await top(app).getByPlaceholder('输入关键词查找').fill('加速')
  await button(top(app), '搜索').tap()
  await expect.poll(() => top(app).locator('article').count()).toBe(1)
  await top(app).getByText('故障：加速时急停').tap()
  await top(app).getByText('维修开始时间：').waitFor()
  await openOrder(app, 'view', 'repair', id)
  await top(app).getByRole('row', { name: '控制系统 控制柜 变频器' }).waitFor()
})

test('a result outlasts the end of the sign-in, and is not called unsent once it has arrived without an answer', async () => {
  const app = await signedIn()
  const order = await startOrder(app, 'maintain', idOf('elevators', 1))
  const question = dialogWith(app, '编辑维保结果及意见')
  const edit = async () => {
    await openOrder(app, 'work', 'maintain', order)
    await button(top(app), '编辑').tap()
  }
  await edit()
  await question.getByRole('textbox').fill('运行正常')
  await app.evaluate(`import('/src/stores/staff.ts').then(({ useStaffStore }) => useStaffStore().logout())`)
  await signInAgain(app)
  await waitForHome(app)
  await edit()
  expect(await question.getByRole('textbox').inputValue()).toBe('运行正常')

  const unsent = top(app).getByText('有尚未提交的内容')
  await unsent.waitFor()
  await failCalls(app, '/weixin/videru.maintain/remark', 'answer lost', 2)
  await button(question, '确认').tap()
  await top(app).getByText('王建国：运行正常').waitFor()
  await decide(app, '编辑维保结果及意见', '取消')
  await unsent.waitFor({ state: 'hidden' })
})

test('of two mechanics on one maintenance, who ends last takes away nothing that the other has done', async () => {
  const app = await signedIn()
  const id = await startOrder(app, 'maintain', idOf('elevators', 1))
  await startOrder(app, 'maintain', idOf('elevators', 1), 2)
  await openOrder(app, 'work', 'maintain', id)
  await tickBox(app, '机房环境').tap()
  const items = async () => (await orderOnServer(app, 'maintain', id)).maintainitems!.item!
  const last = (await items()).at(-1)!
  const selected = { [last.id]: OrderMaintainItemSelectTypes.done }
  const gps = { lat: 30.2741, lng: 120.1302 }
  await callServer(app, '/weixin/videru.maintain/end', { id, gps, maintainitems: { selected, disabled: [] } }, 2)
  await button(top(app), '结束保养').tap()
  await decide(app, '结束保养吗？')
  await button(top(app), '结束保养').waitFor({ state: 'hidden' })
  const done = (await items()).filter(({ mark }) => mark?.id === OrderMaintainItemSelectTypes.done.id)
  expect(done.map(({ name }) => name)).toEqual(['机房环境', last.name])
})

test('an inspection does not end before its last ticks are saved, and is graded by them', async () => {
  const app = await scanned(1)
  await button(app, '开始巡查').tap()
  await decide(app, '确定使用以下信息开始巡查吗？')
  // The screen that opens asks again by itself.
  await failCalls(app, '/weixin/staff/findClient', 'cut connection')
  await decide(app, '请选择一个巡查项模板')
  await tickBox(app, '制动器动作不可靠').waitFor()
  expect(await app.getByText('操作失败').count()).toBe(0)

  await failCalls(app, '/weixin/videru.inspect/save', { status: 502 }, 99)
  await tickBox(app, '制动器动作不可靠').tap()
  await tickBox(app, '紧急报警装置失效').tap()
  await top(app).getByText('[A15分] 制动器动作不可靠').tap()
  await top(app).getByLabel('问题说明').fill('单边不动作')
  await goBack(app)
  await decide(app, '当前正在保存数据', '取消')
  const refused = app.waitForResponse('**/videru.inspect/save')
  await button(top(app), '结束巡查').tap()
  await refused
  await failCalls(app, '/weixin/videru.inspect/save', { delay: 0 })

  // A photo goes with the tick that it was taken for, also when it is still on its way.
  const alarm = button(top(app), /紧急报警装置失效/).last()
  await alarm.tap()
  const letGo = await holdBack(app, '/videru.inspect/save', async () => {
    await (await openCamera(app, button(section(app, '巡查项目'), '添加图片').last())).setFiles(photo)
  })
  await tickBox(app, '紧急报警装置失效').tap()
  await decide(app, '如取消勾选项')
  await tickBox(app, '紧急报警装置失效').tap()
  await letGo()
  await alarm.tap()
  await button(section(app, '巡查项目'), '添加图片').last().waitFor()
  expect(await button(section(app, '巡查项目'), '图片 1').count()).toBe(0)
  await alarm.tap()

  // No place is asked for: it would lie over the list.
  await (await openCamera(app, button(section(app, '巡查项目'), '添加图片').first())).setFiles(photo)
  await button(section(app, '巡查项目'), '图片 1').waitFor()
  await button(top(app), '结束巡查').tap()
  await decide(app, '确定使用以下信息结束巡查吗？')

  await showTab(app, '预览工单')
  await expect.poll(() => section(app, '巡查结果').innerText()).toMatch(/-30分[\s\S]*70分\s*差/)
  await section(app, '巡查项目').getByText('制动器动作不可靠').tap()
  await top(app).getByText('王建国: 单边不动作').waitFor()
  await button(section(app, '巡查项目'), '图片 1').waitFor()
})

test('a bad inspection is rectified by the mechanic and reviewed by the inspector', async () => {
  const app = await signedIn('13800000002')
  await openOrder(app, 'view', 'inspect', knownOrders.badInspection)
  await button(top(app), '提交整改记录').tap()
  await top(app).getByLabel('整改说明').first().fill('杂物已清走')
  await button(top(app), '提交').tap()
  await decide(app, '确定要提交整改吗？')
  await section(app, '巡查结果').waitFor()
  await expect.poll(() => button(top(app), '提交整改记录').count()).toBe(0)

  await app.evaluate(`import('/src/stores/staff.ts').then(({ useStaffStore }) => useStaffStore().logout())`)
  await signInAgain(app)
  await waitForHome(app)
  await openOrder(app, 'work', 'inspect', knownOrders.badInspection)
  await button(top(app), '审核整改结果').tap()
  await top(app).getByText('整改说明：杂物已清走').waitFor()
  expect(await button(top(app), '通过').nth(1).isDisabled()).toBe(true)
  await failCalls(app, '/weixin/videru.inspect/handleChangeHistory', 'answer lost')
  await failCalls(app, '/weixin/videru.inspect/getOrderInfo', 'cut connection')
  await button(top(app), '提交').tap()
  await decide(app, '确定要提交吗？')
  await app.getByText('整改记录已更新').waitFor()
  await showTab(app, '预览工单')
  await section(app, '巡查项目').getByText('机房堆放杂物').tap()
  await top(app).getByText('王建国：已通过').waitFor()
})

test('a photo of a rectification or a proof is there though the user has left while it was made smaller', async () => {
  const app = await signedIn('13800000002')
  await openOrder(app, 'view', 'inspect', knownOrders.badInspection)
  await button(top(app), '提交整改记录').tap()
  const largePhoto = await slowPhoto(app)
  await (await openCamera(app, button(top(app), '添加图片').first())).setFiles(largePhoto)
  await app.goBack()
  await button(top(app), '提交整改记录').tap()
  await button(top(app).locator('.panel'), '图片 1').waitFor()

  const id = await startOrder(app, 'maintain', idOf('elevators', 1), 2)
  const { logs } = await orderOnServer(app, 'maintain', id)
  const time = Object.values(logs ?? {})[0]?.log?.[0]?.gps?.time
  const address = `/pages/order/info/actions/locationProof?typeId=maintain&orderId=${id}&time=${time}`
  await openAbove(app, address)
  const takePhoto = async () => (await openCamera(app, button(top(app), '添加图片'), null)).setFiles(largePhoto)
  await takePhoto()
  await app.goBack()
  await openAbove(app, address)
  await button(top(app), '图片 1').waitFor()

  await takePhoto()
  await button(top(app), '确认上报').tap()
  await app.getByText('上传中').waitFor()
  await app.goBack()
  await app.getByText('尚未提交，再次打开可继续').waitFor()
})

test('a site photo goes to the place for which it was taken, though the user has opened the next one', async () => {
  const app = await signedIn()
  const id = await startOrder(app, 'maintain', idOf('elevators', 1))
  await openOrder(app, 'work', 'maintain', id)
  await button(side(app), '机房 - 维保前').tap()
  const first = dialogWith(app, '机房 - 维保前')
  const largePhoto = await slowPhoto(app)
  await (await openCamera(app, button(first, '添加图片'))).setFiles(largePhoto)
  await button(first, '关闭').tap()
  await button(side(app, '机房 - 维保后'), '机房 - 维保后').tap()
  await side(app).getByText('1 张').waitFor()
  expect(await side(app, '机房 - 维保后').getByText('张').count()).toBe(0)
  await decide(app, '机房 - 维保后', '关闭')

  // Nobody is warned who leaves one that is still made smaller.
  await (await openCamera(app, button(side(app), '上传'))).setFiles(largePhoto)
  await app.goBack()
  await waitForHome(app)
  await openOrder(app, 'work', 'maintain', id)
  await side(app).getByText('2 张').waitFor()
})

test('an order does not end without the site photo that is still made smaller', async () => {
  const app = await signedIn()
  await openOrder(app, 'work', 'maintain', await startOrder(app, 'maintain', idOf('elevators', 1)))
  await tickBox(app, '机房环境').tap()
  const largePhoto = await slowPhoto(app)
  const camera = await openCamera(app, button(side(app), '上传'))
  const letGo = await holdBack(app, '/videru.maintain/uploadImage', async () => {
    await camera.setFiles(largePhoto)
    await button(top(app), '结束保养').tap()
  })
  expect(await app.getByRole('dialog').count()).toBe(0)
  await letGo()
  await decide(app, '结束保养吗？')
})

test('a proof takes each photo once: one that is still made smaller, and those of a report without an answer', async () => {
  const app = await signedIn()
  const id = await startOrder(app, 'maintain', idOf('elevators', 1))
  const entry = async () => Object.values((await orderOnServer(app, 'maintain', id)).logs ?? {})[0]?.log?.[0]?.gps
  const address = `/pages/order/info/actions/locationProof?typeId=maintain&orderId=${id}&time=${(await entry())?.time}`
  const takePhoto = async () => (await openCamera(app, button(top(app), '添加图片'), null)).setFiles(photo)
  async function report(): Promise<void> {
    await button(top(app), '确认上报').tap()
    await decide(app, '确定要上报吗？')
  }

  await openAbove(app, address)
  await takePhoto()
  await button(top(app), '图片 1').waitFor()
  await app.evaluate(() => {
    const { src } = Object.getOwnPropertyDescriptors(HTMLImageElement.prototype)
    Object.defineProperty(HTMLImageElement.prototype, 'src', {
      ...src,
      set(address: string) {
        setTimeout(() => src.set!.call(this, address), 2000)
      },
    })
  })
  await takePhoto()
  const letGo = await holdBack(app, '/videru.maintain/uploadProof', report)
  await app.goBack()
  await openAbove(app, address)
  await button(top(app), '图片 2').waitFor()
  await report()
  await app.getByText('正在提交，请稍候').waitFor()
  await letGo()
  await waitForHome(app)
  expect((await entry())?.proof).toHaveLength(2)

  await openAbove(app, address)
  await takePhoto()
  await button(top(app), '图片 3').waitFor()
  await failCalls(app, '/weixin/videru.maintain/uploadProof', 'answer lost')
  await failCalls(app, '/weixin/common.locationProof/getLocationProof', 'cut connection')
  await report()
  await top(app).getByText('未收到上报结果').waitFor()
  await button(top(app), '添加图片').waitFor({ state: 'hidden' })
  await report()
  await waitForHome(app)
  expect((await entry())?.proof).toHaveLength(3)
})

test('a proof whose answer was lost is not reported again by who comes back in a dead spot', async () => {
  const app = await signedIn()
  const id = await startOrder(app, 'maintain', idOf('elevators', 1))
  const entry = async () => Object.values((await orderOnServer(app, 'maintain', id)).logs ?? {})[0]?.log?.[0]?.gps
  const address = `/pages/order/info/actions/locationProof?typeId=maintain&orderId=${id}&time=${(await entry())?.time}`
  await openAbove(app, address)
  await (await openCamera(app, button(top(app), '添加图片'), null)).setFiles(photo)
  await button(top(app), '图片 1').waitFor()
  await failCalls(app, '/weixin/videru.maintain/uploadProof', 'answer lost')
  // The look after the report, and that of the next visit
  await failCalls(app, '/weixin/common.locationProof/getLocationProof', 'cut connection', 2)
  await button(top(app), '确认上报').tap()
  await decide(app, '确定要上报吗？')
  await top(app).getByText('未收到上报结果').waitFor()
  await app.goBack()
  await waitForHome(app)
  await openAbove(app, address)
  await top(app).getByText('点击重试').waitFor()
  await button(top(app), '确认上报').tap()
  await waitForHome(app)
  expect((await entry())?.proof).toHaveLength(1)
})

test('a rectification that a colleague has sent in meanwhile is not covered by another one', async () => {
  const app = await signedIn('13800000002')
  const { id, inspectitems } = await orderOnServer(app, 'inspect', knownOrders.badInspection)
  await openOrder(app, 'view', 'inspect', id)
  await button(top(app), '提交整改记录').waitFor()
  const defect = { id: inspectitems?.item?.find(({ staffs }) => staffs?.length)?.id, remark: '杂物已清走' }
  await callServer(app, '/weixin/videru.inspect/submitChangeHistory', { id, inspectitems: { defect } })
  await button(top(app), '提交整改记录').tap()
  await app.getByText('整改记录已更新').waitFor()
  await section(app, '巡查结果').waitFor()
  expect(await button(top(app), '提交整改记录').count()).toBe(0)
})

test('an inspector whose part was ended elsewhere is told what has not arrived', async () => {
  const app = await signedIn()
  const id = await startOrder(app, 'inspect', idOf('elevators', 1))
  await openOrder(app, 'work', 'inspect', id)
  await app.route('**/videru.inspect/save', (route) => route.abort())
  await tickBox(app, '制动器动作不可靠').tap()
  await top(app).getByText('[A15分] 制动器动作不可靠').tap()
  await top(app).getByLabel('问题说明').fill('单边不动作')
  await callServer(app, '/weixin/videru.inspect/end', { id, gps: { lat: 30.2741, lng: 120.1302 } })
  await app.reload()
  await waitForHome(app)
  await openOrder(app, 'work', 'inspect', id)
  await dialogWith(app, '您的巡查已在别处结束').getByText('[A15分] 制动器动作不可靠：单边不动作').waitFor()
})

test('a tick that is refused because the inspection was ended elsewhere does not keep the screen at work', async () => {
  const app = await signedIn()
  const id = await startOrder(app, 'inspect', idOf('elevators', 1))
  await openOrder(app, 'work', 'inspect', id)
  await button(top(app), '结束巡查').waitFor()
  await callServer(app, '/weixin/videru.inspect/end', { id, gps: { lat: 30.2741, lng: 120.1302 } })
  await tickBox(app, '制动器动作不可靠').tap()
  await decide(app, '您的巡查已在别处结束')
  expect(await button(top(app), '结束巡查').count()).toBe(0)
})

test('what was done on another phone shows once a step is refused here, and the popup goes on from there', async () => {
  const app = await scanned(1)
  const path = '/weixin/videru.maintain/'
  await button(app, '开始保养').tap()
  await decide(app, '保养吗？')
  await tickBox(app, '机房环境').tap()
  // Where it goes on, this answers the order.
  const id = await startOrder(app, 'maintain', idOf('elevators', 1))
  const elsewhere = (step: string) => callServer(app, path + step, { id, gps: { lat: 30.2741, lng: 120.1302 } })
  const tryToLeave = async () => {
    await button(top(app), '中途离开').tap()
    await decide(app, '中途离开吗？')
    await button(top(app), '中途离开').waitFor({ state: 'hidden' })
  }

  // A busy server doesn't say that the order is gone.
  await failCalls(app, `${path}cancel`, 'cut connection')
  await failCalls(app, `${path}getInfo`, { code: 0, msg: '系统繁忙' }, 2)
  await button(top(app), '取消工单').tap()
  await decide(app, '确定要取消当前工单吗？')
  await app.getByText('操作失败').waitFor()
  expect(await tickBox(app, '机房环境').isChecked()).toBe(true)

  await elsewhere('pause')
  await tryToLeave()
  await app.getByText('操作成功').waitFor()
  await goBack(app)
  await button(app, '继续保养').tap()
  await decide(app, '确定使用以下信息继续保养吗？')
  await elsewhere('end')
  await tryToLeave()
  await app.getByText('您当前没有在进行此工单').waitFor()
  expect(await button(top(app), /^结束|^取消工单/).count()).toBe(0)
  await goBack(app)
  await button(app, '开始保养').waitFor()
})

test('nobody waits for the answer about an order that they have left', async () => {
  const app = await signedIn()
  await openOrder(app, 'work', 'maintain', await startOrder(app, 'maintain', idOf('elevators', 1)))
  await button(top(app), '中途离开').tap()
  const letGo = await holdBack(app, '/videru.maintain/pause', () => decide(app, '中途离开吗？'))
  await app.goBack()
  await top(app).getByText('我的', { exact: true }).tap()
  await letGo()
})

test('a photo whose deletion got no answer is gone without a word of failure', async () => {
  const app = await signedIn()
  await openOrder(app, 'work', 'inspect', await startOrder(app, 'inspect', idOf('elevators', 1)))
  const photos = section(app, '现场照片')
  await (await openCamera(app, button(photos, '添加图片'))).setFiles(photo)
  await button(photos, '图片 1').waitFor()
  await failCalls(app, '/weixin/videru.inspect/save', 'answer lost')
  await button(photos, '删除').tap()
  await decide(app, '确定要删除吗？')
  await button(photos, '图片 1').waitFor({ state: 'detached' })
  expect(await app.getByText('操作失败').count()).toBe(0)
})

test('what one user of a phone has ticked and photographed waits for them while a colleague uses it', async () => {
  const app = await signedIn()
  const signInInstead = async (mobile: string) => {
    await app.evaluate(`import('/src/stores/staff.ts').then(({ useStaffStore }) => useStaffStore().logout())`)
    await signInAgain(app, mobile)
    await waitForHome(app)
  }
  const ids = {
    maintain: await startOrder(app, 'maintain', idOf('elevators', 1)),
    inspect: await startOrder(app, 'inspect', idOf('elevators', 1)),
  }
  const tokens: (string | undefined)[] = []
  app.on('request', (request) => /uploadImage$/.test(request.url()) && tokens.push(request.headers().token))

  await openOrder(app, 'work', 'inspect', ids.inspect)
  await failCalls(app, '/weixin/videru.inspect/save', { status: 502 }, 99)
  await tickBox(app, '制动器动作不可靠').tap()
  await openOrder(app, 'work', 'maintain', ids.maintain)
  await tickBox(app, '机房环境').tap()
  const letGo = await holdBack(app, '/videru.maintain/uploadImage', async () => {
    await (await openCamera(app, button(side(app), '上传'))).setFiles(photo)
  })
  await (await openCamera(app, button(side(app), '上传'))).setFiles(photo)
  await side(app).getByText('上传中 (2)').waitFor()

  await signInInstead('13800000002')
  await failCalls(app, '/weixin/videru.inspect/save', { delay: 0 })
  await letGo()
  for (const typeId of ['maintain', 'inspect'] as const) {
    await startOrder(app, typeId, idOf('elevators', 1), 2)
    await openOrder(app, 'work', typeId, ids[typeId])
    const end = button(top(app), /^结束/)
    await end.waitFor()
    expect(await top(app).getByRole('checkbox', { checked: true }).count()).toBe(0)
    await end.tap()
    await decide(app, '确定使用以下信息结束')
    await end.waitFor({ state: 'hidden' })
  }
  expect(await side(app).count()).toBe(0)

  await signInInstead('13800000001')
  await openOrder(app, 'work', 'inspect', ids.inspect)
  await expect.poll(() => tickBox(app, '制动器动作不可靠').isChecked()).toBe(true)
  await openOrder(app, 'work', 'maintain', ids.maintain)
  await expect.poll(() => tickBox(app, '机房环境').isChecked()).toBe(true)
  await button(side(app), '缓存上传').tap()
  const onPhone = side(app).getByText(/待上传|上传中/)
  await onPhone.waitFor({ state: 'detached' })
  const { configImage } = await orderOnServer(app, 'maintain', ids.maintain)
  expect(configImage?.xc?.[0]?.before).toHaveLength(2)
  expect(new Set(tokens.map((token) => token?.split('.')[0]))).toEqual(new Set([idOf('staff', 1)]))
})

test('videos that are still being sent are not counted as failed by who comes back and sends the others', async () => {
  const app = await signedIn()
  const id = await startOrder(app, 'maintain', idOf('elevators', 1))
  await openOrder(app, 'work', 'maintain', id)
  await button(top(app), '添加视频').waitFor()
  await app.context().setOffline(true)
  for (const count of [1, 2]) {
    const video = { name: `${count}.mp4`, mimeType: 'video/mp4', buffer: Buffer.from(`${count}`) }
    await (await openCamera(app, button(top(app), '添加视频'), '拍摄')).setFiles(video)
    await button(top(app), `上传缓存(${count})`).waitFor()
  }
  await app.context().setOffline(false)
  const letGo = await holdBack(app, '/videru.maintain/uploadVideo', () => button(top(app), '上传缓存(2)').tap())
  await app.goBack()
  await openOrder(app, 'work', 'maintain', id)
  await button(top(app), '上传缓存(1)').tap()
  await app.getByText('正在提交，请稍候').waitFor()
  await letGo()
  await app.getByText('视频上传成功2个！').waitFor()
})

test('a forced proof holds the user until it is reported; a cancel without an answer is found to have worked', async () => {
  const app = await signedIn()
  const locationProof = { options: { maintain: true }, force: true }
  await app.route('**/findClient', (route) => route.fulfill({ json: { code: 1, data: { locationProof } } }))
  const elevatorId = idOf('elevators', 1)
  const id = await startOrder(app, 'maintain', elevatorId)
  await openOrder(app, 'work', 'maintain', id)

  await top(app).getByText('上传现场认证照片').waitFor()
  await (await openCamera(app, button(top(app), '添加图片'), null)).setFiles(photo)
  await goBack(app)
  // The engine has sent it twice, and only the refusal of the second comes back.
  const { logs } = await orderOnServer(app, 'maintain', id)
  const time = String(Object.values(logs ?? {})[0]?.log?.[0]?.gps?.time)
  await app.request.post('/weixin/videru.maintain/uploadProof', {
    multipart: { type: 'maintain', order: id, time, 'file[]': photo },
    headers: { token: `${idOf('staff', 1)}.test` },
  })
  await failCalls(app, '/weixin/videru.maintain/uploadProof', { code: 0, msg: '请勿重复上报' })
  await button(top(app), '确认上报').tap()
  await decide(app, '确定要上报吗？')

  await failCalls(app, '/weixin/videru.maintain/cancel', 'answer lost')
  await button(top(app), '取消工单').tap()
  await decide(app, '确定要取消当前工单吗？')
  await waitForHome(app)
  const elevator = await callServer<ElevatorRecord>(app, '/weixin/videru.basic.elevator/find', { id: elevatorId })
  expect(elevator.orderStatus?.maintain).toBeNull()
})

test('a forced proof that is on its way does not hold the user in a dead spot', async () => {
  const app = await signedIn()
  const locationProof = { options: { maintain: true }, force: true }
  await app.route('**/findClient', (route) => route.fulfill({ json: { code: 1, data: { locationProof } } }))
  await openOrder(app, 'work', 'maintain', await startOrder(app, 'maintain', idOf('elevators', 1)))
  await top(app).getByText('上传现场认证照片').waitFor()
  await (await openCamera(app, button(top(app), '添加图片'), null)).setFiles(photo)
  await button(top(app), '图片 1').waitFor()
  await holdBack(app, '/videru.maintain/uploadProof', async () => {
    await button(top(app), '确认上报').tap()
    await decide(app, '确定要上报吗？')
  })
  await app.goBack()
  await section(app, '保养项目').waitFor()
})

test('a paperless order does not end unsigned because the rights were never answered', async () => {
  const app = await signedIn()
  // The home page has asked for one of them.
  await loseRights(app, Infinity)
  await openOrder(app, 'work', 'maintain', await startOrder(app, 'maintain', idOf('elevators', 2)))
  await section(app, '保养项目').waitFor()
  await app.unroute('**/common/getList')
  await button(top(app), '签字结束').tap()
  await decide(app, '您尚未勾选任何保养项，是否继续？')
  await sign(app)
  await dialogWith(app, '代签').waitFor()
})

test('a cancel that never arrived keeps the ticks of one who has left midway', async () => {
  const app = await signedIn()
  const id = await startOrder(app, 'maintain', idOf('elevators', 1))
  const { orderInfo } = await callServer<OrderAnswer>(app, '/weixin/videru.maintain/pause', {
    id,
    gps: { lat: 30.2741, lng: 120.1302 },
  })
  await app.route('**/videru.maintain/getInfo', (route) =>
    route.fulfill({ json: { code: 1, data: { orderInfo, cancelTime: 300 } } }),
  )
  await app.route('**/videru.maintain/cancel', (route) => route.abort())
  await openOrder(app, 'work', 'maintain', id)
  await tickBox(app, '机房环境').tap()

  const secondLook = app.waitForResponse('**/videru.maintain/getInfo')
  await button(top(app), '取消工单').tap()
  await decide(app, '确定要取消当前工单吗？')
  await secondLook
  await tickBox(app, '手动紧急操作装置').tap()
  await section(app, '保养项目').getByText(/^2\//).waitFor()
})

test('the popup sets the position of its elevator, and leads to the repair that is still open elsewhere', async () => {
  const app = await scanned(1)
  await button(app, '电梯定位').tap()
  await button(app, '搜索地点').tap()
  await app.getByPlaceholder('请输入要检索的地点名称').fill('江畔')
  await dialogWith(app, '江畔名苑').getByText('江畔名苑').first().tap()
  const map = app.getByRole('dialog', { name: '选择位置' })
  const address = await map.getByRole('tooltip').filter({ hasNotText: '翠湖' }).innerText()
  const sent = await sentBy(app, '/videru.basic.elevator/geolocation', () => button(map, '确定').tap())
  expect(sent).toEqual({ id: idOf('elevators', 1), gps: { lat: expect.any(Number), lng: expect.any(Number) } })
  await map.waitFor({ state: 'hidden' })
  await button(app, '电梯定位').tap()
  await map.getByRole('tooltip').getByText(address).waitFor()
  await button(map, '返回').tap()

  const { orderid = '' } = await orderOnServer(app, 'repair', await startOrder(app, 'repair', idOf('elevators', 2)))
  await button(app, '开始维修').tap()
  await decide(app, `您目前有尚未结束的维修工单[${orderid}]`)
  await section(app, '电梯信息').getByText(orderid).waitFor()
})

test('the property unit is sent the link of an order, and its confirmation stays ticked', async () => {
  const app = await signedIn()
  await app.evaluate('navigator.share = async (card) => { window.shared = card }')
  const id = await startOrder(app, 'maintain', idOf('elevators', 1))
  await openOrder(app, 'work', 'maintain', id)
  await button(top(app), '分享').tap()
  await decide(app, '确定要分享吗？')
  await expect
    .poll(() => app.evaluate('window.shared'))
    .toEqual({
      title: expect.stringMatching(/^保养工单：翠湖花园，1幢1单元；\w+/),
      url: expect.stringContaining(`/h5/#/pages/order/maintainInfo?id=${id}`),
    })

  await tickBox(app, '物业确认').tap()
  await (await openCamera(app, button(side(app), '上传'))).setFiles(photo)
  await side(app).locator('img[src*="/upload/"]').waitFor()
  expect(await sentBy(app, '/videru.maintain/wysign', () => tickBox(app, '物业确认').tap())).toEqual({ id, sign: 0 })

  // A refusal makes the screen look at the order.
  await callServer(app, '/weixin/videru.maintain/remark', { id, remark: '导轨已加油' })
  await failCalls(app, '/weixin/videru.maintain/wysign', { code: 0 })
  await tickBox(app, '物业确认').tap()
  await top(app).getByText('王建国：导轨已加油').waitFor()
})

test('rights that did not arrive with the order come later, and nobody is told before that he has none', async () => {
  const app = await signedIn()
  await app.route('**/common/getList', (route) => route.abort())
  await openOrder(app, 'work', 'maintain', await startOrder(app, 'maintain', idOf('elevators', 1)))
  await top(app).getByText('单个视频最大100M').waitFor()
  expect(await button(top(app), '添加视频').count()).toBe(0)
  await button(top(app), '结束保养').tap()
  await decide(app, '结束保养吗？', '取消')
  await app.unroute('**/common/getList')
  await button(top(app), '添加视频').first().waitFor()
})
