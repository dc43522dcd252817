/*
 * Describes the tabs of unfinished orders as data: what each one loads, which filter row it adds,
 * which lines an order shows and which tags it gets. Repair and maintenance share one builder,
 * while inspection and the orders waiting for change are written out because their lines and marks
 * differ. The last two have the same order type, so `tab` and not `type` tells them apart.
 */
import type { Reference } from '@/api/createAPI'
import type { OrderRecord } from '@/api/order/records'
import { getNotFinishList, getWaitChangeList } from '@/api/user/msg'
import type { FilterPopupItem } from '@/components/list/FilterPopup/filterItems'
import { buttonsFilter, flat, idOf, numberRangeFilter, sentAs } from '@/components/list/filters'
import {
  dayLines,
  durationLine,
  marksOf,
  type OrderLine,
  positionLine,
  usualLines,
} from '@/features/orders/orderSummary'
import type { Tag } from '@/utils/enums/colors'
import { OrderTypes } from '@/utils/enums/order/order'

interface UnfinishedTab {
  tab: string
  name: string
  type: Reference
  /**
   * Typed after one request, so every other list function used here must accept the same arguments
   * and give the same result.
   */
  api: typeof getNotFinishList
  /** The last row of its filter */
  ownFilter: FilterPopupItem<'status' | 'score'>
  lines: OrderLine[]
  marks(order: OrderRecord): Tag[]
}

const noPhoto: Tag = { str: '无单', class: 'red' }

function lacksFilter(type: Reference, ...lacks: Reference[]) {
  // The choice for work in progress comes first, then what an order may lack. The chosen
  // references are reduced to their ids, and no choice gives an empty array.
  const choices = [{ id: 'progress', str: `正在${type.str}` }, ...lacks]
  return sentAs(buttonsFilter('工单状态', 'status', choices), (chosen?: Reference[] | null) => chosen?.map(idOf) ?? [])
}

function serviceTab(type: Reference): UnfinishedTab {
  return {
    tab: type.id,
    name: type.str,
    type,
    api: getNotFinishList,
    ownFilter: lacksFilter(type, { id: 'wysign', str: '未签字' }, { id: 'image', str: '未上传工单' }),
    lines: usualLines(type),
    marks(order) {
      // A count of 0 is treated like a missing one. The tag for the photo is added whatever the
      // signature, after the marks that marksOf yields.
      if (!order.image?.gdCount) return [...marksOf(order, 'unsigned'), noPhoto]
      return order.wysign ? [] : marksOf(order, 'unsigned')
    },
  }
}

const { inspect } = OrderTypes
/**
 * Compared with undefined, so that a score of 0 still shows as "0分".
 */
const scoreLine: OrderLine = { name: '分数:', source: ({ score }) => (score === undefined ? '' : `${score}分`) }

export const unfinishedTabs: UnfinishedTab[] = [
  serviceTab(OrderTypes.repair),
  serviceTab(OrderTypes.maintain),
  {
    tab: 'inspect',
    name: '巡查',
    type: inspect,
    api: getNotFinishList,
    ownFilter: lacksFilter(inspect, { id: 'image', str: '未上传照片' }),
    lines: [positionLine, ...dayLines, durationLine(inspect)],
    marks: ({ image }) => (image?.xcCount ? [] : [noPhoto]),
  },
  {
    tab: 'waitChange',
    name: '待整改',
    type: inspect,
    api: getWaitChangeList,
    ownFilter: flat(numberRangeFilter('分数', 'score', '分数')),
    lines: [positionLine, ...dayLines, scoreLine, durationLine(inspect)],
    marks: () => [],
  },
]
