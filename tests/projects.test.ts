import { idOf } from '@server/ids'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import type { InstallItemRecord } from '@/api/installService/project'
import { failCalls, openPage, topPage as top } from './browser'
import { callServer } from './onSite'
import { attach, holdBack, openAbove, tickBox } from './steps'

const sales = '/v5/weixin.saleservice.'
const install = '/v5/weixin.installservice.'
const project = idOf('projects', 1)
const picture = 'public/static/imgs/default-avatar.png'

const text = (app: Page, words: string) => top(app).getByText(words, { exact: true }).filter({ visible: true }).last()
const button = (app: Page, name: string) => top(app).getByRole('button', { name, exact: true }).last()
const tab = (app: Page, name: string) => top(app).getByRole('tab', { name })
const type = (app: Page, hint: string, words: string) =>
  top(app).getByPlaceholder(hint, { exact: true }).filter({ visible: true }).fill(words)

/** Taps a button or a row of the dialog that has that name. */
const inDialog = (app: Page, name: string, words: string) =>
  app.getByRole('dialog', { name }).getByText(words).filter({ visible: true }).last().tap()

async function confirm(app: Page, name: string, words = '确认'): Promise<void> {
  await inDialog(app, name, words)
  await app.getByRole('dialog', { name }).waitFor({ state: 'hidden' })
}

/** The write is refused once, and goes through at the second tap with nothing typed again. */
async function confirmAfterRefusal(app: Page, name: string, path: string): Promise<void> {
  await failCalls(app, path, { code: 0, msg: `${name}未成功` })
  await inDialog(app, name, '确认')
  await app.getByText(`${name}未成功`).waitFor()
  await confirm(app, name)
}

/** The server does the work, and the dialog closes although the answer is lost. */
async function confirmUnheard(app: Page, name: string, path: string): Promise<void> {
  await failCalls(app, path, 'answer lost')
  await confirm(app, name)
}

test('a project is made with a new client and a contact, visited, and given up', async () => {
  const app = await openPage('/pages/saleService/project/index')
  await button(app, '添加').tap()
  await type(app, '请填写项目名称', 'A&B 大厦')
  await text(app, '请选择客户').tap()
  await inDialog(app, '选择客户', '添加')
  await type(app, '填写客户名称', '南湖置业')
  await confirm(app, '添加客户')
  await confirm(app, '选择客户', '南湖置业')
  await tickBox(app, '销售').tap()
  await button(app, '+ 添加').tap()
  await type(app, '填写姓名', '郑华')
  await type(app, '填写电话', '13900000000')
  await confirm(app, '新建联系人员')
  await button(app, '确定').tap()

  await text(app, 'A&B 大厦').tap()
  await tab(app, '拜访记录').tap()
  await button(app, '增加拜访记录').tap()
  await text(app, '请选择联系人员').tap()
  await text(app, 'A&B 大厦').waitFor()
  await confirm(app, '选择联系人员', '郑华')
  await type(app, '请输入拜访内容', '谈了工期')
  await button(app, '确定').tap()
  await button(app, '增加拜访记录').waitFor()
  await text(app, '谈了工期').waitFor()

  await tab(app, '项目信息').tap()
  await button(app, '放弃').tap()
  await type(app, '请填写内容', '预算取消')
  await inDialog(app, '放弃项目', '请选择')
  await confirm(app, '选择放弃原因', '项目停建')
  await confirmAfterRefusal(app, '放弃项目', `${sales}project/cancel`)
  await text(app, '项目已放弃').waitFor()
  await text(app, '预算取消').waitFor()
  expect(await button(app, '进入编辑').count()).toBe(0)
  await tab(app, '拜访记录').tap()
  await text(app, '谈了工期').waitFor()
  expect(await button(app, '增加拜访记录').count()).toBe(0)
})

test('a project is edited row by row, and only what was saved shows', async () => {
  const app = await openPage(`/pages/saleService/project/info?id=${project}&role=installService`)
  await text(app, '滨江壹号院').waitFor()
  await failCalls(app, `${install}project/getInfo`, { code: 0 })
  await button(app, '进入编辑').tap()
  await button(app, '点击重试').tap()

  await text(app, '项目名称:').tap()
  await type(app, '填写项目名称', '滨江贰号院')
  await confirmAfterRefusal(app, '编辑项目名称', `${install}project/edit`)
  await text(app, '曾用名称:').tap()
  await button(app, '删除：滨江壹号院').tap()
  await confirm(app, '编辑曾用名', '取消')
  await text(app, '滨江壹号院').waitFor()

  // After a refusal the list comes back with those who were ticked, and who was named meanwhile stays named.
  await text(app, '销售业务:').tap()
  await inDialog(app, '选择人员', '赵晓燕')
  await callServer(app, `${sales}project/edit`, {
    projectId: project,
    __field: 'chargeMan_sale',
    chargeMan_sale: [{ id: idOf('staff', 5), str: '孙丽' }],
  })
  await failCalls(app, `${install}project/edit`, { code: 0, msg: '系统繁忙' })
  await inDialog(app, '选择人员', '确认')
  await app.getByText('系统繁忙').waitFor()
  await confirm(app, '选择人员')
  await text(app, '孙丽').waitFor()
  await text(app, '赵晓燕').waitFor()

  // Whoever has left the page before the refusal is asked once they are back.
  await text(app, '工程业务:').tap()
  await inDialog(app, '选择人员', '赵晓燕')
  await failCalls(app, `${install}project/edit`, { code: 0, msg: '请稍后再试' })
  const refuse = await holdBack(app, `${install}project/edit`, () => inDialog(app, '选择人员', '确认'))
  await app.goBack()
  await button(app, '进入编辑').waitFor()
  await refuse()
  await app.getByText('请稍后再试').waitFor()
  await button(app, '进入编辑').tap()
  await confirm(app, '选择人员')
  await expect.poll(() => top(app).getByText('赵晓燕').count()).toBe(2)

  await text(app, '项目地址:').tap()
  await inDialog(app, '编辑地址信息', '省市地区')
  await confirm(app, '选择省市地区', '余杭区')
  await inDialog(app, '编辑地址信息', '省市地区')
  await confirm(app, '选择省市地区', '确定')
  await button(app, '重新选择位置').tap()
  await inDialog(app, '选择位置', '搜索地点')
  await type(app, '请输入要检索的地点名称', '江畔')
  await confirm(app, '搜索地点', '江畔名苑')
  await confirm(app, '选择位置', '确定')
  await confirm(app, '编辑地址信息')
  await top(app).getByText('余杭区江畔名苑 ').waitFor()

  await button(app, '设置关联').tap()
  await inDialog(app, '选择关联客户', '城北人民医院')
  await confirmAfterRefusal(app, '选择关联客户', `${install}project/edit`)
  await button(app, '删除：云栖园区建设发展有限公司').tap()
  await confirm(app, '确定要删除关联吗？')
  await text(app, 'KH002').waitFor({ state: 'detached' })
  await button(app, '编辑').tap()
  await type(app, '填写识别代码', 'KH900')
  await confirm(app, '编辑客户信息')
  await text(app, 'KH900').waitFor()

  await app.goBack()
  await button(app, '进入编辑').waitFor()
  await text(app, '滨江贰号院').waitFor()
  await text(app, 'KH004').waitFor()
  await text(app, 'KH900').waitFor()
})

test('a project shows that its handover has been received', async () => {
  const app = await openPage('/pages/saleService/project/index')
  await callServer(app, '/v5/weixin.kitbox.projecttransfer/add', {
    name: '一号楼交维保',
    project: { id: project, str: '滨江壹号院' },
    transferClientTeam: { id: idOf('teams', 1), str: '维保一部' },
    receiveStaffs: [{ id: idOf('staff', 1), str: '王建国' }],
  })
  await openAbove(app, `/pages/saleService/project/info?id=${project}`)
  await tab(app, '其他信息').tap()
  await text(app, '一号楼交维保').tap()
  await button(app, '确认接收').tap()
  await confirm(app, '确定要接收此移交吗？')
  await button(app, '确认接收').waitFor({ state: 'detached' })
  await app.goBack()
  await text(app, '已接收').waitFor()
})

test('all tabs of a project load as it opens, and show that without a network', async () => {
  const app = await openPage('/pages/saleService/project/index')
  const answered = new Set<string>()
  app.on('requestfinished', (request) => {
    if (request.url().includes(`${sales}project/`)) answered.add(request.postDataJSON().__type)
  })
  await openAbove(app, `/pages/saleService/project/info?id=${project}`)
  await expect.poll(() => [...answered]).toEqual(expect.arrayContaining(['followup', 'elevator', 'others']))

  await app.context().setOffline(true)
  for (const [name, words] of [
    ['拜访记录', '拜访日期:'],
    ['电梯列表', '品牌:'],
    ['其他信息', '操作记录'],
  ] as const) {
    await tab(app, name).tap()
    await text(app, words).waitFor()
  }
})

test('ticks, documents and the stage outlast a look at another tab, and a lost tick is put back', async () => {
  const app = await openPage(`/pages/saleService/project/info?id=${project}`)
  await tab(app, '跟踪阶段').tap()
  await tickBox(app, '递交标书').waitFor()
  await failCalls(app, `${sales}project/trackTemplate`, { code: 0 })
  await tickBox(app, '递交标书').tap()
  await app.getByText('操作失败').waitFor()
  await text(app, '1/3[当前]').waitFor()
  expect(await tickBox(app, '递交标书').isChecked()).toBe(false)

  await attach(app, picture, () => button(app, '+ 上传').tap())
  await button(app, '删除：default-avatar.png').tap()
  await confirmUnheard(app, '确定要删除吗？', `${sales}project/trackTemplate`)
  await button(app, '删除：default-avatar.png').waitFor({ state: 'detached' })
  await attach(app, picture, () => button(app, '+ 上传').tap())
  await button(app, '改名：default-avatar.png').waitFor()
  // The answer is lost, and the tab finds out that the tick is there.
  await failCalls(app, `${sales}project/trackTemplate`, 'answer lost')
  await tickBox(app, '缴纳保证金').tap()
  await app.getByText('操作失败').waitFor()
  await text(app, '2/3[当前]').waitFor()
  await button(app, '调整阶段').tap()
  await inDialog(app, '当前阶段', '请选择目标阶段')
  await confirm(app, '选择目标阶段', '商务谈判')
  await confirm(app, '当前阶段')
  await tab(app, '项目信息').tap()
  await tab(app, '跟踪阶段').tap()
  await text(app, '0/2[当前]').waitFor()
  await text(app, 'default-avatar.png').waitFor()
  expect(await tickBox(app, '缴纳保证金').isChecked()).toBe(true)

  await button(app, '更换模板').tap()
  await inDialog(app, '更换跟踪模板', '预览')
  await text(app, '不需要需要上传附件').waitFor()
  await button(app, '返回').tap()
  await inDialog(app, '更换跟踪模板', '旧楼加装')
  await inDialog(app, '更换跟踪模板', '确定')
  // Whoever has left the question while the server is slow is asked again at the next tap.
  const question = '确定要更换跟踪阶段模板吗？'
  await failCalls(app, `${sales}project/trackTemplate`, { code: 0, msg: '服务器忙' })
  const refuse = await holdBack(app, `${sales}project/trackTemplate`, () => inDialog(app, question, '确认'))
  await app.goBack()
  await app.getByRole('dialog', { name: question }).waitFor({ state: 'hidden' })
  await inDialog(app, '更换跟踪模板', '确定')
  // A second change on its way would clear what is ticked after the first.
  await confirm(app, question)
  await app.getByText('正在提交，请稍候').waitFor()
  await inDialog(app, '更换跟踪模板', '确定')
  await app.getByRole('dialog', { name: question }).waitFor()
  await refuse()
  await app.getByText('服务器忙').waitFor()
  await confirmUnheard(app, question, `${sales}project/trackTemplate`)
  await tickBox(app, '业主座谈').tap()
  await text(app, '1/2[当前]').waitFor()
})

test('an item is made, worked through with a photo and a notice, and finished', async () => {
  const app = await openPage(`/pages/saleService/project/info?id=${project}&role=installService`)
  await tab(app, '安装进度').tap()
  await button(app, '新增分项').tap()
  await type(app, '请填写名称', '3号楼扶梯')
  await text(app, '请选择模板').tap()
  await confirm(app, '选择模板', '扶梯安装')
  await text(app, '请选择电梯').tap()
  await inDialog(app, '选择电梯', '3号楼东梯')
  await confirm(app, '选择电梯', '确定')
  await button(app, '确定').tap()
  await text(app, '3号楼扶梯').tap()

  await button(app, '涉及电梯(1台)').waitFor()
  await failCalls(app, `${install}project/installTemplate`, { code: 0 })
  await tickBox(app, '调整水平').tap()
  await app.getByText('操作失败').waitFor()
  await tickBox(app, '吊装就位').tap()
  await top(app).getByText('开工日期').waitFor()
  expect([await tickBox(app, '吊装就位').isChecked(), await tickBox(app, '调整水平').isChecked()]).toEqual([
    true,
    false,
  ])

  // What is added can't be taken out again here.
  await button(app, '+ 添加更多项').tap()
  await type(app, '填写节点名称', '复核标高')
  await failCalls(app, `${install}project/installTemplate`, 'answer lost')
  await inDialog(app, '添加节点项', '确认')
  await app.getByText('操作失败').waitFor()
  await inDialog(app, '添加节点项', '确认')
  await confirm(app, '上次提交可能已经成功', '取消')
  await confirm(app, '添加节点项', '取消')
  await tickBox(app, '复核标高').waitFor()

  await button(app, '编辑').tap()
  await type(app, '点击此处填写内容', '桁架已就位')
  await failCalls(app, `${install}project/installTemplate`, 'cut connection')
  const itemLoadedAgain = app.waitForResponse(`**${install}project/installTemplate`)
  await inDialog(app, '备注信息及图片', '确认')
  await itemLoadedAgain
  // The item is not found any more: nothing has been written.
  await failCalls(app, `${install}project/installTemplate`, { code: 1 })
  await inDialog(app, '备注信息及图片', '确认')
  await app.getByText('加载失败').waitFor()
  await attach(app, picture, async () => {
    await button(app, '添加图片').tap()
    await app.getByText('从相册选择').tap()
  })
  await confirm(app, '备注信息及图片')
  await button(app, '图片 1').waitFor()
  await button(app, '通知提醒').tap()
  await inDialog(app, '通知提醒', '请选择人员')
  await inDialog(app, '选择人员', '李明')
  await confirm(app, '选择人员', '确定')
  await confirmAfterRefusal(app, '通知提醒', `${install}project/installTemplate`)

  await tab(app, '完结').tap()
  await type(app, '请填写完结说明', '验收合格')
  await confirm(app, '完结说明')
  await text(app, '完结信息').waitFor()
  await text(app, '验收合格').waitFor()
  expect(await button(app, '删除').count()).toBe(0)

  await openAbove(app, `/pages/saleService/project/info?id=${project}`)
  await tab(app, '其他信息').tap()
  await text(app, '3号楼扶梯 - 吊装 - 桁架').waitFor()
  await openAbove(app, '/pages/kitBox/projectNotice/index')
  await text(app, '筛选').waitFor()
  await top(app).getByText('3号楼扶梯 - 吊装 - 桁架').waitFor()
})

test('the note on a node comes back after a refusal, though one on another node was taken meanwhile', async () => {
  const app = await openPage(`/pages/saleService/project/info?id=${project}&role=installService`)
  await tab(app, '安装进度').tap()
  await text(app, '1号楼客梯').tap()
  await tab(app, '验收').tap()
  await button(app, '+ 添加节点').tap()
  await type(app, '填写节点名称', '电梯移交')
  await confirm(app, '新增节点')
  await text(app, '电梯移交').tap()
  const note = app.getByRole('dialog', { name: '备注信息及图片' })
  const edit = (place: number) => top(app).getByRole('button', { name: '编辑', exact: true }).nth(place).tap()

  await edit(0)
  await type(app, '点击此处填写内容', '缺少厂检报告')
  const letGo = await holdBack(app, `${install}project/installTemplate`, () => inDialog(app, '备注信息及图片', '确认'))
  await app.goBack()
  await note.waitFor({ state: 'hidden' })
  // It would begin with the old text.
  await edit(0)
  await app.getByText('正在提交，请稍候').waitFor()
  await edit(1)
  await type(app, '点击此处填写内容', '周五移交')
  await confirm(app, '备注信息及图片')
  await text(app, '周五移交').waitFor()
  await failCalls(app, `${install}project/installTemplate`, { code: 0, msg: '服务器忙' })
  await letGo()
  await expect.poll(() => note.getByRole('textbox').inputValue()).toBe('缺少厂检报告')
})

test('in the list of the company an item is saved only once it has loaded, and changed only by its people', async () => {
  const app = await openPage('/pages/saleService/project/install/list')
  await text(app, '地库货梯').tap()
  await app.getByText('未设置模板，无分项信息').waitFor()

  await text(app, '1号楼客梯').tap()
  await tab(app, '完结').tap()
  await app.getByText('不是负责人员，无法操作').waitFor()
  expect(await tickBox(app, '测量井道').isDisabled()).toBe(true)
  await app.goBack()

  await failCalls(app, `${install}project/installTemplate`, { code: 0 })
  await button(app, '编辑').tap()
  await button(app, '点击重试').waitFor()
  await button(app, '确定').tap()
  await text(app, '1号楼东梯,1号楼西梯').waitFor()
  await text(app, '李明').tap()
  await inDialog(app, '选择人员', '王建国')
  await confirm(app, '选择人员', '确定')
  await button(app, '确定').tap()
  await text(app, '分项分包列表').waitFor()
  await text(app, '王建国,李明').tap()
  await button(app, '删除').tap()
  await confirm(app, '确定要删除吗？')
  await text(app, '分项分包列表').waitFor()
  await text(app, '1号楼客梯').waitFor({ state: 'detached' })
})

test('an elevator that an item has got, though the answer was lost, can be taken off again', async () => {
  const [path, id] = [`${install}project/installTemplate`, idOf('installItems', 1)]
  const app = await openPage(`/pages/saleService/project/install/form?project=${project}&id=${id}`)
  await text(app, '1号楼东梯,1号楼西梯').tap()
  await inDialog(app, '选择电梯', '3号楼东梯')
  await confirm(app, '选择电梯', '确定')
  await app.route(`**${path}`, async (route) => {
    if (route.request().postDataJSON().__type !== 'edit') return route.fallback()
    await route.fetch()
    await route.abort()
  })
  await button(app, '确定').tap()
  await app.getByText('操作失败').waitFor()
  await app.unroute(`**${path}`)
  await text(app, '1号楼东梯,1号楼西梯,3号楼东梯').tap()
  await inDialog(app, '选择电梯', '3号楼东梯')
  await confirm(app, '选择电梯', '确定')
  await button(app, '确定').tap()
  await app.getByText('提交成功').waitFor()
  const { elevatorBox } = await callServer<InstallItemRecord>(app, path, { __type: 'getInstall', id })
  expect(elevatorBox?.map(({ str }) => str)).toEqual(['1号楼东梯', '1号楼西梯'])
})

test('items are finished together, and the choice outlasts a refusal', async () => {
  const app = await openPage(`/pages/saleService/project/info?id=${project}&role=installService`)
  await tab(app, '安装进度').tap()
  await button(app, '批量完结').tap()
  await inDialog(app, '选择分项', '地库货梯')
  await inDialog(app, '选择分项', '1号楼客梯')
  await inDialog(app, '选择分项', '确认')
  await type(app, '请填写...', '整体移交')
  await failCalls(app, `${install}project/installTemplate`, { code: 0, msg: '服务器忙' })
  await inDialog(app, '完结说明', '确认')
  await app.getByText('服务器忙').waitFor()
  await confirmUnheard(app, '完结说明', `${install}project/installTemplate`)
  await expect.poll(() => top(app).getByText('已完结').count()).toBe(3)
})

test('ticks of an installation go on while the first is on its way, and none is taken back by a hasty tap', async () => {
  const installId = idOf('installItems', 1)
  const app = await openPage(`/pages/saleService/project/install/info?project=${project}&id=${installId}`)
  await text(app, '调试').tap()
  const boxes = top(app).getByRole('checkbox')
  const first = boxes.first()
  await text(app, '1、慢车调试').waitFor()
  const place = await first.boundingBox()
  const letGo = await holdBack(app, `${install}project/installTemplate`, () => first.tap())
  await first.tap()
  await boxes.nth(1).tap()
  await text(app, '调试阶段[1天]').waitFor()
  expect(await first.boundingBox()).toEqual(place)
  await letGo()
  const { template } = await callServer<InstallItemRecord>(app, `${install}project/installTemplate`, {
    __type: 'getInstall',
    projectId: project,
    id: installId,
  })
  expect(template!.stage![2]!.item![0]!.option).toMatchObject([{ isSelect: true }, { isSelect: true }])
})
