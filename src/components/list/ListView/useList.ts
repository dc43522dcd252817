import { shallowReactive, watch } from 'vue'
import { type APICall, dataOf } from '@/api/createAPI'
import type { SheetAction } from '@/components/dialog/UActionSheetCustom/sheet'
import { convert2Request } from '@/utils/helpers/convert2Request'
import type { FilterPopupItem, FilterValues } from '../FilterPopup/filterItems'
import { type ListReply, pagingAnswer } from '../PagingList/pagingAnswer'
import { type Paging, usePaging } from '../PagingList/usePaging'

/** An entry of the sort sheet. */
export interface SortOption extends SheetAction {
  name: string
  /** What is sorted by, and in which order, as the control shows it once chosen */
  str?: string
  order?: string
  /** Sent as `_sort` */
  value?: string
  renderClass?: string
}

interface ListOptions<Row, Shown = Row> {
  api: APICall<Record<string, unknown>, ListReply<Row>>
  /** Rows of a page */
  size?: number
  /** What every request carries beside page, filter and sort */
  fields?: () => Record<string, unknown>
  filter?: (FilterPopupItem | null | undefined)[]
  /** Until another is chosen, the first entry counts. */
  sort?: readonly SortOption[]
  /** Makes what the page shows from a row of the server. */
  row?: (row: Row) => Shown
  /** Hears of the server's answers that count: the place to take sums and headings from. */
  accepted?: (data: ListReply<Row>, page: number) => void
  /** Doesn't load when it is first shown, but when the page calls `paging.reload`. */
  waits?: boolean
}

export interface List<Shown> {
  readonly paging: Paging<Shown>
  readonly waits: boolean
  filter: {
    visible: boolean
    /** What was chosen last. Nothing is sent before the first "确定". */
    data: FilterValues | undefined
    items: (FilterPopupItem | null | undefined)[]
  }
  sort: { data: SortOption | undefined; options: readonly SortOption[] }
}

/** A paged list of the server with its filter and sort. Openers reach `filter` and `sort` through the page's record. */
export function useList<Row extends object, Shown extends object = Row>(options: ListOptions<Row, Shown>): List<Shown> {
  const { api, size, fields, row = (same: Row) => same as object as Shown, accepted, waits = false } = options
  const replies = new WeakMap<object, ListReply<Row>>()
  /** What the rows shown were asked by. Words typed since then have to wait for the next search. */
  let question: Record<string, unknown> = {}

  const paging = usePaging<Shown>({
    size,
    async load(_page, _limit) {
      const asked = _page === 1 ? { ...fields?.(), ...choices() } : question
      const result = await api(
        { _page, _limit, ...asked },
        // The list shows by itself that it loads.
        'passive',
      )
      const answer = pagingAnswer(result)
      if (!answer) return null
      question = asked
      const shown = { ...answer, rows: answer.rows.map(row) }
      replies.set(shown, dataOf(result) ?? null)
      return shown
    },
    accepted: (answer, page) => accepted?.(replies.get(answer)!, page),
  })

  const filter: List<Shown>['filter'] = shallowReactive({
    visible: false,
    data: undefined,
    items: options.filter ?? [],
  })
  const sort: List<Shown>['sort'] = shallowReactive({ data: undefined, options: options.sort ?? [] })

  function choices(): Record<string, unknown> {
    const chosen = sort.data ?? sort.options[0]
    return { ...convert2Request(filter.data, filter.items), ...(chosen && { _sort: chosen.value ?? '' }) }
  }

  watch(
    () => [filter.data, sort.data],
    () => {
      if (paging.state !== 'idle') void paging.reload()
    },
  )
  return { paging, waits, filter, sort }
}
