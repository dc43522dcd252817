/*
 * Keeps the bills of the ledger for each role: the form's choices, lists with sums, and adding,
 * editing, ending and deleting. termsOf checks and converts what a form may change, and both add
 * and edit go through it. Type, line, nature, contract and role are set by add alone, so an edit
 * leaves them as they are. Each role gets its own set of handlers, but all work on one ledger.
 */
import { ContractTypes } from '../../../src/utils/enums/accountant/contract'
import { timeOn } from '../../clock'
import type { Company } from '../../company'
import { ledgerOf } from '../../ledger'
import { lineOf } from '../../ledger/billLines'
import type { Role } from '../../ledger/records'
import { pageOf, rangeInFen } from '../../list'
import { type Call, type Operations, refuse, variants } from '../../operation'
import type { Fields } from '../../request'
import {
  belongingOf,
  enteredBy,
  forcedEnd,
  forEachRole,
  keptBy,
  listWithTotals,
  natureOf,
  positiveFen,
  projectLookups,
  running,
  searched,
} from './common'

/** What a form may change of a bill that is stored */
function termsOf({ billMoney, payOrReceiveTime, chargeMan, payer, payee, isBefore, remark, nature }: Fields) {
  // Each refuse ends the request while the object is still being built, so a rejected form changes
  // nothing. Only the word billPay asks for a payee; any other nature stores the payer.
  return {
    billMoney: positiveFen(billMoney, '请输入账单金额'),
    payOrReceiveTime: timeOn(payOrReceiveTime) || refuse('请选择日期'),
    chargeMan: chargeMan?.length ? chargeMan : refuse('请选择账单负责人'),
    ...(nature === 'billPay' ? { payee: payee ?? refuse('请选择收款单位') } : { payer }),
    isBefore: isBefore === undefined ? undefined : Boolean(isBefore),
    remark,
  }
}

/** Bills to receive and to pay, for finance, sales and installation alike. */
export default function bills(company: Company): Operations {
  const ledger = ledgerOf(company)
  company.managersOnly.push(/^\/v5\/weixin\.\w+\.bill\/(add|edit|del|over)$/)

  /** Those of the bill's direction, line of business and project */
  function contractsToJoin({ data }: Call) {
    // The bill type decides the line, and the line the root of the contract types: maintain gives
    // videru, sell gives sale, and the rest install.
    const line = lineOf(ledger.billTypes.refer(data.billType?.id))
    const root = line === 'maintain' ? ContractTypes.videru : ContractTypes[line === 'sell' ? 'sale' : 'install']
    const wanted = {
      nature: data.nature,
      'type.top': root.id,
      project: data.project?.id || data.project?.str || data.project,
    }
    // The first pass narrows by the fields above, the second by the words and page of the request.
    // Contracts ended by force are left out beforehand.
    return searched(
      pageOf(
        ledger.contracts.rows.filter(({ overMsg }) => !overMsg),
        wanted,
      ).list,
      data,
    )
  }

  function list({ data: { payer, contract, notHappenedMoney, ...request } }: Call, role: Role) {
    const rows = keptBy(role, company).bills.map((bill) => ledger.showBill(bill))
    // A party with an id is looked for as payee, anything else as payer. The sums of money are
    // filtered as shown by showBill, hence the mapping before the filter.
    return listWithTotals(rows, 'billMoney', {
      ...request,
      [payer?.id ? 'payee' : 'payer']: payer,
      'contract.type.top': contract?.type,
      notHappenedMoney: rangeInFen(notHappenedMoney),
    })
  }

  function add({ data, staff }: Call, role: Role): void {
    const type = ledger.billTypes.refer(data.type?.id ?? refuse('请选择账单类型'))
    const fixed = { type, line: lineOf(type), nature: natureOf(data.nature), contractId: data.contract?.id, role }
    ledger.addBill({ ...termsOf(data), ...fixed, ...belongingOf(data, company), ...enteredBy(staff) })
  }

  return forEachRole((role) => ({
    ...variants('bill/init', {
      type: () => ledger.billTypes.rows,
      contract: contractsToJoin,
      ...projectLookups(company),
    }),
    'bill/init': () => ({ type: ledger.billTypes.rows, contractType: ledger.contractTypes.rows }),
    'module.typeconfig/bill': ({ data }) => ledger.billTypes.change(data),
    'bill/getList': (call) => list(call, role),
    'bill/getInfo': ({ data }) => {
      const bill = ledger.bills.find(data.id)
      return { ...ledger.showBill(bill), cashList: ledger.cashOf(bill), ticketList: ledger.invoicesOf(bill) }
    },
    'bill/add': (call) => add(call, role),
    'bill/edit': ({ data }) => void Object.assign(running(ledger.bills.find(data.id)), termsOf(data)),
    'bill/over': (call) => {
      // The left side is evaluated first, so a bill that has already ended is refused before
      // forcedEnd stores any pictures.
      running(ledger.bills.find(call.data.id)).overMsg = forcedEnd(call)
    },
    'bill/del': ({ data }) => ledger.removeBill(data.id),
  }))
}
