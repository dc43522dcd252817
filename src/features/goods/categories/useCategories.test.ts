import { expect, test, vi } from 'vitest'
import type { APIResult } from '@/api/createAPI'
import { questionAbout } from '@/api/derivedCalls'
import { setToken } from '@/utils/helpers/callContext'
import { useCategories } from './useCategories'

const [doors, ropes, oils] = ['门系统', '钢丝绳', '油料'].map((title, place) => ({ id: `${place}`, fid: '0', title }))

test('goods begin with the category that is known of their store, which stays the chosen one as others are added', async () => {
  let categories = [doors!, ropes!]
  const call = async () => ({ status: { success: true }, response: { data: categories } }) as APIResult<object[]>
  const open = (store: string) => {
    const changed = vi.fn()
    const shown = useCategories(questionAbout<{ store?: string }, object[]>(call, { store }) as never, { changed })
    const begin = shown.request().main
    return { shown, changed, begin, loaded: () => new Promise((done) => setTimeout(done)) }
  }
  const first = open('总库')
  await first.loaded()
  expect([first.begin, first.shown.request().main, first.changed.mock.calls.length]).toEqual([undefined, doors!.id, 1])

  const again = open('总库')
  expect(again.begin).toBe(doors!.id)
  again.shown.choose(again.shown.list[1])
  await again.loaded()
  expect([again.shown.request().main, again.changed.mock.calls.length]).toEqual([ropes!.id, 1])

  categories = [oils!, doors!, ropes!]
  const later = open('总库')
  later.shown.choose(later.shown.list[1])
  await later.loaded()
  expect([later.shown.list.length, later.shown.request().main]).toEqual([3, ropes!.id])

  expect(open('滨江分库').begin).toBeUndefined()
  setToken('another user')
  expect(open('总库').begin).toBeUndefined()
})
