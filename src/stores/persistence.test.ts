import { beforeAll, beforeEach, expect, test, vi } from 'vitest'

const { send, keys } = vi.hoisted(() => ({ send: vi.fn(), keys: new Map<string, unknown>() }))

vi.mock('@/platform/http', () => {
  const request = Object.assign(send, { methodName: 'request' })
  return { requestFunctions: { default: request, upload: request, upload2: request } }
})
vi.mock('@/platform/shell', () => ({ openPages: () => [], relaunch: vi.fn() }))
// The part of the browser's database that keeps the key.
vi.mock('idb-keyval', () => ({
  get: async (name: string) => keys.get(name),
  set: async (name: string, key: unknown) => void keys.set(name, key),
}))

const session = { staff: { id: '1', name: '王工' }, token: 'token-1' }

// The first start reads all modules, which takes its time on a busy machine.
beforeAll(async () => {
  await start()
}, 60_000)

beforeEach(() => {
  localStorage.clear()
  send.mockReset()
  send.mockResolvedValue({ isSuccess: true, statusCode: 200, response: { code: 1, data: session } })
})

/** A start of the app, with nothing left but what was stored. */
async function start() {
  vi.resetModules()
  const { createStore } = await import('./persistence')
  const { useStaffStore } = await import('./staff')
  const { usePageStyleConfigStore } = await import('./pageStyleConfig')
  const { useSystemStore } = await import('./system')
  const pinia = await createStore()
  return { staff: useStaffStore(pinia), style: usePageStyleConfigStore(pinia), system: useSystemStore(pinia) }
}

const signIn = ({ staff }: Awaited<ReturnType<typeof start>>) =>
  staff.loginWithMobileAndPassword({ mobile: '138', password: 'secret' })
const stored = () => JSON.stringify({ ...localStorage })
const tokenIsStored = () => expect.poll(() => localStorage).toHaveLength(2)

test('a restart finds the sign-in and the reading style, and the first call carries the token', async () => {
  const app = await start()
  await signIn(app)
  app.style.fontSizeAdd(6)
  app.style.isDarkChange(1)
  await tokenIsStored()
  expect(stored()).not.toContain('token-1')

  const { staff, style, system } = await start()
  expect(staff.info).toEqual(session.staff)
  expect(staff.token).toBe('token-1')
  expect([style.fontSize, style.isDark]).toEqual(['text-xxl', true])

  await system.updateUniPushCid()
  expect(send.mock.lastCall![2].request.header.Token).toBe('token-1')
})

test.each([
  ['at once', async () => {}],
  ['later', tokenIsStored],
])('signing out %s leaves nothing of the person behind', async (_name, wait) => {
  const app = await start()
  await signIn(app)
  await wait()
  app.staff.logout()
  expect(stored()).not.toContain('王工')
  expect(localStorage).toHaveLength(1)

  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(localStorage).toHaveLength(1)
  expect((await start()).staff.token).toBe('')
})

test.each([
  ['unreadable', '{"staff":', 2],
  ['null', 'null', 2],
  ['of an older version', '{"pageStyleConfig":{"fontSizeIndex":4}}', 4],
])('a record that is %s', async (_name, record, fontSizeIndex) => {
  const { style: first } = await start()
  first.isDarkChange(true)
  localStorage.setItem(localStorage.key(0)!, record)

  const { staff, style } = await start()
  expect(style.$state).toEqual({ fontSizeIndex, isDark: false })
  expect(staff.collectQuestion).toEqual([])
})

test('only changes of what is kept are written, and full storage stops no action', async () => {
  const app = await start()
  vi.spyOn(console, 'warn').mockReturnValue()
  const write = vi.spyOn(localStorage, 'setItem').mockImplementation(() => {
    throw new Error('QuotaExceededError')
  })
  app.system.increaseUnreadCount()
  expect(write).not.toHaveBeenCalled()
  expect((await signIn(app)).success).toBe(true)
  expect(app.staff.token).toBe('token-1')
  expect(write).toHaveBeenCalled()
  write.mockRestore()
})
