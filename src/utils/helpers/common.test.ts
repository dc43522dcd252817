import { expect, test, vi } from 'vitest'
import { shown } from '@/platform/feedback'
import { deprecatedAlert, hideLoading, ignorePromiseReject, isEmptyInput, showLoading } from './common'

test('calls that overlap share one indicator', () => {
  showLoading({ title: '加载中' })
  showLoading({ title: '处理中' })
  hideLoading()
  expect(shown.loading).toEqual({ title: '处理中' })
  hideLoading()
  hideLoading()
  expect(shown.loading).toBeUndefined()
  showLoading()
  hideLoading()
  expect(shown.loading).toBeUndefined()
})

test.each([
  ['', true],
  [null, true],
  [undefined, true],
  [0, false],
  [false, false],
  [[], false],
])('%j is empty input: %s', (value, isEmpty) => {
  expect(isEmptyInput(value)).toBe(isEmpty)
})

test('a failure nobody waits for is nothing', async () => {
  expect(await ignorePromiseReject(Promise.reject(new Error()))).toBeUndefined()
  expect(await ignorePromiseReject()).toBeUndefined()
  expect(await ignorePromiseReject(Promise.resolve(1))).toBe(1)
})

test('developers are warned once', () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue()
  const alert = deprecatedAlert('old')
  alert()
  alert()
  expect(warn.mock.calls).toEqual([['old']])
})
