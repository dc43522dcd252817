import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, describe, expect, test, vi } from 'vitest'
import { effectScope, h, nextTick } from 'vue'
import type { APICall, APIResult, ListRequest } from '@/api/createAPI'
import FilterPopup from '../FilterPopup/FilterPopup.vue'
import type { FilterPopupItem } from '../FilterPopup/filterItems'
import { flat, sentAs, textFilter } from '../filters'
import ListView from './ListView.vue'
import { type ShownList, useList } from './useList'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

interface Plot {
  id: string
  name: string
}
type Request = ListRequest<{ wygroup: { id: string }; keywords: string }, 'name' | 'info.name'>
type Answer = { list: Plot[]; count: number; sum?: number; total?: { area: number } }

const plots = [
  { id: '1', name: '翠湖花园' },
  { id: '2', name: '滨江大厦' },
]
const result = (data?: Answer) =>
  ({ status: { success: Boolean(data) }, response: { data }, raw: [{ errMsg: 'request:ok' }] }) as APIResult<Answer>

function server() {
  const api = vi.fn<APICall<Request, Answer>>(async () => result({ list: plots, count: 40, sum: 7 }))
  return { api, requests: () => api.mock.calls.map(([request]) => request) }
}

async function show(list: ShownList<Plot>, draw = (plot: Plot) => plot.name) {
  const view = mount(ListView<Plot>, {
    props: { list, failureText: '无权限或暂无项目' },
    slots: { row: ({ row }: { row: Plot }) => h('p', draw(row)) },
  })
  await flushPromises()
  return view
}

test('what was chosen goes into one request, and nothing of the filter before it was confirmed', async () => {
  const { api, requests } = server()
  const list = useList({
    api,
    fields: () => ({ wygroup: { id: '7' } }),
    filter: [{ type: 'text', label: '项目名称', prop: 'info.name', convert: { path2Object: true } }],
    sort: [{ name: '无排序' }, { name: '录入时间 降序', value: 'inTime desc' }],
  })
  await list.paging.reload()
  list.filter.data = { 'info.name': '湖' }
  list.sort.data = list.sort.options[1]
  await flushPromises()
  const page = { _page: 1, _limit: 15, wygroup: { id: '7' } }
  expect(requests()).toStrictEqual([page, { ...page, _sort: 'inTime desc', info: { name: '湖' } }])
})

test('a filter that a page sets before its list is shown costs no second request', async () => {
  const { api, requests } = server()
  const list = useList({ api, filter: [{ type: 'text', label: '项目名称', prop: 'name' }] })
  list.filter.data = { name: '湖' }
  await show(list)
  expect(requests()).toStrictEqual([{ _page: 1, _limit: 15, name: '湖' }])
})

test('a field that the call does not take does not compile', () => {
  const { api } = server()
  // @ts-expect-error: misspelt beside a right one
  useList({ api, fields: () => ({ keywords: '', wygruop: { id: '7' } }) })
  // @ts-expect-error: of another type
  useList({ api, fields: () => ({ wygroup: '7' }) })
  // @ts-expect-error: not the field of the search
  useList({ api, search: { field: 'keyword', placeholder: '', by: 'button' } })
  // @ts-expect-error: a row of the filter, written out
  useList({ api, filter: [{ type: 'text', prop: 'info.nmae' }] })
  // @ts-expect-error: or made, and handed through what changes how it is sent
  useList({ api, filter: [textFilter('名称', 'name'), flat(sentAs(textFilter('名称', 'nmae'), String))] })
  // @ts-expect-error: nor can a row hide its name behind any text
  useList({ api, filter: [] as FilterPopupItem[] })
})

test('a list that has not begun loads only when told, with what was chosen until then', async () => {
  const { api, requests } = server()
  const list = useList({ api })
  list.filter.data = { name: '湖' }
  list.reload()
  await flushPromises()
  expect(requests()).toEqual([])
  await list.paging.reload()
  expect(requests()).toMatchObject([{ name: '湖' }])
})

test('a further page answers the question of the rows shown, whatever came late or was typed since', async () => {
  const { api, requests } = server()
  let keywords = 'A'
  const list = useList({ api, fields: () => ({ keywords }) })
  let answerA = (_: APIResult<Answer>) => {}
  api.mockReturnValueOnce(new Promise((resolve) => (answerA = resolve)))
  void list.paging.reload()
  await flushPromises()
  keywords = 'B'
  await list.paging.reload()
  answerA(result({ list: [], count: 0, sum: 1 }))
  await flushPromises()
  keywords = 'C'
  await list.paging.loadMore()
  expect(requests()[2]).toMatchObject({ _page: 2, keywords: 'B' })
  expect(list.answer?.sum).toBe(7)
})

test('sums that come with the first page outlast the pages that leave them out', async () => {
  const { api } = server()
  const list = useList({ api })
  api.mockResolvedValueOnce(result({ list: plots, count: 40, total: { area: 5 } }))
  await list.paging.reload()
  await list.paging.loadMore()
  expect(list.beside.total).toEqual({ area: 5 })
})

test('rows outlast a failed reload unless the question was another, count and sums do in either case', async () => {
  const list = useList({
    api: server()
      .api.mockResolvedValue(result())
      .mockResolvedValueOnce(result())
      .mockResolvedValueOnce(result({ list: plots, count: 2, sum: 7 })),
  })
  const view = await show(list)
  expect(list.countText).toBe('…')
  await list.paging.reload()
  expect(list.countText).toBe('2')
  expect(list).toMatchObject({ count: 2, answer: { sum: 7 }, paging: { rows: plots, state: 'done' } })

  list.filter.data = { name: '湖' }
  await flushPromises()
  expect(list).toMatchObject({ count: 2, answer: { sum: 7 }, paging: { rows: [] } })
  expect(view.text()).toContain('无权限或暂无项目点击重试')
})

test.each(['prepared', 'drawn'])('a row that throws while it is %s is logged, and fails alone', async (step) => {
  const reportError = vi.fn()
  vi.stubGlobal('reportError', reportError)
  const fault = new Error('hole')
  const check = (when: string, plot: Plot) => {
    if (when === step && plot.id === '1') throw fault
    return plot
  }
  const list = useList({ api: server().api, row: (plot) => check('prepared', plot) })
  const view = await show(list, (plot) => check('drawn', plot).name)
  expect(view.text()).toMatch(/内容显示出错.*重试.*滨江大厦/s)
  expect(reportError).toHaveBeenCalledWith(fault)
})

describe('search', () => {
  async function searchable(by: 'typing' | 'button') {
    const { api, requests } = server()
    const scope = effectScope()
    const list = scope.run(() =>
      useList({
        api,
        search: { field: 'keywords', placeholder: '关键字', by, mirror: 'keywords' },
        filter: [
          { type: 'text', label: '关键字', prop: 'keywords' },
          { type: 'text', label: '名称', prop: 'name' },
        ],
      }),
    )!
    const view = await show(list)
    vi.useFakeTimers()
    async function type(text: string, pause: number) {
      await view.get('input').setValue(text)
      await vi.advanceTimersByTimeAsync(pause)
    }
    return { view, scope, type, searched: () => requests().map((request) => request?.keywords) }
  }

  test('by typing: once after the last letter, and not after the page has gone', async () => {
    const { scope, type, searched } = await searchable('typing')
    await type('翠', 249)
    await type('翠湖', 250)
    await type('翠湖花', 100)
    scope.stop()
    await vi.advanceTimersByTimeAsync(1000)
    expect(searched()).toEqual(['', '翠湖'])
  })

  test('by button: not before it', async () => {
    const { view, type, searched } = await searchable('button')
    await type('翠湖', 1000)
    expect(searched()).toEqual([''])
    await view.get('.search > button').trigger('click')
    await vi.advanceTimersByTimeAsync(0)
    expect(searched()).toEqual(['', '翠湖'])
  })

  test('box and filter show the same text, and a confirmed filter loads once', async () => {
    const { view, type, searched } = await searchable('typing')
    const popup = view.getComponent(FilterPopup)
    await type('翠湖', 100)
    expect(popup.props('modelValue')).toEqual({ keywords: '翠湖' })

    popup.vm.$emit('update:modelValue', { keywords: '滨江' })
    await nextTick()
    await vi.advanceTimersByTimeAsync(1000)
    expect(view.get('input').element.value).toBe('滨江')
    await type('大厦', 250)
    expect(searched()).toEqual(['', '滨江', '大厦'])
  })
})

test('of overlapping questions for the count only the latest counts', async () => {
  const { api } = server()
  let answerFirst = (_: APIResult<Answer>) => {}
  api.mockReturnValueOnce(new Promise((resolve) => (answerFirst = resolve)))
  const list = useList({ api })
  const first = list.askCount()
  await list.askCount()
  answerFirst(result({ list: plots, count: 39 }))
  await first
  expect(list.count).toBe(40)
})
