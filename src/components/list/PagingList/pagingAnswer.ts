import { type APIResult, type PagingReply, succeeded } from '@/api/createAPI'
import type { PagingAnswer } from './usePaging'

/** What list calls answer: a page, the whole list at once, or the bare rows. */
export type ListReply<Row> = (Partial<PagingReply<Row>> & { noPaging?: boolean }) | Row[] | null

export type RowOf<Answer> = Answer extends readonly (infer Row extends object)[]
  ? Row
  : Answer extends { list?: readonly (infer Row extends object)[] | null }
    ? Row
    : never

/** Reads the result of a list call for `usePaging`. */
export function pagingAnswer<Row>(result: APIResult<ListReply<Row> | undefined>): PagingAnswer<Row> | null {
  if (!succeeded(result)) return null
  const { data } = result.response
  if (Array.isArray(data)) return { rows: data }
  const { list, count, noPaging } = data ?? {}
  return { rows: list ?? [], total: count ?? undefined, isWhole: Boolean(noPaging) }
}
