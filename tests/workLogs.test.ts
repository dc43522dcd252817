import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { answerNotice, failCalls, topPage } from './browser'
import { plugInMicrophone } from './microphone'
import {
  amendAnswers,
  answer,
  attach,
  dialog,
  holdBack,
  openFromMenu,
  openMenuEntry,
  sees,
  sentBy,
  takePhoto,
  tap,
} from './steps'

const path = '/weixin/videru.work.log/'
const recording = '正在录音...'
const text = (app: Page) => topPage(app).getByRole('textbox')
const openForm = (app: Page) => topPage(app).getByRole('button', { name: '写日志' }).tap()

const microphones = (app: Page) => expect.poll(() => app.evaluate('tracks.map((track) => track.readyState)'))

test('a log is written with all that it can hold, found again as a draft, saved and read over', async () => {
  const author = await openFromMenu('日志', '13800000002')
  await sees(author, '暂无日志')
  await openForm(author)
  await text(author).fill('更换了三号梯的门机皮带')
  await tap(author, '取消')
  await openForm(author)
  await expect.poll(() => text(author).inputValue()).toBe('更换了三号梯的门机皮带')

  await author.evaluate(`navigator.mediaDevices.getUserMedia = () => Promise.reject(new Error()); undefined`)
  await tap(author, '点击录语音日志')
  await author.getByText('无法录音，请检查麦克风权限').waitFor()
  await plugInMicrophone(author)
  await tap(author, '点击录语音日志')
  await answer(author, recording, '取消')
  await microphones(author).toEqual(['ended'])

  await failCalls(author, '/weixin/common/getFiles', 'cut connection')
  await tap(author, '点击录语音日志')
  await dialog(author, recording)
    .getByText(/00:0[1-9]/)
    .waitFor()
  await answer(author, recording)
  await tap(author, '点此重传')
  await topPage(author).getByRole('button', { name: '播放' }).waitFor()
  await microphones(author).toEqual(['ended', 'ended'])

  await takePhoto(author, '拍照')
  const buffer = Buffer.from('<script>localStorage.stolen = JSON.stringify(localStorage)</script>')
  await attach(author, { name: '清单.html', mimeType: 'text/html', buffer }, () => tap(author, '上传附件'))
  await topPage(author).getByRole('button', { name: '清单.html' }).tap()
  await answer(author, '清单.html', '重命名')
  await dialog(author, '名称：清单').getByRole('textbox').fill('换件清单')
  await answer(author, '名称：清单')
  const sent = await sentBy(author, `${path}add`, () => tap(author, '提交'))
  expect(sent).toMatchObject({ voice: [expect.stringMatching(/\.mp3$/)], voices: sent.voice, image: [{}] })
  await sees(author, '共 1 个')

  const manager = await openFromMenu('日志', undefined, author)
  await tap(manager, '团队日志')
  await topPage(manager).getByText('更换了三号梯的门机皮带').tap()
  // The server delivers the app, too: as a page of its own the attachment could read the manager's sign-in.
  await tap(manager, '换件清单.html')
  const download = manager.waitForEvent('download')
  await answer(manager, '换件清单.html', '下载')
  expect(await (await download).failure()).toBeNull()
  expect([manager.context().pages().length, await manager.evaluate('localStorage.stolen')]).toEqual([1, undefined])
  await tap(manager, '批阅')
  await dialog(manager, '批阅日志').getByRole('textbox').fill('做得好')
  await answer(manager, '批阅日志', '取消')
  await tap(manager, '批阅')
  await answer(manager, '批阅日志')
  await sees(manager, /批阅意见（王建国 .+）/)
  await sees(manager, '做得好')
})

test('a log that could not be loaded is not overwritten, and a refused save keeps the draft', async () => {
  const app = await openFromMenu('日志', '13800000002')
  await topPage(app).getByRole('button', { name: '前一天' }).tap()
  await sees(app, '图片日志')
  const stored = await topPage(app).locator('article p').first().innerText()

  await failCalls(app, `${path}detail`, 'cut connection')
  await openForm(app)
  await text(app).fill('晚上又去了一趟')
  await plugInMicrophone(app)
  await tap(app, '点击录语音日志')
  await dialog(app, recording)
    .getByText(/00:0[1-9]/)
    .waitFor()
  await answer(app, recording)
  await topPage(app).getByRole('button', { name: '播放' }).waitFor()
  await amendAnswers(app, `${path}detail`, () => ({ voice: ['/早上.mp3'] }))
  await tap(app, '提交')
  await app.getByText('日志已加载，请确认后提交').waitFor()
  await app.unrouteAll()
  expect(await text(app).inputValue()).toBe(`${stored}\n晚上又去了一趟`)

  await failCalls(app, `${path}add`, { code: -1, msg: '服务器忙' })
  const sent = await sentBy(app, `${path}add`, () => tap(app, '提交'))
  await app.getByText('服务器忙').waitFor()
  expect(sent.image).toHaveLength(1)
  expect(sent).toMatchObject({ voice: ['/早上.mp3', expect.any(String)], voices: sent.voice })

  // The app is closed: the correction is still there, as the stored text is the one that it began with.
  await text(app).fill('三号梯门机异响，晚上已修好')
  await app.reload()
  await answerNotice(app)
  await openMenuEntry(app, '日志')
  await topPage(app).getByRole('button', { name: '前一天' }).tap()
  await sees(app, '图片日志')
  await openForm(app)
  await expect.poll(() => text(app).inputValue()).toBe('三号梯门机异响，晚上已修好')
})

test('a comment on one log, still on its way, is neither taken over nor emptied in that on another', async () => {
  const app = await openFromMenu('日志')
  await tap(app, '团队日志')
  await topPage(app).locator('.logs article').first().tap()
  const readOver = topPage(app).getByRole('button', { name: '批阅' })
  const comment = dialog(app, '批阅日志').getByRole('textbox')
  await readOver.tap()
  await comment.fill('做得好')
  const letGo = await holdBack(app, `${path}readover`, () => answer(app, '批阅日志'))
  await app.goBack()
  do {
    await topPage(app).getByRole('button', { name: '前一天' }).tap()
    await sees(app, /暂无日志|文字日志/)
  } while (await readOver.isDisabled())
  await readOver.tap()
  expect(await comment.inputValue()).toBe('')
  await comment.fill('请补照片')
  await letGo()
  await app.getByText('操作成功').waitFor()
  expect(await sentBy(app, `${path}readover`, () => answer(app, '批阅日志'))).toMatchObject({ remark: '请补照片' })
})
