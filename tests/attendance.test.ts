import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { failCalls, topPage } from './browser'
import { amendAnswers, answer, dialog, goBack, holdBack, openFromMenu, sees, sentBy, takePhoto, tap } from './steps'

const signPath = '/weixin/videru.office.sign/'

/** Near the first place of the rule, as the satellites tell it */
const onSite = { latitude: 30.2764, longitude: 120.1255 }
const farAway = { latitude: 30.1, longitude: 120.6 }

/** The sign page on the phone of somebody who has not signed yet, at a quarter past eight of the server's today. */
async function openSignPage(position: typeof onSite): Promise<Page> {
  const app = await openFromMenu('日志')
  await app.context().grantPermissions(['geolocation'])
  await app.context().setGeolocation(position)
  const today = new Date().toLocaleDateString('sv', { timeZone: 'Asia/Shanghai' })
  await app.clock.install({ time: new Date(`${today}T08:15:00+08:00`) })
  await goBack(app)
  await openWithPosition(app, '上班打卡')
  return app
}

/** From the menu */
async function openWithPosition(app: Page, due: string): Promise<void> {
  await tap(app, '考勤')
  await expect.poll(() => topPage(app).innerText()).toMatch(RegExp(`${due}[^效]*查看定位`))
}

/** The form in which somebody out of range proves where they are */
async function openForm(): Promise<Page> {
  const app = await openSignPage(farAway)
  await tap(app, '上班打卡')
  await answer(app, '提示', '提交认证')
  return app
}

/** Confirms a sign and goes back at once. Answers how to let it arrive. */
async function leaveWhileSent(app: Page): Promise<() => Promise<void>> {
  const letGo = await holdBack(app, `${signPath}submit`, () => answer(app, '提示'))
  await dialog(app, '提示').waitFor({ state: 'hidden' })
  await app.goBack()
  return letGo
}

test('a sign in range shows though the reload fails, is changed, and the page follows the clock over midnight', async () => {
  const app = await openSignPage(onSite)
  await tap(app, '上班打卡')
  await failCalls(app, `${signPath}prepare`, 'cut connection', 3)
  await answer(app, '提示')
  await app.getByText('操作成功，记录加载失败').waitFor()
  await sees(app, '加载失败')
  // Its button is still there.
  const letGo = await holdBack(app, `${signPath}prepare`, () => tap(app, '上班打卡'))
  await app.getByText('加载中').waitFor()
  await letGo()
  await app.getByText('加载失败，请检查网络', { exact: true }).waitFor()
  await app.clock.fastForward(30_000)

  await tap(app, '更新信息')
  await topPage(app).getByRole('textbox').fill('电梯困人，先去了现场')
  await takePhoto(app)
  await failCalls(app, `${signPath}submit`, { code: 0, msg: '服务器忙' })
  await tap(app, '提交')
  await answer(app, '提示')
  await app.getByText('服务器忙').waitFor()
  await tap(app, '提交')
  await answer(app, '提示')
  await sees(app, '打卡时间')
  await sees(app, '电梯困人，先去了现场')
  await topPage(app).getByRole('button', { name: '图片 1' }).waitFor()

  const date = topPage(app).locator('.head button')
  const before = await date.innerText()
  // The new day's place takes its time.
  await app.evaluate('void (navigator.geolocation.getCurrentPosition = () => {})')
  await sentBy(app, `${signPath}prepare`, () => app.clock.fastForward('17:00:00'))
  expect(await date.innerText()).not.toBe(before)
  await sees(app, '位置失效')
  await app.clock.fastForward(20_000)
  await app.getByText('请检查定位权限').waitFor()

  await app.evaluate('void delete navigator.geolocation.getCurrentPosition')
  await app.route('**/common/geolocation', (route) => route.abort())
  const asked = app.waitForRequest('**/common/geolocation')
  await app.clock.fastForward(30_000)
  await asked
  await tap(app, '查看定位')
  await app.getByText('请检查网络').waitFor()
})

test('a sign whose answer was lost shows all the same', async () => {
  const app = await openSignPage(onSite)
  await failCalls(app, `${signPath}submit`, 'answer lost')
  await tap(app, '上班打卡')
  await answer(app, '提示')
  await sees(app, '更新信息')
})

test('what is entered for a sign is kept also when an earlier tap has signed the point unseen', async () => {
  const app = await openSignPage(farAway)
  await failCalls(app, `${signPath}submit`, 'answer lost')
  await failCalls(app, `${signPath}prepare`, 'cut connection', 99)
  await tap(app, '上班打卡')
  await answer(app, '提示', '放弃认证')
  await app.getByText('确定要打卡吗？').waitFor()
  await answer(app, '提示')
  await app.getByText('操作失败').waitFor()
  await tap(app, '上班打卡')
  await answer(app, '提示', '提交认证')
  await topPage(app).getByRole('textbox').fill('电梯困人')
  await takePhoto(app)
  await failCalls(app, `${signPath}prepare`, { delay: 0 })
  await topPage(app).getByRole('button', { name: /打卡$/ }).tap()
  await answer(app, '提示')
  await sees(app, '打卡时间')
  await sees(app, '电梯困人')
  await topPage(app).getByRole('button', { name: '图片 1' }).waitFor()
})

test('what is added to a sign after its answer was lost is not taken for sent', async () => {
  const app = await openForm()
  await topPage(app).getByRole('textbox').fill('电梯困人\n先去了现场')
  await takePhoto(app)
  await topPage(app).getByRole('button', { name: '图片 1' }).waitFor()
  await failCalls(app, `${signPath}submit`, 'answer lost')
  await failCalls(app, `${signPath}prepare`, 'cut connection', 99)
  await topPage(app).getByRole('button', { name: /打卡$/ }).tap()
  await answer(app, '提示')
  await app.getByText('操作失败').waitFor()
  await takePhoto(app)
  await topPage(app).getByRole('button', { name: '图片 2' }).waitFor()
  await failCalls(app, `${signPath}prepare`, { delay: 0 })
  await topPage(app).getByRole('button', { name: /打卡$/ }).tap()
  await answer(app, '提示')
  await sees(app, '打卡时间')
  await topPage(app).getByRole('button', { name: '图片 2' }).waitFor()
  expect(await topPage(app).getByRole('button', { name: /^图片/ }).count()).toBe(2)
})

test('a page that has not heard of the latest photos of a sign does not change it, which would delete them', async () => {
  const app = await openSignPage(onSite)
  await tap(app, '上班打卡')
  await answer(app, '提示')
  await tap(app, '更新信息')
  await takePhoto(app)
  await tap(app, '提交')
  const letGo = await leaveWhileSent(app)
  await sees(app, '更新信息')
  await app.goBack()
  await tap(app, '考勤')
  await sees(app, '更新信息')
  await failCalls(app, `${signPath}prepare`, 'cut connection', 99)
  await letGo()
  await app.getByText('操作成功').waitFor()
  await tap(app, '更新信息')
  await app.getByText('加载失败，请检查网络').waitFor()
  await failCalls(app, `${signPath}prepare`, { delay: 0 })
  await tap(app, '更新信息')
  await topPage(app).getByRole('button', { name: '图片 1' }).waitFor()
})

test('a point that a form has signed after it was left is not signed again from the map', async () => {
  const app = await openForm()
  const signButton = topPage(app).getByRole('button', { name: /打卡$/ })
  await takePhoto(app)
  await signButton.tap()
  const letGo = await leaveWhileSent(app)
  await sees(app, '上班打卡')
  await app.goBack()
  await openWithPosition(app, '上班打卡')
  await tap(app, '查看定位')
  await sees(app, '我的位置')
  await letGo()
  await app.getByText('操作成功').waitFor()
  await signButton.tap()
  // With one photo it looks like the first form.
  await takePhoto(app)
  await signButton.tap()
  await answer(app, '提示')
  await sees(app, '打卡时间')
  await topPage(app).getByRole('button', { name: '图片 2' }).waitFor()
})

test('a sign is sent though a change of another one has arrived while it was confirmed', async () => {
  const app = await openSignPage(onSite)
  await tap(app, '上班打卡')
  await answer(app, '提示')
  await sees(app, '更新信息')
  await app.clock.fastForward('00:20:00')
  await tap(app, '更新信息')
  await topPage(app).getByRole('textbox').fill('电梯困人')
  await tap(app, '提交')
  const letGo = await leaveWhileSent(app)
  await sees(app, '更新信息')
  await app.goBack()
  await openWithPosition(app, '下班打卡')
  await tap(app, '下班打卡')
  await dialog(app, '提示').waitFor()
  await letGo()
  await app.getByText('操作成功').waitFor()
  await answer(app, '提示')
  await expect.poll(() => topPage(app).getByText('打卡时间').count()).toBe(2)
})

test('what was entered in a form that was left is still there when the point has been signed without it', async () => {
  const app = await openForm()
  await topPage(app).getByRole('textbox').fill('电梯困人')
  await takePhoto(app)
  await topPage(app).getByRole('button', { name: '图片 1' }).waitFor()
  await topPage(app).getByRole('button', { name: /打卡$/ }).tap()
  await failCalls(app, `${signPath}submit`, { code: 0, msg: '服务器忙' })
  const letGo = await leaveWhileSent(app)
  await letGo()
  await app.getByText('服务器忙').waitFor()

  await tap(app, '上班打卡')
  await answer(app, '提示', '放弃认证')
  await app.getByText('确定要打卡吗？').waitFor()
  await answer(app, '提示')
  await tap(app, '更新信息')
  await tap(app, '提交')
  await answer(app, '提示')
  await sees(app, '打卡时间')
  await sees(app, '电梯困人')
  await topPage(app).getByRole('button', { name: '图片 1' }).waitFor()
})

test('who taps before the address of their place has come hears so, and signs once it is there', async () => {
  const app = await openSignPage(onSite)
  await goBack(app)
  const letGo = await holdBack(app, '/weixin/common/geolocation', () => tap(app, '考勤'))
  await tap(app, '上班打卡')
  await app.getByText('位置信息加载中').waitFor()
  await letGo()
  await expect.poll(() => topPage(app).innerText()).toMatch(/上班打卡[^效]*查看定位/)
  await tap(app, '上班打卡')
  await answer(app, '提示')
  await sees(app, '打卡时间')
})

test('a sign that is still on its way as its page is left is not sent again', async () => {
  const app = await openSignPage(onSite)
  let signs = 0
  app.on('request', (request) => (signs += Number(request.url().endsWith(`${signPath}submit`))))
  await tap(app, '上班打卡')
  const letGo = await holdBack(app, `${signPath}submit`, () => answer(app, '提示'))
  await app.goBack()
  await tap(app, '考勤')
  await tap(app, '上班打卡')
  await answer(app, '提示')
  await app.getByText('正在提交，请稍候').waitFor()
  await tap(app, '上班打卡')
  await dialog(app, '提示').waitFor()
  await letGo()
  await app.getByText('操作成功', { exact: true }).waitFor()
  await sees(app, '更新信息')
  await answer(app, '提示')
  await dialog(app, '提示').waitFor({ state: 'hidden' })
  expect(signs).toBe(1)
})

test('a change that is still on its way is not sent again, and who tries hears why', async () => {
  const app = await openSignPage(onSite)
  await tap(app, '上班打卡')
  await answer(app, '提示')
  await tap(app, '更新信息')
  await topPage(app).getByRole('textbox').fill('电梯困人')
  await takePhoto(app)
  await tap(app, '提交')
  const letGo = await leaveWhileSent(app)
  await tap(app, '更新信息')
  await app.locator('.loading.mask').waitFor()
  await letGo()
  await sees(app, '打卡时间')
  await sees(app, '电梯困人')
  expect(await topPage(app).getByRole('button', { name: /^图片/ }).count()).toBe(1)
})

test('a sign that is confirmed the next day is not sent without a place', async () => {
  const app = await openSignPage(farAway)
  await sees(app, '未进入考勤范围')
  await tap(app, '上班打卡')
  await answer(app, '提示', '提交认证')
  await topPage(app).getByRole('button', { name: /打卡$/ }).tap()
  await app.getByText('确定要打卡吗？').waitFor()
  await app.evaluate('void (navigator.geolocation.getCurrentPosition = () => {})')
  await app.clock.fastForward('17:00:00')
  await app.getByText(/^定位中/).waitFor()
  await app.clock.fastForward(25_000)
  const noPosition = app.getByText('系统无法获取到您的位置信息')
  await noPosition.waitFor()
  await app.clock.fastForward(5000)
  await noPosition.waitFor({ state: 'hidden' })

  let requests = 0
  app.on('request', (request) => (requests += Number(request.url().endsWith(`${signPath}submit`))))
  await answer(app, '提示')
  await noPosition.waitFor()
  expect(requests).toBe(0)
})

test('out of range the sign asks for a proof, and goes by the map and the form', async () => {
  const app = await openSignPage(farAway)
  await sees(app, '未进入考勤范围')
  await tap(app, '上班打卡')
  await answer(app, '提示', '放弃认证')
  await app.getByText('确定要打卡吗？').waitFor()
  await answer(app, '提示', '取消')

  await tap(app, '查看定位')
  await sees(app, '我的位置(不在考勤范围内)')
  await sees(app, /偏移\d+(\.\d)?km/)
  await app.context().setGeolocation(onSite)
  await tap(app, '重新定位')
  await sees(app, '我的位置(在考勤范围内)')
  await app.clock.fastForward('00:50:00')
  const signButton = topPage(app).getByRole('button', { name: /^09:\d\d:\d\d .*打卡$/ })
  await signButton.tap()
  const remark = topPage(app).getByRole('textbox')
  await remark.fill('路上堵车')

  // Nor does whoever leaves before the photo is small enough lose it.
  await app.evaluate(() => {
    window.Image = class extends Image {
      set src(address: string) {
        addEventListener('resume', () => (super.src = address), { once: true })
      }
    }
  })
  await takePhoto(app)
  await signButton.tap()
  await app.getByText('上传中').waitFor()
  await app.goBack()
  await app.getByText('尚未提交，再次打开可继续').waitFor()
  await sees(app, '我的位置(在考勤范围内)')
  await app.evaluate(() => dispatchEvent(new Event('resume')))
  await signButton.tap()
  await topPage(app).getByRole('button', { name: '图片 1' }).waitFor()

  // Nor who leaves the sign page, too. Back before the photo is ready, they are asked as soon as it is.
  await takePhoto(app)
  await signButton.tap()
  await app.getByText('上传中').waitFor()
  await app.goBack()
  await sees(app, '我的位置(在考勤范围内)')
  await app.goBack()
  await sees(app, '考勤班次：维保人员考勤')
  await app.goBack()
  await openWithPosition(app, '下班打卡')
  await tap(app, '打卡')
  await signButton.tap()
  await remark.waitFor()
  await app.evaluate(() => dispatchEvent(new Event('resume')))
  await topPage(app).getByRole('button', { name: '图片 2' }).waitFor()

  // Whoever doesn't wait for a slow answer finds the form again, though clock and position have gone on.
  await failCalls(app, `${signPath}submit`, { code: 0, msg: '服务器忙' })
  const letGo = await leaveWhileSent(app)
  await sees(app, '我的位置(在考勤范围内)')
  await letGo()
  await app.getByText('服务器忙').waitFor()
  await signButton.tap()
  expect(await remark.inputValue()).toBe('路上堵车')
  await signButton.tap()
  await answer(app, '提示')
  await sees(app, '考勤班次：维保人员考勤')
  await sees(app, '路上堵车')
})

test('the sign page follows a rule that was changed', async () => {
  const app = await openSignPage(farAway)
  await tap(app, '设置')
  await tap(app, '维保人员考勤【4人】')
  await tap(app, '周日：')

  const add = (section: string) => topPage(app).getByRole('region', { name: section }).getByText('添加').tap()
  await add('特殊日期')
  await answer(app, '添加特殊日期安排', '保存')
  await app.getByText('请选择考勤班次！').waitFor()
  await answer(app, '添加特殊日期安排', '请选择班次')
  await answer(app, '请选择', '夜班【20:00-06:00】')
  await answer(app, '请选择', '确定')
  await answer(app, '添加特殊日期安排', '保存')

  await add('考勤地点')
  await answer(app, '添加考勤地点', '选择地点')
  await dialog(app, '选择地点').locator('.leaflet-marker-icon').waitFor()
  await answer(app, '选择地点', '保存')
  await dialog(app, '添加考勤地点').getByRole('textbox').fill('90000')
  await answer(app, '添加考勤地点', '保存')

  await tap(app, '必传照片')
  await answer(app, '请选择', '2张')
  await answer(app, '请选择', '确定')
  const sent = await sentBy(app, '/weixin/videru.office.signconfig/edit', () => tap(app, '提交'))
  expect(sent.signLimit).toEqual({ photoNumber: 2, photoMust: 1, photoMinute: 10, remarkMust: false })
  expect(sent.workDays[6]).toMatchObject({ isMust: false, signClass: { id: '' } })
  expect(sent.signPlace[2]).toMatchObject({ radius: '90000', location: [expect.any(String), expect.any(String)] })

  await sees(app, '库房考勤【1人】')
  await tap(app, '打卡')
  await sees(app, '上班时间 20:00')
  await sees(app, sent.signPlace[2].name)
  await tap(app, '（查看考勤规则)')
  await sees(app, '有效半径：90000米')
  await goBack(app)
  await tap(app, '上班打卡')
  await sees(app, '上传图片')
})

test('the statistics lead down to the signs of one person', async () => {
  const app = await openSignPage(onSite)
  await tap(app, '统计')
  await tap(app, '青禾电梯')
  const asked = await sentBy(app, '/weixin/videru.office.signstatistics/getRealtime', () => tap(app, '维保一部'))
  expect(asked.clientTeam.name).toBe('维保一部')

  // The month before is whole, whatever the date.
  const company = Array.from({ length: 600 }, (_, place) => ({ id: `${place}`, name: `员工${place}` }))
  await amendAnswers(app, '/weixin/videru.office.signstatistics/getMonthly', ({ staffs }) => ({
    staffs: [...staffs, ...company],
  }))
  await tap(app, '月份统计')
  await sees(app, '员工0')
  // Only those in sight are drawn: all of them would take a slow phone seconds.
  expect(await topPage(app).locator('article').count()).toBeLessThan(60)
  await app.route('**/videru.office.signstatistics/*', (route) => {
    const data = route.request().postDataJSON()
    const month = new Date((Number(data.date) - 86400) * 1000).toLocaleDateString('sv', { timeZone: 'Asia/Shanghai' })
    return route.continue({ postData: { ...data, date: Date.parse(`${month.slice(0, 7)}-01T00:00+08:00`) / 1000 } })
  })
  await topPage(app).getByRole('tabpanel').getByText('迟到(次)').tap()
  await sees(app, '迟到人员')
  await tap(app, '李明')
  await sees(app, /周. \d\d:\d\d:\d\d\(上班\)/)
  await tap(app, '返回')
  await app.unrouteAll()

  await tap(app, '陈志强（维保一部）')
  await sees(app, /^\d{4}-\d\d-\d\d（周.）$/)
  await sees(app, /（下班）/)
})
