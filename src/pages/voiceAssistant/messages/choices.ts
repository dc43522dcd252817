import type { ListSearch } from '@/api/common'
import { createAPI, type PagingReply } from '@/api/createAPI'
import { asItCame } from '@/utils/helpers/holes'
import { getValue } from '@/utils/helpers/value'

/** An answer that asks back, for one record to be chosen */
export interface AskData {
  title?: string
  source?: {
    list?: object[]
    /** Where the records are asked for, in the place of `list` */
    url?: string
    params?: object
    /** The field of the request that takes the search words */
    keywords?: string
    /** A path into the record, or pieces: texts and paths */
    valueRender?: string | (string | { prop?: string })[]
  }
  /** The fields to send, each with its path into the record or else read by its own name */
  submit?: { props?: Record<string, string | null> }
}

export function choiceText(record: object, { source }: AskData): string {
  const render = source?.valueRender ?? 'str'
  const pieces = Array.isArray(render) ? render : [{ prop: render }]
  return pieces.map((piece) => (typeof piece === 'string' ? piece : getValue(record, piece?.prop))).join('')
}

export function choiceData(record: object, ask: AskData): object {
  // Here null means something: `{ id: null }` is no hole, but asks for the id alone.
  const props = Object.entries(asItCame(ask).submit?.props ?? {})
  if (props.length === 0) return record
  return Object.fromEntries(props.map(([name, path]) => [name, getValue(record, path ?? name)]))
}

/** A path of our server, which gets the token, or a full address, which doesn't. "//host/…" is neither. */
const usableAddress = /^(\/(?![/\\])|https?:\/\/)/i

/** The records themselves, or the call that pages through them. */
export function choicesOf({ source = {} }: AskData) {
  const { url, list = [], params, keywords: searchField } = source
  if (!url) return list.filter(Boolean)
  if (!usableAddress.test(url)) return []
  const getChoices = createAPI<object, PagingReply<object>>(url, createAPI.autoConfig.silentSuccess)
  return ({ keywords, _page, _limit }: Required<ListSearch>) =>
    getChoices({ ...params, [searchField || 'keywords']: keywords, _page, _limit, __listType: 'staff_job' })
}
