/*
 * Lists what quotations can be filtered by: people, project, three kinds of status, goods, date
 * and amount. The two ranges form a list of their own, which is exported as well and can be used
 * without the rest. The dotted names point to the status inside `outstore` and `delivery`.
 */
import type { SheetFilterName } from '@/api/storage/sheet'
import type { FilterPopupItem } from '@/components/list/FilterPopup/filterItems'
import { choiceFilter, dateRangeFilter, moneyRangeFilter, textFilter } from '@/components/list/filters'
import { EnumValues } from '@/utils/enums/EnumMaker'
import {
  StorageOffersheetDeliveryStatus,
  StorageOffersheetOutstoreStatus,
  StorageOffersheetStatus,
} from '@/utils/enums/storage/offersheet'

export const rangeFilters = [dateRangeFilter('报价日期', 'date'), moneyRangeFilter('报价金额', 'totalPrice')]

export const quotationFilters: FilterPopupItem<SheetFilterName>[] = [
  textFilter('报价人', 'staff'),
  textFilter('项目', 'project'),
  choiceFilter('报价状态', 'status', StorageOffersheetStatus[EnumValues]),
  choiceFilter('出库状态', 'outstore.status', StorageOffersheetOutstoreStatus[EnumValues]),
  choiceFilter('流转状态', 'delivery.status', StorageOffersheetDeliveryStatus[EnumValues]),
  textFilter('报价物料', 'goodsCodeList'),
  ...rangeFilters,
]
