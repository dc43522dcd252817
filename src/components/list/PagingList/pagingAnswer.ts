import { type APIResult, type PagingReply, succeeded } from '@/api/createAPI'
import type { PagingAnswer } from './usePaging'

/** What list calls answer: a page, the whole list at once, or the bare rows. */
export type ListReply<Row> = (Partial<PagingReply<Row>> & { noPaging?: boolean }) | Row[] | null

/** Reads the result of a list call for `usePaging`. */
export function pagingAnswer<Row>(result: APIResult<ListReply<Row>>): PagingAnswer<Row> | null {
  if (!succeeded(result)) return null
  const { data } = result.response
  if (Array.isArray(data)) return { rows: data }
  return { rows: data?.list ?? [], total: data?.count ?? undefined, isWhole: Boolean(data?.noPaging) }
}
