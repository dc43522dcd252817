import { beforeEach, expect, test } from 'vitest'
import type { MenuGroup, MenuItem } from '@/api/common'
import { getStorage, setStorage } from '@/platform/storage'
import { useQuickAccess } from './quickAccess'

const key = 'helpers/persistedState/pages/index/index/quickAccess'
const stored = () => (getStorage(key) as { state: object }).state
const entry = (id: string, isMenu = true): MenuItem => ({ id, title: id, isMenu })
const groups: MenuGroup[] = [
  { title: '工单管理', isMenu: true, subMenu: [entry('a'), entry('b'), entry('hidden', false)] },
  { title: '其他', isMenu: false, subMenu: [entry('c')] },
  { title: '空', isMenu: true },
]

beforeEach(() => localStorage.clear())

test('entries stay in the order in which they were chosen', () => {
  const quickAccess = useQuickAccess(() => groups)
  for (const id of ['b', 'a', 'c', 'a', 'a']) quickAccess.toggle(id)
  expect(quickAccess.items.value.map(({ id }) => id)).toEqual(['b', 'c', 'a'])
  expect(stored()).toEqual({ selected: ['b', 'c', 'a'] })
})

test('what the server no longer grants is not shown, but kept until the next change', () => {
  setStorage(key, { state: { selected: ['gone', 'a', 'hidden'] }, created: 1, latest: 1 })
  const quickAccess = useQuickAccess(() => groups)
  expect(quickAccess.items.value.map(({ id }) => id)).toEqual(['a'])
  expect(stored()).toEqual({ selected: ['gone', 'a', 'hidden'] })
  quickAccess.toggle('b')
  expect(stored()).toEqual({ selected: ['a', 'b'] })
})

test('a damaged record counts as no choice', () => {
  setStorage(key, { state: { selected: null }, created: 1, latest: 1 })
  expect(useQuickAccess(() => groups).items.value).toEqual([])
})
