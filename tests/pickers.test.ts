import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { failCalls, openApp, topPage as top } from './browser'

const categoryPath = '/v6/weixin.storage.config.goodscode/category'
const frameAddress = '/hybrid/html/filePreview/onlyoffice/iframe.html'

async function choose(page: Page, title: string, action: string): Promise<void> {
  await top(page).getByText(title, { exact: true }).tap()
  await page.getByRole('dialog').getByText(action).tap()
}

test('an entry two levels down is added, renamed at the second try, and chosen', async () => {
  const page = await openApp('/kit.html?SelectPages')
  await page.getByText('管理分类').tap()
  await choose(page, '制动器', '添加下级')
  const dialog = page.getByRole('dialog')
  await dialog.getByRole('textbox').fill('制动片')
  await dialog.getByText('提交').tap()

  await choose(page, '制动片', '编辑')
  await failCalls(page, categoryPath, { code: 0, msg: '名称已被使用' })
  await dialog.getByRole('textbox').fill('制动衬片')
  await dialog.getByText('提交').tap()
  await page.getByText('名称已被使用').waitFor()
  await dialog.getByText('提交').tap()

  await choose(page, '制动衬片', '选择此项')
  await top(page).getByText('曳引系统 - 制动器 - 制动衬片 add,edit,select').waitFor()
})

test('a tree that fails to load keeps what was chosen before', async () => {
  const page = await openApp('/kit.html?SelectPages')
  const chosen = await page.getByText(/^d2/).textContent()
  await failCalls(page, '/v6/weixin.storage.checkstore/init', { code: 0 }, 2)
  await page.getByRole('button', { name: '选择库位' }).tap()
  await top(page).getByText('点击重试').waitFor()
  await top(page).getByText('确定').tap()
  await top(page).getByRole('button', { name: '选择库位' }).tap()
  expect(await page.getByText(/^d2/).textContent()).toBe(chosen)

  await top(page).getByText('点击重试').tap()
  await top(page).getByText('A区1号货架下层').tap()
  await top(page).getByText('确定').tap()
  await top(page).getByText('A区1号货架上层、A区1号货架中层、A区1号货架下层').waitFor()
})

/** Answers as the editor of a document service would, and notes what it is asked for. */
async function listenAt(page: Page, service: string): Promise<string[]> {
  const paths: string[] = []
  const body =
    'window.DocsAPI = { DocEditor: function (id, { title }) { document.getElementById(id).textContent = title } }'
  await page.context().route(`${service}/**`, (route) => {
    paths.push(new URL(route.request().url()).pathname)
    return route.fulfill({ contentType: 'text/javascript', body })
  })
  return paths
}

const title = '安装 & 验收#1+2.docx'
const editorPaths = ['/patches/mobile.html', '/web-apps/apps/api/documents/api.js']

const editor = (page: Page) => page.frameLocator('iframe').getByText(title)
const refusal = (page: Page) => page.getByText('暂时无法预览此文件')

test.each([
  { service: 'https://documents.example', paths: editorPaths, shown: editor },
  { service: 'http://documents.example', paths: [], shown: refusal },
])('the document preview asks $service for $paths', async ({ service, paths, shown }) => {
  const page = await openApp('/kit.html?SelectPages')
  const asked = await listenAt(page, service)
  const data = { preview_service_url: service, pageConfig: { title } }
  await page.route('**/previewFrame', (route) => route.fulfill({ json: { code: 1, msg: '', data } }))
  await page.getByText('查看文档').tap()
  await shown(page).waitFor()
  expect(asked.sort()).toEqual(paths)
})

test('a document whose service was out of reach is shown at the second try', async () => {
  const page = await openApp('/kit.html?SelectPages')
  const service = 'https://documents.example'
  await listenAt(page, service)
  await page.context().route(`${service}/**/api.js`, (route) => route.abort(), { times: 1 })
  const data = { preview_service_url: service, pageConfig: { title } }
  await page.route('**/previewFrame', (route) => route.fulfill({ json: { code: 1, msg: '', data } }))
  await page.getByText('查看文档').tap()
  await page.getByText('点击重试').tap()
  await editor(page).waitFor()
})

test('nobody but the app can make the preview load a script', async () => {
  const page = await openApp('/kit.html?SelectPages')
  const service = 'https://documents.example'
  const asked = await listenAt(page, service)
  const options = JSON.stringify({ preview_service_url: service, pageConfig: { title } })
  await page.goto(`${frameAddress}?options=${encodeURIComponent(options)}`)
  expect(await page.locator('#container').count()).toBe(1)
  expect(asked).toEqual([])
})
