/*
 * Sums up a stock-out for a push message, either picked by its place or handed over as a document.
 */
import type { Company } from '../company'
import { documentsOf, showDocument } from '.'
import type { Document } from './records'

/** What a push message tells of the first, second … stock-out. */
export const pushedOutstore = (place: number) => (company: Company) =>
  aboutOutstore(documentsOf(company).outstore.rows[place - 1]!)

export function aboutOutstore(document: Document) {
  const { id, totalNumber } = showDocument(document)
  const { from, to, staff, confirm } = document.head
  // Once the goods have arrived, the receiver stands here in place of the sender.
  return {
    id,
    from,
    to,
    staff: confirm?.staff ?? staff,
    goodsCount: document.lines.length,
    totalNumber,
    status: '接收',
  }
}
