import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { dialog } from '@/platform/feedback'
import { download } from '@/platform/http'
import { installer } from '@/platform/installer'
import { leaveApp, openPages, type Page, relaunch } from '@/platform/shell'
import { useSelfUpdateStore } from '@/stores/selfUpdate'
import { Server, Version } from '@/utils/environments'
import { showToast } from '@/utils/helpers/common'
import { selfUpdate } from './selfUpdate'

const { send } = vi.hoisted(() => ({ send: vi.fn() }))

vi.mock('@/platform/system', () => ({ system: { osName: 'android', osVersion: '13', appVersion: '1.2.5' } }))
vi.mock('@/platform/http', () => {
  const request = Object.assign(send, { methodName: 'request' })
  return { download: vi.fn(), requestFunctions: { default: request, upload: request, upload2: request } }
})
vi.mock('@/platform/shell', () => ({
  leaveApp: vi.fn(),
  openPages: vi.fn(() => []),
  relaunch: vi.fn(),
  takeBackKey: vi.fn(),
}))
vi.mock('@/platform/feedback', async (load) => ({ ...(await load<object>()), dialog: vi.fn() }))

const offer = (update: object) =>
  send.mockResolvedValue({ isSuccess: true, statusCode: 200, response: { code: 1, data: update } })
/** What the user answers to one question after the other */
const answer = (...answers: boolean[]) => {
  for (const confirm of answers) vi.mocked(dialog).mockResolvedValueOnce({ confirm })
}
const questions = () => vi.mocked(dialog).mock.calls.map(([{ content }]) => content)

const downloaded = { isSuccess: true, tempFilePath: 'blob:package' } as Awaited<ReturnType<typeof download>>
const failed = { isSuccess: false } as typeof downloaded
const goOn = vi.fn()

beforeEach(() => {
  vi.resetAllMocks()
  setActivePinia(createPinia())
  showToast.execute = vi.fn()
  delete installer.install
})

test.each([
  ['the same version', { version: Version, url: '/app.apk' }],
  ['a version without a package', { version: '9.0.0', url: '' }],
  ['no answer', null],
])('%s is no update', async (_name, update) => {
  offer(update as object)
  expect([await selfUpdate(true), await selfUpdate(false)]).toEqual([false, false])
  expect(vi.mocked(showToast.execute).mock.calls.map(([text]) => text)).toEqual(['已是最新'])
  expect(dialog).not.toHaveBeenCalled()
})

test('a package is installed as soon as it is there', async () => {
  offer({ version: '9.0.0', url: '/app.apk', force: false })
  answer(true)
  const steps: unknown[] = []
  useSelfUpdateStore().$subscribe((_change, { renderState }) => steps.push(renderState), { flush: 'sync' })
  vi.mocked(download).mockImplementation(async (_address, config) => {
    for (const ratio of [0.256, 0.3, 0.4]) config?.onProgress?.(ratio)
    return downloaded
  })
  installer.install = vi.fn(() => new Promise<void>(() => {}))

  expect(await selfUpdate(true, goOn)).toBe(true)
  await expect.poll(() => installer.install).toHaveBeenCalledWith('blob:package')
  const { calls } = vi.mocked(download).mock
  expect(calls).toMatchObject([[`${Server.origin}/app.apk`, { request: { timeout: 30_000 } }]])
  const percentages = [0, 25, 100].map((percentage) => ({ step: 'downloading', data: { percentage } }))
  expect(steps).toEqual([...percentages, { step: 'installing' }])
  expect(goOn).not.toHaveBeenCalled()
})

test('each step is tried again on its own, until the user goes on without the update', async () => {
  offer({ version: '9.0.0', url: '/app.apk' })
  answer(true, true, true, false)
  vi.mocked(download).mockResolvedValueOnce(failed).mockResolvedValueOnce(downloaded)
  installer.install = vi.fn().mockRejectedValueOnce(new Error('No room')).mockResolvedValueOnce(undefined)
  await selfUpdate(true, goOn)
  await expect.poll(() => goOn).toHaveBeenCalledOnce()
  const installFailed = '安装更新失败，是否重试'
  expect(questions().slice(1)).toEqual(['下载更新失败，是否重试', installFailed, installFailed])
  expect(download).toHaveBeenCalledTimes(2)
  expect(useSelfUpdateStore().renderState).toBeUndefined()
})

test('nobody gets past a forced update', async () => {
  offer({ version: '9.0.0', url: '/app.apk', force: true })
  answer(false, true, false, false, true)
  vi.mocked(download)
    .mockResolvedValueOnce(failed)
    .mockReturnValueOnce(new Promise(() => {}))
  await selfUpdate(true, goOn)
  await expect.poll(() => download).toHaveBeenCalledTimes(2)
  expect(leaveApp).toHaveBeenCalledTimes(3)
  expect(vi.mocked(dialog).mock.lastCall?.[0].cancelText).toBe('退出应用')
  expect(goOn).not.toHaveBeenCalled()
})

test('a forced question that goes with the pages below it is asked again', async () => {
  offer({ version: '9.0.0', url: '/app.apk', force: true })
  answer(false, true)
  vi.mocked(openPages).mockReturnValueOnce([{ isClosed: true } as Page])
  vi.mocked(download).mockReturnValueOnce(new Promise(() => {}))
  await selfUpdate(true, goOn)
  expect(questions()).toHaveLength(2)
  expect(leaveApp).not.toHaveBeenCalled()
})

test('a package that others could swap on its way is never loaded', async () => {
  offer({ version: '9.0.0', url: 'http://elsewhere.example/app.apk' })
  answer(true, false)
  await selfUpdate(true, goOn)
  await expect.poll(() => goOn).toHaveBeenCalled()
  expect(download).not.toHaveBeenCalled()
  expect(relaunch).toHaveBeenCalledOnce()
})
