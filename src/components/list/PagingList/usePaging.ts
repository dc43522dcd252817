import { isReactive, nextTick, shallowReactive } from 'vue'
import { followWrites } from '@/api/writes'
import { logError } from '@/platform/logError'
import { getValue, type Source } from '@/utils/helpers/value'

export interface PagingAnswer<Row> {
  rows: readonly Row[]
  /** Rows on all pages together. It tells that more follow a short page, from which rows were left out. */
  total?: number
  /** Whether no page follows, where the numbers don't tell */
  isLast?: boolean
}

/** The number of all rows, if it is one: some answers count 0, or only the rows of their page. */
function totalIn({ rows, total }: PagingAnswer<unknown>, page: number, limit: number): number | undefined {
  const atLeast = rows.length && (page - 1) * limit + rows.length
  return Number(total) >= atLeast ? total : undefined
}

/** Only a short page ends a list: a count that a full one has just reached may be as false as any other. */
export function isLastPage(answer: PagingAnswer<unknown>, page: number, limit: number): boolean {
  const { rows, isLast } = answer
  const total = totalIn(answer, page, limit) ?? 0
  return isLast ?? (rows.length === 0 || (rows.length < limit && page * limit >= total))
}

interface PagingOptions<Row, Question, Answer> {
  /** Rows of a page. It may be a getter and change from list to list. */
  size?: number
  /** What tells one row from another */
  identity?: Source<Row>
  /**
   * What the list is asked by, as plain data. It is read for page 1, and further pages get the one of the rows shown.
   * Rows outlast a failed reload only when it is unchanged; without it each reload counts as another question.
   */
  question?: () => Question
  /** Answers a page, counted from 1. Null or an error is a failure. A list without it shows what `setRows` gives it. */
  load?: (page: number, size: number, question: Question) => Promise<Answer | null | undefined>
  /** Hears only of answers that count: the place to take totals, headings and counters from. */
  accepted?: (answer: Answer, page: number) => void
}

/**
 * The user pulls a list, and a page refreshes it after a write. To follow is to refresh without a word of the user, who may
 * have typed the next question meanwhile.
 */
type PagingRequest = 'reload' | 'pull' | 'refresh' | 'follow' | 'more'

/**
 * The rows of a paged list and the requests for them. Its operations answer whether the list is up to date. What other
 * pages write is followed in place.
 */
export interface Paging<Row> {
  readonly state: 'idle' | 'loading' | 'done' | 'failed'
  /** The request that is running or was the last to run */
  readonly request?: PagingRequest
  readonly rows: readonly Row[]
  readonly total?: number
  readonly isEnd: boolean
  /** Grows whenever a new list has taken the place of the old one. */
  readonly generation: number
  readonly canLoad: boolean
  /** It stands in a tab that isn't shown, and follows when that is. */
  isHidden?: boolean
  /** Asks for page 1 at once, unless the list has begun. */
  start: () => void
  /** Asks for page 1. Calls in one turn make one request, and the old rows stay until the new ones are there. */
  reload: () => Promise<boolean>
  /** Asks again for the pages shown. A failure changes nothing, and the list then follows. */
  refresh: () => Promise<boolean>
  /** The same for the first page only, as a wish of the user */
  pull: () => Promise<boolean>
  /** Asks for the next page, or again for the one that failed. */
  loadMore: () => Promise<boolean>
  patch: (id: unknown, changes: Partial<Row>) => void
  remove: (id: unknown) => void
  clear: () => void
  /** Shows a whole list that needs no request: from its top, or where the former one stood. */
  setRows: (rows: readonly Row[], inPlace?: boolean) => void
  identityOf: (row: Row) => unknown
}

interface Asked<Question> {
  question: Question
  text: string | undefined
}

type Writable<Type> = { -readonly [Key in keyof Type]: Type[Key] }

export function usePaging<Row extends object, Question = unknown, Answer extends PagingAnswer<Row> = PagingAnswer<Row>>(
  options: PagingOptions<Row, Question, Answer & PagingAnswer<Row>> = {},
): Paging<Row> {
  const { identity = 'id', question, load, accepted } = options
  const sizeOf = (pages: number) => pages * (options.size ?? 15)
  let shownPages = 0
  /** What the rows shown were asked by. Its text tells it from the next one, whatever happens to its parts. */
  let shownBy: Asked<Question> | undefined
  /** A removed row has moved all later ones up: the next page alone would miss one. */
  let hasMovedUp = false
  /** Each request and each list set by hand makes the answers to earlier requests void. */
  let ticket = 0
  let running = Promise.resolve(true)

  const identityOf = (row: Row) => getValue(row, identity)

  const paging: Writable<Paging<Row>> = shallowReactive({
    state: 'idle',
    request: undefined,
    rows: [],
    total: undefined,
    isEnd: false,
    generation: 0,
    canLoad: Boolean(load),
    isHidden: false,

    start() {
      if (paging.state === 'idle') void request('reload', 1, sizeOf(1))
    },

    reload: () => request('reload', 1, sizeOf(1), endOfTurn()),

    refresh: () => askAgain('refresh'),

    pull: () => askAgain('pull', 1),

    loadMore() {
      if (paging.state === 'loading') return running
      if (paging.isEnd) return Promise.resolve(true)
      if (shownPages === 0) return paging.reload()
      return hasMovedUp ? request('more', 1, sizeOf(shownPages + 1)) : request('more', shownPages + 1, sizeOf(1))
    },

    patch(id, changes) {
      paging.rows = paging.rows.map((row) => (identityOf(row) === id ? freezePlain({ ...row, ...changes }) : row))
    },

    remove(id) {
      const rows = paging.rows.filter((row) => identityOf(row) !== id)
      const removed = paging.rows.length - rows.length
      if (removed === 0) return
      paging.rows = rows
      if (paging.total !== undefined) paging.total -= removed
      hasMovedUp = true
    },

    clear() {
      replaceByHand([])
      paging.state = 'idle'
      paging.isEnd = false
    },

    setRows(rows, inPlace) {
      replaceByHand(rows, inPlace)
      paging.total = rows.length
    },

    identityOf,
  } as Paging<Row>)

  const noteRequest = followWrites(
    () => paging.state === 'idle' || askAgain('follow'),
    () => !paging.isHidden,
  )

  function askAgain(kind: PagingRequest, pages = shownPages): Promise<boolean> {
    const isReloading = paging.state === 'loading' && paging.request === 'reload'
    if (isReloading || (pages === 0 && kind !== 'follow')) return paging.reload()
    return request(kind, 1, sizeOf(pages || 1))
  }

  function replaceByHand(rows: readonly Row[], inPlace?: boolean): void {
    ticket += 1
    running = Promise.resolve(true)
    shownPages = 0
    shownBy = undefined
    Object.assign(paging, { state: 'done', rows: rows.map(freezePlain), total: undefined, isEnd: true })
    if (!inPlace) paging.generation += 1
  }

  function request(kind: PagingRequest, page: number, limit: number, after?: Promise<void>): Promise<boolean> {
    if (!load) return Promise.resolve(true)
    ticket += 1
    const own = ticket
    const noteEnd = kind === 'more' ? undefined : noteRequest()
    const hadFailed = paging.state === 'failed'
    paging.state = 'loading'
    paging.request = kind

    const work = async () => {
      if (after) await after
      if (own !== ticket) return running
      let asked = kind === 'more' || kind === 'follow' ? shownBy : undefined
      let answer: Answer | null | undefined
      try {
        asked ??= newQuestion()
        answer = await load(page, limit, asked.question)
      } catch (error) {
        logError(error)
      }
      if (own !== ticket) return running
      noteEnd?.(Boolean(answer))
      if (!answer) {
        fail(kind, hadFailed, asked)
        return false
      }
      // By what the user or a colleague did, rows have left the answer or joined it, and the others have moved.
      const haveMoved = Number(totalIn(answer, page, limit)) < Number(paging.total) || areShown(answer.rows)
      if (page > 1 && haveMoved) return request(kind, 1, sizeOf(page))
      shownBy = asked
      accept(kind, answer, page, limit)
      return true
    }
    running = work()
    return running
  }

  function newQuestion(): Asked<Question> {
    const next = question?.() as Question
    return { question: next, text: question && JSON.stringify([next]) }
  }

  function areShown(rows: readonly Row[]): boolean {
    const shown = new Set(paging.rows.map(identityOf))
    return rows.length > 0 && !shown.has(undefined) && rows.every((row) => shown.has(identityOf(row)))
  }

  /** Nothing moves under the user's eyes: the rows shown stay, and those that are not among them follow. */
  function rowsAfter(kind: PagingRequest, page: number, rows: readonly Row[]): readonly Row[] {
    if (page > 1) return [...paging.rows, ...rows]
    const shown = new Set(paging.rows.map(identityOf))
    if (kind !== 'more' || shown.has(undefined)) return rows
    return [...paging.rows, ...rows.filter((row) => !shown.has(identityOf(row)))]
  }

  function accept(kind: PagingRequest, answer: Answer, page: number, limit: number): void {
    shownPages = page === 1 ? limit / sizeOf(1) : page
    if (page === 1) hasMovedUp = false
    // A server that knows no pages sends all its rows, however few were asked for.
    const isWhole = kind === 'more' && page === 1 && answer.rows.length >= limit && areShown(answer.rows)
    paging.rows = rowsAfter(kind, page, answer.rows.map(freezePlain))
    paging.total = totalIn(answer, page, limit)
    paging.isEnd = isWhole || isLastPage(answer, page, limit)
    paging.state = 'done'
    if (kind === 'reload') paging.generation += 1
    accepted?.(answer, page)
  }

  function fail(kind: PagingRequest, hadFailed: boolean, asked?: Asked<Question>): void {
    const isSameQuestion = asked?.text !== undefined && asked.text === shownBy?.text
    const rowsStay = kind !== 'reload' || (isSameQuestion && paging.rows.length > 0)
    paging.state = rowsStay && kind !== 'more' && !hadFailed ? 'done' : 'failed'
    if (rowsStay) return
    shownPages = 0
    shownBy = undefined
    Object.assign(paging, { rows: [], total: undefined, isEnd: false })
  }

  return paging
}

/** Frozen records cost nothing to watch. Those that their owner has made reactive stay alive. */
export function freezePlain<Row extends object>(row: Row): Row {
  return isReactive(row) ? row : Object.freeze(row)
}

/** Watchers run a moment after the change that woke them, and may ask again. */
async function endOfTurn(): Promise<void> {
  await null
  await nextTick()
}
