/*
 * Mounts a page that hears two broadcasts, one of them `once`, and collects both in one array, so
 * their order is checked too.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { broadcast, globalEventHandler } from './globalEventHandler'

test('a page hears each broadcast, or the first of a name only, until it closes', () => {
  const heard: string[] = []
  const hear = ({ orderId }: { orderId: string }) => heard.push(orderId)
  const openPage = () =>
    mount({
      setup: () =>
        globalEventHandler({
          order_data_update: hear,
          order_inspect_change_history_update: { callback: hear, once: true },
        }),
      render: () => null,
    })
  const page = openPage()
  for (const id of ['1', '2']) {
    broadcast('order_data_update', { typeId: '', orderId: `data ${id}`, data: {} })
    broadcast('order_inspect_change_history_update', { orderId: `change ${id}`, data: {} })
  }
  expect(heard).toEqual(['data 1', 'change 1', 'data 2'])

  page.unmount()
  // This page closes before it has heard anything. Its `once` listener isn't used up, so closing
  // has to take it off, or the late broadcast would still arrive.
  openPage().unmount()
  broadcast('order_data_update', { typeId: '', orderId: 'late', data: {} })
  broadcast('order_inspect_change_history_update', { orderId: 'late', data: {} })
  expect(heard).toHaveLength(3)
})
