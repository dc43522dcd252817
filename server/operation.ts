import type { Staff } from './people'
import type { Fields } from './request'

export interface Call {
  data: Fields
  files: File[]
  token: string
  /** Whoever is signed in. */
  staff: Staff
}

/** Answers the `data` of a successful call, or a Reply where more than the data matters. */
export type Operation = (call: Call) => unknown

/** The operations of a business area by their server paths. */
export type Operations = Record<string, Operation>

/**
 * The operations of one path, told apart by a field of the request. Other areas may answer other values of it; an
 * operation of the plain path takes the calls that are left.
 */
export function variants(path: string, operations: Operations, field = '__type'): Operations {
  return Object.fromEntries(
    Object.entries(operations).map(([value, operate]) => [`${path}?${field}=${value}`, operate]),
  )
}

/** Adds fields to the answers of another area, or replaces some: `addTo({ [path]: () => ({ locationProof }) })`. */
export function addTo(operations: Operations): Operations {
  return Object.fromEntries(Object.entries(operations).map(([key, operate]) => [`+${key}`, operate]))
}

interface ReplyFields {
  code?: number
  msg?: string
  data?: unknown
  [further: string]: unknown
}

export class Reply {
  constructor(
    readonly fields: ReplyFields,
    readonly status = 200,
  ) {}
}

/** Ends the running operation: the app is told why in these words. */
export function refuse(msg: string, status = 200): never {
  throw new Reply({ code: 0, msg }, status)
}
