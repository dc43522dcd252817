import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { push } from '@/platform/push'
import { relaunch } from '@/platform/shell'
import { useLaunchSequenceStore } from '@/stores/launchSequence'
import { useStaffStore } from '@/stores/staff'
import { useSystemStore } from '@/stores/system'
import { AppIndexPagePath, AppLoginPagePath, ChannelFunctions } from '@/utils/environments'
import { launch } from './launch'

const { send } = vi.hoisted(() => ({ send: vi.fn() }))

vi.mock('@/platform/http', () => {
  const request = Object.assign(send, { methodName: 'request' })
  return { requestFunctions: { default: request, upload: request, upload2: request } }
})
vi.mock('@/platform/shell', () => ({ openPages: () => [], relaunch: vi.fn(), loadPage: vi.fn(), prefetch: vi.fn() }))
vi.mock('./prefetch')
vi.mock('@/platform/push', () => ({ push: { getClientId: vi.fn(), onMessage: vi.fn(), setBadge: vi.fn() } }))

const session = { staff: { id: '1', name: '王工' }, token: 'token-1' }
const paths = () => send.mock.calls.map(([address]) => new URL(address).pathname)
const reported = () => paths().filter((path) => path.endsWith('/editAppPushCid')).length

beforeEach(() => {
  vi.clearAllMocks()
  setActivePinia(createPinia())
  send.mockResolvedValue({ isSuccess: true, statusCode: 200, response: { code: 1, data: session } })
})

const unanswered = { isSuccess: false, statusCode: 0, raw: [{ errMsg: 'request:fail timeout' }] }
const refused = { isSuccess: false, statusCode: 400, raw: [{ errMsg: 'request:ok' }] }

test.each([
  ['nobody was signed in', '', undefined, AppLoginPagePath],
  ['the last sign-in still holds', 'token-1', undefined, AppIndexPagePath],
  ['the server does not answer', 'token-1', unanswered, `${AppLoginPagePath}?isUnanswered=true`],
  ['the last sign-in has expired', 'token-1', refused, AppLoginPagePath],
])('when %s the app starts with the right page', async (_name, token, answer, url) => {
  if (answer) send.mockResolvedValue(answer)
  useStaffStore().$patch({ token })
  await launch()
  expect(vi.mocked(relaunch).mock.lastCall).toEqual([{ url }])
  expect(paths()).toEqual(token ? ['/weixin/login/login'] : [])
})

test('the app waits for an update, and starts after all when that is given up', async () => {
  let giveUp = (): unknown => undefined
  ChannelFunctions.autoUpdate = async (_silent, goOn) => {
    giveUp = goOn
    return true
  }
  await launch()
  delete ChannelFunctions.autoUpdate
  expect(relaunch).not.toHaveBeenCalled()
  await giveUp()
  expect(relaunch).toHaveBeenCalledWith({ url: AppLoginPagePath })
})

test('the server learns after every sign-in where messages go, however late the phone knows it', async () => {
  let register = (_: { cid: string }) => {}
  vi.mocked(push.getClientId).mockReturnValue(new Promise((resolve) => (register = resolve)))
  await launch()
  const launchSequence = useLaunchSequenceStore()
  launchSequence.complete()
  await nextTick()
  expect(reported()).toBe(0)
  register({ cid: 'phone-1' })
  await expect.poll(reported).toBe(1)

  launchSequence.reset()
  await nextTick()
  launchSequence.complete()
  await nextTick()
  expect(reported()).toBe(2)
})

test("the app's icon loses the number of the last run, then shows what is unread", async () => {
  const shown = () => vi.mocked(push.setBadge).mock.calls.map(([count]) => count)
  await launch()
  expect(shown()).toEqual([0])
  useSystemStore().updateUnreadCount(3)
  await nextTick()
  expect(shown()).toEqual([0, 3])
})
