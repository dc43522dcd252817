/*
 * Sums receipts and payments for each fund type, counting the types beneath it as well. The types
 * form a tree through fid: below walks down it, found fetches the cash records of a set of types,
 * and moneyOf adds them up by nature. getList gives the figures per type, and getInfo lists the
 * records behind them using the same search.
 */
import { AccountantCashNature } from '../../../src/utils/enums/accountant/cash'
import type { Company } from '../../company'
import { ledgerOf } from '../../ledger'
import { moneyOf } from '../../ledger/books'
import type { TypeRow } from '../../ledger/typeTree'
import { pageOf } from '../../list'
import type { Operations } from '../../operation'
import type { Fields } from '../../request'

const path = '/v5/weixin.accountant.cashstatistics/'
const { receive, pay } = AccountantCashNature
const natures: Record<string, unknown> = { receive, pay, receiveAndPay: [receive, pay] }

/** Receipts and payments by their fund types. */
export default function statistics(company: Company): Operations {
  const { cash, fundTypes } = ledgerOf(company)

  /** Each type followed by those below it */
  const below = (id: string): TypeRow[] =>
    fundTypes.rows.filter(({ fid }) => fid === id).flatMap((type) => [type, ...below(type.id)])

  const found = (typeIds: string[], { client, project, payway, unitName }: Fields) =>
    cash.list({ fundType: typeIds, client, project, 'payway.top': payway, unitName }).list

  return {
    [`${path}getList`]({ data }) {
      // With a type chosen, the rows are that type and its descendants. Otherwise the walk starts
      // at '0', the fid of the topmost types, which has no row of its own.
      const types = data.fundType ? [fundTypes.find(data.fundType.id), ...below(data.fundType.id)] : below('0')
      return types.map(({ id, title, level }) => {
        const children = below(id).map((type) => type.id)
        // If a type has receipts of 100 and its single child has 50, receiveMoney is 150 and
        // receiveSelfMoney is 100. The child's 50 appears again in its own row, so adding up
        // receiveMoney over the rows counts it twice.
        const [all, own] = [found([id, ...children], data), found([id], data)]
        const [receiveMoney, payMoney] = [moneyOf(all, receive), moneyOf(all, pay)]
        return {
          id,
          name: title,
          level,
          children,
          receiveMoney,
          payMoney,
          totalMoney: receiveMoney - payMoney,
          receiveSelfMoney: moneyOf(own, receive),
          paySelfMoney: moneyOf(own, pay),
        }
      })
    },
    // Here fundType is an array of further ids, such as the children of a getList row, and not an
    // object with an id as in getList. Passing id together with those children selects the records
    // that the row's full sums were made from.
    [`${path}getInfo`]({ data: { id, fundType, __listType, _page, _limit, ...filter } }) {
      const request = { nature: natures[__listType], _page, _limit, _sort: 'cashTime desc' }
      return { list: pageOf(found([id, ...(fundType ?? [])], filter), request).list }
    },
  }
}
