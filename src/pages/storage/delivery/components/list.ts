/*
 * Describes the two tabs of the delivery list as plain data for a shared movement list: the
 * deliveries as documents, and the log of their goods. Both tabs come from the same two builders
 * and differ in the goods property to search and in the function that completes the card. Nothing
 * is fetched here, since the API functions are handed over uncalled.
 */
import { delivery } from '@/api/storage/delivery'
import type { MovementRow } from '@/api/storage/movement'
import { choiceFilter, textFilter } from '@/components/list/filters'
import {
  days,
  type MovementListDefinition,
  movedBy,
  voidedBy,
  voidingFilter,
  withGoods,
  withSums,
} from '@/features/movements/list/definition'
import { deliveryTarget } from '@/features/relevancy/projectLinks'
import { EnumValues, getEnumById } from '@/utils/enums/EnumMaker'
import { StorageDeliveryIsFreeTypes, StorageDeliveryTypes } from '@/utils/enums/storage/delivery'
import { nameOf } from '@/utils/formats'

/**
 * The goods are searched under `goodsList` for the documents and under `goodsCode` for the log, so
 * each tab passes its own property name.
 */
const filterBy = (goods: 'goodsList' | 'goodsCode') => [
  textFilter('流转来源', 'from'),
  choiceFilter('是否有偿', 'isFree', StorageDeliveryIsFreeTypes[EnumValues]),
  textFilter('客户', 'customer'),
  textFilter('项目', 'project'),
  textFilter('出库物料', goods),
  textFilter('流转人', 'staff'),
  days('流转日期', 'date'),
  ...voidingFilter,
]

/**
 * Called once per tab with the function that completes the rows, and returns the card function for
 * a single row. The last entry is falsy when `row.cancel` is not set, so `complete` has to accept
 * such gaps.
 */
const cardWith = (complete: typeof withSums) => (row: MovementRow) => ({
  places: [nameOf(row.store), deliveryTarget(row)],
  tag: getEnumById(StorageDeliveryTypes, row.type?.id),
  rows: complete(row, [movedBy('流转', row), row.cancel && voidedBy(row)]),
})

export const deliveryList: MovementListDefinition = {
  kind: 'delivery',
  action: '进行流转',
  tabs: [
    {
      tab: 'delivery',
      name: '流转单',
      api: delivery.getDeliveryList,
      filter: filterBy('goodsList'),
      card: cardWith(withSums),
      page: 'pages/storage/delivery/infoDelivery',
    },
    {
      tab: 'deliveryLog',
      name: '流转记录',
      api: delivery.getDeliveryLogList,
      filter: filterBy('goodsCode'),
      card: cardWith(withGoods),
      page: 'pages/storage/delivery/infoDeliveryLog',
    },
  ],
}
