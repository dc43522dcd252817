/*
 * Puts together the filter of an application list: the items that all lists share, then those of
 * the given kind. The type and the detailed type work as a pair. A watcher on the type notes its
 * id in a variable of the call, and the list of detailed types reads that variable when it asks
 * for its data.
 */
import type { Reference } from '@/api/createAPI'
import type { ApplicationFilterName } from '@/api/office/application'
import type { ListModalSettings } from '@/components/dialog/ListModal/settings'
import { withButtons } from '@/components/dialog/pickLists'
import type { FilterPopupItem } from '@/components/list/FilterPopup/filterItems'
import { choiceFilter, flat, monthsFilter, textFilter } from '@/components/list/filters'
import { EnumValues } from '@/utils/enums/EnumMaker'
import { OfficeApplicationStatus } from '@/utils/enums/office/application'
import { detailedTypeList, typeList } from '../components/typeTrees'

export type ListKind = 'mine' | 'apply' | 'send'

const status = choiceFilter('审批进度', 'status.id', OfficeApplicationStatus[EnumValues])
const applicant: FilterPopupItem<ApplicationFilterName> = textFilter('申请人', 'staff')
const applied = monthsFilter('申请日期', 'inTime')

/**
 * These items are made once and shared by all filters, so nothing that belongs to a single open
 * list may be kept in them.
 */
const ownItems: Record<ListKind, FilterPopupItem<ApplicationFilterName>[]> = {
  mine: [flat(applied), status],
  apply: [status, applicant, flat(applied)],
  send: [applicant, applied, monthsFilter('抄送日期', 'sendTime')],
}

/** Each list needs rows of its own: the detailed type follows the type that is chosen in its open filter. */
export function filterOf(
  kind: ListKind,
  types: ListModalSettings['dataSource'],
): FilterPopupItem<ApplicationFilterName>[] {
  // It is handed on as a function, since its value at build time is still undefined.
  let typeId: string | undefined
  return [
    { type: 'select', label: '类型', prop: 'type', options: withButtons(typeList('请选择类型', types)) },
    {
      type: 'select',
      label: '详细类别',
      prop: 'nextLevel',
      hide: true,
      options: withButtons(detailedTypeList('请选择类型', () => typeId)),
      watchers: {
        // A detailed type belongs to the type it was picked under, so any change of type empties
        // it. Without a type there is nothing to pick from, and the item hides.
        type(type: Reference | null, _before: unknown, values, item) {
          typeId = type?.id
          values.nextLevel = null
          item.hide = !type
        },
      },
    },
    textFilter('申请事由', 'explain'),
    textFilter('补充说明', 'remark'),
    ...ownItems[kind],
  ]
}
