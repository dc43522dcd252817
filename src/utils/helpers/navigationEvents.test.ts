/*
 * Drives both ways in which events reach a page: over a pair of channel ends, and through a
 * storage record named in the page's query. The pages are bare objects, because hooking one reads
 * just its query and channel. In the channel case the opened end is hooked before the opener's
 * `success` runs, so its listeners are in place when the opener emits. The last test covers
 * copying a query into a page's fields.
 */
import { expect, test, vi } from 'vitest'
import { computed, nextTick, reactive } from 'vue'
import type { Page } from '@/platform/shell'
import { createChannel } from '@/platform/shell/channel'
import { getStorage, setStorage } from '@/platform/storage'
import { defineNavigationEvents, hookNavigationEvents, mapValueToComponentData } from './navigationEvents'

const { Once } = defineNavigationEvents.ListenType

test('opener and opened page set up their ends and hear each other', () => {
  const [openerEnd, openedEnd] = createChannel('1')
  const steps: unknown[] = []
  const opened = defineNavigationEvents({
    events: {
      initialize: [
        (data, channel, isOpenedSide) => steps.push(['once', data, channel === openedEnd, isOpenedSide]),
        Once,
      ],
      sendData: (data) => steps.push(['every', data]),
    },
    onEstablished: (channel, isOpenedSide) => steps.push(['established', channel === openedEnd, isOpenedSide]),
  })
  // The result dates the call: at the moment of sending, `steps` holds just 'established', so the
  // payload is 1. Called while defining, it would be 0.
  const count = vi.fn(() => steps.length)
  const opener = defineNavigationEvents({
    events: { submitted: (data, _channel, isOpenedSide) => steps.push(['reply', data, isOpenedSide]) },
    emits: [
      { name: 'initialize', data: count },
      { name: 'initialize', data: 'again' },
      { name: '', data: 'unsent' },
      { name: 'sendData', data: 'a' },
      { name: 'sendData', data: 'b' },
    ],
    success: (result) => steps.push(['success', result.eventChannel === openerEnd]),
  })

  hookNavigationEvents({ query: {}, channel: openedEnd } as unknown as Page, opened)
  expect(count).not.toHaveBeenCalled()
  opener.success?.({ eventChannel: openerEnd })
  openedEnd.emit('submitted', { id: 1 })
  expect(steps).toEqual([
    ['established', true, true],
    ['once', 1, true, true],
    ['every', 'a'],
    ['every', 'b'],
    ['success', true],
    ['reply', { id: 1 }, false],
  ])
  expect(count).toHaveBeenCalledOnce()
  expect(defineNavigationEvents()).toEqual({})
})

// The third key starts like a valid one, but the pattern must match up to the end of the key.
test.each([
  ['helpers/component/navigationEvent_1', true],
  ['stores', false],
  ['helpers/component/navigationEvent_1/../stores', false],
])('the address of a page may name the stored events "%s": %s', async (key, isRead) => {
  setStorage(key, [{ name: 'initialize', data: 'a' }, { name: 'unheard' }])
  const $page = { query: { navigationEventsUseAlternativeMode: key }, channel: createChannel()[1] } as unknown as Page
  const initialize = vi.fn()
  const onEstablished = vi.fn()
  hookNavigationEvents($page, defineNavigationEvents({ events: { initialize }, onEstablished }, { $page }))
  // Stored events are delivered in one microtask and the channel is connected in the following
  // one, so a single wait would miss `onEstablished`.
  await nextTick()
  await nextTick()
  expect(initialize.mock.calls).toEqual(isRead ? [['a']] : [])
  expect(getStorage(key) === undefined).toBe(isRead)
  expect(onEstablished).toHaveBeenCalledOnce()
})

test('the query of a page fills the fields that the page has, and nothing else', () => {
  const fields = {
    id: '',
    tab: 'all',
    action: 'add',
    save: () => 'saved',
    title: computed(() => '电梯'),
    __permissions: 'own',
  }
  // Read through the proxy, the property descriptor still holds the computed ref of `title`
  // itself, which is readonly and so not overwritten. `toString` is inherited, not a field of its
  // own.
  const page = reactive(fields)
  const query = { id: '12', tab: 'mine', action: 'edit', save: 'x', title: 'x', __permissions: 'x', toString: 'x' }
  mapValueToComponentData(page, query, ['action'])
  expect({ ...page, save: page.save() }).toEqual({
    id: '12',
    tab: 'mine',
    action: 'add',
    save: 'saved',
    title: '电梯',
    __permissions: 'own',
  })
  expect(() => mapValueToComponentData(undefined, query)).not.toThrow()
})
