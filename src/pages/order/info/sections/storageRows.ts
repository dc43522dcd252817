/*
 * Turns an order's linked documents into uniform rows, with the wording and status of each kind
 * taken from `documentKinds`.
 */
import type { LinkedDocuments } from '@/api/order/records'
import { documentKinds } from '@/features/orders/documentKinds'

/** The documents of all kinds, newest first. */
export function storageRows(documents: LinkedDocuments = {}) {
  const rows = documentKinds.flatMap(({ list, page, action, describe, tag }) =>
    (documents[list] ?? []).map((document) => ({
      id: document.id,
      page,
      staff: document.staff?.str ?? '',
      action,
      actionDescription: describe?.(document) ?? '',
      status: tag?.(document),
      inTime: document.inTime ?? 0,
    })),
  )
  // The sort is stable, so equal times keep the order of the kinds; a missing time counts as 0.
  return rows.sort((a, b) => b.inTime - a.inTime)
}
