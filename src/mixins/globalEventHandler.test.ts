import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { broadcast, globalEventHandler } from './globalEventHandler'

test('a page hears each broadcast, or the first of a name only, until it closes', () => {
  const heard: string[] = []
  const hear = ({ id }: { id?: string | null }) => heard.push(id!)
  const openPage = () =>
    mount({
      setup: () =>
        globalEventHandler({ storage_bill_update: hear, storage_delivery_update: { callback: hear, once: true } }),
      render: () => null,
    })
  const page = openPage()
  for (const id of ['1', '2']) {
    broadcast('storage_bill_update', { id: `bill ${id}` })
    broadcast('storage_delivery_update', { id: `delivery ${id}` })
  }
  expect(heard).toEqual(['bill 1', 'delivery 1', 'bill 2'])

  page.unmount()
  openPage().unmount()
  broadcast('storage_bill_update', { id: 'late' })
  broadcast('storage_delivery_update', { id: 'late' })
  expect(heard).toHaveLength(3)
})
