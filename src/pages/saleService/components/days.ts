/** The days that have begun since a time in unix seconds: a moment ago is one. */
export function daysSince(time: number, now = Date.now()): number {
  return Math.ceil((now / 1000 - time) / 86400)
}

/** How long some work took, as the server has counted it, or has taken so far. 0 before it has begun. */
export function daysOfWork({ isOver, diffDay }: { isOver?: boolean; diffDay?: number }, start?: number): number {
  if (isOver) return diffDay ?? 0
  return start ? daysSince(start) : 0
}
