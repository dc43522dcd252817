/*
 * Keeps the register of loans, both those the company has taken and those it has given. Sample
 * loans are entered relative to the current day, so that some are overdue, some are near their end
 * and one is settled. The handlers list them and sum the running ones, while dueLoans picks those
 * to be reminded of and also feeds the push notice.
 */
import type { LoanRecord } from '../../../src/api/count/cashRecords'
import { multiply, toYuan } from '../../../src/utils/amounts'
import { dayOf, timeOf } from '../../clock'
import { Collection } from '../../collection'
import type { Company } from '../../company'
import { idOf } from '../../ids'
import { sumOf } from '../../ledger/books'
import { pageOf } from '../../list'
import { type Operations, Reply, variants } from '../../operation'
import { refer } from '../../reference'
import { shared } from '../../shared'

interface Loan extends LoanRecord {
  /**
   * "in" is money the company borrowed, "out" money it lent.
   */
  side: 'in' | 'out'
  /** Of the lender */
  typeId?: string
  /**
   * A day as text, year first and zero-padded, so comparing two as strings puts them in order of
   * time.
   */
  endTime: string
}

const path = '/v6/weixin.count.cash/borrow'
const lenders = ['钱塘银行', '之江农商银行'].map((name, place) => ({ id: idOf('lenders', place + 1), name }))
/** So many days ahead the company wants to be reminded. */
const warningDays = 30
/**
 * timeOf counts days backwards, hence the minus: 30 gives the day 30 days ahead, and -1 yesterday.
 */
const dayIn = (days: number) => dayOf(timeOf('12:00', -days))

const loansOf = shared(({ staff }) => {
  const loans = new Collection<Loan>('loans')
  const wang = refer(staff.rows[0]!)
  const us = { name: '青禾电梯维保有限公司', bank: '钱塘银行西湖支行', number: '3301040160000012345' }
  const crew = { name: '恒力机电安装工程队', bank: '之江农商银行', number: '2010001234500388' }

  /** Without a lender the company has lent the money itself. */
  function enter(kind: string, yuan: number, used: number, daysLeft: number, lender?: (typeof lenders)[number]) {
    const bank = lender && { name: lender.name, bank: `${lender.name}营业部`, number: '3301000000000000001' }
    const [taker, giver] = bank ? [us, bank] : [crew, us]
    // The arguments are in yuan, the fields ending in _num in fen. At 3.65% a year, a day's
    // interest in fen is a hundredth of the used yuan: 200000 yuan cost 2000 fen, shown as 20
    // yuan.
    return loans.add({
      side: lender ? 'in' : 'out',
      typeId: lender?.id,
      moneyType: { str: kind },
      borrowName: taker.name,
      borrowBank: taker.bank,
      borrowBankNum: taker.number,
      loanName: giver.name,
      loanBank: giver.bank,
      loanBankNum: giver.number,
      allMoney: String(yuan),
      allMoney_num: yuan * 100,
      usedMoney_num: used * 100,
      noUsedMoney_num: (yuan - used) * 100,
      rate: '3.65%',
      rateDayMoney: String(toYuan(multiply(used, 0.01, 0))),
      startTime: dayIn(daysLeft - 365),
      endTime: dayIn(daysLeft),
      chargeMan: [wang],
      remark: lender ? '到期前一周办理续贷' : '进场周转',
    })
  }

  // The days left lie on both sides of the limits. Ended yesterday, ending today and ending
  // tomorrow are all due; 40 days is beyond the warning of 30, and the loan that ended 60 days ago
  // is closed. On the day of entry that makes three due loans.
  enter('流动资金贷款', 200000, 200000, -1, lenders[1])
  enter('流动资金贷款', 500000, 320000, 0, lenders[0])
  enter('承兑汇票', 150000, 0, 1, lenders[0])
  enter('往来借款', 30000, 20000, 40)
  const closed = { isEnd: true, isEnd_staff: wang, isEnd_time: dayIn(-62), isEnd_remark: '本息已结清\n抵押已解除' }
  Object.assign(enter('设备贷款', 800000, 800000, -60, lenders[1]), closed)
  return loans
})

/**
 * Overdue loans stay in until they are closed, as there is no lower limit.
 */
export const dueLoans = (company: Company) =>
  loansOf(company).rows.filter(({ isEnd, endTime }) => !isEnd && endTime <= dayIn(warningDays))

/**
 * The keys say "in" for either side; for lent money only in_all is read.
 */
const creditOf = (loans: Loan[]) => ({
  in_all: sumOf(loans, (loan) => loan.allMoney_num),
  in_used: sumOf(loans, (loan) => loan.usedMoney_num),
  in_noUsed: sumOf(loans, (loan) => loan.noUsedMoney_num),
})

/** The register of the money that the company has borrowed and lent. */
export default function loans(company: Company): Operations {
  const all = loansOf(company)
  // A loan has no isEnd until it is closed, so a missing one has to count as false here.
  const running = (filter: Partial<Loan>) => all.list({ ...filter, isEnd: false }).list

  return {
    ...variants(path, {
      info: ({ data }) => all.find(data.id),
      total: ({ staff }) => ({
        data: lenders.map((lender) => ({ ...lender, ...creditOf(running({ typeId: lender.id })) })),
        total: creditOf(running({ side: 'in' })),
        isLimit: !staff.isManager,
      }),
    }),
    [path]({ data: { __type, __tab, typeId, _page, _limit } }) {
      // The totals ignore the tab and the lender that narrow the list, and leave out closed loans.
      // The sample loans give 850000 yuan borrowed, 520000 used and 330000 unused, each in fen.
      const { in_all, in_used, in_noUsed } = creditOf(running({ side: 'in' }))
      const lent = creditOf(running({ side: 'out' })).in_all
      return new Reply({
        data: pageOf(__type === 'push' ? dueLoans(company) : all.rows, { side: __tab, typeId, _page, _limit }),
        config_interval: warningDays,
        totalData: { in: { all: in_all, used: in_used, notUsed: in_noUsed }, out: { all: lent } },
      })
    },
  }
}
