/*
 * Describes the three tabs of the instore list as data: the instore documents, the log of their
 * goods, and the outstores that wait to be taken in. The first two share their filter and card
 * builders. The third lists outstores, so it has filters for both stores, a card of its own kind,
 * and opens the outstore page.
 */
import { instore } from '@/api/storage/instore'
import type { MovementRow } from '@/api/storage/movement'
import { choiceFilter, textFilter } from '@/components/list/filters'
import {
  days,
  type MovementListDefinition,
  movedBy,
  voidedBy,
  voidingFilter,
  waitingCard,
  withGoods,
  withSums,
} from '@/features/movements/list/definition'
import { EnumValues } from '@/utils/enums/EnumMaker'
import { StorageInstoreGoodsCodePaymentType, StorageInstoreTypes } from '@/utils/enums/storage/instore'
import { nameOf } from '@/utils/formats'

/**
 * Holds what the first two tabs have in common. The voiding filters are left to the tabs, because
 * the log puts the payment filter in before them.
 */
const filterBy = (goods: 'goodsCodeList' | 'goodsCode') => [
  textFilter('入库库房', 'store'),
  textFilter('入库物料', goods),
  textFilter('入库人', 'staff'),
  days('入库日期', 'date'),
  choiceFilter('入库类型', 'type', StorageInstoreTypes[EnumValues]),
]
/**
 * Used by the log alone.
 */
const paymentFilter = choiceFilter('付款类别', 'paymentType', StorageInstoreGoodsCodePaymentType[EnumValues])

/**
 * Takes the completing function first, so one builder serves both tabs. `Boolean` makes the last
 * entry a plain false when the row is not voided, in place of whatever empty value `isCancel`
 * holds.
 */
const cardWith = (complete: typeof withSums) => (row: MovementRow) => ({
  places: [nameOf(row.store)],
  note: nameOf(row.type),
  rows: complete(row, [movedBy('入库', row), Boolean(row.isCancel) && voidedBy(row)]),
})

export const instoreList: MovementListDefinition = {
  kind: 'instore',
  action: '进行入库',
  tabs: [
    {
      tab: 'instore',
      name: '入库单',
      api: instore.getInstoreList,
      filter: [...filterBy('goodsCodeList'), ...voidingFilter],
      card: cardWith(withSums),
      page: 'pages/storage/instore/infoInstore',
    },
    {
      tab: 'instoreLog',
      name: '入库记录',
      api: instore.getInstoreLogList,
      filter: [...filterBy('goodsCode'), paymentFilter, ...voidingFilter],
      card: cardWith(withGoods),
      page: 'pages/storage/instore/infoInstoreLog',
    },
    {
      tab: 'pendingOutstore',
      name: '待处理入库',
      api: instore.getPendingOutstoreList,
      filter: [
        textFilter('入库库房', 'to'),
        textFilter('出库库房', 'from'),
        textFilter('出库物料', 'goodsList'),
        textFilter('出库人', 'staff'),
        days('出库日期', 'date'),
      ],
      card: waitingCard,
      page: 'pages/storage/outstore/infoOutstore',
    },
  ],
}
