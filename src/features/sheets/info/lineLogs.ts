// The stock-outs, stock-ins and deliveries that have served a line of a sheet.
import type { Goods } from '@/api/storage/common'
import type { GoodsCodeLine } from '@/api/storage/sheet'
import { withUnit } from '@/features/goods/goodsRows'
import { parseStorageNumber } from '@/utils/amounts'
import { nameOf } from '@/utils/formats'

const pages = {
  出库: 'pages/storage/outstore/infoOutstoreLog',
  入库: 'pages/storage/instore/infoInstoreLog',
  流转: 'pages/storage/delivery/infoDeliveryLog',
} as const

/** `when` is the format of their dates. */
export function logsOf({ relevancy }: GoodsCodeLine, when: (time?: number) => string) {
  const row = (
    word: keyof typeof pages,
    { id, goodsCode, date }: { id?: string; goodsCode?: Goods; date?: number },
    party: string,
    tenths?: number,
  ) => ({
    id,
    goodsCode,
    page: pages[word],
    title: `[${word}]${party} (${when(date)})`,
    quantity: `${word}数量：${withUnit(parseStorageNumber(tenths), goodsCode?.unit)}`,
  })

  const { outstore, instore, delivery } = relevancy ?? {}
  return [
    ...(outstore?.log ?? []).map((entry) =>
      row(
        '出库',
        entry,
        `${nameOf(entry.from)} > ${nameOf(entry.to)}`,
        entry.applysheetOutstoreNumber ?? entry.offersheetOutstoreNumber,
      ),
    ),
    ...(instore?.log ?? []).map((entry) =>
      row('入库', entry, nameOf(entry.buyStaff), entry.procurementsheetInstoreNumber),
    ),
    ...(delivery?.log ?? []).map((entry) => row('流转', entry, nameOf(entry.staff), entry.offersheetDeliveryNumber)),
  ]
}
