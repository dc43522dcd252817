import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { getStorage, removeStorage, setStorage, storageKeys } from './storage'

beforeEach(() => localStorage.clear())
afterEach(() => vi.unstubAllGlobals())

test.each(['', '文字', '{"looks":"like JSON"}', 0, false, null, [{ id: 1, parts: ['门机'] }]])(
  'keeps %j as it is',
  (value) => {
    setStorage('draft', value)
    expect(getStorage('draft')).toEqual(value)
  },
)

test('knows its own keys only, and gives nothing for one that is absent or damaged', () => {
  localStorage.setItem('foreign', '1')
  setStorage('orders/1', 'a')
  setStorage('orders/2', 'b')
  removeStorage('orders/1')
  expect(storageKeys()).toEqual(['orders/2'])
  expect(getStorage('orders/1')).toBeUndefined()

  const stored = Object.keys(localStorage).find((key) => key.endsWith('orders/2'))!
  localStorage.setItem(stored, '{"cut o')
  expect(getStorage('orders/2')).toBeUndefined()
})

test('a phone without storage has nothing to read or to remove, and says so when something is kept', () => {
  vi.stubGlobal('localStorage', null)
  expect(getStorage('draft')).toBeUndefined()
  expect(() => removeStorage('draft')).not.toThrow()
  expect(() => setStorage('draft', 'text')).toThrow()
})
