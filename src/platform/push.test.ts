import { afterEach, expect, test, vi } from 'vitest'
import { push } from './push'

afterEach(() => vi.unstubAllGlobals())

test('a tap on a notification comes back as an event with its message', async () => {
  const shown: { title: string; body?: string; onclick?: () => void }[] = []
  class FakeNotification {
    static requestPermission = async () => 'granted'
    onclick?: () => void
    close = vi.fn()
    constructor(
      readonly title: string,
      readonly options: NotificationOptions,
    ) {
      shown.push(Object.assign(this, { body: options.body }))
    }
  }
  vi.stubGlobal('Notification', FakeNotification)
  const listener = vi.fn()
  push.onMessage(listener)

  const payload = { id: 1, messageType: { id: 'repair' } }
  await push.notify({ title: '新工单', content: '3 号梯困人', payload })
  expect(shown).toMatchObject([{ title: '新工单', body: '3 号梯困人' }])
  expect(listener).not.toHaveBeenCalled()
  shown[0]!.onclick!()
  expect(listener).toHaveBeenCalledExactlyOnceWith({ type: 'click', data: { payload } })
})

test('a browser without notifications or badges stays silent', async () => {
  vi.stubGlobal('Notification', undefined)
  vi.stubGlobal('navigator', {})
  await expect(push.notify({ title: '新工单', content: '', payload: {} })).resolves.toBeUndefined()
  expect(() => push.setBadge(3)).not.toThrow()
})
