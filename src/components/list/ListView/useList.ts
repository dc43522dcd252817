import { shallowReactive, watch } from 'vue'
import { type APICall, type APIResult, dataOf } from '@/api/createAPI'
import { untilAnswered } from '@/api/untilAnswered'
import type { SheetAction } from '@/components/dialog/UActionSheetCustom/sheet'
import { tryUsePage } from '@/platform/shell'
import { convert2Request } from '@/utils/helpers/convert2Request'
import type { FilterPopupItem, FilterValues } from '../FilterPopup/filterItems'
import { prepareRows } from '../PagingList/brokenRows'
import { type BesideRows, besideRows, type ListReply, pagingAnswer, type RowOf } from '../PagingList/pagingAnswer'
import { type Paging, type PagingAnswer, usePaging } from '../PagingList/usePaging'
import { type Search, type SearchOptions, useSearch } from './useSearch'

/** An entry of the sort sheet. */
export interface SortOption extends SheetAction {
  name: string
  /** What is sorted by, and in which order, as the control shows it */
  str?: string
  order?: string
  /** Sent as `_sort` */
  value?: string
  renderClass?: string
}

/** The compiler lets a function return more fields than its type has, unless they are forbidden by name. */
type Only<Fields, Request> = Fields & Record<Exclude<keyof Fields, keyof Request>, never>

export interface ListOptions<Request, Answer, Fields, Shown> {
  api: APICall<Request, Answer>
  /** Rows of a page, 15 unless said */
  size?: number
  /** All rows come in one answer, and no page is asked for. */
  whole?: boolean
  /** What every request carries beside page, filter, sort and search */
  fields?: () => Only<Fields, NoInfer<Request>>
  /** The `prop` of each row must be a name that the call's `ListRequest` lists. */
  filter?: (FilterPopupItem<keyof NoInfer<Request> & string> | null | undefined)[]
  /** Until another is chosen, the first entry counts. */
  sort?: readonly SortOption[]
  search?: SearchOptions<keyof NoInfer<Request> & string>
  /** Makes what the page shows from a row of the server. */
  row?: (row: RowOf<Answer>) => Shown
  /** The number of rows on all pages, where the answer doesn't call it `count` */
  total?: (data: NonNullable<Answer>) => number | undefined
  /** Hears of each answer of the server that counts. */
  accepted?: (data: Answer | undefined, page: number) => void
  /** Doesn't load when it is first shown, but when the page calls `paging.reload`. */
  waits?: boolean
}

export interface ListFilter {
  visible: boolean
  /** What was chosen last. Nothing is sent before the first "确定". */
  data: FilterValues | undefined
  items: (FilterPopupItem | null | undefined)[]
  /** What an opener has narrowed the list to, sent as `__context` */
  context?: object
}

export interface List<Shown, Answer = unknown> {
  readonly paging: Paging<Shown>
  waits: boolean
  readonly filter: ListFilter
  readonly sort: { data: SortOption | undefined; options: readonly SortOption[] }
  readonly search?: Search
  /** Rows on all pages, for headings and badges. The last known number, 0 before the first. */
  readonly count: number
  /** `count` as a heading tells it: "…" while it is unknown, which is not 0 */
  readonly countText: string
  /** What came with the last first page: counters, headings. It outlasts a failure, as `count` does. */
  readonly answer: Answer | undefined
  /** Sums and other records that come beside the rows, each as it was last told */
  readonly beside: BesideRows<Answer>
  /** Asks for page 1, unless the list has not begun yet. */
  reload(): void
  /** Learns `count` by asking for one row, for a list that is not shown yet. */
  askCount(): Promise<void>
}

/** What it takes to draw a list. A page with a `usePaging` of its own can put this together. */
export type ShownList<Row> = Pick<List<Row>, 'paging' | 'filter'> &
  Partial<Pick<List<Row>, 'waits' | 'sort' | 'search'>>

/** A paged list of the server with its filter, sort and search. */
export function useList<
  Request extends object,
  Answer extends ListReply<object> | undefined,
  Fields extends Partial<Request>,
  Shown extends object = RowOf<Answer>,
>(options: ListOptions<Request, Answer, Fields, Shown>): List<Shown, Answer> {
  const { api, size, whole, fields, row, total, accepted, waits = false } = options
  const page = tryUsePage()
  type Reply = PagingAnswer<Shown> & { data: Answer | undefined }

  const filter: ListFilter = shallowReactive({
    visible: false,
    data: undefined,
    items: options.filter ?? [],
    context: undefined,
  })
  const sort: List<Shown>['sort'] = shallowReactive({ data: undefined, options: options.sort ?? [] })
  const chosenSort = () => sort.data ?? sort.options[0]
  const search = options.search && useSearch(options.search, reload)
  const known = shallowReactive<{ answer?: Answer; count?: number }>({})
  const beside = shallowReactive({} as BesideRows<Answer>)
  let countings = 0

  function question(): object {
    const _sort = chosenSort()?.value
    return {
      ...fields?.(),
      ...convert2Request(filter.data, filter.items),
      ...(filter.context && { __context: filter.context }),
      ...(_sort !== undefined && { _sort }),
      ...search?.request(),
    }
  }

  function read(result: APIResult<Answer>) {
    const answer = pagingAnswer<object>(result)
    const data = dataOf(result)
    return answer && { ...answer, data, ...(total && data && { total: total(data) }), ...(whole && { isLast: true }) }
  }

  const paging = usePaging<Shown, object, Reply>({
    size,
    question() {
      search?.settle()
      return question()
    },
    async load(_page, _limit, asked) {
      // The list shows by itself that it loads.
      const answer = read(await api({ ...(whole ? {} : { _page, _limit }), ...asked } as Request, 'passive'))
      return answer && { ...answer, rows: prepareRows(answer.rows as RowOf<Answer>[], row) }
    },
    accepted({ data }, page) {
      if (page === 1) known.answer = data ?? ({} as Answer)
      Object.assign(beside, besideRows(data, page))
      accepted?.(data, page)
    },
  })
  watch(
    () => paging.total,
    (total) => {
      known.count = total ?? known.count
    },
    { flush: 'sync' },
  )

  function reload(): void {
    if (paging.state !== 'idle') void paging.reload()
  }
  // At once: what a page sets before its list begins goes with the first request, and leads to no second one.
  watch([() => filter.data, () => filter.context, chosenSort], reload, { flush: 'sync' })

  return {
    paging,
    waits,
    filter,
    sort,
    search,
    beside,
    reload,
    get count() {
      return known.count ?? 0
    },
    get countText() {
      return String(known.count ?? (paging.state === 'done' ? 0 : '…'))
    },
    get answer() {
      return known.answer
    },
    async askCount() {
      const { generation } = paging
      const own = ++countings
      const isWanted = () => own === countings && generation === paging.generation && !page?.isClosed
      const asked = { _page: 1, _limit: 1, ...question() } as Request
      const answer = read(await untilAnswered((auto) => api(asked, auto), isWanted))
      if (answer && isWanted()) known.count = answer.total ?? known.count ?? 0
    },
  }
}
