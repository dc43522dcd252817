import { beforeEach, expect, test, vi } from 'vitest'
import { keptFiles } from '@/platform/keptFiles'
import {
  type CacheParts,
  getStorageDataWithCheck,
  isExistLocalImage,
  listedParts,
  removeStorageData,
  saveFileAtLocal,
} from './localCache'

const files = new Set<string>()
const side = { mainId: 'order', itemId: 'pit', typeId: 'before' } as const

beforeEach(() => {
  localStorage.clear()
  files.clear()
  vi.spyOn(keptFiles, 'keep').mockImplementation(async (path) => {
    if (path.startsWith('large')) throw new Error('Full')
    files.add(`kept ${path}`)
    return `kept ${path}`
  })
  vi.spyOn(keptFiles, 'open').mockImplementation(async (path) => (files.has(path) ? `open ${path}` : undefined))
  vi.spyOn(keptFiles, 'remove').mockImplementation(async (path) => void files.delete(path))
})

test('a photo that is kept while others are being sent stays, and so does the mark of the order', async () => {
  await Promise.all([saveFileAtLocal(side, 'a'), saveFileAtLocal(side, 'b')])
  const { cached } = await getStorageDataWithCheck<string>(side)
  await saveFileAtLocal(side, 'c')
  await removeStorageData(
    side,
    cached.map(({ entry }) => entry),
  )
  expect([[...files], isExistLocalImage('order'), isExistLocalImage('other')]).toEqual([['kept c'], true, false])
  await removeStorageData(side, ['kept c'])
  expect(isExistLocalImage('order')).toBe(false)
})

test('a file that cannot be read just now is not taken for gone', async () => {
  for (const path of ['busy', 'gone']) await saveFileAtLocal(side, path)
  files.delete('kept gone')
  vi.mocked(keptFiles.open).mockRejectedValueOnce(new Error('No database'))
  expect(await getStorageDataWithCheck(side)).toEqual({ cached: [], vanished: ['kept gone'] })
})

test('a video is kept without its cover, but no cover without its video', async () => {
  const video = { video: 'film', image: 'large cover', duration: '00:09', configVideoId: 'v' }
  expect(await saveFileAtLocal(side, video)).toEqual({ ...video, video: 'kept film', image: '' })
  expect(await saveFileAtLocal(side, { ...video, video: 'large film', image: 'cover' })).toBeUndefined()
  expect([...files]).toEqual(['kept film'])
})

test('photos of the lists of an order are found by it, and mark nothing', async () => {
  const places: CacheParts[] = [
    { mainId: 'order', itemId: '', typeId: 'gd' },
    { mainId: 'order', itemId: 'brake', typeId: 'defect-me' },
  ]
  for (const place of [...places, { ...places[0]!, mainId: 'order2' }, side]) await saveFileAtLocal(place, 'a')
  expect(listedParts('order')).toEqual(places)
  expect([isExistLocalImage('order'), isExistLocalImage('order2')]).toEqual([true, false])
})
