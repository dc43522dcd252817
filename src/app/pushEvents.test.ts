import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { getIndexPushClick } from '@/api/home'
import { push } from '@/platform/push'
import { open } from '@/platform/shell'
import { useLaunchSequenceStore } from '@/stores/launchSequence'
import { useSystemStore } from '@/stores/system'
import { PushMessageTypes } from '@/utils/enums/push'
import { onPushEvent } from './pushEvents'

vi.mock('@/platform/shell', () => ({ open: vi.fn() }))
vi.mock('@/api/home', () => ({ getIndexPushClick: vi.fn() }))
const notify = vi.spyOn(push, 'notify').mockResolvedValue()

const messageType = PushMessageTypes.user_inform_notice
const message = { id: 'm1', messageType, info: { id: 'a1', title: '防汛', body: '检查机房' } }
const url = '/pages/user/announce/info?id=a1'

beforeEach(() => {
  vi.clearAllMocks()
  setActivePinia(createPinia())
  useSystemStore().updateUnreadCount(5)
})

test('a tap opens the page of the message, during the start as soon as the home page is there', () => {
  onPushEvent({ type: 'click', data: { payload: message } })
  expect(open).not.toHaveBeenCalled()
  expect(useLaunchSequenceStore().initialNavigateURL).toBe(url)

  useLaunchSequenceStore().complete()
  onPushEvent({ type: 'click', data: { payload: { payload: message } } })
  expect(vi.mocked(open).mock.calls).toEqual([[{ url }]])
  expect(useSystemStore().unreadCount).toBe(3)
  expect(vi.mocked(getIndexPushClick).mock.calls.map(([data]) => data)).toEqual([{ id: 'm1' }, { id: 'm1' }])
})

test.each([
  [message, '公告通知', '检查机房'],
  [{ ...message, messageType: { id: 'new' } }, '防汛', '检查机房'],
  [{ id: 'm2', messageType: { id: 'new' } }, '', ''],
])('what arrives is counted and announced, and the announcement carries the message', (payload, title, content) => {
  onPushEvent({ type: 'receive', data: { payload } })
  expect(useSystemStore().unreadCount).toBe(6)
  expect(notify).toHaveBeenCalledExactlyOnceWith({ title, content, payload })
})

test.each([
  ['click', undefined],
  ['click', { payload: null }],
  ['receive', { payload: 'text' }],
  ['receive', { payload: { payload: 'text' } }],
  ['opened', { payload: message }],
])('the event "%s" with %j changes nothing', (type, data) => {
  onPushEvent({ type, data: data as { payload: unknown } })
  expect(useSystemStore().unreadCount).toBe(5)
  expect(notify).not.toHaveBeenCalled()
})
