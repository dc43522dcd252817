/*
 * Checks how a page's record takes values from its query, and how an opener changes that record by
 * name. Both paths may touch existing data fields, but no operations, computed values or inherited
 * names. The mocked shell hands out one `page` object, whose query each test sets before it
 * creates a record.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { computed } from 'vue'
import { applyInitialize, pageRecord } from './pageRecord'

/**
 * Hoisted, so that it exists before the mock factories, which are moved above the imports.
 */
const page = vi.hoisted(() => ({ query: {} as Record<string, string>, instance: undefined as unknown }))
vi.mock('@/platform/shell', () => ({ tryUsePage: () => page }))
vi.mock('@/utils/log', () => ({ warn: vi.fn() }))
beforeEach(() => {
  page.query = {}
})

test('a page starts with the values of its query and is found through the shell', () => {
  page.query = { id: '12', tab: 'done', actionData: '{"id":3}', unknown: 'x' }
  const record = pageRecord({ id: '', tab: 'all', actionData: null }, ['actionData'])
  // `actionData` is excluded and keeps its null; `unknown` has no field in the record and isn't
  // added.
  expect(record).toEqual({ id: '12', tab: 'done', actionData: null })
  expect(page.instance).toBe(record)
})

test('a query cannot replace operations, computed values and inner fields', () => {
  const names = ['reload', 'count', 'isEdit', '__state', '__proto__', 'toString']
  // `Object.fromEntries` makes `__proto__` an ordinary key of the query, so the name really
  // reaches the mapping.
  page.query = Object.fromEntries(names.map((name) => [name, 'crafted']))
  const record = pageRecord({
    __state: 1,
    count: computed(() => 2),
    get isEdit() {
      return true
    },
    reload: () => 3,
  })
  expect([record.__state, record.count, record.isEdit, record.reload()]).toEqual([1, 2, true, 3])
  expect(Object.getPrototypeOf(record)).toBe(Object.prototype)
})

describe('an opener sets up a list', () => {
  function createList() {
    const calls: unknown[] = []
    const list = pageRecord({
      filter: { data: {} as object, options: { visible: false } },
      staff: null as { name: string } | null,
      // Keeps the arguments of each call as one array, so a call without any shows up as `[]`.
      search: (...args: unknown[]) => calls.push(args),
    })
    return { list, calls }
  }

  test('by fields, then operations, then its own function', () => {
    const { list, calls } = createList()
    applyInitialize(
      list,
      {
        setData: [
          ['filter.data', { 'elevator.plot': { id: '1' } }],
          ['filter.options.visible', true],
        ],
        callMethods: [['search', '电梯', 2], ['search']],
        configFunction: (page, tables) => calls.push([page === list, tables]),
      },
      { PageTabs: ['all'] },
    )
    expect(list.filter).toEqual({ data: { 'elevator.plot': { id: '1' } }, options: { visible: true } })
    expect(calls).toEqual([['电梯', 2], [], [true, { PageTabs: ['all'] }]])
  })

  // These paths fail in different ways: no such field, a holder that is null, an operation in
  // place of data, or a name that is merely inherited.
  test.each([
    'missing',
    'filter.missing',
    'staff.name',
    'search',
    'search.name',
    '__proto__.crafted',
    'filter.constructor.prototype.crafted',
  ])('but changes nothing at %s', (path) => {
    const { list } = createList()
    const before = JSON.stringify(list)
    // `toString` is inherited and `filter` is no function, so neither is called.
    applyInitialize(list, { setData: [[path, 'crafted']], callMethods: [['missing'], ['toString'], ['filter']] })
    expect(JSON.stringify(list)).toBe(before)
    // JSON leaves functions out, so the comparison above can't tell whether `search` is still
    // there.
    expect(list.search).toBeTypeOf('function')
    // A fresh object would show the field if a path had got through to `Object.prototype`.
    expect({}).not.toHaveProperty('crafted')
  })
})
