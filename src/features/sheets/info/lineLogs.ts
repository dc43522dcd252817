// The stock-outs, stock-ins and deliveries that have served a line of a sheet.

import type { MovementKind } from '@/api/storage/movement'
import type { GoodsCodeLine, LineLogEntry } from '@/api/storage/sheet'
import { inUnits } from '@/features/goods/goodsRows'
import { nameOf } from '@/utils/formats'

const words: Record<MovementKind, string> = { outstore: '出库', instore: '入库', delivery: '流转' }

/** `when` is the format of their dates. */
export function logsOf({ relevancy }: GoodsCodeLine, when: (time?: number) => string) {
  const row = (kind: MovementKind, { id, goodsCode, date }: LineLogEntry, party: string, tenths?: number) => ({
    id,
    goodsCode,
    kind,
    title: `[${words[kind]}]${party} (${when(date)})`,
    quantity: `${words[kind]}数量：${inUnits(tenths, goodsCode)}`,
  })

  const { outstore, instore, delivery } = relevancy ?? {}
  return [
    ...(outstore?.log ?? []).map((entry) =>
      row(
        'outstore',
        entry,
        `${nameOf(entry.from)} > ${nameOf(entry.to)}`,
        entry.applysheetOutstoreNumber ?? entry.offersheetOutstoreNumber,
      ),
    ),
    ...(instore?.log ?? []).map((entry) =>
      row('instore', entry, nameOf(entry.buyStaff), entry.procurementsheetInstoreNumber),
    ),
    ...(delivery?.log ?? []).map((entry) =>
      row('delivery', entry, nameOf(entry.staff), entry.offersheetDeliveryNumber),
    ),
  ]
}
