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
  return { rows: list ?? [], total: count ?? undefined, isLast: noPaging || undefined }
}

/**
 * A record that comes beside the rows: their sums, or the columns of a chart. Undefined when the answer says nothing of
 * it, so that the last one stays. With the first page it may be sent empty, which says that there is nothing to sum up.
 */
export function besideRows<Answer extends object, Name extends keyof Answer>(
  answer: Answer | undefined,
  name: Name,
  page: number,
): NonNullable<Answer[Name]> | undefined {
  const isSentEmpty = page === 1 && answer !== undefined && name in answer
  return answer?.[name] ?? (isSentEmpty ? ({} as NonNullable<Answer[Name]>) : undefined)
}
