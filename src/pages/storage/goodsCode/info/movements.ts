// The three histories of a goods code: what their rows say, and the way to their full lists.

import type { GoodsMovement } from '@/api/storage/goodsCode'
import type { MovementKind } from '@/api/storage/movement'
import type { TabbedListPage } from '@/components/list/ListTabs/useListTabs'
import { deliveryTarget } from '@/features/relevancy/projectLinks'
import { guardedPrice } from '@/utils/amounts'
import type { ColorName } from '@/utils/enums/colors'
import { getEnumById } from '@/utils/enums/EnumMaker'
import { StorageDeliveryTypes } from '@/utils/enums/storage/delivery'
import { StorageInstoreTypes } from '@/utils/enums/storage/instore'
import { nameOf } from '@/utils/formats'

export interface ShownMovement {
  /** Of the mark before the stores */
  mark?: ColorName
  /** One store, or where the goods came from and where they went */
  stores: string[]
  staff: string
  quantityLabel: string
  quantityColor: ColorName
  prices?: [unit: string, total: string]
  use?: { label: string; target: string }
}

const labelOf = (type?: { str: string }) => (type ? `${type.str}：` : '')

export const movementKinds = {
  instore: {
    more: '去入库记录列表中查看',
    goodsProps: ['goodsCodeList', 'goodsCode'],
    tab: 'instoreLog',
    show(row: GoodsMovement, maySeeCost?: boolean): ShownMovement {
      const type = getEnumById(StorageInstoreTypes, row.type?.id)
      const isTransfer = type === StorageInstoreTypes.outstore
      return {
        mark: isTransfer ? 'blue' : 'cyan',
        stores: (isTransfer ? [row.outstore?.from, row.store] : [row.store]).map(nameOf),
        staff: `入库人员：${nameOf(row.staff)}`,
        quantityLabel: labelOf(type),
        quantityColor: type?.class ?? 'black',
        prices: [
          `入库单价：${guardedPrice(row.price, maySeeCost, '￥')}`,
          `入库总价：${guardedPrice(row.totalPrice, maySeeCost, '￥')}`,
        ],
      }
    },
  },
  outstore: {
    more: '去出库记录列表中查看',
    goodsProps: ['goodsList', 'goodsCode'],
    tab: 'outstoreLog',
    show: (row: GoodsMovement): ShownMovement => ({
      mark: 'blue',
      stores: [row.from, row.to].map(nameOf),
      staff: `出库人员：${nameOf(row.staff)}`,
      quantityLabel: '出库数量：',
      quantityColor: 'blue',
    }),
  },
  delivery: {
    more: '去流转列表中查看',
    goodsProps: ['goodsList', 'goodsCode'],
    tab: 'delivery',
    show: (row: GoodsMovement): ShownMovement => ({
      stores: [nameOf(row.store)],
      staff: `操作人员：${nameOf(row.staff)}`,
      quantityLabel: '流转数量：',
      quantityColor: 'blue',
      use: { label: labelOf(getEnumById(StorageDeliveryTypes, row.type?.id)), target: deliveryTarget(row) },
    }),
  },
} as const

/** The `configFunction` that narrows every tab of the full list to one goods code. */
export function narrowedTo(kind: MovementKind, { id, name = '' }: { id: string; name?: string }) {
  const { goodsProps, tab } = movementKinds[kind]
  return (list: TabbedListPage): void => {
    list.titlePrefix = `${name}的`
    for (const { filter } of Object.values(list.tabContent)) {
      // A new list, for the old one may be a table that other pages share.
      filter.options.items = filter.options.items.filter((item) => !goodsProps.some((prop) => prop === item?.prop))
      filter.context = { goodsCodeId: id }
    }
    list.onTabsChangeEventHandler({ tab })
  }
}
