import { expect, test, vi } from 'vitest'
import { shown } from '@/platform/feedback'
import { getPersistedState } from '@/utils/helpers/persistedState'
import { draftNotKept, useDraft } from './useDraft'

type Notes = { first: string; second: string }
const onPhone = (key: string) => ({ ...getPersistedState(key).state })

test('a change is on the phone at once, and what was dropped does not come back through another holder', () => {
  const [below, above] = [useDraft<Notes>('shared'), useDraft<Notes>('shared')]
  below.change({ first: '甲' })
  expect([above.state, onPhone('shared')]).toEqual([{ first: '甲' }, { first: '甲' }])
  above.drop()
  below.change({ second: '乙' })
  expect(onPhone('shared')).toEqual({ second: '乙' })
})

test('a full storage is told, and the next change that fits brings all along', () => {
  const draft = useDraft<Notes>('full')
  vi.spyOn(localStorage, 'setItem').mockImplementationOnce(() => {
    throw new Error('Full')
  })
  draft.change({ first: '甲' })
  expect([draft.isKept, shown.toast?.text]).toEqual([false, draftNotKept])
  draft.change({ second: '乙' })
  expect([draft.isKept, onPhone('full')]).toEqual([true, { first: '甲', second: '乙' }])
})
