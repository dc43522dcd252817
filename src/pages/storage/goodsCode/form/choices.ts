// Where the form's categories, labels and elevator types are chosen and kept.
import { convertAPIResult, injectAPIData } from '@/api/derivedCalls'
import type { GoodsCodeCategory } from '@/api/storage/common'
import { categoryList, type GoodsCodeFields, init, labelList, type TitledRow } from '@/api/storage/goodsCode'
import { addCategory, addLabel, deleteCategory, deleteLabel, editCategory, editLabel } from '@/api/storage/goodsConfig'
import type { ListModalSettings } from '@/components/dialog/ListModal/settings'
import { several, titledList } from '@/components/dialog/pickLists'
import { openMultiLevelSelect } from '@/features/common/multiLevelSelect'
import { MultiLevelSelectActions } from '@/utils/enums/common/multiLevelSelect'

/** An empty choice is kept as none. */
export const orNone = <Item>(list?: Item[] | null) => (list?.length ? list : null)

/**
 * The height is added after the spread, so it wins over one that `titledList` may set.
 */
function severalTitled(title: string, dataSource: ListModalSettings['dataSource']): ListModalSettings {
  return several({ ...titledList(title, dataSource), height: '60vh' })
}

/**
 * A missing list becomes an empty one, so what is converted with this always ends up as an array.
 */
const orEmpty = (rows?: TitledRow[]) => rows ?? []

/**
 * Of what `init` answers, only `elevatorType` is used here.
 */
export const elevatorTypeList = severalTitled('选择梯型', convertAPIResult(init, 'elevatorType', orEmpty))
export const labelPickList = severalTitled('选择物料标签', labelList)

const everywhere = { enabled: true, rootEnabled: true }

/**
 * Lets the user choose one category and passes it on in the shape of the form field. Without a
 * selection `picked` still runs, with null, so the caller must take that as no category.
 */
export function pickCategory(picked: (category: GoodsCodeFields['category']) => void): void {
  // The names change places on the way: the tree's `mergeName` becomes `str`, empty if missing,
  // and its `title` becomes `name`.
  const categoryOf = ({ id, fid, mergeName = '', title, top }: GoodsCodeCategory) => ({
    id,
    fid,
    str: mergeName,
    name: title,
    top,
  })
  openMultiLevelSelect<GoodsCodeCategory>(
    {
      pageTitle: '选择物料分类',
      allow: { add: everywhere, edit: everywhere, delete: everywhere, select: everywhere },
      api: { list: categoryList, add: addCategory, edit: editCategory, delete: deleteCategory },
    },
    { callback: (selection) => picked(selection ? categoryOf(selection.item) : null) },
  )
}

/**
 * Opens the labels for upkeep and not for choosing, so selecting is off everywhere. Adding is
 * allowed at the root alone, which keeps the labels a flat list. `changed` runs after each
 * reported action other than a selection, so that the caller can load the labels again.
 */
export function manageLabels(changed: () => void): void {
  // One request asks for up to 9999 labels, in place of going through pages.
  const unpaged = injectAPIData(labelList, { _limit: 9999 })
  const allLabels = convertAPIResult(unpaged, 'list', orEmpty)
  openMultiLevelSelect<TitledRow>(
    {
      pageTitle: '管理物料标签',
      allow: {
        add: { enabled: false, rootEnabled: true },
        edit: everywhere,
        delete: everywhere,
        select: { enabled: false, rootEnabled: false },
      },
      api: { list: allLabels, add: addLabel, edit: editLabel, delete: deleteLabel },
    },
    { action: (action) => action !== MultiLevelSelectActions.select && changed() },
  )
}
