import { expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import type { APIResult } from '@/api/createAPI'
import { useList } from './useList'

interface Plot {
  id: string
  name: string
}

function createList(more: Partial<Parameters<typeof useList<Plot>>[0]> = {}) {
  const requests: unknown[] = []
  const api = async (data?: Record<string, unknown>) => {
    requests.push(data)
    const answer = { list: [{ id: '1', name: '翠湖花园' }], count: 2 }
    return { status: { success: true }, response: { data: answer } } as APIResult<typeof answer>
  }
  const list = useList<Plot>({
    api,
    fields: () => ({ wygroup: { id: '7' } }),
    filter: [{ type: 'text', label: '项目名称', prop: 'info.name', convert: { path2Object: true } }],
    sort: [{ name: '无排序' }, { name: '录入时间 降序', value: 'inTime desc' }],
    ...more,
  })
  return { list, requests }
}

test('what was chosen goes into one request, and nothing of the filter before it was confirmed', async () => {
  const { list, requests } = createList()
  await list.paging.reload()
  list.filter.data = { 'info.name': '湖' }
  list.sort.data = list.sort.options[1]
  await vi.waitFor(() => expect(requests).toHaveLength(2))
  const page = { _page: 1, _limit: 15, wygroup: { id: '7' } }
  expect(requests).toEqual([
    { ...page, _sort: '' },
    { ...page, _sort: 'inTime desc', info: { name: '湖' } },
  ])
})

test('a list that waits for its page loads only when told, with what was chosen until then', async () => {
  const { list, requests } = createList()
  list.filter.data = { 'info.name': '湖' }
  await nextTick()
  expect(requests).toEqual([])
  await list.paging.reload()
  expect(requests).toMatchObject([{ info: { name: '湖' } }])
})

test('a further page answers the question of the first', async () => {
  let searchWord = '湖'
  const { list, requests } = createList({ size: 1, fields: () => ({ searchWord }) })
  await list.paging.reload()
  searchWord = '江'
  await list.paging.loadMore()
  expect(requests).toMatchObject([{ searchWord: '湖' }, { _page: 2, searchWord: '湖' }])
  await list.paging.reload()
  expect(requests[2]).toMatchObject({ searchWord: '江' })
})

test('the page hears what else an answer says', async () => {
  const accepted = vi.fn()
  const { list } = createList({ accepted, row: ({ id, name }) => ({ id, name: `${name}项目` }) })
  await list.paging.reload()
  expect(accepted).toHaveBeenCalledWith(expect.objectContaining({ count: 2 }), 1)
  expect(list.paging.rows).toEqual([{ id: '1', name: '翠湖花园项目' }])
})
