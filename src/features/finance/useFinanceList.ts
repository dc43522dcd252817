import { type Column, type Columns, useColumns } from '@/components/list/ColumnList/useColumns'
import { type List, type ListOptions, useList } from '@/components/list/ListView/useList'
import type { ListReply, RowOf } from '@/components/list/PagingList/pagingAnswer'
import type { Path } from '@/utils/helpers/value'

export interface TotalLine {
  name: string
  /** Which of the sums */
  prop: string
}

interface TableOptions<Row> {
  columns: readonly Column<Row>[]
  /** The `prop` of the columns shown at first. By default the first three. */
  shownAtFirst?: readonly Path<Row>[]
  /** Ticked columns show only after "确认", or after `columns.apply()`. */
  needsConfirm?: boolean
  /** The lines of the dialog "所查结果统计". Without them there is no such button. */
  totals?: readonly TotalLine[]
}

/** `total` holds the server's sums over all pages, in fen. */
type Summed = { list?: readonly object[]; total?: Partial<Record<string, number>> }

export interface FinanceTable<Row, Answer = Summed> {
  readonly list: List<Row, Answer>
  readonly columns: Columns<Row>
  readonly totals: readonly TotalLine[]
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
>(options: ListOptions<Request, Answer, Fields, Row> & TableOptions<NoInfer<Row>>): FinanceTable<Row, Answer> {
  const { columns, shownAtFirst, needsConfirm, totals = [] } = options
  const list = useList<Request, Answer, Fields, Row>({ size: 30, ...options })
  return { list, columns: useColumns(columns, shownAtFirst, { needsConfirm }), totals }
}
