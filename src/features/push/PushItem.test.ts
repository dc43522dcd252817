/*
 * Taps rows of push messages and checks which of them turn read. Message objects already shown at
 * the tap change together when their ids are equal, while an object loaded later starts unread
 * again.
 */
import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test } from 'vitest'
import { useSystemStore } from '@/stores/system'
import type { PushMessage } from './cards'
import PushItem from './PushItem.vue'

const show = (raw: PushMessage) => mount(PushItem, { props: { raw } })
const message = (id: string): PushMessage => ({
  id,
  messageType: { id: 'newer than the app' },
  info: { title: '停电' },
})

beforeEach(() => setActivePinia(createPinia()))

test('a tapped message is read in every list, also when its row is drawn anew', async () => {
  useSystemStore().updateUnreadCount(5)
  // Kept in a variable because the same object is mounted a second time after the tap.
  const inPanel = message('1')
  const [tapped, below, other] = [show(message('1')), show(inPanel), show(message('2'))]
  await tapped.trigger('click')
  expect([tapped, below, other, show(inPanel)].map((row) => row.text().slice(0, 2))).toEqual([
    '已读',
    '已读',
    '未读',
    '已读',
  ])
  // Tapping a message that is already read must not count twice: 5 goes to 4 and stays there.
  await below.trigger('click')
  expect(useSystemStore().unreadCount).toBe(4)
})

test('a message loaded again is as the server says, and can be read again', async () => {
  const row = show(message('1'))
  await row.trigger('click')
  // A new object with the same id acts as the reload.
  await row.setProps({ raw: message('1') })
  expect(row.text()).toMatch(/^未读/)
  await row.trigger('click')
  expect(row.text()).toMatch(/^已读/)

  const inNextList = show(message('1'))
  expect(inNextList.text()).toMatch(/^未读/)
  await inNextList.trigger('click')
  expect(inNextList.text()).toMatch(/^已读/)
})
