/*
 * Builds the filter popup of the map, whose rows depend on the range chosen in the first one.
 * Choosing a range swaps the visible rows at once through a watcher, while `question` works from
 * the values confirmed last and turns them into a range and a request. Both get their rows from
 * the same function, so a range means the same rows on screen and in the request.
 */
import { shallowReactive } from 'vue'
import type { Reference } from '@/api/createAPI'
import type { FilterPopupItem, FilterValues } from '@/components/list/FilterPopup/filterItems'
import { optionalChoiceFilter, sentAs, textFilter } from '@/components/list/filters'
import { plotFilter, wygroupFilter } from '@/features/elevators/fields'
import { departmentFilter } from '@/features/staff/staffLists'
import { convert2Request } from '@/utils/helpers/convert2Request'

const everything = { id: 'all', str: '全部' }
const ranges = [{ id: 'elevator', str: '看电梯' }, { id: 'staff', str: '看人员' }, everything]

/**
 * Reduces the picked reference to its `str`, or to null when nothing is picked.
 */
const byName = (item: FilterPopupItem) => sentAs(item, (picked?: Reference | null) => picked?.str ?? null)
/**
 * `Object` turns null or undefined into an empty object, so a cleared choice gives undefined
 * instead of throwing.
 */
const rangeOf = (choice: unknown) => ranges.find(({ id }) => id === Object(choice).id)?.id

/** The filter of the map. Its first row says at once which other rows there are. */
export function useMapFilter() {
  const rangeItem: FilterPopupItem = {
    ...optionalChoiceFilter('显示范围', '_type', ranges),
    defaultValue: everything,
    watchers: {
      _type(choice: unknown) {
        // `filter` is declared further down; this works because the watcher can only run once the
        // function has got past that declaration.
        filter.currentItems = getCurrentFilterItems(rangeOf(choice))
      },
    },
  }
  const elevator = [
    byName(wygroupFilter),
    byName({ ...plotFilter, label: '项目小区' }),
    textFilter('电梯位置', 'position'),
  ]
  // Setting `convert` to undefined after the spread overrides any conversion that the department
  // filter brings along.
  const staff = [{ ...departmentFilter('部门', '请选择'), convert: undefined }, textFilter('人员', 'name')]
  const groups: Record<string, FilterPopupItem[] | undefined> = { elevator, staff, all: [...elevator, ...staff] }

  function getCurrentFilterItems(range = ''): FilterPopupItem[] {
    // An unknown or cleared range leaves just the row for choosing one.
    return [rangeItem, ...(groups[range] ?? [])]
  }

  // Only the top level is reactive, so replace `currentItems` as a whole; changing the array in
  // place would go unnoticed.
  const filter = shallowReactive({
    visible: false,
    /** What was confirmed last */
    data: undefined as FilterValues | undefined,
    currentItems: getCurrentFilterItems(everything.id),
  })

  /** What the confirmed filter shows, and asks the server */
  function question() {
    // The rows are worked out anew from the confirmed range, since `currentItems` may already
    // follow a choice that was not confirmed. Without a choice the range is "all".
    const range = rangeOf(filter.data?._type) ?? everything.id
    return { range, request: convert2Request(filter.data, getCurrentFilterItems(range)) }
  }

  return { filter, question }
}
