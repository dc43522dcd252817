/*
 * Describes the list of stock-outs as three tabs: the documents, the log of their goods and those
 * that wait for confirmation. Documents and log share their filters and the outcome on their
 * cards, and differ in the goods field and in how a card is completed. The waiting tab takes just
 * the text filters and a card of its own.
 */
import type { MovementRow } from '@/api/storage/movement'
import { outstore } from '@/api/storage/outstore'
import { choiceFilter, textFilter, yesOrNo } from '@/components/list/filters'
import { type FactRow, fact } from '@/features/movements/facts'
import {
  days,
  type MovementListDefinition,
  movedBy,
  storesOf,
  voidedBy,
  voidingFilter,
  waitingCard,
  withGoods,
  withSums,
} from '@/features/movements/list/definition'
import type { Tag } from '@/utils/enums/colors'
import { day, nameOf } from '@/utils/formats'

/**
 * The field that the goods filter searches depends on the list: `goodsList` for documents,
 * `goodsCode` for the log.
 */
const textsBy = (goods: 'goodsList' | 'goodsCode') => [
  textFilter('出库库房', 'from'),
  textFilter('入库库房', 'to'),
  textFilter('出库物料', goods),
  textFilter('出库人', 'staff'),
]

const filterBy = (goods: 'goodsList' | 'goodsCode') => [
  ...textsBy(goods),
  days('出库日期', 'date'),
  choiceFilter('是否确认', 'isConfirm', yesOrNo),
  textFilter('入库人', 'confirm.staff'),
  days('确认日期', 'confirm.time'),
  ...voidingFilter,
]

/**
 * The order of the checks matters: a voided row is gray even if it was confirmed before. A
 * `confirm` without `staff` still counts as waiting, and then there is no `by`.
 */
function outcomeOf(row: MovementRow): { tag: Tag; by?: FactRow } {
  const { isCancel, confirm } = row
  if (isCancel) return { tag: { str: '已作废', class: 'gray' }, by: voidedBy(row) }
  if (!confirm?.staff) return { tag: { str: '待确认', class: 'yellow' } }
  const by = [fact('入库人：', nameOf(confirm.staff)), fact('确认日期：', day(confirm.time))]
  return { tag: { str: '已确认', class: 'green' }, by }
}

/**
 * Called once per tab with the way to complete the rows, it returns the function that draws each
 * card. For a waiting row `by` is undefined and is handed on like that.
 */
const cardWith = (complete: typeof withSums) => (row: MovementRow) => {
  const { tag, by } = outcomeOf(row)
  return { places: storesOf(row), tag, rows: complete(row, [movedBy('出库', row), by]) }
}

export const outstoreList: MovementListDefinition = {
  kind: 'outstore',
  action: '进行出库',
  tabs: [
    {
      tab: 'outstore',
      name: '出库单',
      api: outstore.getOutstoreList,
      filter: filterBy('goodsList'),
      card: cardWith(withSums),
      page: 'pages/storage/outstore/infoOutstore',
    },
    {
      tab: 'outstoreLog',
      name: '出库记录',
      api: outstore.getOutstoreLogList,
      filter: filterBy('goodsCode'),
      card: cardWith(withGoods),
      page: 'pages/storage/outstore/infoOutstoreLog',
    },
    {
      tab: 'pendingOutstore',
      name: '待确认出库',
      api: outstore.getPendingOutstoreList,
      filter: textsBy('goodsList'),
      card: waitingCard,
      page: 'pages/storage/outstore/infoOutstore',
    },
  ],
}
