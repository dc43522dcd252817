// What the pickers of bills for an invoice, and for an application for one, have in common.

import type { Direction } from '@/api/accountant/finance'
import { init } from '@/api/accountant/ticket'
import type { TicketProofCandidate } from '@/api/accountant/ticketRecords'
import { askOnce } from '@/api/derivedCalls'
import { asyncArray, question } from '@/api/untilAnswered'
import { optionList, treeOptions, withButtons } from '@/components/dialog/pickLists'
import { choiceFilter, pickFilter, textFilter } from '@/components/list/filters'
import type { LineField } from '@/components/record/RecordLines.vue'
import { statusFilter } from '@/features/contracts/listTables'
import { TicketReceiveStatus, TicketStatus } from '@/utils/enums/accountant/ticketStatus'
import { EnumValues } from '@/utils/enums/EnumMaker'
import { inYuan } from '@/utils/formats'

export const projectFilter = textFilter('项目&客户', 'project')

/** The rows that a filter of bills can have. Asks the server for the trees of types. */
export function billFilters(nature: Direction) {
  const trees = askOnce(question(init, { __page: 'proofsList' }))

  function typeFilter(label: string, prop: 'contractType' | 'billType') {
    const options = asyncArray(trees, (data) => treeOptions(data?.[prop]))
    const list = withButtons(optionList(`请选择${label}`, options))
    return pickFilter(label, prop, list)
  }

  const ticketStatuses = nature === 'pay' ? TicketReceiveStatus : TicketStatus
  return {
    project: projectFilter,
    number: textFilter('合同编号', 'number'),
    ticketStatus: choiceFilter('开票状态', 'ticketStatus', ticketStatuses[EnumValues]),
    billType: typeFilter('账单类型', 'billType'),
    contractType: typeFilter('合同类型', 'contractType'),
    status: statusFilter('账单状态', 'status', nature),
  }
}

export const billDetails: LineField<TicketProofCandidate>[] = [
  { name: '项目名称：', prop: 'project.str' },
  { name: '客户名称：', prop: 'client.str' },
  { name: '合同类型：', prop: 'contract.type.str' },
  { name: '账单类型：', prop: 'type.str' },
  { name: '账单金额：', prop: 'billMoney', parser: inYuan },
  { name: '备注：', prop: 'remark' },
]
