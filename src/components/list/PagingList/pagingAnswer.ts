import type { APIResult, PagingReply } from '@/api/createAPI'
import type { PagingAnswer } from './usePaging'

/** What list calls answer: a page, the whole list at once, or the bare rows. */
export type ListReply<Row> = (Partial<PagingReply<Row>> & { noPaging?: boolean }) | Row[] | null

/** Reads the result of a list call for `usePaging`. */
export function pagingAnswer<Row>({ status, response }: APIResult<ListReply<Row>>): PagingAnswer<Row> | null {
  if (!status.success) return null
  const { data } = response
  if (Array.isArray(data)) return { rows: data }
  return { rows: data?.list ?? [], total: data?.count ?? undefined, isWhole: Boolean(data?.noPaging) }
}
