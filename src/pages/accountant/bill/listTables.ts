/*
 * Describes one tab of the bill list: its columns, its filter popup and its total lines. An
 * optional direction runs through all three. `receive` and `pay` choose the wording, the order and
 * the extra entries of their own kind. Without a direction the tab is a mixed list, where a nature
 * column is added and the status colour follows each bill's own nature. The choices come from the
 * caller and go on into the pick lists.
 */
import type { BillFamily, BillFilterName, BillRecord } from '@/api/accountant/bill'
import type { Direction } from '@/api/accountant/finance'
import type { Reference } from '@/api/createAPI'
import { injectAPIData } from '@/api/derivedCalls'
import { optionList, titledList } from '@/components/dialog/pickLists'
import type { Column } from '@/components/list/ColumnList/useColumns'
import type { FilterPopupItem } from '@/components/list/FilterPopup/filterItems'
import { dateRangeFilter, moneyRangeFilter, pickFilter, textFilter } from '@/components/list/filters'
import {
  amountHeadings,
  forcedEndFilter,
  statusFilter,
  type TabTable,
  totalLines,
} from '@/features/contracts/listTables'
import { directionOf, statusColor } from '@/features/contracts/nature'
import { clamped, dayColumn, moneyColumn, nameColumn, textColumn } from '@/features/finance/columns'
import { staffList, wholeCompany } from '@/features/staff/staffLists'

type BillColumn = Column<BillRecord>

function columnsOf(direction?: Direction): BillColumn[] {
  const { happened, open } = amountHeadings(direction)
  const head: BillColumn[] = [moneyColumn('账单金额', 'billMoney'), clamped(nameColumn<BillRecord>('账单类型', 'type'))]
  const status: BillColumn = {
    ...nameColumn<BillRecord>('账单状态', 'status'),
    class(_column, { nature, status }) {
      // A tab's direction wins; on the mixed list the row's nature has to supply it, since the
      // same status may be coloured differently for receipts and payments.
      const color = statusColor(direction ?? directionOf(nature?.id), status)
      // Without a colour the falsy value is returned as it is, so that no class like
      // `text-undefined` arises.
      return color && `text-${color}`
    },
  }
  const body: BillColumn[] = [
    nameColumn('关联客户', 'client'),
    nameColumn('关联项目', 'project'),
    nameColumn('关联合同类型', 'contract.type'),
    moneyColumn(happened, 'happenedMoney'),
    moneyColumn(open, 'notHappenedMoney'),
  ]
  const due: BillColumn = dayColumn(direction === 'receive' ? '应收日期' : '应付日期', 'payOrReceiveTime')
  const remark = clamped(textColumn<BillRecord>('备注', 'remark'))

  // Only receipts show the invoiced amount, and only payments the payee. The mixed list moves the
  // remark forward, next to the status.
  if (direction === 'receive') return [...head, status, ...body, moneyColumn('已开票金额', 'ticketMoney'), due, remark]
  if (direction === 'pay') return [...head, status, nameColumn('收款单位', 'payee'), ...body, due, remark]
  return [...head, nameColumn('性质', 'nature'), status, remark, ...body, due]
}

/** What the filters offer. The types may arrive later. */
export interface BillChoices {
  types: readonly Reference[]
  contractTypes: readonly Reference[]
  payees: BillFamily['payees']
}

function filterOf(
  { types, contractTypes, payees }: BillChoices,
  direction?: Direction,
): FilterPopupItem<BillFilterName>[] {
  // The array itself is handed over: a copy taken here would stay empty if the types arrive later.
  const type = pickFilter('账单类型', 'type', optionList('选择账单类型', types))
  const client = textFilter('关联客户', 'client')
  const project = textFilter('关联项目', 'project')
  const contractType = pickFilter('关联合同类型', 'contract.type', optionList('选择关联合同类型', contractTypes))
  const chargeMan = pickFilter(
    '账单负责人',
    'chargeMan',
    staffList(wholeCompany, { title: '选择账单负责人', paged: true }),
  )

  // Here a change of the client clears the chosen project, which may belong to the former client.
  // The other two variants use the plain project filter without this watcher.
  if (direction === 'receive') {
    return [
      type,
      statusFilter('账单状态', 'receiveStatus', direction),
      textFilter('付款单位', 'payer'),
      client,
      { ...project, watchers: { client: (_client, _before, values) => (values.project = null) } },
      contractType,
      moneyRangeFilter('未收金额', 'notHappenedMoney'),
      dateRangeFilter('应收日期', 'payOrReceiveTime'),
      chargeMan,
      forcedEndFilter,
    ]
  }
  // The other party is filtered under the name `payer` in both directions: as free text for
  // receipts, as a pick list of payees here.
  if (direction === 'pay') {
    return [
      type,
      statusFilter('账单状态', 'payStatus', direction),
      pickFilter('收款单位', 'payer', titledList('选择收款单位', injectAPIData(payees, { __page: 'list' }))),
      client,
      project,
      contractType,
      moneyRangeFilter('未付金额', 'notHappenedMoney'),
      dateRangeFilter('应付日期', 'payOrReceiveTime'),
      forcedEndFilter,
      chargeMan,
    ]
  }
  // With no common direction each status filter is given its own. Their names differ, so one
  // choice does not overwrite the other.
  const statuses = [statusFilter('收款状态', 'receiveStatus', 'receive'), statusFilter('付款状态', 'payStatus', 'pay')]
  return [type, ...statuses, client, project, contractType, chargeMan, forcedEndFilter]
}

export function billTable(choices: BillChoices, direction?: Direction): TabTable<BillRecord, BillFilterName> {
  return {
    columns: columnsOf(direction),
    filter: filterOf(choices, direction),
    totals: totalLines('账单', 'billMoney', direction),
  }
}
