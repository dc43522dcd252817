import type { Staff } from './company'
import type { Fields } from './request'

export interface Call {
  data: Fields
  files: File[]
  token: string
  /** Whoever is signed in. */
  staff: Staff
}

/** Answers the `data` of a successful call, or a Reply where more than the data matters. */
type Operation = (call: Call) => unknown

/** The operations of a business area by their server paths. */
export type Operations = Record<string, Operation>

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
