// Work that only the phone has, while the system ends the app and clears the web view's storage.
import { idOf } from '@server/ids'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { signInAgain, topPage as top } from '../../tests/browser'
import { holdCameraOver } from '../../tests/camera'
import { orderOnServer, photo, section, side, startOrder, waitForHome } from '../../tests/onSite'
import { button, dialogWith, tickBox } from '../../tests/steps'
import { makePhone, never, type Phone, refuse, sharedFolder } from './native'
import { signedIn, told } from './steps'

const filesIn = (phone: Phone, folder: string) => [...phone.disk].filter(([uri]) => uri.split('/').at(-2) === folder)
const isStored = (phone: Phone, text: string) => filesIn(phone, 'storage').some(([, file]) => file.includes(text))

async function goToWork(app: Page, elevator: number, work = '保养'): Promise<void> {
  await holdCameraOver(app, idOf('elevators', elevator))
  await button(top(app), '扫一扫').tap()
  await button(app, `继续${work}`).tap()
  await section(app, `${work}项目`).waitFor()
}

async function atWork(phone: Phone, elevator: number) {
  const app = await signedIn(phone)
  const id = await startOrder(app, 'maintain', idOf('elevators', elevator))
  await goToWork(app, elevator)
  return { app, id }
}

/** The key to the token went with the web view's database. */
async function backAtWork(app: Page, elevator: number): Promise<void> {
  await signInAgain(app)
  await waitForHome(app)
  await goToWork(app, elevator)
}

async function shoot(app: Page, name: string): Promise<void> {
  await button(side(app, name), '上传').tap()
  await button(app, '拍照').tap()
}

test('a draft, a photo and a video outlast a restart, and the video never crosses the bridge', async () => {
  const phone = makePhone()
  const film = Buffer.alloc(3_000_000, 'film')
  const path = `${sharedFolder}/Pictures/1.jpg`
  phone.disk.set(path, photo.buffer).set('file:///cache/1.mp4', film)
  phone.answers['Camera.getPhoto'] = () => ({ path })
  phone.answers['Camera.recordVideo'] = () => ({ uri: '/cache/1.mp4' })
  let { app, id } = await atWork(phone, 1)
  phone.answers['Network.getStatus'] = () => ({ connected: false, connectionType: 'none' })

  await tickBox(app, '机房环境').tap()
  await shoot(app, '机房 - 维保前')
  await button(side(app, '机房 - 维保前'), '缓存上传').waitFor()
  await button(top(app), '添加视频').tap()
  await button(app, '拍摄').tap()
  await expect.poll(() => isStored(phone, '1.mp4')).toBe(true)
  expect(await app.evaluate(() => localStorage.length)).toBe(0)

  await phone.kill()
  phone.disk.delete('file:///cache/1.mp4')
  app = await phone.start()
  await backAtWork(app, 1)
  expect(await tickBox(app, '机房环境').isChecked()).toBe(true)
  await button(side(app, '机房 - 维保前'), '缓存上传').tap()
  await button(side(app, '机房 - 维保前'), '上传').waitFor()
  await button(top(app), '上传缓存(1)').tap()
  await told(app, '视频上传成功1个！')

  const { configImage, configVideo } = await orderOnServer(app, 'maintain', id)
  const arrived = async (path = '') => (await app.request.get(path)).body()
  expect(await arrived(configImage?.xc?.[0]?.before?.[0]?.url)).toEqual(photo.buffer)
  expect((await arrived(configVideo?.[0]?.videos?.[0]?.video)).equals(film)).toBe(true)
  await expect.poll(() => [...filesIn(phone, 'kept'), ...filesIn(phone, 'Pictures')]).toEqual([])
  expect(Math.max(...phone.calls.map((call) => JSON.stringify(call).length))).toBeLessThan(100_000)
})

/** Opens the camera, during which the system ends the app, and hands the picture to the next one. */
async function endedByTheCamera(phone: Phone, shoot: () => Promise<unknown>): Promise<Page> {
  phone.answers['Camera.getPhoto'] = never
  await shoot()
  await expect.poll(() => isStored(phone, 'restoreTo')).toBe(true)

  await phone.kill()
  const data = { path: 'file:///camera/2.jpg' }
  phone.disk.set(data.path, photo.buffer)
  await phone.emit('App.appRestoredResult', { pluginId: 'Camera', methodName: 'getPhoto', success: true, data })
  const app = await phone.start()
  await told(app, '刚才拍摄的照片已保存，请到工单中上传')
  await signInAgain(app)
  await waitForHome(app)
  return app
}

test('a picture that comes after the app was ended reaches its order, item and side', async () => {
  const phone = makePhone()
  const { app: ended, id } = await atWork(phone, 2)
  const app = await endedByTheCamera(phone, () => shoot(ended, '机房 - 维保后'))
  await goToWork(app, 2)
  await button(side(app, '机房 - 维保后'), '缓存上传').tap()
  await button(side(app, '机房 - 维保后'), '上传').waitFor()
  await side(app, '机房 - 维保后').getByText('上传中').waitFor({ state: 'hidden' })
  const [item] = (await orderOnServer(app, 'maintain', id)).configImage?.xc ?? []
  expect([item?.before?.length ?? 0, item?.after?.length]).toEqual([0, 1])
})

test('so does the picture of a defect, with the tick that it was taken for', async () => {
  const phone = makePhone()
  const ended = await signedIn(phone)
  await startOrder(ended, 'inspect', idOf('elevators', 1))
  const defect = (app: Page) => button(top(app), /制动器动作不可靠/)
  await goToWork(ended, 1, '巡查')
  await tickBox(ended, '制动器动作不可靠').tap()
  await defect(ended).tap()
  const app = await endedByTheCamera(phone, async () => {
    await button(section(ended, '巡查项目'), '添加图片').tap()
    await button(ended, '拍照').tap()
  })
  await goToWork(app, 1, '巡查')
  await defect(app).tap()
  await button(section(app, '巡查项目'), '点此重传').tap()
  await button(section(app, '巡查项目'), '图片 1').waitFor()
})

test('a full phone says so, sends its photo at once, and keeps the draft when there is room again', async () => {
  const phone = makePhone()
  phone.disk.set('file:///camera/3.jpg', photo.buffer)
  phone.answers['Camera.getPhoto'] = () => ({ path: 'file:///camera/3.jpg' })
  const { app, id } = await atWork(phone, 3)
  const write = phone.answers['Filesystem.writeFile']!
  phone.answers['Filesystem.writeFile'] = refuse('No space left on device')

  await tickBox(app, '机房环境').tap()
  await told(app, '手机存储空间不足，填写的内容未能保存到手机')
  await shoot(app, '机房 - 维保前')
  await side(app, '机房 - 维保前').getByText('1 张').waitFor()
  expect(isStored(phone, id)).toBe(false)
  phone.answers['Filesystem.writeFile'] = write
  await expect.poll(() => isStored(phone, id)).toBe(true)
})

test('a storage that never answers is not written over, and a file cut short gives way to the one before', async () => {
  const phone = makePhone()
  await signedIn(phone)
  await expect.poll(() => isStored(phone, 'geolocation')).toBe(true)
  await phone.kill()
  const before = new Map(phone.disk)

  const read = phone.answers['Filesystem.readFile']!
  phone.answers['Filesystem.readFile'] = never
  const app = await phone.start()
  await expect.poll(() => phone.asked('Filesystem.readFile')).toHaveLength(2)
  await app.clock.fastForward(11_000)
  await told(app, '启动失败，点击重试')
  expect(phone.disk).toEqual(before)

  const [whole] = filesIn(phone, 'storage').filter(([, file]) => file.includes('geolocation'))
  for (const [uri, file] of filesIn(phone, 'storage')) if (uri !== whole![0]) phone.disk.set(uri, file.subarray(0, 20))
  phone.answers['Filesystem.readFile'] = read
  await app.getByText('启动失败，点击重试').tap()
  // The phone remembers that it has given its position: no notice comes.
  await signInAgain(app)
  await waitForHome(app)
  await expect.poll(() => phone.asked('Geolocation.getCurrentPosition').length).toBeGreaterThan(1)
})

test('the link of the order at work goes to a WeChat chat, and a refusal says why', async () => {
  const phone = makePhone()
  const { app, id } = await atWork(phone, 4)
  // This elevator stands far from the phone.
  await button(dialogWith(app, '系统发现定位异常'), '取消').tap()
  async function share(outcome: Phone['answers'][string]): Promise<void> {
    phone.answers['CapacitorWechat.share'] = outcome
    await button(top(app), '分享').tap()
    await button(dialogWith(app, '确定要分享吗？'), '确认').tap()
  }

  await share(refuse('WeChat is not installed'))
  await told(app, '请先安装微信APP')
  await share(refuse('Sending failed', '-3'))
  await told(app, '分享失败')
  await share(() => ({}))
  await expect
    .poll(() => phone.asked('CapacitorWechat.share')[2])
    .toMatchObject({
      scene: 0,
      type: 'link',
      title: expect.stringMatching(/^保养工单：/),
      link: expect.stringContaining(`/h5/#/pages/order/maintainInfo?id=${id}`),
    })
})
