// The columns and filters of the ledger's tabs. Without a nature they are those of all records.
import { type CashChoices, type CashFilterName, listProjects } from '@/api/accountant/cash'
import type { CashNatureKey, CashRecord } from '@/api/accountant/cashRecords'
import { asyncArray, type Question } from '@/api/untilAnswered'
import { namedList, optionList, treeOptions } from '@/components/dialog/pickLists'
import type { Column } from '@/components/list/ColumnList/useColumns'
import type { FilterPopupItem } from '@/components/list/FilterPopup/filterItems'
import { dateRangeFilter, moneyRangeFilter, pickFilter, textFilter } from '@/components/list/filters'
import { dayColumn, moneyColumn, textColumn } from '@/features/finance/columns'
import type { TotalLine } from '@/features/finance/useFinanceList'
import { AccountantCashNature } from '@/utils/enums/accountant/cash'
import { contractName, unitLabels } from './natures'

/**
 * Empty without a nature, so that headings built from it shrink to their general part: `金额`
 * instead of, say, a nature's word followed by `金额`.
 */
const wordOf = (nature?: CashNatureKey) => (nature ? AccountantCashNature[nature].str : '')
const unitLabelOf = (nature?: CashNatureKey) => (nature ? unitLabels[nature] : '收付款单位')
const isLoan = (nature?: CashNatureKey) => nature === 'borrow' || nature === 'repay'
/**
 * Spreading the result adds the entry or nothing, which keeps optional columns and filters at
 * their place in the list. The entry is built in either case, so building it must not depend on
 * the condition.
 */
const when = <Entry>(holds: boolean, entry: Entry) => (holds ? [entry] : [])

export const contractColumn: Column<CashRecord> = { name: '关联合同', prop: 'contract', source: contractName }

/**
 * The order here is the order of the columns. The nature column appears only on the tab of all
 * records, since on the others it would repeat one value. Contracts are left out for loans, and
 * each kind of loan gets the date of its counterpart: planned repayment for `borrow`, borrowing
 * date for `repay`.
 */
export function ledgerColumns(nature?: CashNatureKey): Column<CashRecord>[] {
  const word = wordOf(nature)
  return [
    moneyColumn(`${word}金额`, 'money'),
    ...when(!nature, textColumn<CashRecord>('性质', 'nature.str')),
    dayColumn(!nature || nature === 'receive' ? '收付日期' : `${word}日期`, 'cashTime'),
    textColumn('收支途径', 'payway.str'),
    textColumn(unitLabelOf(nature), 'unitName'),
    textColumn('款项类型', 'fundType.str'),
    textColumn('资金账户', 'cashAccount.str'),
    textColumn('关联项目', 'project.str'),
    textColumn('关联客户', 'client.str'),
    textColumn(isLoan(nature) ? '关联审批' : '关联凭据', 'proofs.id'),
    ...when(!isLoan(nature), contractColumn),
    ...when(nature === 'borrow', dayColumn<CashRecord>('计划还款', 'planTime')),
    ...when(nature === 'repay', dayColumn<CashRecord>('借款日期', 'borrowTime')),
    textColumn('摘要备注', 'remark'),
    textColumn('添加人', 'wbgroup.staff.str'),
    dayColumn('添加日期', 'inTime'),
  ]
}

/** Makes the filter of each tab. All share the options, which fill themselves when the choices arrive. */
export function ledgerFilters(choices: Question<CashChoices>) {
  // `all` may still be undefined while the question is unanswered, hence the optional access.
  const tree = (name: 'fundType' | 'payway' | 'contractType') => asyncArray(choices, (all) => treeOptions(all?.[name]))
  // Made once, outside the returned function, so that every tab's filter refers to the same
  // arrays. Built inside, they would be set up again for each tab.
  const [fundTypes, payways, contractTypes] = [tree('fundType'), tree('payway'), tree('contractType')]
  // Accounts are a flat list and carry their name as `accountName`, while pick lists want `str`.
  // An account without a name gets an empty text.
  const accounts = asyncArray(choices, (all) =>
    all?.cashAccount?.map(({ id, accountName = '' }) => ({ id, str: accountName })),
  )

  // Each call returns new filter items, so tabs share options but not the items themselves. A
  // missing nature counts as not a loan, so the proof filter stays on the tab of all records,
  // while the handler filter needs an explicit `receive` or `pay`.
  return (nature?: CashNatureKey): FilterPopupItem<CashFilterName>[] => [
    pickFilter('关联项目', 'project', namedList('选择关联项目', listProjects)),
    moneyRangeFilter(`${wordOf(nature)}金额`, 'money'),
    dateRangeFilter(nature ? `${wordOf(nature)}日期` : '收入/支出日期', 'cashTime'),
    textFilter(unitLabelOf(nature), 'unitName'),
    pickFilter('款项类型', 'fundType', optionList('选择款项类型', fundTypes)),
    pickFilter('收支途径', 'payway', optionList('选择收支途径', payways)),
    pickFilter('资金账户', 'cashAccount', optionList('选择资金账户', accounts)),
    ...when(!isLoan(nature), textFilter('关联凭据', 'proofsOrderid')),
    ...when(nature === 'borrow', dateRangeFilter('计划还款', 'planTime')),
    ...when(nature === 'repay', dateRangeFilter('借款日期', 'borrowTime')),
    pickFilter('关联合同', 'contract.type', optionList('选择合同类型', contractTypes)),
    ...when(nature === 'receive' || nature === 'pay', textFilter('经手人', 'handler')),
    textFilter('摘要备注', 'remark'),
    dateRangeFilter('添加日期', 'inTime'),
  ]
}

/**
 * The four sums have separate props and are the same on every tab; no nature is taken into
 * account.
 */
export const ledgerTotals: TotalLine[] = [
  { name: '收款总额', prop: 'receiveMoney' },
  { name: '付款总额', prop: 'payMoney' },
  { name: '借款总额', prop: 'borrowMoney' },
  { name: '还款总额', prop: 'repayMoney' },
]
