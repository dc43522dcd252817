import { beforeEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { open, type Page, replace } from '@/platform/shell'
import { defineNavigationEvents, hookNavigationEvents } from './navigationEvents'
import { openPage, type PageQuery, replacePage } from './openPage'

vi.mock('@/platform/shell', () => ({ open: vi.fn(), replace: vi.fn() }))
beforeEach(() => {
  vi.clearAllMocks()
})

const addressOf = (call: typeof open | typeof replace) => new URL(vi.mocked(call).mock.lastCall![0].url, 'http://app')

test.each<[PageQuery | undefined, string[][]]>([
  [undefined, []],
  [
    { id: 12, tab: undefined, plot: null, all: false },
    [
      ['id', '12'],
      ['all', 'false'],
    ],
  ],
  [{ name: '一&二=3+4 %2B#?' }, [['name', '一&二=3+4 %2B#?']]],
  [
    { action: 'edit', actionData: { id: 'a"b' } },
    [
      ['action', 'edit'],
      ['actionData', '{"id":"a\\"b"}'],
    ],
  ],
])('a page opens with the query %j', (query, received) => {
  openPage('pages/basic/plot/form', query)
  expect(addressOf(open).pathname).toBe('/pages/basic/plot/form')
  expect([...addressOf(open).searchParams]).toEqual(received)
})

test('a page that takes the place of another receives its events after the first render', async () => {
  const emits = [{ name: 'initialize', data: () => ({ project: '一期' }) }, { name: 'unheard' }, { name: 'initialize' }]
  replacePage('pages/storage/offersheet/form', { id: 1 }, emits)
  vi.mocked(replace).mock.lastCall![0].success?.({})

  const received = vi.fn()
  const query = Object.fromEntries(addressOf(replace).searchParams)
  const page = { query, channel: { on() {}, once() {}, off() {}, emit() {} } } as unknown as Page
  hookNavigationEvents(page, defineNavigationEvents({ events: { initialize: received } }, { $page: page }))
  expect(received).not.toHaveBeenCalled()
  await nextTick()
  expect(received.mock.calls).toEqual([[{ project: '一期' }], [undefined]])
  expect(query.id).toBe('1')
})
