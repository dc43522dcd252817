/*
 * Drives usePaging against load functions that slice arrays, replay prepared answers or leave a
 * promise open until the test resolves it. Where the order of answers matters, a test first waits
 * for the call to arrive, because reload reaches the server after the end of the turn, while start
 * and loadMore reach it at once. Several tests call loadMore more often than the list needs, so
 * that a missed end shows itself as surplus calls, repeated rows or a failed state.
 */
import { expect, test, vi } from 'vitest'
import { ref, watch } from 'vue'
import { type PagingAnswer, usePaging } from './usePaging'

interface Row {
  id: number
  name?: string
}
type Answer = PagingAnswer<Row> | null

const rows = (first: number, count: number): Row[] =>
  Array.from({ length: count }, (_, place) => ({ id: first + place }))
const idsOf = (shown: readonly Row[]) => shown.map(({ id }) => id)

/** A server whose answers the test gives in any order. */
function slowServer() {
  // Keeping the resolver of each promise lets a test settle the second call before the first.
  const calls: { page: number; size: number; answer: (answer: Answer) => void }[] = []
  const load = (page: number, size: number) =>
    new Promise<Answer>((answer) => {
      calls.push({ page, size, answer })
    })
  const called = (count: number) => expect.poll(() => calls).toHaveLength(count)
  return { calls, load, called }
}

/** A server that knows `count` rows and tells their number or not. */
const server = (count: number, hasTotal = true) =>
  vi.fn(async (page: number, size: number): Promise<Answer> => {
    // With 5 rows and a size of 3, page 2 starts at 3 and holds min(3, 2) = 2 rows. Past the end
    // the length turns negative, which Array.from takes as 0.
    const start = (page - 1) * size
    return { rows: rows(start, Math.min(size, count - start)), total: hasTotal ? count : undefined }
  })

// Each case gives the answers in order and the rows expected in the end. In the last one, page 1
// has 1 row of a total of 4: it is short, but 1 * 3 is below 4, so the list goes on. Page 2 ends
// it, as 2 * 3 reaches 4.
test.each<[string, Answer[], number]>([
  [
    'at an empty page after the total',
    [
      { rows: rows(0, 3), total: 6 },
      { rows: rows(3, 3), total: 6 },
      { rows: [], total: 6 },
    ],
    6,
  ],
  ['at a short page', [{ rows: rows(0, 3) }, { rows: rows(3, 1) }], 4],
  ['at an empty page', [{ rows: rows(0, 3) }, { rows: [] }], 3],
  [
    'at an empty page before the total',
    [
      { rows: rows(0, 3), total: 90 },
      { rows: [], total: 90 },
    ],
    3,
  ],
  ['at once with a whole list', [{ rows: rows(0, 9), isLast: true }], 9],
  [
    'not at a page from which rows were left out',
    [
      { rows: rows(0, 1), total: 4 },
      { rows: rows(3, 1), total: 4 },
    ],
    2,
  ],
])('ends %s', async (_, answers, count) => {
  // The running call is already counted, hence the minus one. A call beyond the prepared answers
  // gets null, which would leave the state failed.
  const load = vi.fn(async () => answers[load.mock.calls.length - 1] ?? null)
  const paging = usePaging({ size: 3, load })
  await paging.reload()
  for (let tries = 0; tries < 5; tries += 1) await paging.loadMore()

  expect(paging).toMatchObject({ state: 'done', isEnd: true })
  expect(paging.rows).toHaveLength(count)
  expect(load).toHaveBeenCalledTimes(answers.length)
})

/**
 * A total below the rows seen so far is ignored. With a constant 6 and 7 rows, page 3 proves at
 * least 2 * 3 + 1 = 7, so the 6 no longer counts.
 */
const falseCounts: [string, (shown: number) => number][] = [
  ['nothing', () => 0],
  ['only the rows of the page', (shown) => shown],
  ['always the same', () => 6],
]
// Seven rows end with a short third page. Nine fill that page, so an empty fourth one has to end
// the list.
test.each(falseCounts.flatMap(([name, count]) => [7, 9].map((all) => ({ name, count, all }))))(
  'shows all $all rows of a server that counts $name',
  async ({ count, all }) => {
    const load = vi.fn(async (page: number, size: number): Promise<Answer> => {
      const shown = rows(0, all).slice((page - 1) * size, page * size)
      return { rows: shown, total: count(shown.length) }
    })
    const paging = usePaging({ size: 3, load })
    await paging.reload()
    for (let tries = 0; tries < 5; tries += 1) await paging.loadMore()
    expect(idsOf(paging.rows)).toEqual(idsOf(rows(0, all)))
    expect(paging.isEnd).toBe(true)
  },
)

test('ends where the same rows come again, and not where others have pushed them down', async () => {
  let all = rows(0, 9)
  const first = vi.fn(async () => ({ rows: rows(0, 3) }))
  const unpaged = usePaging({ size: 3, load: first })
  const load = async (page: number, size: number) => ({ rows: all.slice((page - 1) * size, page * size) })
  const pushed = usePaging({ size: 3, load })
  await Promise.all([unpaged.reload(), pushed.reload()])
  // Page 2 now brings 0, 1 and 2 again, so the list asks for page 1 with a size of 6 and appends
  // 90 to 92 below the rows shown. That is why the ids are sorted before they are compared.
  all = [...rows(90, 3), ...all]
  for (let tries = 0; tries < 5; tries += 1) await Promise.all([unpaged.loadMore(), pushed.loadMore()])
  expect(unpaged).toMatchObject({ rows: rows(0, 3), isEnd: true })
  expect(idsOf(pushed.rows).sort()).toEqual(idsOf(all).sort())
})

test('a server that sends all its rows for every page is not asked on and on', async () => {
  const load = vi.fn(async () => ({ rows: rows(0, 40) }))
  const paging = usePaging({ size: 3, load })
  await paging.reload()
  for (let tries = 0; tries < 9; tries += 1) await paging.loadMore()
  expect(paging).toMatchObject({ rows: rows(0, 40), isEnd: true })
  // Three calls are made: the reload, page 2 with nothing new, and page 1 with a size of 6. The
  // last brings 40 known rows, at least the 6 asked for, which marks the list as whole.
  expect(load.mock.calls.length).toBeLessThan(4)
})

test('drops answers older than the last reload, with all that came with them', async () => {
  const { calls, load, called } = slowServer()
  const accepted = vi.fn()
  const paging = usePaging<Row>({ size: 3, load, accepted })
  const first = paging.reload()
  await called(1)
  const second = paging.reload()
  await called(2)

  const newer = { rows: rows(10, 1), total: 1 }
  calls[1]?.answer(newer)
  await second
  // The outdated call settles with the outcome of the newer one, so awaiting it is fine, and
  // accepted never hears of its answer.
  calls[0]?.answer({ rows: rows(0, 3), total: 30 })
  await first

  expect(paging).toMatchObject({ rows: newer.rows, total: 1, isEnd: true })
  expect(accepted.mock.calls).toEqual([[newer, 1]])
})

test('keeps the old rows until a reload has answered, drops a page that was under way', async () => {
  const { calls, load, called } = slowServer()
  const paging = usePaging<Row>({ size: 3, load })
  void paging.reload()
  await called(1)
  calls[0]?.answer({ rows: rows(0, 3) })
  await expect.poll(() => paging.state).toBe('done')

  const more = paging.loadMore()
  // While a request runs, loadMore hands back the running promise and sends nothing.
  void paging.loadMore()
  expect(calls).toHaveLength(2)
  const reload = paging.reload()
  calls[1]?.answer({ rows: rows(3, 3) })
  await called(3)
  expect(paging).toMatchObject({ state: 'loading', rows: rows(0, 3) })

  calls[2]?.answer({ rows: rows(50, 1) })
  await Promise.all([more, reload])
  expect(idsOf(paging.rows)).toEqual([50])
})

test('asks once for all that changes in one turn', async () => {
  const filter = ref('')
  const sort = ref('')
  const load = vi.fn(async () => ({ rows: [{ id: 1, name: filter.value + sort.value }] }))
  const paging = usePaging({ load })
  watch(filter, paging.reload)
  watch(sort, paging.reload)

  // This first call awaits the end of the turn. By then both watchers have called reload and
  // raised the ticket, so it yields to the last request, whose promise it returns.
  const isDone = paging.reload()
  filter.value = 'a'
  sort.value = 'b'
  await isDone

  expect(load).toHaveBeenCalledTimes(1)
  expect(paging.rows[0]?.name).toBe('ab')
})

test('keeps its rows when a further page fails, and asks for that page again', async () => {
  const load = server(5)
  const paging = usePaging({ size: 3, load })
  await paging.reload()
  load.mockResolvedValueOnce(null)

  expect(await paging.loadMore()).toBe(false)
  expect(paging).toMatchObject({ state: 'failed', rows: rows(0, 3) })

  expect(await paging.loadMore()).toBe(true)
  expect(idsOf(paging.rows)).toEqual([0, 1, 2, 3, 4])
  // The failure left the count of shown pages at 1, so the same page 2 is asked for. The third
  // argument is undefined because the list has no question.
  expect(load).toHaveBeenLastCalledWith(2, 3, undefined)
})

test('shows no rows of an earlier question after a failed reload', async () => {
  const load = server(5)
  const paging = usePaging({ size: 3, load })
  await paging.reload()
  load.mockResolvedValueOnce(null)
  await paging.reload()
  // Without a question two reloads can't be known to ask the same, so the rows go. The page count
  // falls to 0 too, which makes the next loadMore a reload.
  expect(paging).toMatchObject({ state: 'failed', rows: [], isEnd: false })

  await paging.loadMore()
  expect(paging).toMatchObject({ state: 'done', rows: rows(0, 3) })
})

test('refreshes the rows shown and goes on after them', async () => {
  const load = server(20, false)
  const paging = usePaging({ size: 3, load })
  await paging.reload()
  await paging.loadMore()
  const { generation } = paging

  await paging.refresh()
  // Two pages are shown, so one request of 2 * 3 rows replaces them. The list still counts them as
  // two pages and goes on with page 3.
  expect(load).toHaveBeenLastCalledWith(1, 6, undefined)
  expect(paging.generation).toBe(generation)

  load.mockResolvedValueOnce(null)
  expect(await paging.refresh()).toBe(false)
  expect(paging).toMatchObject({ state: 'done', rows: rows(0, 6) })

  await paging.loadMore()
  expect(idsOf(paging.rows)).toEqual([0, 1, 2, 3, 4, 5, 6, 7, 8])
})

test('a refresh asked for while a reload runs does not bring the old question back', async () => {
  const { calls, load, called } = slowServer()
  const paging = usePaging<Row>({ size: 3, load })
  paging.reload()
  await called(1)
  calls[0]?.answer({ rows: rows(0, 3) })
  await expect.poll(() => paging.state).toBe('done')

  paging.reload()
  await called(2)
  // During a reload, refresh turns into another reload. Sent as a real refresh, its failure would
  // keep the old rows and report the list as done.
  const refresh = paging.refresh()
  await called(3)
  calls[2]?.answer(null)
  await refresh
  expect(paging).toMatchObject({ state: 'failed', rows: [] })
})

test('changes and removes rows in place, and misses none after a removal', async () => {
  let all = rows(0, 8)
  const load = vi.fn(async (page: number, size: number) => ({
    rows: all.slice((page - 1) * size, page * size),
    total: all.length,
  }))
  const paging = usePaging({ size: 3, load })
  await paging.reload()

  const [first, second] = paging.rows
  paging.patch(1, { name: 'new' })
  expect(paging.rows[0]).toBe(first)
  expect(paging.rows[1]).toEqual({ ...second, name: 'new' })

  all = all.filter(({ id }) => id !== 1)
  paging.remove(1)
  expect(paging.total).toBe(7)
  // After the removal the server's page 2 begins at 4, and row 3 would be lost. So page 1 is asked
  // for with a size of 6, and the rows not yet shown are appended.
  await paging.loadMore()
  expect(idsOf(paging.rows)).toEqual([0, 2, 3, 4, 5, 6])
  await paging.loadMore()
  expect(idsOf(paging.rows)).toEqual([0, 2, 3, 4, 5, 6, 7])
})

test('misses no row when others have left the answer, which stay in their place', async () => {
  let all = rows(0, 9)
  const load = vi.fn(async (page: number, size: number) => ({
    rows: all.slice((page - 1) * size, page * size),
    total: all.length,
  }))
  const paging = usePaging({ size: 3, load })
  await paging.reload()
  const [first] = paging.rows
  // First the total falls from 9 to 6, so page 1 is asked for with a size of 6 and brings 3 to 8.
  // Then it falls to 5, and 5 rows for a size of 9 end the list. The last round sends nothing.
  for (const left of [[0, 1, 2], [4], []]) {
    all = all.filter(({ id }) => !left.includes(id))
    await paging.loadMore()
  }
  expect(idsOf(paging.rows)).toEqual([0, 1, 2, 3, 4, 5, 6, 7, 8])
  expect(paging.rows[0]).toBe(first)
  expect(paging).toMatchObject({ state: 'done', isEnd: true })
})

test.each(['clear', 'setRows'] as const)('%s makes a running request void', async (operation) => {
  const { calls, load, called } = slowServer()
  const paging = usePaging<Row>({ load })
  const reload = paging.reload()
  await called(1)
  // Both operations raise the ticket, so the 15 rows that arrive afterwards are dropped. The
  // argument matters to setRows alone.
  paging[operation](rows(7, operation === 'clear' ? 0 : 2))
  calls[0]?.answer({ rows: rows(0, 15) })
  await reload
  expect(idsOf(paging.rows)).toEqual(operation === 'clear' ? [] : [7, 8])
  expect(paging.state).toBe(operation === 'clear' ? 'idle' : 'done')
})

test('the start asks at once and only once, and gives way to a reload that follows it', async () => {
  const { calls, load, called } = slowServer()
  const paging = usePaging({ load })
  paging.start()
  // The first start has already set the state to loading, and start acts only on an idle list.
  paging.start()
  expect(calls).toHaveLength(1)

  const reloaded = paging.reload()
  await called(2)
  calls[1]!.answer({ rows: rows(5, 1) })
  // The older answer arrives last and must still lose to the reload.
  calls[0]!.answer({ rows: rows(0, 1) })
  await reloaded
  expect(idsOf(paging.rows)).toEqual([5])
})
