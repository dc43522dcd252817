import { DOMWrapper, enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { defineComponent, h, reactive, ref, shallowReactive } from 'vue'
import type { APIResult } from '@/api/createAPI'
import { beginWrite } from '@/api/writes'
import type { ListReply } from '@/components/list/PagingList/pagingAnswer'
import PopupBase from '../PopupBase.vue'
import { wholeList } from '../pickLists'
import ListModal from './ListModal.vue'
import type { ListModalActions, ListModalScope, ListModalSettings } from './settings'

enableAutoUnmount(afterEach)
const screen = new DOMWrapper(document.body)

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

interface Person {
  id: number
  str: string
  disabled?: boolean
  children?: Person[]
}

const people = (...names: string[]): Person[] => names.map((str, place) => ({ id: place + 1, str }))
const result = (data: ListReply<Person>) =>
  ({ status: { success: true }, response: { data } }) as APIResult<typeof data>

/** A page that keeps the choice in deeply reactive state, as pages do. */
async function openList(settings: ListModalSettings<Person>, selected?: unknown, slots = {}) {
  const page = reactive({ isOpen: true, selected })
  const chosen = vi.fn()
  const child = ref<ListModalActions & { userConfirmAction?: boolean }>()
  const mounted = mount(
    defineComponent(
      () => () =>
        h(
          ListModal<Person>,
          {
            ref: child,
            selectable: true,
            searchable: true,
            ...settings,
            visible: page.isOpen,
            listSelected: page.selected,
            'onUpdate:visible': (isVisible: boolean) => {
              page.isOpen = isVisible
            },
            'onUpdate:listSelected': (value: unknown) => {
              page.selected = value
              chosen(value)
            },
          },
          slots,
        ),
    ),
  )
  await vi.advanceTimersByTimeAsync(100)
  return { page, chosen, mounted, list: child.value! }
}

const rows = () => screen.findAll('.item')
const texts = () => rows().map((row) => row.text())
const checked = () => rows().map((row) => row.attributes('aria-checked') === 'true')
const tap = (text: string) =>
  screen
    .findAll('button')
    .find((button) => button.text() === text)!
    .trigger('click')

async function search(words: string) {
  await screen.find('input').setValue(words)
  await vi.advanceTimersByTimeAsync(250)
}

describe('search', () => {
  test('waits for the last letter, and late answers to older words are dropped', async () => {
    const answers: ((people: Person[]) => void)[] = []
    const dataSource = vi.fn(
      () =>
        new Promise<APIResult<ListReply<Person>>>((resolve) => {
          answers.push((list) => resolve(result({ list, count: list.length })))
        }),
    )
    await openList({ dataSource })
    for (const words of ['张', '张伟', '张伟民']) {
      await screen.find('input').setValue(words)
      await vi.advanceTimersByTimeAsync(100)
    }
    await vi.advanceTimersByTimeAsync(250)

    expect(dataSource.mock.calls).toEqual([
      [{ keywords: '', _page: 1, _limit: 30 }],
      [{ keywords: '张伟民', _page: 1, _limit: 30 }],
    ])
    answers[1]?.(people('张伟民'))
    await vi.advanceTimersByTimeAsync(0)
    answers[0]?.(people('李娜', '王芳'))
    await vi.advanceTimersByTimeAsync(0)
    expect(texts()).toEqual(['张伟民'])
  })

  test('looks for host records by their texts, and leaves only the children that match', async () => {
    await openList({
      dataSource: [
        { id: 1, str: '一部', children: people('张伟', '王芳') },
        { id: 2, str: '王家', children: people('李娜') },
        { id: 3, str: '仓库' },
      ],
    })
    await search('王')
    expect(texts()).toEqual(['一部', '王芳', '王家', '李娜'])
  })

  test('starts anew at the next opening', async () => {
    const { page } = await openList({ dataSource: people('张伟', '王芳') })
    await search('王')
    page.isOpen = false
    await vi.advanceTimersByTimeAsync(300)
    page.isOpen = true
    await vi.advanceTimersByTimeAsync(100)
    expect(texts()).toEqual(['张伟', '王芳'])
  })
})

describe('single choice', () => {
  test('a tap answers the formatted record and closes', async () => {
    const { page, list } = await openList({ dataSource: people('张伟', '王芳'), resultFormatter: 'str' })
    expect(list.userConfirmAction).toBe(false)
    await tap('王芳')
    expect(page).toEqual({ isOpen: false, selected: '王芳' })
    expect(list.userConfirmAction).toBe(true)
  })

  test('with confirmation the mark follows the taps, and nothing counts before', async () => {
    const [first, second] = people('张伟', '王芳')
    const { page, chosen } = await openList(
      {
        dataSource: [first!, second!],
        selectItemTheme: 'checker',
        selectRequireConfirm: true,
        enableSelectConfirmButton: true,
      },
      first,
    )
    expect(checked()).toEqual([true, false])
    await tap('王芳')
    expect(checked()).toEqual([false, true])
    expect(chosen).not.toHaveBeenCalled()

    await tap('确定')
    expect(page).toEqual({ isOpen: false, selected: second })
  })

  test('typed text may be the value', async () => {
    const dataSource = people('A-1', 'B-2')
    const settings = { dataSource, selectKeywords: true, enableSelectConfirmButton: true }
    const { page } = await openList(settings, 'A')
    expect(texts()).toEqual(['A-1'])
    await screen.find('input').setValue('C-3')
    await tap('确定')
    expect(page).toEqual({ isOpen: false, selected: 'C-3' })
  })
})

describe('multiple choice', () => {
  const confirmed = { multipleSelect: true, selectRequireConfirm: true, enableSelectConfirmButton: true }

  test('keeps what was chosen in other searches and what no loaded page holds', async () => {
    const elsewhere = { id: 99, str: '赵敏' }
    const { page, chosen } = await openList({ dataSource: people('张伟', '王芳', '李娜'), ...confirmed }, [elsewhere])
    await search('张')
    await tap('张伟')
    await search('王')
    await tap('王芳')
    await search('')
    expect(checked()).toEqual([true, true, false])
    await tap('张伟')
    expect(chosen).not.toHaveBeenCalled()
    await tap('确定')
    expect(page.selected).toEqual([{ id: 2, str: '王芳' }, elsewhere])
  })

  test('a group turns its enabled children, and only they are answered', async () => {
    const team = { id: 7, str: '一部', children: people('张伟', '王芳', '李娜') }
    team.children[2]!.disabled = true
    const locked = { id: 8, str: '二部', children: [{ id: 9, str: '刘洋', disabled: true }] }
    const { page } = await openList({ dataSource: [team, locked], multipleSelect: true }, [{ id: 3 }])

    await tap('一部')
    expect(page.selected).toEqual(team.children)
    expect(checked()).toEqual([true, true, true, true, false, false])
    await tap('一部')
    expect(page.selected).toEqual([team.children[2]])
    await tap('二部')
    expect(page.selected).toEqual([team.children[2]])
  })

  test('the first tap on a group whose children were ticked one by one unticks them', async () => {
    const { page } = await openList({
      dataSource: [{ id: 7, str: '一部', children: people('张伟', '王芳') }],
      multipleSelect: true,
    })
    for (const text of ['张伟', '王芳', '一部']) await tap(text)
    expect(page.selected).toEqual([])
  })

  test.each([[[]], [[{ id: 1 }]]])('who is locked is ticked, and in the value only as it came: %j', async (bound) => {
    const team = { id: 7, str: '一部', children: people('张伟', '王芳') }
    const { page } = await openList(
      { dataSource: [team], multipleSelect: true, enableClearButton: true, lockedIds: ['1'] },
      bound,
    )
    await tap('张伟')
    expect(checked()).toEqual([false, true, false])
    await tap('一部')
    expect(page.selected).toEqual([team.children[1], ...bound])
    await tap('清空选择')
    expect(page.selected).toEqual(bound)
  })

  test('who stands in two groups is chosen once', async () => {
    const [person] = people('张伟')
    const groups = ['一部', '二部'].map((str, place) => ({ id: 10 + place, str, children: [{ ...person! }] }))
    const format = vi.fn((picked: Person[]) => picked.map(({ id }) => id))
    const { page } = await openList({ dataSource: groups, multipleSelect: true, resultFormatter: format })
    await tap('张伟')
    expect(page.selected).toEqual([1])
    expect(checked()).toEqual([true, true, true, true])
    await tap('张伟')
    expect(page.selected).toEqual([])
  })

  test('confirming the very list that the page gave reports nothing', async () => {
    const { page, chosen } = await openList({ dataSource: people('张伟', '王芳'), ...confirmed }, people('张伟'))
    await tap('确定')
    expect(page.isOpen).toBe(false)
    expect(chosen).not.toHaveBeenCalled()
  })

  test('"清空选择" answers an empty list', async () => {
    const { page, list } = await openList(
      { dataSource: people('张伟'), multipleSelect: true, enableClearButton: true },
      people('张伟'),
    )
    await tap('清空选择')
    expect(page).toEqual({ isOpen: false, selected: [] })
    expect(list.userConfirmAction).toBe(true)
  })
})

test.each<[string, ListReply<Person>, boolean]>([
  ['a page with more to come', { list: people('张伟'), count: 31 }, true],
  ['the last page', { list: people('张伟'), count: 1 }, false],
  ['a whole list', { list: people(...'一二三四五六七八九十'.repeat(4)), noPaging: true }, false],
  ['a bare page', people(...'一二三四五六七八九十'.repeat(3)), true],
  ['full groups without a total', { list: [{ id: 50, str: '一部', children: people(...'一二三'.repeat(20)) }] }, false],
])('reads %s', async (_, data, hasMore) => {
  await openList({ dataSource: async () => result(data) })
  expect(rows().length).toBeGreaterThan(0)
  expect(document.querySelector('.paging-list .foot.more') !== null).toBe(hasMore)
})

test.each([
  ['page by page', 35],
  ['whole each time', 30],
])('a bare list that comes %s is shown to its end', async (way, count) => {
  const everybody = people(...Array.from({ length: count }, (_, place) => `${place}`))
  const dataSource = vi.fn(async ({ _page }: { _page: number }) =>
    result(way === 'page by page' ? everybody.slice(_page * 30 - 30, _page * 30) : everybody),
  )
  const { mounted } = await openList({ dataSource })
  const { paging } = mounted.findComponent({ name: 'PagingList' }).props()
  for (let tries = 0; tries < 3; tries += 1) await paging.loadMore()
  expect(paging).toMatchObject({ isEnd: true, rows: { length: count } })
  expect(dataSource).toHaveBeenCalledTimes(2)
})

test('a page whose answer came too late to count is no sign of the end', async () => {
  const everybody = people(...Array.from({ length: 35 }, (_, place) => `${place}`))
  let calls = 0
  const dataSource = async ({ _page }: { _page: number }) => {
    calls += 1
    if (calls === 3) throw new Error('offline')
    if (calls === 2) await new Promise((resolve) => setTimeout(resolve, 1000))
    return result(everybody.slice(_page * 30 - 30, _page * 30))
  }
  const { mounted } = await openList({ dataSource })
  const { paging } = mounted.findComponent({ name: 'PagingList' }).props()
  void paging.loadMore()
  await paging.refresh()
  await vi.advanceTimersByTimeAsync(1000)
  await paging.loadMore()
  expect(paging).toMatchObject({ isEnd: true, rows: { length: 35 } })
})

test('rows that are left out neither end the list early nor keep it asking', async () => {
  const everybody = people('甲', '乙', '丙', '张伟', '丁', '戊', '王芳')
  const dataSource = vi.fn(async ({ _page }: { _page: number }) =>
    result({ list: everybody.slice(_page * 2 - 2, _page * 2) }),
  )
  const { mounted } = await openList({
    dataSource,
    listPageSize: 2,
    arrange: (rows) => rows.filter(({ str }) => str.length > 1),
  })
  const { paging } = mounted.findComponent({ name: 'PagingList' }).props()
  for (const _ of everybody) await paging.loadMore()
  await vi.advanceTimersByTimeAsync(100)
  expect(texts()).toEqual(['张伟', '王芳'])
  expect(dataSource.mock.calls.map(([{ _page }]) => _page)).toEqual([1, 2, 3, 4])
})

test.each([
  { entered: 'nothing', isHeld: false },
  { entered: 'ticks that count at once', isHeld: false },
  { entered: 'ticks that wait for "确定"', settings: { selectRequireConfirm: true }, isHeld: true },
  { entered: 'words', isHeld: true },
])('a tap beside the sheet after $entered: stays open $isHeld', async ({ entered, settings, isHeld }) => {
  const { page, mounted } = await openList({ dataSource: people('张伟'), multipleSelect: true, ...settings })
  if (entered.startsWith('ticks')) await tap('张伟')
  if (entered === 'words') await search('张')
  mounted.findComponent(PopupBase).vm.$emit('close', 'overlay')
  expect(page.isOpen).toBe(isHeld)
  mounted.findComponent(PopupBase).vm.$emit('close', 'back')
  expect(page.isOpen).toBe(false)
})

test('a list that comes whole can be tried again, is there at once from then on, and renewed behind', async () => {
  const raw = [{ errMsg: 'request:ok' }]
  const refusal = { status: { success: false }, response: { code: 0 }, raw }
  const answers = [refusal, ...[people('张伟'), people('张小伟', '王芳')].map((data) => ({ ...result(data), raw }))]
  const ask = async () => {
    await new Promise((resolve) => setTimeout(resolve, 1000))
    return answers.shift() as unknown as APIResult<Person[]>
  }
  const { page } = await openList({ dataSource: wholeList(ask) })
  await vi.advanceTimersByTimeAsync(1000)
  await tap('点击重试')
  await vi.advanceTimersByTimeAsync(1000)
  expect(texts()).toEqual(['张伟'])

  page.isOpen = false
  beginWrite()()
  await vi.advanceTimersByTimeAsync(1000)
  page.isOpen = true
  await vi.advanceTimersByTimeAsync(100)
  expect(texts()).toEqual(['张伟'])
  await vi.advanceTimersByTimeAsync(1000)
  expect(texts()).toEqual(['张小伟', '王芳'])
})

test('another list that opens in the place of one from the phone asks the server once', async () => {
  const dataSource = vi.fn(async () => result(people('王芳')))
  const settings = shallowReactive<ListModalSettings<Person>>({ dataSource: people('张伟') })
  const { page } = await openList(settings)
  page.isOpen = false
  await vi.advanceTimersByTimeAsync(1000)
  settings.dataSource = dataSource
  page.isOpen = true
  await vi.advanceTimersByTimeAsync(1000)
  expect(texts()).toEqual(['王芳'])
  expect(dataSource).toHaveBeenCalledTimes(1)
})

test('rows drawn by the page are chosen like the built-in ones', async () => {
  const draw = ({ renderList, onListItemClickEventHandler }: ListModalScope<Person>) =>
    renderList.map((row) => h('button', { onClick: () => onListItemClickEventHandler(row) }, `${row.raw.str}!`))
  const { page } = await openList({ dataSource: people('张伟', '王芳'), listUseSlot: true }, null, { default: draw })
  expect(rows()).toHaveLength(0)
  await tap('王芳!')
  expect(page.selected).toEqual({ id: 2, str: '王芳' })
})
