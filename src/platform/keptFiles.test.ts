import { expect, test, vi } from 'vitest'

const database = vi.hoisted(() => new Map<string, unknown>())
const takesFiles = vi.hoisted(() => ({ now: true, error: new Error('Error preparing Blob/File data') }))
vi.mock('idb-keyval', () => ({
  createStore: () => undefined,
  get: async (key: string) => database.get(key),
  async set(key: string, value: unknown) {
    if (value instanceof Blob && !takesFiles.now) throw takesFiles.error
    database.set(key, value)
  },
  del: async (key: string) => void database.delete(key),
}))

/** A new run of the app over what the last one has kept */
async function restart() {
  vi.resetModules()
  return { ...(await import('./keptFiles')), ...(await import('./files')) }
}

test.each([
  ['a browser that keeps files', true],
  ['a private tab that refuses them', false],
])('a photo outlasts the run in %s', async (_browser, isTaken) => {
  takesFiles.now = isTaken
  const first = await restart()
  const photo = first.makeTempPath(new Blob(['pixels'], { type: 'image/jpeg' }), '井道.jpg')
  const path = await first.keptFiles.keep(photo)

  const { fileOfPath, keptFiles } = await restart()
  const file = await fileOfPath((await keptFiles.open(path))!)
  expect([file.name, file.type, await file.text()]).toEqual(['井道.jpg', 'image/jpeg', 'pixels'])
  await keptFiles.remove(path)
  expect(await keptFiles.open(path)).toBeUndefined()
})

test('a film that a full phone refuses is not read into its memory', async () => {
  const { keptFiles, makeTempPath } = await restart()
  takesFiles.error = new DOMException('', 'QuotaExceededError')
  const read = vi.spyOn(Blob.prototype, 'arrayBuffer')
  await expect(keptFiles.keep(makeTempPath(new Blob(['film']), '井道.mp4'))).rejects.toBe(takesFiles.error)
  expect(read).not.toHaveBeenCalled()
})
