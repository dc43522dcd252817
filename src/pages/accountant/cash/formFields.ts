// Rows that the three cash forms have in common.
import { type CashTree, formProjects, fundType, payway, tree as wholeTree } from '@/api/accountant/cash'
import { type TypeReference, type TypeRow, treeChanges } from '@/api/accountant/finance'
import type { Reference } from '@/api/createAPI'
import { injectAPIData } from '@/api/derivedCalls'
import { type AnyField, endOfToday } from '@/components/form/FormItems/fields'
import { openMultiLevelSelect } from '@/features/common/multiLevelSelect'
import { projectsWithClients } from '@/features/contracts/pickLists'
import { typeReference } from '@/features/contracts/types'
import { openPage } from '@/utils/helpers/openPage'
import { dayPattern } from './drafts'

export function inputField<Prop extends string>(label: string, prop: Prop): AnyField<'text', Prop> {
  return { type: 'text', label, prop, placeholder: '请输入' }
}

export function decimalField<Prop extends string>(label: string, prop: Prop, placeholder = ''): AnyField<'text', Prop> {
  return { type: 'text', label, prop, placeholder, options: { type: 'digit' } }
}

/** Its last day is the one on which the row is made. */
export function dayField<Prop extends string>(label: string, prop: Prop): AnyField<'date', Prop> {
  const maxDate = endOfToday()
  const picker = { keptAs: dayPattern, options: { maxDate }, opensAt: () => maxDate }
  return { type: 'date', label, prop, placeholder: '请选择日期', ...picker }
}

const treeLabels = { fundType: '款项类型', payway: '收支途径' }
const anywhere = { enabled: true, rootEnabled: true }

/** Opens the page on which an entry of the company's tree is chosen, and the tree is kept. */
function pickType(tree: CashTree, onPicked: (type: TypeReference) => void): void {
  const list = injectAPIData(wholeTree, { __type: tree })
  const write = { fundType, payway }[tree]
  openMultiLevelSelect<TypeRow>(
    {
      pageTitle: `选择${treeLabels[tree]}`,
      allow: { add: anywhere, edit: anywhere, delete: anywhere, select: anywhere },
      // The data alone is passed on: a change of the trees says nothing of its success.
      api: { list, ...treeChanges((change) => write(change)) },
    },
    { callback: ({ item }) => onPicked(typeReference(item)) },
  )
}

export function typeField<Tree extends CashTree>(
  draft: { [Name in NoInfer<Tree>]?: TypeReference | '' },
  tree: Tree,
): AnyField<'link', Tree> {
  const open = () => pickType(tree, (type) => Object.assign(draft, { [tree]: type }))
  return { type: 'link', label: treeLabels[tree], prop: tree, required: true, placeholder: '', open }
}

/** A stored record keeps its account. */
export function accountField(draft: { id?: string; cashAccount?: Reference | '' }): AnyField<'link', 'cashAccount'> {
  const events = { selectEnd: (cashAccount: Reference) => Object.assign(draft, { cashAccount }) }
  return {
    type: 'link',
    label: '资金账户',
    prop: 'cashAccount',
    required: true,
    disabled: Boolean(draft.id),
    placeholder: '请选择账户',
    open: () => openPage('pages/accountant/cash/cashaccount/list', {}, { events }),
  }
}

export function projectField(disabled: boolean): AnyField<'select', 'project'> {
  const options = projectsWithClients(formProjects)
  return { type: 'select', label: '项目名称', prop: 'project', options, disabled }
}
