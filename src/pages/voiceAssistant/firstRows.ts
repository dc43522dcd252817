/** A bubble has room for five lines: five rows, or four and the way to all of them. */
export function firstRows<Row>(rows: readonly Row[]): { shown: readonly Row[]; hasMore: boolean } {
  const hasMore = rows.length > 5
  return { shown: hasMore ? rows.slice(0, 4) : rows, hasMore }
}
