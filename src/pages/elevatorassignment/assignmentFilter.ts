/*
 * Builds the rows of a filter popup and turns the chosen values into a request. Both selects draw
 * on reactive lists that start empty and are filled from an answer that arrives later. The ids of
 * the two types equal the props of the selects, and both the hiding of rows and the request depend
 * on that match.
 */
import { shallowReactive } from 'vue'
import type { Reference } from '@/api/createAPI'
import type { AssignmentStaff, AssignmentTeam } from '@/api/elevatorassignment'
import { namedList, optionList } from '@/components/dialog/pickLists'
import type { FilterPopupItem, FilterValues } from '@/components/list/FilterPopup/filterItems'
import { personText } from '@/features/staff/staffLists'
import { buildTreeFromSortedDataBy, flattenTreeBy, lineageOf } from '@/utils/helpers/value'
import { type AssignmentTree, isTop } from './assignmentTree'

const types: Reference[] = [
  { id: 'team', str: '部门' },
  { id: 'staff', str: '人员' },
]

/** By a department or by a member of staff: the row of the other is hidden. */
export function assignmentFilter() {
  // Handed to the option lists while still empty, so fill has to push into these same arrays.
  const departments = shallowReactive<object[]>([])
  const people = shallowReactive<AssignmentStaff[]>([])

  /** Offers what the first answer holds: later ones are filtered. */
  function fill({ team = [], staff = [] }: AssignmentTree): void {
    // An answer with neither departments nor staff leaves both lists empty, so the next one may
    // still fill them.
    if (departments.length > 0 || people.length > 0) return
    departments.push(...departmentsOf(team))
    people.push(...staff)
  }

  const watchers: FilterPopupItem['watchers'] = {
    type(type: Reference, _old, _values, item) {
      // Both selects share this watcher, and each compares its own prop: with the type 'staff' the
      // team row hides and the staff row appears.
      item.hide = item.prop !== type.id
    },
  }
  const items: FilterPopupItem[] = [
    {
      type: 'checker',
      label: '筛选方式',
      prop: 'type',
      options: { items: types, theme: 'button', valueRender: 'str' },
      defaultValue: types[0],
    },
    {
      type: 'select',
      label: '部门',
      prop: 'team',
      options: { ...optionList('请选择', departments), searchable: true, listItemText: 'mergeName' },
      valueRender: 'mergeName',
      watchers,
    },
    {
      type: 'select',
      label: '人员',
      prop: 'staff',
      hide: true,
      options: { ...namedList('请选择', people), listItemText: personText },
      valueRender: 'str',
      watchers,
    },
  ]
  return { items, fill }
}

function departmentsOf(team: readonly AssignmentTeam[]): object[] {
  const { root } = buildTreeFromSortedDataBy(team, 'id', 'fid', isTop)
  return flattenTreeBy(root, 'children').map((node) => {
    const path = lineageOf(node)
    // B below A gets the mergeName 'A > B', which tells departments of the same name apart, while
    // str keeps the bare name.
    return { id: node.id, str: node.raw.name, mergeName: path.map(({ name }) => name).join(' > ') }
  })
}

/** Only the choice in the row that is shown counts. */
export function assignmentRequest(values?: FilterValues): FilterValues {
  if (!values) return {}
  const type = values.type as Reference
  // With the type 'staff' a value left in the hidden team row is dropped. The values must contain
  // a type, as its id is read without a check.
  return { type, [type.id]: values[type.id] }
}
