import type { FinanceRow } from '@/api/voiceAssistant'
import { toYuan } from '@/utils/amounts'
import { day, nameOf } from '@/utils/formats'
import { openPage } from '@/utils/helpers/openPage'
import { words } from '../cards/card'
import type { ResultDefinition } from './definition'

const amount = (fen?: number) => String(toYuan(fen))

export const accountantCash: ResultDefinition = {
  columns: ({ type }) => ['客户', '金额', words(type, '时间')],
  sumLabel: '金额共计',
  view: ({ id, client, money, cashTime }: FinanceRow) => ({
    look: 'cells',
    cells: [nameOf(client), amount(money), day(cashTime)],
    open: () => openPage('pages/accountant/cash/info', { id }),
  }),
}

const openBills = (amountName: string): ResultDefinition => ({
  columns: () => ['关联项目', '客户名称', amountName],
  sumLabel: `${amountName}共计`,
  view: ({ id, project, client, notHappenedMoney }: FinanceRow) => ({
    look: 'cells',
    cells: [nameOf(project), nameOf(client), amount(notHappenedMoney)],
    open: () => openPage('pages/accountant/bill/info', { id }),
  }),
})

export const accountantBillReceiveNotHappenedBalance = openBills('应收金额')
export const accountantBillReceiveOutstandingBalance = openBills('未收金额')

export const accountantTicketPayOverview: ResultDefinition = {
  columns: () => ['类型', '金额', '日期'],
  sumLabel: '金额共计',
  view: ({ id, type, money, ticketTime }: FinanceRow) => ({
    look: 'cells',
    cells: [nameOf(type), amount(money), day(ticketTime)],
    open: () => openPage('pages/accountant/ticket/info', { id }),
  }),
}

export const accountantContractMaintainWillExpire: ResultDefinition = {
  columns: () => ['项目名称', '开始时间', '结束时间'],
  view: ({ id, project, startTime, endTime }: FinanceRow) => ({
    look: 'cells',
    cells: [nameOf(project), day(startTime), day(endTime)],
    open: () => openPage('pages/accountant/contract/info', { id }),
  }),
}
