import { beforeEach, expect, test, vi } from 'vitest'
import { shown } from '@/platform/feedback'
import { back, open, relaunch } from '@/platform/shell'
import { sameWrite } from './callContext'
import { deprecatedAlert, ignorePromiseReject, isEmptyInput, leaveLoading, showLoading } from './common'

beforeEach(() => relaunch({ url: '/pages/index/index/index' }))

test('an indicator lies over the page that it was shown on, also when the user is back there', () => {
  const hide = showLoading({ title: '加载中' })
  open({ url: '/pages/basic/plot/form' })
  expect(shown.loading).toBeUndefined()
  back()
  expect(shown.loading).toMatchObject({ title: '加载中' })
  hide()
  expect(shown.loading).toBeUndefined()
})

test('calls that overlap share one indicator, and what the user has left behind hides no other', () => {
  const hideFirst = showLoading({ title: '加载中' })
  const hideSecond = showLoading({ title: '处理中' })
  hideFirst()
  hideFirst()
  expect(shown.loading).toMatchObject({ title: '处理中' })
  leaveLoading()
  expect(shown.loading).toBeUndefined()
  const hideThird = showLoading({ title: '加载中' })
  hideSecond()
  expect(shown.loading).toMatchObject({ title: '加载中' })
  hideThird()
  expect(shown.loading).toBeUndefined()
})

test('the later calls of what the user has left show no indicator, however deep they are nested', () => {
  const andThen = sameWrite()
  andThen(showLoading)()
  const hide = andThen(showLoading)
  expect(shown.loading).toBeDefined()
  hide()
  leaveLoading()
  andThen(() => sameWrite()(showLoading))
  expect(shown.loading).toBeUndefined()
  showLoading()()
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
