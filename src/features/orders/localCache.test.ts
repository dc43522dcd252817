import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { keptFiles } from '@/platform/keptFiles'
import { setStorage } from '@/platform/storage'
import { useStaffStore } from '@/stores/staff'
import {
  type CacheParts,
  getStorageDataWithCheck,
  isExistLocalImage,
  listedParts,
  refreshMarkTimes,
  removeStorageData,
  saveFileAtLocal,
} from './localCache'

const files = new Set<string>()
const side: CacheParts = { mainId: 'order', itemId: 'pit', typeId: 'before', staffId: 'me' }

beforeEach(() => {
  localStorage.clear()
  setActivePinia(createPinia())
  useStaffStore().info = { id: 'me' }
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
    { mainId: 'order', itemId: '', typeId: 'gd', staffId: 'me' },
    { mainId: 'order', itemId: 'brake', typeId: 'defect', staffId: 'me' },
  ]
  for (const place of [...places, { ...places[0]!, mainId: 'order2' }, side]) await saveFileAtLocal(place, 'a')
  expect(listedParts('order', 'me')).toEqual(places)
  expect([isExistLocalImage('order'), isExistLocalImage('order2')]).toEqual([true, false])
})

test('what a colleague has kept is theirs; what an older version has kept shows to all, and goes once it is sent', async () => {
  const theirs = { ...side, staffId: 'colleague' }
  await saveFileAtLocal(theirs, 'a')
  const sources = async (parts: CacheParts) =>
    (await getStorageDataWithCheck<string>(parts)).cached.map(({ source }) => source)
  expect([await sources(side), isExistLocalImage('order'), listedParts('order', 'me')]).toEqual([[], false, []])

  files.add('old')
  setStorage('image_order_xc_order_pit_before', ['old'])
  refreshMarkTimes.value += 1
  expect([await sources(side), isExistLocalImage('order')]).toEqual([['open old'], true])
  await removeStorageData(side, ['old'])
  expect([await sources(side), await sources(theirs), isExistLocalImage('order')]).toEqual([[], ['open kept a'], false])
})
