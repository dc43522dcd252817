import { createHash } from 'node:crypto'

/** The ids of these are written out in tests and demos. */
const shortPrefixes: Record<string, string> = {
  staff: 'a3',
  wygroups: 'a5',
  plots: 'a6',
  elevators: 'a7',
  shelves: 'd2',
}

/**
 * The id of the first, second … record of a kind. Its prefix follows from the kind's name alone: no two kinds share
 * one, and a record can point to another that isn't made yet.
 */
export function idOf(kind: string, place: number): string {
  const prefix = shortPrefixes[kind] ?? createHash('sha256').update(kind).digest('hex').slice(0, 10)
  return prefix + place.toString(16).padStart(24 - prefix.length, '0')
}

export const isId = (value: unknown) => /^[\da-f]{24}$/.test(String(value))
