import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { h } from 'vue'
import type { APIResult, ListRequest } from '@/api/createAPI'
import type { InitializePayload } from '@/mixins/pageRecord'
import { useList } from '../ListView/useList'
import ListTabs from './ListTabs.vue'
import { type ListTab, type ListTabsState, type TabbedListPage, useListTabs, useTabsOpener } from './useListTabs'

const { page, heard } = vi.hoisted(() => ({
  page: { title: '入库列表', query: { initializeAfterNavigationEvent: '1' } },
  heard: {} as { initialize(payload: InitializePayload): void },
}))
vi.mock('@/platform/shell', async (original) => ({
  ...(await original<object>()),
  usePage: () => page,
  tryUsePage: () => page,
}))
vi.mock('@/mixins/openerEvents', () => ({ openerEvents: (events: object) => Object.assign(heard, events) }))

type Request = ListRequest<{ __type: string; keywords: string }>

const unanswered = { status: { success: false }, response: {}, raw: [{ errMsg: 'request:fail undefined' }] }

function createTabs(options?: Parameters<typeof useListTabs>[1], lostCalls = 0) {
  const requests: Request[] = []
  const api = async (request: Request = {}) => {
    requests.push(request)
    if (requests.length <= lostCalls) return unanswered as APIResult<never>
    const data = { list: [{ id: '1' }], count: request.__type === 'log' ? 120 : 1 }
    const raw = [{ errMsg: 'request:ok' }]
    return { status: { success: true }, response: { data }, raw } as APIResult<typeof data>
  }
  const tabOf = (tab: string) => ({
    tab,
    name: tab,
    list: useList({
      api,
      fields: () => ({ __type: tab }),
      search: { field: 'keywords', placeholder: '', by: 'button' },
    }),
  })
  const tabs = useListTabs([tabOf('sheet'), tabOf('log')], options)
  return { tabs, requests, asked: () => requests.map(({ __type }) => __type) }
}

async function show(tabs: ListTabsState<ListTab>) {
  const view = mount(ListTabs, { props: { tabs }, slots: { default: ({ tab }) => h('article', tab.name) } })
  await flushPromises()
  async function tap(place: number) {
    await view.findAll('[role=tab]')[place]!.trigger('click')
    await flushPromises()
  }
  return { view, tap }
}

test.each([
  ['own lists load once', undefined, ['sheet', 'log'], ''],
  ['a shared list loads at each switch', 'list', ['sheet', 'log', 'sheet', 'log'], '门'],
  ['a shared search loads where its text is new', 'search', ['sheet', 'log', 'sheet'], '门'],
] as const)('%s', async (_, shared, expected, text) => {
  const { tabs, asked } = createTabs({ shared })
  const { tap } = await show(tabs)
  await tap(1)
  tabs.current!.list.search!.text = '门'
  await tap(0)
  await tap(1)
  expect(asked()).toEqual(expected)
  expect(tabs.all[0]!.list.search!.text).toBe(text)
})

test('a reload is for the shown tab only', async () => {
  const { tabs, asked } = createTabs({ first: 'log' })
  const { tap } = await show(tabs)
  await tap(0)
  tabs.reload()
  await flushPromises()
  expect(asked()).toEqual(['log', 'sheet', 'sheet'])
})

test('badges of hidden tabs are counted with one row', async () => {
  const { tabs, requests } = createTabs({ badges: true })
  const { view } = await show(tabs)
  expect(view.findAll('.van-badge').map((badge) => badge.text())).toEqual(['1', '99+'])
  expect(requests.filter(({ __type }) => __type === 'log')).toMatchObject([{ _limit: 1 }])
})

test('a number that is not known is not 0, and is asked for until there is an answer', async () => {
  vi.useFakeTimers()
  const { tabs } = createTabs({ badges: true }, 2)
  const { view } = await show(tabs)
  const badges = () => view.findAll('.van-badge').map((badge) => badge.text())
  expect(badges()).toEqual(['…', '…'])
  await vi.advanceTimersByTimeAsync(2000)
  vi.useRealTimers()
  expect(badges()).toEqual(['…', '99+'])
})

test('a late start shows and loads only the tab that the opener has set up', async () => {
  const { tabs, requests } = createTabs()
  useTabsOpener(tabs)
  const { view } = await show(tabs)
  expect(requests).toEqual([])

  heard.initialize({
    configFunction(list: TabbedListPage) {
      list.titlePrefix = '门锁的'
      for (const { filter } of Object.values(list.tabContent)) filter.context = { goodsCodeId: '5' }
      list.onTabsChangeEventHandler(list.tabs[1]!)
    },
  })
  await flushPromises()
  expect(requests).toMatchObject([{ __type: 'log', __context: { goodsCodeId: '5' } }])
  expect(view.findAll('article').map((pane) => pane.text())).toEqual(['log'])
  expect(page.title).toBe('门锁的入库列表')
})
