import { idOf } from '@server/ids'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { failCalls, openPage, topPage as top } from './browser'
import { callServer } from './onSite'
import { amendAnswers, answer, chooseFile, dialog, goBack, holdBack, openFromMenu, sees, sentBy, tap } from './steps'

const path = '/weixin/videru.filecabinet/'

async function typePassword(app: Page, title: string | RegExp, password: string): Promise<void> {
  const box = dialog(app, title).locator('input[type=password]')
  await expect.poll(() => box.inputValue()).toBe('')
  await box.fill(password)
  await answer(app, title)
}

async function actOn(app: Page, name: string, action?: string): Promise<void> {
  await top(app)
    .getByRole('button', { name: `更多：${name}` })
    .tap()
  if (action) await answer(app, name, action)
}

async function save(app: Page): Promise<void> {
  await tap(app, '保存')
  await answer(app, '确定要保存吗？')
}

const rows = (app: Page) => top(app).locator('li .van-ellipsis').allInnerTexts()
const searchBox = (app: Page) => top(app).getByPlaceholder('请输入关键词')

test('a folder with a password is made, filled, previewed, changed and deleted, and the password stays secret', async () => {
  const [first, second] = ['erstes-Geheimnis', 'zweites-Geheimnis']
  const app = await openFromMenu('文件柜')
  const traces: string[] = []
  app.on('console', (message) => traces.push(message.text()))
  app.on('request', (request) => traces.push(request.url(), JSON.stringify(request.headers())))
  app.on('framenavigated', (frame) => traces.push(frame.url()))

  await tap(app, '新建文件夹')
  await top(app).getByPlaceholder('请输入名称').fill('报价底稿')
  await tap(app, '密码')
  await typePassword(app, '设置密码', first)
  await save(app)
  await tap(app, '报价底稿')
  await typePassword(app, /的密码/, 'falsch')
  await typePassword(app, /密码错误/, first)
  await chooseFile(app, '上传文件', '底价.v1.txt')

  await actOn(app, '底价.v1.txt', '重命名')
  const name = dialog(app, /旧名称/).getByRole('textbox')
  expect(await name.inputValue()).toBe('底价.v1')
  await name.fill('成交价')
  await failCalls(app, `${path}renameItem`, { code: 0, msg: '服务器忙' })
  await answer(app, /旧名称/)
  await app.getByText('服务器忙').waitFor()
  const renamed = await sentBy(app, `${path}renameItem`, () => answer(app, /旧名称/))
  expect(renamed.protectCipher).toEqual({ value: first })

  const previewed = await sentBy(app, `${path}previewFrame`, () => tap(app, '成交价.txt'))
  expect(previewed.protectCipher).toEqual({ value: first, inherit: true })
  await top(app).frameLocator('iframe').getByText('正文').waitFor()
  await goBack(app)

  await tap(app, '全部文件')
  await actOn(app, '报价底稿', '属性')
  await typePassword(app, /的密码/, first)
  await tap(app, '编辑信息')
  await top(app).getByPlaceholder('请输入名称').fill('报价存档')
  await top(app).getByRole('button', { name: '密码' }).tap()
  await typePassword(app, '设置密码', second)
  const letSave = await holdBack(app, `${path}editFolder`, () => save(app))
  // The detail closes when it can't load again. The browser must hear of the new name all the same.
  await failCalls(app, `${path}getFolderInfo`, { code: 0 })
  const reloaded = await sentBy(app, `${path}getFolderInfo`, letSave)
  expect(reloaded.protectCipher).toEqual({ value: second })

  await actOn(app, '报价存档', '删除')
  await answer(app, '确定要删除吗？')
  await dialog(app, /的密码/).waitFor()
  await failCalls(app, `${path}delItem`, 'answer lost')
  const letGo = await holdBack(app, `${path}delItem`, () => typePassword(app, /的密码/, second))
  // The first key leaves the question, the second one the menu, and no loading mark stays.
  await app.goBack()
  await dialog(app, '确定要删除吗？').waitFor({ state: 'hidden' })
  await app.goBack()
  await searchBox(app).tap()
  // The menu of another item stays.
  await actOn(app, '技术资料')
  await letGo()
  await expect.poll(() => rows(app)).not.toContain('报价存档')
  await answer(app, '技术资料', '属性')
  await goBack(app)

  traces.push(JSON.stringify(await app.context().storageState({ indexedDB: true })))
  traces.push(await app.evaluate(() => JSON.stringify([sessionStorage, history.state])))
  expect(traces.filter((trace) => trace.includes('Geheimnis'))).toEqual([])
})

test('a restricted folder is seen by its people only, and clearing them makes it public', async () => {
  const owner = await openFromMenu('文件柜')
  await tap(owner, '新建文件夹')
  await top(owner).getByPlaceholder('请输入名称').fill('考核草稿')
  await tap(owner, '部分人员可见')
  await answer(owner, '选择人员', /^陈志强/)
  await answer(owner, '选择人员', '确定')
  await save(owner)
  await actOn(owner, '考核草稿', '属性')
  await sees(owner, '青禾电梯-王建国')
  await sees(owner, '青禾电梯-维保一部-陈志强')

  const other = await openFromMenu('文件柜', '13800000002', owner)
  await sees(other, '一部内部资料')
  expect(await rows(other)).not.toContain('考核草稿')

  // Somebody else lets a colleague in while the name is corrected.
  await tap(owner, '编辑信息')
  await top(owner).getByPlaceholder('请输入名称').fill('考核初稿')
  await amendAnswers(owner, `${path}getFolderInfo`, ({ allowItems }) => ({
    allowItems: [...allowItems, { id: idOf('staff', 5), str: '孙丽' }],
  }))
  await save(owner)
  await sees(owner, '考核初稿')
  await owner.unroute(`**${path}getFolderInfo*`)

  await tap(owner, '编辑信息')
  await sees(owner, '孙丽')
  await tap(owner, '部分人员可见')
  await answer(owner, '选择人员', '清空选择')
  await save(owner)
  await sees(owner, '公开')
  await searchBox(other).fill('考核')
  await expect.poll(() => rows(other)).toEqual(['考核初稿'])
})

test('a password that a colleague sets while a folder is renamed stays', async () => {
  const app = await openFromMenu('文件柜')
  await tap(app, '新建文件夹')
  await top(app).getByPlaceholder('请输入名称').fill('考核结果')
  const made = await sentBy(app, `${path}createFolder`, () => save(app))
  const { id } = await sentBy(app, `${path}getFolderInfo`, () => actOn(app, '考核结果', '属性'))
  await tap(app, '编辑信息')
  await top(app).getByPlaceholder('请输入名称').fill('考核定稿')
  const protect = { method: 'password', cipher: '七月' }
  await callServer(app, `${path}editFolder`, { ...made, id, protect })
  await save(app)
  await typePassword(app, /的密码/, protect.cipher)
  await sees(app, '考核定稿')
  await sees(app, '密码')
})

test('a folder that a colleague opens to all while it is renamed does not go back with its former viewers', async () => {
  const app = await openFromMenu('文件柜')
  const { id } = await sentBy(app, `${path}getFolderInfo`, () => actOn(app, '一部内部资料', '属性'))
  await tap(app, '编辑信息')
  await top(app).getByPlaceholder('请输入名称').fill('一部资料')
  const protect = { method: 'none', cipher: null }
  await callServer(app, `${path}editFolder`, { id, text: '一部内部资料', protect, allowType: null, allowItems: null })
  const sent = await sentBy(app, `${path}editFolder`, () => save(app))
  expect(sent).toMatchObject({ text: '一部资料', allowItems: null })
})

test.each(['answer lost', 'cut connection'] as const)(
  'whom a colleague lets into a folder meanwhile stays in, when it is restricted again after: %s',
  async (fault) => {
    const app = await openFromMenu('文件柜')
    await actOn(app, '技术资料', '属性')
    await tap(app, '编辑信息')
    await tap(app, '部分人员可见')
    await answer(app, '选择人员', /^陈志强/)
    await answer(app, '选择人员', '确定')
    await failCalls(app, `${path}editFolder`, fault)
    const sent = await sentBy(app, `${path}editFolder`, () => save(app))
    const allowItems = [sent.allowItems[0], { id: idOf('staff', 2), str: '李明' }]
    await callServer(app, `${path}editFolder`, { ...sent, allowItems })
    await save(app)
    await sees(app, '青禾电梯-维保一部-李明')
    await sees(app, '青禾电梯-维保一部-陈志强')
  },
)

test('what was added stands in the folder, though the answer was lost on the way', async () => {
  const app = await openFromMenu('文件柜')
  await tap(app, '新建文件夹')
  await top(app).getByPlaceholder('请输入名称').fill('会议记录')
  await failCalls(app, `${path}createFolder`, 'answer lost')
  await save(app)
  await app.getByText('操作失败').waitFor()
  await goBack(app)
  await tap(app, '会议记录')
  await failCalls(app, `${path}uploadImage`, 'answer lost')
  await chooseFile(app, '上传文件', '纪要.txt')
  await expect.poll(() => rows(app)).toEqual(['纪要.txt'])
})

test('a file that arrives while the user types takes nothing from the search', async () => {
  const app = await openPage('/pages/filecabinet/index')
  await tap(app, '技术资料')
  await sees(app, '控制柜图纸')
  const store = await holdBack(app, `${path}uploadImage`, () => chooseFile(app, '上传文件', '接线图.txt'))
  const list = await holdBack(app, `${path}getList`, store)
  await searchBox(app).fill('作规程')
  // Longer than the search waits for further letters
  await app.waitForTimeout(400)
  await list()
  await expect.poll(() => rows(app)).toEqual(['困人救援操作规程.txt'])
  expect(await searchBox(app).inputValue()).toBe('作规程')
})

test('a search follows what was typed while it loaded, and a failing way up does not lock the user in', async () => {
  const app = await openPage('/pages/filecabinet/index')
  await tap(app, '技术资料')
  await sees(app, '控制柜图纸')

  const letGo = await holdBack(app, `${path}getList`, () => searchBox(app).fill('作'))
  await app.clock.install()
  await searchBox(app).fill('作规程')
  await app.clock.runFor(300)
  await letGo()
  await expect.poll(() => rows(app)).toEqual(['困人救援操作规程.txt'])
  expect(await top(app).getByText('上传文件').count()).toBe(0)

  await goBack(app)
  await sees(app, '控制柜图纸')
  expect(await searchBox(app).inputValue()).toBe('')

  await failCalls(app, `${path}getList`, 'cut connection', 5)
  await goBack(app)
  await app.getByText('操作失败').waitFor()
  await goBack(app)
  await sees(app, '全部功能')
})

test('the back key counts each press while a listing loads, and leaves when one hangs', async () => {
  const app = await openPage('/pages/filecabinet/index')
  await tap(app, '技术资料')
  await tap(app, '控制柜图纸')
  await sees(app, '一体机接线说明.txt')

  // How long a listing has hung must not depend on the speed of the machine.
  const now = Date.now()
  await app.clock.setFixedTime(now)
  await failCalls(app, `${path}getList`, 'no answer')
  await goBack(app)
  await goBack(app)
  await sees(app, '财务凭证')

  await failCalls(app, `${path}getList`, 'no answer', 5)
  await tap(app, '技术资料')
  await goBack(app)
  await top(app).getByRole('status', { name: '加载中' }).waitFor({ state: 'hidden' })
  await tap(app, '技术资料')
  await app.clock.setFixedTime(now + 1200)
  await goBack(app)
  await sees(app, '全部功能')
})
