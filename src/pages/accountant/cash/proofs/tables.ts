// Columns, filter and details of each kind of proof.
import type { ProofFilterName } from '@/api/accountant/cash'
import type { ProofCandidate } from '@/api/accountant/cashRecords'
import type { Reference } from '@/api/createAPI'
import { optionList } from '@/components/dialog/pickLists'
import type { Column } from '@/components/list/ColumnList/useColumns'
import type { FilterPopupItem } from '@/components/list/FilterPopup/filterItems'
import { choiceFilter, dateRangeFilter, moneyRangeFilter, pickFilter, textFilter } from '@/components/list/filters'
import type { LineField } from '@/components/record/RecordLines.vue'
import { dayColumn, moneyColumn, textColumn } from '@/features/finance/columns'
import { toYuan } from '@/utils/amounts'
import { joinNames } from '@/utils/formats'
import { approvalTypes } from '../natures'

type Line = LineField<ProofCandidate>

/**
 * What a proof picker needs for one kind of proof: the list's columns, its filter, and the lines
 * that describe a single row.
 */
export interface ProofTable {
  columns: Column<ProofCandidate>[]
  filter: FilterPopupItem<ProofFilterName>[]
  details: Line[]
}

const projectColumn = textColumn<ProofCandidate>('项目名称', 'project.str')
const projectLine: Line = { name: '项目名称：', prop: 'project.str' }
const remarkLine: Line = { name: '备注：', prop: 'remark' }

/**
 * The base of both bill tables. Each spreads it into an array of its own, so additions to one do
 * not reach the other.
 */
const billColumns: Column<ProofCandidate>[] = [
  projectColumn,
  textColumn('客户名称', 'client.str'),
  moneyColumn('账单金额', 'billMoney'),
]
const dueColumn = dayColumn<ProofCandidate>('预收日期', 'payOrReceiveTime')
const clientLine: Line = { name: '客户名称：', prop: 'client.str' }
const billTypeLine: Line = { name: '账单类型：', prop: 'type.str' }

type Options = readonly Reference[]

/**
 * The options are passed in because they differ by the kind of bill or have to be loaded. The
 * details show the whole `billMoney`, while `billProof` links only the open part: a bill of 5000
 * fen with 995 open reads 50 here and is linked as 9.95.
 */
export const billTable = (statuses: Options, contractTypes: Options, billTypes: Options): ProofTable => ({
  columns: [
    ...billColumns,
    textColumn('账单类型', 'type.str'),
    textColumn('合同编号', 'contract.number'),
    textColumn('合同类型', 'contract.type.str'),
    dueColumn,
  ],
  filter: [
    textFilter('项目&客户名称', 'project'),
    textFilter('合同编号', 'number'),
    pickFilter('合同类型', 'contractType', optionList('选择合同类型', contractTypes)),
    pickFilter('账单类型', 'billType', optionList('选择账单类型', billTypes)),
    choiceFilter('账单状态', 'billStatus', statuses),
  ],
  details: [
    projectLine,
    clientLine,
    { name: '合同类型：', prop: 'contract.type.str' },
    billTypeLine,
    { name: '申请金额：', prop: 'billMoney', parser: toYuan },
    remarkLine,
  ],
})

/**
 * Storage bills have goods in place of contract columns and filters. The goods column shows the
 * number of entries in `goodsList`, and 0 when there is no list.
 */
export const storageTable = (statuses: Options): ProofTable => ({
  columns: [
    ...billColumns,
    dueColumn,
    { name: '物料种类', prop: 'goodsList', source: ({ goodsList }) => goodsList?.length ?? 0 },
  ],
  filter: [
    textFilter('项目&客户名称', 'project'),
    textFilter('物料名称', 'goodsList.name'),
    choiceFilter('账单状态', 'billStatus', statuses),
  ],
  details: [
    projectLine,
    clientLine,
    billTypeLine,
    { name: '账单金额：', prop: 'billMoney', parser: toYuan },
    remarkLine,
  ],
})

/**
 * An approval has its customer as a plain name on the project, so this reads `project.customer`,
 * where bills read `client.str`. In an approval `client` leads to the applicant instead.
 */
const customerColumn = textColumn<ProofCandidate>('客户名称', 'project.customer')
const applicantColumn = textColumn<ProofCandidate>('申请人员', 'client.staff.name')
const approvalTypeColumn = textColumn<ProofCandidate>('审批类型', 'type.str')
const priceColumn = moneyColumn<ProofCandidate>('申请金额', 'price')
const appliedColumn = dayColumn<ProofCandidate>('申请日期', 'inTime')

/**
 * Used by both approval tables, so a change here shows in both. The type line joins the template's
 * types and the approval's own: types A and B with own type C read `A-B-C`, while the list column
 * shows just C.
 */
const approvalDetails: Line[] = [
  projectLine,
  { name: '客户名称：', prop: 'project.customer' },
  { name: '审批类型：', source: (approval) => joinNames(approvalTypes(approval), '-') },
  { name: '申请人员：', prop: 'client.staff.name' },
  { name: '申请金额：', prop: 'price', parser: toYuan },
  remarkLine,
]

/**
 * The status choices are fixed here and need no loading. Their ids are the texts `'0'` and `'1'`,
 * not numbers.
 */
export const paymentApprovalTable = (): ProofTable => ({
  columns: [projectColumn, customerColumn, applicantColumn, approvalTypeColumn, priceColumn, appliedColumn],
  filter: [
    textFilter('审批类型', 'type'),
    textFilter('项目名称', 'project'),
    textFilter('申请人员', 'staffStr'),
    moneyRangeFilter('申请金额', 'price'),
    dateRangeFilter('申请日期', 'inTime'),
    choiceFilter('状态', 'status', [
      { id: '0', str: '未付款' },
      { id: '1', str: '已付款' },
    ]),
  ],
  details: approvalDetails,
})

/**
 * Has the same six columns as the payment approvals, but leads with type and applicant. The filter
 * is shorter, with no project, amount or status.
 */
export const loanApprovalTable = (): ProofTable => ({
  columns: [approvalTypeColumn, applicantColumn, appliedColumn, projectColumn, customerColumn, priceColumn],
  filter: [textFilter('审批类型', 'type'), textFilter('申请人员', 'staffStr'), dateRangeFilter('申请日期', 'inTime')],
  details: approvalDetails,
})
