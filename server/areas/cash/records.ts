/*
 * Serves the cash ledger: its filters and choices, the list with its sums, single records, and
 * adding, changing and deleting them. What the forms send is checked and shaped by the booking
 * functions before anything is stored here. Account balances are not touched, as they are worked
 * out from these records. Setting up the operations also marks the cash, account and statistics
 * paths as managers only, except the details of a record.
 */
import { AccountantCashNature } from '../../../src/utils/enums/accountant/cash'
import type { Company } from '../../company'
import { ledgerOf } from '../../ledger'
import { moneyOf } from '../../ledger/books'
import { pageOf, rangeInFen } from '../../list'
import { tell } from '../../messages'
import { type Operation, type Operations, refuse, variants } from '../../operation'
import { enteredBy, searched } from '../finance/common'
import { approvedLines } from './approvals'
import { changesOf, newBookings } from './bookings'
import { aboutCash } from './pushed'

const path = '/v5/weixin.accountant.cash/'
const statisticsPath = '/v5/weixin.accountant.cashstatistics/'
const { receive, pay, borrow, repay } = AccountantCashNature
/**
 * Looks up the nature that a request's __type names; an unknown or missing type gives undefined.
 */
const natures: Record<string, unknown> = { receive, pay, borrow, repay }

/** The cash ledger, with the choices of its filters and forms. */
export default function records(company: Company): Operations {
  const ledger = ledgerOf(company)
  const { cash, accounts, fundTypes, payways } = ledger
  // The lines of a fund report lead to single records, also for those who don't keep the books.
  company.managersOnly.push(/^\/v5\/weixin\.accountant\.cash(\/(?!getInfo)|account\/|statistics\/)/)

  // Accounts are cut down to id and name, so their bank details don't go out with the choices.
  const choices = () => ({
    fundType: fundTypes.rows,
    payway: payways.rows,
    contractType: ledger.contractTypes.rows,
    billType: ledger.billTypes.rows,
    cashAccount: accounts.rows.map(({ id, accountName }) => ({ id, accountName })),
  })

  // Sold projects and maintained plots are offered in one list; for a plot, its wygroup stands as
  // the client.
  const project: Operation = ({ data }) => {
    const sold = ledger.projects.rows.map(({ id, name, client }) => ({ id, name, client }))
    const maintained = company.plots.rows.map(({ id, name, wygroup }) => ({ id, name, client: wygroup }))
    return searched([...sold, ...maintained], data)
  }

  const getInfo: Operation = ({ data }) => {
    const record = cash.find(data.id)
    const { accountName, bankName, bankAccount } = accounts.find(record.cashAccount?.id)
    const approval = approvedLines(company).find(({ id }) => id === record.proofs?.id)
    // The record holds only its account's id and name, so the bank details are added from the
    // account. Of the proof, what was booked wins over the approved line; when no approved line
    // matches, only the booked proof remains.
    return {
      ...record,
      cashAccount: { ...record.cashAccount, accountName, bankName, bankAccount },
      proofs: record.proofs && { ...approval, ...record.proofs },
    }
  }

  return {
    [`${path}init`]: choices,
    ...variants(`${path}init`, { project, fundType: () => fundTypes.rows, payway: () => payways.rows }),
    [`${statisticsPath}init`]: choices,
    ...variants(`${statisticsPath}init`, { project }),
    '/v5/weixin.accountant.module.typeconfig/fund': ({ data }) => fundTypes.change(data),
    '/v5/weixin.accountant.module.typeconfig/payway': ({ data }) => payways.change(data),

    [`${path}getList`]({ data: { __type, _page, _limit, money, fundType, payway, contract, proofsOrderid, ...rest } }) {
      // The list is fetched without the page and limit, because the sums have to cover all the
      // matching records and not just one page.
      const { list } = cash.list({
        ...rest,
        nature: natures[__type],
        money: rangeInFen(money),
        'fundType.top': fundType,
        'payway.top': payway,
        'contract.type.top': contract?.type,
        'proofs.orderid': proofsOrderid,
        _sort: 'inTime desc, id desc',
      })
      const total = {
        receiveMoney: moneyOf(list, receive),
        payMoney: moneyOf(list, pay),
        borrowMoney: moneyOf(list, borrow),
        repayMoney: moneyOf(list, repay),
      }
      // With a type, the list holds records of one nature, so adding the four sums gives that
      // one's: payments of 300 and 200 make 0, 500, 0 and 0, in total 500.
      const sums = __type ? { totalMoney: Object.values(total).reduce((a, b) => a + b) } : { total }
      return { ...pageOf(list, { _page, _limit }), ...sums }
    },
    [`${path}getInfo`]: getInfo,
    '/v5/weixin.common.wxpush.cash/getInfo': getInfo,

    [`${path}add`]({ data, staff }) {
      // All the bookings are checked and built before the first is stored, so a refusal at the
      // second proof leaves no half-booked entry.
      for (const booking of newBookings(ledger, data)) {
        const record = cash.add({ ...booking, ...enteredBy(staff) })
        // Told after storing, because the message carries the record's id.
        tell(company, record.remindStaff ?? [], 'user_v5_cash_notice', aboutCash(record))
      }
    },
    [`${path}edit`]({ data }) {
      const record = cash.find(data.id)
      Object.assign(record, changesOf(ledger, record, data))
    },
    [`${path}del`]({ data }) {
      // Blanks around the reason don't count, so a single character between spaces is refused.
      if (String(data.remark ?? '').trim().length < 2) refuse('请填写操作缘由（至少两个字）')
      cash.remove(data.id)
    },
  }
}
