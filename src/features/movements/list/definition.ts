// A list of movements is told by a definition. Here are its shape, and the parts that several definitions have.

import type { APICall, PagingReply, Reference } from '@/api/createAPI'
import type { MovementFilterName, MovementKind, MovementListRequest, MovementRow } from '@/api/storage/movement'
import type { FilterPopupItem } from '@/components/list/FilterPopup/filterItems'
import { choiceFilter, dateRangeFilter, textFilter, yesOrNo } from '@/components/list/filters'
import { inUnits } from '@/features/goods/goodsRows'
import { parseStorageNumber } from '@/utils/amounts'
import type { Tag } from '@/utils/enums/colors'
import { day, minute, nameOf } from '@/utils/formats'
import { type FactRow, fact } from '../facts'
import type { InfoPage } from '../info/pages'

export interface Card {
  places: string[]
  tag?: Tag
  /** Small words in the place of the tag */
  note?: string
  rows: FactRow[]
}

interface MovementTab {
  tab: string
  name: string
  api: APICall<MovementListRequest, PagingReply<MovementRow>>
  filter: FilterPopupItem<MovementFilterName>[]
  card(row: MovementRow): Card
  /** What a tap on a row opens */
  page: InfoPage
}

export interface MovementListDefinition {
  kind: MovementKind
  /** The button that opens the form */
  action: string
  tabs: MovementTab[]
}

export const days = (label: string, prop: MovementFilterName) =>
  dateRangeFilter(label, prop, { placeholders: ['开始日期...', '结束日期...'] })

export const voidingFilter = [
  choiceFilter('是否作废', 'isCancel', yesOrNo),
  textFilter('作废人', 'cancel.staff'),
  days('作废日期', 'cancel.time'),
]

/** `verb` is "入库", "出库" or "流转". */
export const movedBy = (verb: string, { staff, date }: MovementRow): FactRow => [
  fact(`${verb}人：`, nameOf(staff)),
  fact(`${verb}日期：`, minute(date)),
]

export const voidedBy = ({ cancel }: MovementRow): FactRow => [
  fact('作废人：', nameOf(cancel?.staff)),
  fact('作废日期：', day(cancel?.time)),
]

/** The rows of a document's card end with its sums. */
export const withSums = (row: MovementRow, rows: FactRow[]): FactRow[] => [
  ...rows,
  [
    fact('物料种类：', `${row.goodsCodeCount ?? row.goodsCount ?? 0} 种`),
    fact('物料数量：', parseStorageNumber(row.totalNumber)),
  ],
]

/** Those of a log entry begin with its goods. */
export const withGoods = ({ goodsCode, number }: MovementRow, rows: FactRow[]): FactRow[] => [
  [fact('物料名称：', goodsCode?.name), fact('物料数量：', inUnits(number, goodsCode))],
  ...rows,
]

export const storesOf = ({ from, to }: { from?: Reference; to?: Reference }) => [from, to].map(nameOf)

/** Of a stock-out that waits to be received */
export const waitingCard = (row: MovementRow): Card => ({
  places: storesOf(row),
  rows: withSums(row, [movedBy('出库', row)]),
})
