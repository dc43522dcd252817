import { expect, test } from 'vitest'
import { openApp } from './browser'

/** So many seconds of silence, as a wave file of 8000 bytes a second. */
function wave(seconds: number): Buffer {
  const head = Buffer.from('UklGRgAAAABXQVZFZm10IBAAAAABAAEAQB8AAEAfAAABAAgAZGF0YQAAAAA=', 'base64')
  head.writeUInt32LE(36 + seconds * 8000, 4)
  head.writeUInt32LE(seconds * 8000, 40)
  return Buffer.concat([head, Buffer.alloc(seconds * 8000, 128)])
}

async function openWith(buffer: Buffer) {
  const page = await openApp('/kit.html?Players')
  await page.getByLabel('声音或视频').setInputFiles({ name: 'note.wav', mimeType: 'audio/wav', buffer })
  return page
}

test('one thing is heard at a time, and the back key leaves a film', async () => {
  const page = await openWith(wave(120))
  const first = page.locator('p', { hasText: '甲' })
  await first.getByText('0 / 120').waitFor()
  await page.getByText('播放甲').tap()
  await first.getByText(/ [1-9]\d* \/ 120/).waitFor()
  await page.getByText('暂停甲').tap()
  await page.getByText('继续甲').tap()
  await page.getByText('播放乙').tap()
  await first.filter({ hasText: /播放甲\s*0 \// }).waitFor()

  await page.getByText('播放视频').tap()
  await page.getByText('播放乙').waitFor()
  await page.waitForFunction(() => document.querySelector('video')?.currentTime)
  expect(await page.locator('video').boundingBox()).toEqual({ x: 0, y: 0, ...page.viewportSize() })
  await page.goBack()
  await page.locator('video').waitFor({ state: 'detached' })
})

test('a sound that has ended can be played again', async () => {
  const page = await openWith(wave(1))
  await page.evaluate(`window.ends = 0
    const { play } = HTMLMediaElement.prototype
    HTMLMediaElement.prototype.play = function () {
      this.addEventListener('ended', () => ends++, { once: true })
      return play.call(this)
    }; undefined`)
  for (const times of [1, 2]) {
    await page.getByText('播放甲').tap()
    await expect.poll(() => page.evaluate('ends')).toBe(times)
    await page.locator('p', { hasText: /播放甲\s*0 \/ 1/ }).waitFor()
  }
})

test('what cannot be played says so', async () => {
  const page = await openWith(Buffer.from('no sound'))
  await page.getByText('播放甲').tap()
  await page.locator('p', { hasText: /播放甲\s*无法播放/ }).waitFor()
  await page.getByText('播放视频').tap()
  await page.getByText('视频无法播放').waitFor()
})
