// The company's trees of contract types and bill types, as the forms use them.
import type { BillFamily } from '@/api/accountant/bill'
import { type TypeReference, type TypeRow, treeChanges } from '@/api/accountant/finance'
import { injectAPIData } from '@/api/derivedCalls'
import { openMultiLevelSelect } from '@/features/common/multiLevelSelect'
import { effectiveType } from '@/utils/enums/accountant/effectiveType'
import type { TreeNode } from '@/utils/helpers/value'

/** The fixed types come in pairs that ask for the same fields. */
export type FieldSet = 'project' | 'maintenance' | 'repair'

/** None for a type at the top that the company has made itself. */
export function fieldSetOf(
  types: Parameters<typeof effectiveType>[0],
  type?: TypeReference | null,
): FieldSet | undefined {
  const fixed = effectiveType(types, type)
  if (!fixed) return undefined
  if (fixed === types.sale || fixed === types.install) return 'project'
  return fixed === types.videru || fixed === types.maintain ? 'maintenance' : 'repair'
}

const mayChange = ({ raw }: TreeNode<TypeRow>) => raw.notice !== 'noEdit'
const mayAddBelow = (node: TreeNode<TypeRow>) => mayChange(node) || Number(node.raw.level) > 0

interface TypeTree {
  pageTitle: string
  list: BillFamily['types']
  change: BillFamily['typeConfigBill']
  /** For the bill types of a contract's plan */
  contractType?: TypeReference
}

/** Opens the page on which a type is chosen, and the company's own types are kept. */
export function chooseType(tree: TypeTree, onChosen: (type: TypeReference | null) => void): void {
  const { pageTitle, list, change, contractType } = tree
  openMultiLevelSelect<TypeRow>(
    {
      pageTitle,
      allow: {
        add: { enabled: mayAddBelow, rootEnabled: false },
        edit: { enabled: mayChange, rootEnabled: false },
        delete: { enabled: mayChange, rootEnabled: false },
        select: { enabled: true, rootEnabled: true },
      },
      api: { list: injectAPIData(list, { __type: 'type', contractType }), ...treeChanges(change, { contractType }) },
    },
    { callback: (chosen) => onChosen(chosen?.item ? typeReference(chosen.item) : null) },
  )
}

export function typeReference({ id, fid, title, mergeName, top }: TypeRow): TypeReference {
  return { id, fid, name: title, str: mergeName || title || '', top }
}
