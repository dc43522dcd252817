import { beforeEach, expect, test, vi } from 'vitest'

const database = vi.hoisted(() => new Map<string, unknown>())
vi.mock('idb-keyval', () => ({
  get: async (key: string) => database.get(key),
  set: async (key: string, value: unknown) => void database.set(key, value),
}))

/** A new run of the app over what the last one has stored */
function restart() {
  vi.resetModules()
  return import('./secrets')
}

beforeEach(() => {
  localStorage.clear()
  vi.unstubAllGlobals()
})

test('a secret is there after a restart, yet stands nowhere in the clear', async () => {
  await (await restart()).writeSecret('token', '令牌-4711')
  expect(JSON.stringify({ ...localStorage })).not.toContain('4711')
  expect((database.get('secretsKey') as CryptoKey).extractable).toBe(false)
  expect(await (await restart()).readSecret('token')).toBe('令牌-4711')

  database.clear()
  expect(await (await restart()).readSecret('token')).toBe('')
})

test('the last word counts, however long a write takes', async () => {
  const { readSecret, removeSecret, writeSecret } = await restart()
  const slow = [writeSecret('token', 'old'), writeSecret('token', 'new')]
  const signedOut = writeSecret('other', 'secret')
  removeSecret('other')
  expect(await readSecret('other')).toBe('')
  await Promise.all([...slow, signedOut])

  const next = await restart()
  expect(await next.readSecret('token')).toBe('new')
  expect(await next.readSecret('other')).toBe('')
})

test('a database that never answers does not keep the app from starting', async () => {
  await (await restart()).writeSecret('token', 'old')
  const { readSecret } = await restart()
  vi.useFakeTimers()
  vi.spyOn(database, 'get').mockReturnValueOnce(new Promise(() => {}))
  const secret = readSecret('token')
  await vi.advanceTimersByTimeAsync(3000)
  expect(await secret).toBe('')
  vi.useRealTimers()
})

test.each([
  ['without encryption', () => vi.stubGlobal('crypto', {})],
  ['while the database is stuck', () => vi.spyOn(database, 'get').mockReturnValueOnce(new Promise(() => {}))],
])('%s a secret lives as long as the run and replaces the stored one', async (_name, hinder) => {
  await (await restart()).writeSecret('token', 'old')
  const { readSecret, writeSecret } = await restart()
  hinder()
  void writeSecret('token', 'new')
  expect(await readSecret('token')).toBe('new')
  await new Promise((resolve) => setTimeout(resolve, 20))
  expect(localStorage.length).toBe(0)
})
