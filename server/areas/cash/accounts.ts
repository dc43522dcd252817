/*
 * Manages the fund accounts and shows how the cash records move them. An account stores only its
 * opening balance; what it holds now or held at some time is worked out by the ledger at each
 * request. Amounts arrive in yuan and are kept in fen. Records carry a copy of their account's
 * name, which an edit has to bring up to date.
 */
import { toFen } from '../../../src/utils/amounts'
import { now, spanOf } from '../../clock'
import type { Company } from '../../company'
import { ledgerOf } from '../../ledger'
import { changeBy, sumOf, totalsOf } from '../../ledger/books'
import type { Account } from '../../ledger/records'
import { pageOf, rangeInFen } from '../../list'
import { type Operations, refuse, variants } from '../../operation'
import type { Fields } from '../../request'

const path = '/v5/weixin.accountant.cashaccount/'

/**
 * Adding and editing both use this, so an edit has to send the whole form: an address left out is
 * cleared, and a missing isDisable enables the account.
 */
function detailsOf({ accountName, bankName, bankAccount, address, mobile, chargeMan, isDisable }: Fields) {
  return {
    accountName: accountName || refuse('请填写账号名称'),
    bankName: bankName || refuse('请填写开户银行'),
    bankAccount: bankAccount || refuse('请填写银行账号'),
    address,
    mobile,
    chargeMan: chargeMan ?? [],
    isDisable: isDisable ? 1 : 0,
  } satisfies Partial<Account>
}

const balanceIn = ({ balance }: Fields) => (Number.isNaN(Number(balance)) ? refuse('余额有误') : toFen(balance))

/** The fund accounts. Their balances and movements follow from the cash records. */
export default function accounts(company: Company): Operations {
  const ledger = ledgerOf(company)
  // The balance goes onto copies, so that it is never stored with the account.
  const withBalances = () => ledger.accounts.rows.map((row) => ({ ...row, balance: ledger.balanceOf(row) }))
  // Oldest first, because movementsOf adds the records up in this order.
  const recordsOf = ({ id }: Account) =>
    ledger.cash.list({ cashAccount: { id }, _sort: 'cashTime asc, inTime asc' }).list

  // Gives each record the balance right after it. An opening balance of 1000 with changes of +300
  // and -200 yields 1300 as "add" and 1100 as "reduce".
  function movementsOf(account: Account) {
    const { id: cashAccountId, accountName, bankName, bankAccount } = account
    let balance = account.openingBalance
    return recordsOf(account).map((record) => {
      const { id, money, remark, cashTime } = record
      balance += changeBy(record)
      const balanceChangeType = changeBy(record) < 0 ? 'reduce' : 'add'
      const movement = { money, balanceChangeType, balance, remark, inTime: cashTime }
      return { id, cashAccountId, accountName, bankName, bankAccount, ...movement }
    })
  }

  return {
    [`${path}init`]: () => ({}),
    ...variants('/v5/weixin.accountant.cash/init', {
      cashAccount: ({ data }) => ({ list: pageOf(withBalances(), data).list }),
    }),
    ...variants(`${path}getList`, {
      account() {
        const list = withBalances()
        return { list, balance: sumOf(list, ({ balance }) => balance) }
      },
      cashaccount({ data: { inTime_start, inTime_end, ...request } }) {
        const list = ledger.accounts.list(request).list.map((account) => {
          // The balance one second before the period begins. Without a start date that is time -1,
          // ahead of any dated record.
          const balanceStart = ledger.balanceOf(account, (spanOf(inTime_start)?.first ?? 0) - 1)
          const balanceEnd = ledger.balanceOf(account, spanOf(inTime_end)?.last)
          // Here balance is the change within the period, not what the account holds.
          return { ...account, balanceStart, balanceEnd, balance: balanceEnd - balanceStart }
        })
        return { list, count: list.length, total: totalsOf(list, ['balanceStart', 'balanceEnd']) }
      },
      cashrecord({ data }) {
        // The running balances need the oldest record first, so the order is turned round only
        // after they are worked out.
        const latestFirst = ledger.accounts.rows.flatMap(movementsOf).reverse()
        return pageOf(latestFirst, { ...data, money: rangeInFen(data.money), _sort: 'inTime desc' })
      },
    }),

    '/v5/weixin.accountant.cash/addCashAccount'({ data }) {
      ledger.accounts.add({ ...detailsOf(data), openingBalance: balanceIn(data), inTime: now() })
    },
    [`${path}edit`]({ data }) {
      const account = ledger.accounts.find(data.id)
      // The form holds the balance wanted now, and the opening balance takes up the difference.
      // With an opening balance of 1000 and 1500 at present, entering 1700 moves the opening
      // balance to 1200, and the records then lead to 1700.
      const openingBalance = account.openingBalance + balanceIn(data) - ledger.balanceOf(account)
      Object.assign(account, detailsOf(data), { openingBalance })
      for (const record of recordsOf(account)) record.cashAccount = { id: account.id, str: account.accountName }
    },
  }
}
