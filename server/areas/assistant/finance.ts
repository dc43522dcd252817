/*
 * Defines the assistant's questions about money: account balances, payments, receivable bills,
 * issued invoices and expiring contracts. Most topics choose rows from the ledger, then sum those
 * rows both for the answer and for the total of the full list. The sums therefore cover all the
 * rows found, not only those displayed.
 */
import { AccountantCashNature } from '../../../src/utils/enums/accountant/cash'
import { AccountantTicketNature } from '../../../src/utils/enums/accountant/ticket'
import { day, now } from '../../clock'
import type { Company } from '../../company'
import { ledgerOf } from '../../ledger'
import { isReceivable, sumOf } from '../../ledger/books'
import { showInvoice } from '../../ledger/invoices'
import type { Reference } from '../../reference'
import { keptBy } from '../finance/common'
import { isIn, lastDays, type Topics, topic } from './topic'

/** In days */
const remindContract = 365

const moneyOf = (rows: { money?: number }[]) => sumOf(rows, ({ money }) => money)
/**
 * A partly settled bill counts with its open part only, so this sum differs from moneyOf on the
 * same bills.
 */
const openMoneyOf = (rows: { notHappenedMoney: number }[]) => sumOf(rows, ({ notHappenedMoney }) => notHappenedMoney)

export function financeTopics(company: Company): Topics {
  const ledger = ledgerOf(company)

  // Paying and receiving differ only in the nature whose id is compared, so both questions share
  // this topic.
  const cash = (question: string, { id }: Reference) =>
    topic({
      question,
      rows: () =>
        ledger.cash.rows
          .filter(({ nature, cashTime }) => nature.id === id && isIn(cashTime, lastDays(30)))
          .map((record) => ({ ...record, client: record.client ?? { id: '', str: record.unitName } }))
          .sort((a, b) => b.cashTime - a.cashTime),
      total: moneyOf,
      answer: (rows) => ({ money: moneyOf(rows) }),
    })

  // The limit is a function because it is read while the bills are filtered. Passing Infinity lets
  // bills through whatever their due time, while passing now keeps those already due.
  const bills = (question: string, dueBy: () => number) =>
    topic({
      question,
      // The cheap tests on the raw bill come first. The open amount is read from the shown bill,
      // so that filter has to follow showBill. A fully settled bill, with 0 open, is dropped.
      rows: () =>
        keptBy('accountant', company)
          .bills.filter((bill) => isReceivable(bill) && bill.payOrReceiveTime <= dueBy())
          .map((bill) => ledger.showBill(bill))
          .filter(({ notHappenedMoney }) => notHappenedMoney > 0),
      total: openMoneyOf,
      answer: (rows) => ({ money: openMoneyOf(rows), count: rows.length }),
    })

  return {
    accountant_account_balance: topic({
      question: '账户还有多少钱',
      // Balances are worked out per account when asked, so new cash records count at once.
      answer: () => ({ balanceEnd: sumOf(ledger.accounts.rows, (account) => ledger.balanceOf(account)) }),
    }),
    accountant_cash_pay: cash('最近付了多少款', AccountantCashNature.pay),
    accountant_cash_receive: cash('最近收了多少款', AccountantCashNature.receive),
    accountant_bill_receive_notHappened_balance: bills('应收款有多少', () => Infinity),
    accountant_bill_receive_outstanding_balance: bills('到期未收款有多少', now),
    accountant_ticket_pay_overview: topic({
      question: '最近一年开了多少发票',
      // Cancelled invoices are left out of both the list and the sum. Sorting uses the raw
      // ticketTime, before showInvoice reshapes the record.
      rows: () =>
        ledger.invoices.rows
          .filter(({ nature, isCancel }) => nature.id === AccountantTicketNature.pay.id && !isCancel)
          .filter(({ ticketTime }) => isIn(ticketTime, lastDays(365)))
          .sort((a, b) => b.ticketTime - a.ticketTime)
          .map((invoice) => showInvoice(ledger, invoice)),
      total: moneyOf,
      answer: (rows) => ({ scope: { time: '最近一年' }, money: moneyOf(rows) }),
    }),
    accountant_contract_maintain_will_expire: topic({
      question: '快到期的维保合同',
      // Looks ahead from now, so contracts that have already ended are not included.
      rows: () => ledger.contracts.rows.filter(({ endTime }) => isIn(endTime, [now(), now() + remindContract * day])),
      // The Set counts each project once: three contracts for projects A, A and B give a plotCount
      // of 2.
      answer: (rows) => ({ remindContract, plotCount: new Set(rows.map(({ project }) => project?.id)).size }),
    }),
  }
}
