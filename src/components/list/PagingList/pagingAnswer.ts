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

/** The records that come beside the rows, such as their sums */
export type BesideRows<Answer, Fields = NonNullable<Answer>> = {
  readonly [Name in keyof Fields as NonNullable<Fields[Name]> extends object ? Name : never]?: NonNullable<Fields[Name]>
}

/**
 * Those that an answer tells of. With the first page a record may be sent empty, which says that there is nothing to sum
 * up. What is left out is as it was.
 */
export function besideRows<Answer>(answer: Answer, page: number): BesideRows<Answer> {
  if (!answer || Array.isArray(answer)) return {} as BesideRows<Answer>
  const told = Object.entries(answer).filter(([, record]) => record !== undefined || page === 1)
  return Object.fromEntries(told.map(([name, record]) => [name, record ?? {}])) as BesideRows<Answer>
}
