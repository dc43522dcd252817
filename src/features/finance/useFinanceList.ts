import { shallowReactive } from 'vue'
import { type Column, type Columns, useColumns } from '@/components/list/ColumnList/useColumns'
import { type List, type ListOptions, useList } from '@/components/list/ListView/useList'
import { besideRows, type ListReply, type RowOf } from '@/components/list/PagingList/pagingAnswer'
import type { Path } from '@/utils/helpers/value'

/** Fen, by the names that the server gives its sums */
type Sums = Partial<Record<string, number>>

export interface TotalLine {
  name: string
  /** Which of the sums */
  prop: string
}

interface TableOptions<Answer, Row> {
  columns: readonly Column<Row>[]
  /** The `prop` of the columns shown at first. By default the first three. */
  shownAtFirst?: readonly Path<Row>[]
  /** Ticked columns show only after "确认", or after `columns.apply()`. */
  needsConfirm?: boolean
  /** The lines of the dialog "所查结果统计". Without them there is no such button. */
  totals?: readonly TotalLine[]
  /** Where an answer has its sums, when not in `total` */
  sums?: (data: NonNullable<Answer>, page: number) => Sums | undefined
}

export interface FinanceTable<Row, Answer = unknown> {
  readonly list: List<Row, Answer>
  readonly columns: Columns<Row>
  /** The server's sums over all pages, from the last answer that told them. None before the first. */
  readonly totals: { readonly lines: readonly TotalLine[]; sums: Sums | undefined }
}

/**
 * A list of 30 rows a page, with columns to choose and totals: what `FinanceList` draws. As a tab of `useListTabs` it is
 * `{ tab, name, ...useFinanceList({ api, fields, filter, columns, totals }) }`.
 */
export function useFinanceList<
  Request extends object,
  Answer extends ListReply<object> | undefined,
  Fields extends Partial<Request>,
  Row extends object = RowOf<Answer>,
>(options: ListOptions<Request, Answer, Fields, Row> & TableOptions<Answer, NoInfer<Row>>): FinanceTable<Row, Answer> {
  const { columns, shownAtFirst, needsConfirm, sums = totalOf } = options
  const totals = shallowReactive({ lines: options.totals ?? [], sums: undefined as Sums | undefined })

  const list = useList<Request, Answer, Fields, Row>({
    size: 30,
    ...options,
    accepted(data, page) {
      totals.sums = (data && sums(data, page)) ?? totals.sums ?? {}
      options.accepted?.(data, page)
    },
  })
  return { list, columns: useColumns(columns, shownAtFirst, { needsConfirm }), totals }
}

function totalOf(data: { total?: Sums }, page: number): Sums | undefined {
  return besideRows(data, 'total', page)
}
