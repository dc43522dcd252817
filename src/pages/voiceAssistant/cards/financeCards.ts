/*
 * Turns the answers about accounts, payments, bills, invoices and contracts into cards. Most
 * sentences hold an amount in fen and go through `statingMoney`, which words it once for the eye
 * and once for the ear. `cash` and `openBills` are called while the table at the end is built and
 * return the card functions for one kind each. The links pass `scope` and `params` on to a result
 * page, except for the balance, which opens the list of accounts.
 */
import type { FinanceRow } from '@/api/voiceAssistant'
import { toYuan } from '@/utils/amounts'
import { day } from '@/utils/formats'
import { openPage } from '@/utils/helpers/openPage'
import { openResult, type ResultPage } from '../results/entry'
import { type Card, details, found, type Result, red, spokenMoney, staffAndOther, stating, words } from './card'

/**
 * `money` is the total that the server sends. It is not added up from the rows.
 */
type Records = Result<{ money: number; list: FinanceRow[] }>

/** The amount is shown in digits, and spoken in yuan, jiao and fen. */
function statingMoney(before: string, fen: number | undefined, after = '') {
  // "元" stands in the header only, because the spoken amount already carries its units. `before`
  // and `after` are the same in both.
  return { header: [before, red(toYuan(fen)), '元', after], spoken: found(before, spokenMoney(fen), after) }
}

/**
 * The pieces of a row's small print: the day in plain type, the amount in red.
 */
const dayAndMoney = (time?: number, fen?: number) => [day(time), ' ', red(`金额: ${toYuan(fen)}`)]

function balance({ scope, balanceEnd }: Result<{ balanceEnd: number }>): Card {
  return {
    ...statingMoney(`${scope.accountName || '公司账户'}当前总余额为`, balanceEnd),
    link: details(() => openPage('pages/accountant/cashaccount/index')),
  }
}

/**
 * The word for the direction, payment or receipt, is fixed first and the data comes later. It is
 * used in the sentence and also handed to the result page, which serves both directions.
 */
const cash =
  (type: string) =>
  ({ scope, params, money, list = [] }: Records): Card => ({
    ...statingMoney(words(scope.time || '最近30天', scope.project, type), money),
    rows: list.map((record) => ({
      title: record.client?.str,
      note: dayAndMoney(record.cashTime, record.money),
      open: () => openPage('pages/accountant/cash/info', { id: record.id }),
    })),
    link: details(() => openResult('accountantCash', { type, scope, params })),
  })

/**
 * `state` and `page` belong together: the word in the sentence has to fit the list that the link
 * opens.
 */
const openBills =
  (state: string, page: ResultPage) =>
  ({ scope, params, money, count = 0 }: Result<{ money: number; count: number }>): Card => {
    // `words` gives an empty string when client, project and staff are all missing, and then the
    // fallback applies: "您可查看的当前总应收为".
    const prefix = words(scope.client, scope.project, staffAndOther(scope)) || '您可查看'
    return {
      ...statingMoney(`${prefix}的当前总${state}为`, money, `，共涉及${count}个账单`),
      link: details(() => openResult(page, { scope, params })),
    }
  }

function invoices({ scope, params, money, list = [] }: Records): Card {
  return {
    ...statingMoney(words(scope.time || '当年', scope.client, scope.project, '涉及发票金额'), money),
    rows: list.map((invoice) => ({
      title: invoice.type?.str,
      note: dayAndMoney(invoice.ticketTime, invoice.money),
      open: () => openPage('pages/accountant/ticket/info', { id: invoice.id }),
    })),
    link: details(() => openResult('accountantTicketPayOverview', { scope, params })),
  }
}

function expiringContracts(data: Result<{ remindContract: number; plotCount: number; list: FinanceRow[] }>): Card {
  // Counts projects and not contracts. The 45 days stand in only when the answer names no number.
  const { scope, params, remindContract = 45, plotCount = 0, list = [] } = data
  return {
    ...stating(`近${remindContract}天有`, red(plotCount), '个项目维保合同即将到期'),
    rows: list.map(({ id, project, startTime, endTime }) => ({
      title: project?.str,
      note: [day(startTime), ' ', red(`结束日期: ${day(endTime)}`)],
      open: () => openPage('pages/accountant/contract/info', { id }),
    })),
    link: details(() => openResult('accountantContractMaintainWillExpire', { scope, params })),
  }
}

export const financeCards = {
  accountant_account_balance: balance,
  accountant_cash_pay: cash('付款'),
  accountant_cash_receive: cash('收款'),
  accountant_bill_receive_notHappened_balance: openBills('应收', 'accountantBillReceiveNotHappenedBalance'),
  accountant_bill_receive_outstanding_balance: openBills('未收', 'accountantBillReceiveOutstandingBalance'),
  accountant_ticket_pay_overview: invoices,
  accountant_contract_maintain_will_expire: expiringContracts,
}
