import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { getToken } from '@/api/createAPI'
import { doubts } from '@/api/doubts'
import { nativeToast, shown } from '@/platform/feedback'
import { open, relaunch } from '@/platform/shell'
import { AppDefaultAvatarPath, AppIndexPagePath, AppLoginPagePath, Server } from '@/utils/environments'
import { useLaunchSequenceStore } from './launchSequence'
import { useStaffStore } from './staff'
import { useSystemStore } from './system'

const { send } = vi.hoisted(() => ({ send: vi.fn() }))

vi.mock('@/platform/http', () => {
  const request = Object.assign(send, { methodName: 'request' })
  return { requestFunctions: { default: request, upload: request, upload2: request } }
})
vi.mock('@/platform/shell', () => ({ openPages: () => [], open: vi.fn(), relaunch: vi.fn() }))

const session = { staff: { id: '1', name: '王工', exam: { favorite: ['q1'] } }, token: 'token-1' }

const unanswered = { isSuccess: false, statusCode: 0, raw: [{ errMsg: 'request:fail undefined' }] }

function reply(data: unknown, code = 1, statusCode = 200) {
  const raw = statusCode ? [{ errMsg: 'request:ok' }] : unanswered.raw
  send.mockResolvedValueOnce({ isSuccess: statusCode === 200, statusCode, response: { code, msg: '话', data }, raw })
}

let staff: ReturnType<typeof useStaffStore>

beforeEach(() => {
  vi.clearAllMocks()
  send.mockResolvedValue(unanswered)
  setActivePinia(createPinia())
  staff = useStaffStore()
})

async function signIn(data: object = session) {
  reply(data)
  return staff.loginWithMobileAndPassword({ mobile: '138', password: 'secret' })
}

test.each([[null], [[]], [{ staff: [], token: 'token-1' }]])('a success with %j signs nobody in', async (data) => {
  staff.$patch({ token: 'token-0' })
  reply(data)
  const { status } = await staff.loginWithToken({ token: 'token-0' })
  expect([status.success, status.fail, staff.token]).toEqual([false, { expected: false, unexpected: true }, 'token-0'])
})

test('signing in records the session, and nothing of the one before', async () => {
  await signIn({ ...session, reportStaffGpsLocation: true, reportStaffGpsInterval: 5 })
  expect(send.mock.lastCall![1]).toEqual({ mobile: '138', password: 'secret', mode: 'password' })
  expect(staff.info).toEqual(session.staff)
  expect(getToken()).toBe('token-1')
  expect(useSystemStore().remotePreferences).toEqual({ reportStaffGpsLocation: true, reportStaffGpsInterval: 5 })

  staff.collectQuestionChange({ id: 'q2', type: true })
  expect(staff.info?.exam?.favorite).toEqual(['q1'])

  reply({ staff: { id: '2', name: '李工' }, token: 'token-2' })
  await staff.loginWithMobileAndSMS({ mobile: '139', sms: '1234' })
  expect(send.mock.lastCall![1]).toEqual({ mobile: '139', code: '1234', mode: 'code' })
  expect(staff.$state).toMatchObject({ info: { id: '2', name: '李工' }, token: 'token-2', collectQuestion: [] })
  expect(staff.info).not.toHaveProperty('exam')
})

test.each([
  ['expired', 400, [[{ url: AppLoginPagePath }]]],
  ['unanswered', 0, []],
])('a token sign-in that is %s shows nothing and keeps the session', async (_name, statusCode, opened) => {
  await signIn()
  nativeToast.close()
  reply(undefined, 0, statusCode)
  const answer = staff.loginWithToken({ token: 'token-1' })
  expect(shown.loading).toBeUndefined()
  expect((await answer).status.success).toBe(false)
  expect(send.mock.lastCall![2].request.timeout).toBe(15_000)
  expect(shown.toast).toBeUndefined()
  expect(staff.token).toBe('token-1')
  expect(vi.mocked(relaunch).mock.calls).toEqual(opened)
})

test('a late answer to the token of one leaves the next who has signed in', async () => {
  await signIn()
  let answer = (_: object) => {}
  send.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  const late = staff.loginWithToken({ token: 'token-1' })
  await signIn({ staff: { id: '2', name: '李工' }, token: 'token-2' })
  answer({ isSuccess: true, statusCode: 200, response: { code: 1, data: session } })
  expect((await late).status.success).toBe(false)
  expect([staff.info?.id, getToken()]).toEqual(['2', 'token-2'])
})

test.each([
  ['weixin', () => staff.loginWithWeixinCode({ code: 'c' })],
  ['apple', () => staff.loginWithAppleId({ userInfo: { user: 'u' } })],
] as const)('an account of %s signs in, or opens the binding page', async (type, login) => {
  reply({ key: 'a&b+c' }, 2)
  const status = login()
  expect(shown.loading?.title).toBe('处理中...')
  expect((await status).success).toBe(true)
  expect(shown.loading).toBeUndefined()
  expect(staff.token).toBe('')
  expect(open).toHaveBeenCalledWith({ url: `/pages/index/login/weixinBind?key=a%26b%2Bc&type=${type}` })

  reply(session)
  await login()
  expect(staff.token).toBe('token-1')
  expect(relaunch).toHaveBeenCalledWith({ url: AppIndexPagePath })
  expect(open).toHaveBeenCalledTimes(1)
})

test('binding an account signs in and keeps the remote preferences', async () => {
  const form = { from: 'weixin', mode: 'code', mobile: '138', code: '1234', key: 'k' } as const
  useSystemStore().updateRemotePreferences({ reportStaffGpsLocation: true })

  reply(undefined, 0)
  expect(await staff.loginWithWeixinAndBind(form)).toEqual({ fail: { expected: false, unexpected: true }, msg: '话' })
  expect(relaunch).not.toHaveBeenCalled()

  reply(session)
  expect(await staff.loginWithAppleAndBind(form)).toEqual({ fail: false, msg: '话' })
  expect(staff.info?.id).toBe('1')
  expect(useLaunchSequenceStore().launching).toBe(true)
  expect(useSystemStore().remotePreferences).toEqual({ reportStaffGpsLocation: true })
})

test('only the same user is asked about what may have been added, and only until they sign out', async () => {
  const form = 'pages/basic/plot/form'
  await signIn()
  doubts.add(form)
  await signIn({ ...session, token: 'token-2' })
  expect(doubts.has(form)).toBe(true)
  await signIn({ staff: { id: '2' }, token: 'token-3' })
  expect(doubts.has(form)).toBe(false)

  doubts.add(form)
  staff.logout()
  await signIn({ staff: { id: '2' }, token: 'token-4' })
  expect(doubts.has(form)).toBe(false)
})

test('signing out ends the session here at once, and on the server with its own token', async () => {
  await signIn()
  useLaunchSequenceStore().complete()
  reply(undefined, 0, 400)
  useSystemStore().updateUnreadCount(3)
  staff.logout()
  expect(useSystemStore().unreadCount).toBe(0)
  expect(send.mock.lastCall![2].request.header.Token).toBe('token-1')
  expect(getToken()).toBe('')
  expect(staff.$state).toEqual({ info: undefined, token: '', lastLoginTimestamp: undefined, collectQuestion: ['q1'] })
  expect(useLaunchSequenceStore().initializing).toBe(true)
  await expect.poll(() => send).toHaveResolved()
  expect(vi.mocked(relaunch).mock.calls).toEqual([[{ url: AppLoginPagePath }]])
})

test('avatar', async () => {
  expect(staff.avatar).toBe(AppDefaultAvatarPath)
  staff.updateAvatar({ url: '/upload/1.jpg' })
  expect(staff.info).toBeUndefined()
  await signIn()
  expect(staff.avatar).toBe(AppDefaultAvatarPath)
  staff.updateAvatar({ url: '/upload/1.jpg' })
  expect(staff.avatar).toBe(`${Server.origin}/upload/1.jpg`)
})

test('favourite questions', async () => {
  staff.$patch({ collectQuestion: ['a', '', 'b'] })
  expect(staff.isCollectQuestionId('')).toBe(false)
  staff.collectQuestionChange({ id: 'a', type: true })
  expect(staff.collectQuestion).toEqual(['a', '', 'b', 'a'])
  staff.collectQuestionChange({ id: 'a', type: false })
  expect(staff.collectQuestion).toEqual(['b'])
  expect(staff.isCollectQuestionId('b')).toBe(true)
})
