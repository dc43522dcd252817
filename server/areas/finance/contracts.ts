/*
 * Keeps contracts together with the bills planned in them. A form is split in two: termsOf
 * converts the contract's own fields, and planOf turns each line of the bill list into fields plus
 * the stored bill it belongs to. Both run before anything is written, then keepPlan brings the
 * ledger's bills in line with the plan. Ending or deleting a contract reaches its bills as well.
 */
import { timeOn } from '../../clock'
import type { Company } from '../../company'
import { ledgerOf } from '../../ledger'
import { lineOf } from '../../ledger/billLines'
import type { Contract, Role } from '../../ledger/records'
import { rangeInFen } from '../../list'
import { type Call, type Operations, refuse, variants } from '../../operation'
import type { Fields } from '../../request'
import { store } from '../../uploads'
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
} from './common'

function elevatorInfoOf({ elevatorList }: Contract) {
  // Counts the elevators per distinct value, in order of first appearance: types A, B, A give A
  // with 2 and B with 1.
  const tally = (by: string) =>
    [...new Set(elevatorList.map((elevator) => elevator[by]))].map((str) => ({
      str,
      num: elevatorList.filter((elevator) => elevator[by] === str).length,
    }))
  return { num: elevatorList.length, type: tally('type'), brand: tally('brand') }
}

/** What a form may change of a contract that is stored */
function termsOf(data: Fields) {
  const { name, number, remark, cycle, isSyncToElevator } = data
  return {
    name,
    number,
    remark,
    cycle,
    isSyncToElevator,
    totalMoney: positiveFen(data.totalMoney, '请输入合同金额'),
    signTime: timeOn(data.signTime),
    startTime: timeOn(data.startTime),
    endTime: timeOn(data.endTime),
    partyA: data.partyA || [],
    partyB: data.partyB || [],
    files: data.files ?? [],
  }
}

/** Contracts with their plans of bills, for finance, sales and installation alike. */
export default function contracts(company: Company): Operations {
  const ledger = ledgerOf(company)
  company.managersOnly.push(/^\/v5\/weixin\.\w+\.contract\/(add|edit|del|over)$/)

  function planOf({ billList = [] }: Fields) {
    // A line with an id stands for a bill that exists, one without for a new bill. An amount that
    // is not positive in any line refuses the whole form.
    return (billList as Fields[]).map(({ id, isBefore, holdTime, pay, isBillAuto, chargeMan = [], ...line }) => {
      const type = ledger.billTypes.refer(line.type?.id)
      const fields = {
        type,
        line: lineOf(type),
        isBefore: isBefore === undefined ? undefined : Boolean(isBefore),
        billMoney: positiveFen(line.billMoney, '请输入账单金额'),
        payOrReceiveTime: timeOn(line.payOrReceiveTime),
        startTime: timeOn(line.startTime),
        endTime: timeOn(line.endTime),
        holdTime,
        pay,
        isBillAuto,
        chargeMan,
      }
      return { stored: id ? ledger.bills.find(id) : undefined, fields }
    })
  }

  /** The plan takes the place of the contract's bills. Those that stay keep their receipts. */
  function keepPlan(contract: Contract, plan: ReturnType<typeof planOf>, { staff }: Call): void {
    const { id: contractId, nature, project, client, projectType, role, customer } = contract
    const belonging = { contractId, nature, project, client, projectType, role }
    // A contract with a customer is one to pay, so its bills name that customer as payee.
    // Otherwise the client's name becomes the payer.
    const party = customer ? { payee: customer } : { payer: client?.str }
    for (const bill of ledger.billsOf(contract)) {
      // Compared by identity, which holds because planOf looked the stored bills up in the same
      // ledger. A bill that no line refers to any more is removed.
      if (!plan.some(({ stored }) => stored === bill)) ledger.removeBill(bill.id)
    }
    for (const { stored, fields } of plan) {
      // A stored bill takes over only the fields of its line; its parties, belonging and who
      // entered it stay. A new bill gets all of these from the contract and the current staff.
      if (stored) Object.assign(stored, fields)
      else ledger.addBill({ ...fields, ...belonging, ...party, ...enteredBy(staff) })
    }
  }

  function add(call: Call, role: Role): void {
    const { data, staff } = call
    const type = ledger.contractTypes.refer(data.type?.id ?? refuse('请选择合同分类'))
    // Checked before the contract is added, so a bad line in the plan cannot leave a contract
    // without its bills.
    const [terms, plan] = [termsOf(data), planOf(data)]
    const customer = data.nature === 'contractPay' ? (data.customer ?? refuse('请选择乙方名称')) : undefined
    if (!data.project) refuse('请选择关联项目')
    const fixed = { type, customer, nature: natureOf(data.nature), elevatorList: [], ...belongingOf(data, company) }
    keepPlan(ledger.contracts.add({ ...terms, ...fixed, role, ...enteredBy(staff) }), plan, call)
  }

  function edit(call: Call): void {
    const [terms, plan] = [termsOf(call.data), planOf(call.data)]
    // The contract is found and checked for a forced end before the terms are assigned, and
    // keepPlan then reads its nature, parties and role from the stored row, as the form cannot
    // change them here.
    keepPlan(Object.assign(running(ledger.contracts.find(call.data.id)), terms), plan, call)
  }

  function list({ data: { receiveNotHappenedMoney, elevatorType, num, brand, ...request } }: Call, role: Role) {
    const rows = keptBy(role, company).contracts.map((contract) => ({
      ...ledger.showContract(contract),
      billList: undefined,
      elevatorInfo: elevatorInfoOf(contract),
    }))
    // Has the same shape as the result of elevatorInfoOf, so that the filter can compare the
    // number, brand and type field by field. The bills are blanked in the rows, as the list does
    // not need them.
    const elevatorInfo = { num, brand, type: { str: elevatorType } }
    return listWithTotals(rows, 'totalMoney', {
      ...request,
      elevatorInfo,
      notHappenedMoney: rangeInFen(receiveNotHappenedMoney),
    })
  }

  return forEachRole((role) => ({
    ...variants('contract/init', { type: () => ledger.contractTypes.rows, ...projectLookups(company) }),
    'contract/init': () => ({ type: ledger.contractTypes.rows }),
    'module.typeconfig/contract': ({ data }) => ledger.contractTypes.change(data),
    'contract/getList': (call) => list(call, role),
    'contract/getInfo': ({ data }) => ledger.showContract(ledger.contracts.find(data.id)),
    'contract/add': (call) => add(call, role),
    'contract/edit': edit,
    'contract/upload': ({ files }) => files.map(store),
    'contract/over': (call) => {
      const contract = running(ledger.contracts.find(call.data.id))
      contract.overMsg = forcedEnd(call)
      for (const bill of ledger.billsOf(contract)) {
        // Only bills with money still outstanding end with the contract, and they share its record
        // of the forced end. A bill settled in full stays as it is.
        if (ledger.showBill(bill).notHappenedMoney > 0) bill.overMsg = contract.overMsg
      }
    },
    'contract/del': ({ data }) => {
      // The bills go first, because they are looked up through the contract.
      for (const { id } of ledger.billsOf(ledger.contracts.find(data.id))) ledger.removeBill(id)
      ledger.contracts.remove(data.id)
    },
  }))
}
