// Makers of pick lists: the `options` of a select field, or what `dialogs.pick` takes.
import type { Reference } from '@/api/createAPI'
import { asyncArray, type Question } from '@/api/untilAnswered'
import { buildTreeFromSortedDataBy, flattenTreeBy, getValue, lineageOf } from '@/utils/helpers/value'
import type { ListReply } from '../list/PagingList/pagingAnswer'
import type { ListModalSettings } from './ListModal/settings'

/** Records are linked by reference. */
export const toReference = ({ id, name = '' }: { id: string; name?: string }): Reference => ({ id, str: name })
export const titleReference = ({ id, title = '' }: { id: string; title?: string }): Reference => ({ id, str: title })

/** Only rows without a class are cut to one line. Long names often differ at their end. */
const uncut = () => 'uncut'

/** Picks one of the references given. They may arrive later: see `asyncArray`. */
export function optionList(title: string, dataSource: ListModalSettings['dataSource']): ListModalSettings {
  return { title, selectable: true, listItemClass: uncut, dataSource }
}

/** Picks one of the records that are shown and searched by their `name`, as a reference. */
export function namedList(title: string, dataSource: ListModalSettings['dataSource']): ListModalSettings {
  return { ...optionList(title, dataSource), searchable: true, listItemText: 'name', resultFormatter: toReference }
}

/** The same for records that have a `title`, such as the entries of a company's own tables. It has no search box. */
export function titledList(title: string, dataSource: ListModalSettings['dataSource']): ListModalSettings {
  return { ...optionList(title, dataSource), listItemText: 'title', resultFormatter: titleReference }
}

/** The same list with "清空选择" and "确定" */
export function withButtons(list: ListModalSettings): ListModalSettings {
  return { ...list, enableClearButton: true, enableSelectConfirmButton: true }
}

/** The same list with several choices, which count with "确定". Its value is a list of what a single pick would be. */
export function several({ resultFormatter, ...list }: ListModalSettings): ListModalSettings {
  return {
    enableClearButton: true,
    ...list,
    multipleSelect: true,
    selectRequireConfirm: true,
    enableSelectConfirmButton: true,
    resultFormatter: resultFormatter && ((picked: never[]) => picked.map((one) => getValue(one, resultFormatter))),
  }
}

/**
 * The `dataSource` of a list that the server sends whole: the phone searches it. It is asked for when it is first opened, or
 * `ahead`. From then on it opens at once, and is renewed behind.
 */
export function wholeList<Row extends object>(ask: Question<ListReply<Row>>, { ahead = false } = {}): Row[] {
  return asyncArray(ask, (data) => (Array.isArray(data) ? data : data?.list) ?? undefined, { ahead })
}

/** An entry of a tree that the server sends flat, each parent before its children. */
interface TreeEntry {
  id: string
  fid?: string | number
  level?: string | number
  title?: string
}

const isAtTop = ({ level, fid }: TreeEntry) => !Number(level) || String(fid) === '0'

/** Every entry under the way to it, "收入 > 维保费", each before those below it. */
export function treeOptions(entries: readonly TreeEntry[] = []): Reference[] {
  // An entry at the top stands below no other, whatever it names as its parent.
  const parentId = (entry: TreeEntry) => (isAtTop(entry) ? undefined : entry.fid)
  const { root } = buildTreeFromSortedDataBy(entries, 'id', parentId, isAtTop)
  return flattenTreeBy(root, 'children').map((node) => ({
    id: node.id,
    str: lineageOf(node)
      .map(({ title }) => title)
      .join(' > '),
  }))
}
