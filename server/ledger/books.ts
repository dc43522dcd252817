import { BillPayStatus, BillReceiveStatus } from '../../src/utils/enums/accountant/bill'
import { AccountantCashNature } from '../../src/utils/enums/accountant/cash'
import { ContractNature } from '../../src/utils/enums/accountant/contract'
import { TicketReceiveStatus, TicketStatus } from '../../src/utils/enums/accountant/ticketStatus'
import { Collection } from '../collection'
import type { Reference } from '../reference'
import type { Account, Bill, CashRecord, Client, Contract, Counterparty, Invoice, Project } from './records'
import { TypeTree } from './typeTree'

export const sumOf = <Row>(rows: readonly Row[], amount: (row: Row) => number | undefined) =>
  rows.reduce((sum, row) => sum + (amount(row) ?? 0), 0)

export const isReceivable = ({ nature }: { nature: Reference }) => nature.id === ContractNature.receive.id

/** The sum of the records of one nature */
export const moneyOf = (records: readonly CashRecord[], { id }: Reference) =>
  sumOf(records, ({ nature, money }) => (nature.id === id ? money : 0))

/** What a cash record adds to its account. A borrowing is money lent out, a repayment money that comes back. */
export function changeBy({ nature, money }: CashRecord): number {
  const { receive, repay } = AccountantCashNature
  return nature.id === receive.id || nature.id === repay.id ? money : -money
}

function stage(table: Record<'pending' | 'progress' | 'complete', Reference>, part: number, whole: number): Reference {
  const { id, str } = part <= 0 ? table.pending : part < whole ? table.progress : table.complete
  return { id, str }
}

/** How far the amount of a contract or bill is settled. A forced end writes off what is open. */
function standing(record: Contract | Bill, whole: number, happenedMoney: number, ticketMoney: number, writtenOff = 0) {
  const open = Math.max(whole - happenedMoney, 0)
  const overMoney = record.overMsg ? open : Math.min(writtenOff, open)
  const receives = isReceivable(record)
  return {
    happenedMoney,
    notHappenedMoney: open - overMoney,
    overMoney,
    ticketMoney,
    notHappenedTicketMoney: Math.max(whole - ticketMoney, 0),
    status: stage(receives ? BillReceiveStatus : BillPayStatus, happenedMoney, whole),
    ticketStatus: stage(receives ? TicketStatus : TicketReceiveStatus, ticketMoney, whole),
    isOver: Boolean(record.overMsg),
  }
}

/** The company's books. Open amounts, states and balances are worked out from the records whenever they are shown. */
export class Ledger {
  readonly clients = new Collection<Client>('clients')
  readonly projects = new Collection<Project>('projects')
  readonly counterparties = new Collection<Counterparty>('counterparties')
  readonly contracts = new Collection<Contract>('contracts')
  readonly bills = new Collection<Bill>('bills')
  readonly invoices = new Collection<Invoice>('invoices')
  readonly cash = new Collection<CashRecord>('cash')
  readonly accounts = new Collection<Account>('accounts')

  readonly contractTypes = new TypeTree('contractTypes')
  readonly billTypes = new TypeTree('billTypes')
  readonly fundTypes = new TypeTree('fundTypes')
  readonly payways = new TypeTree('payways')
  readonly ticketSubjects = new TypeTree('ticketSubjects')

  private billsIssued = 0

  /** Gives the bill its number. Fields of an area's own stay with it. */
  addBill<Given extends Omit<Bill, 'id' | 'orderid'>>(fields: Given): Given & Bill {
    this.billsIssued += 1
    const orderid = `ZD${String(this.billsIssued).padStart(6, '0')}`
    return this.bills.add({ ...fields, orderid }) as Given & Bill
  }

  /** Its cash records and invoices stay, without the link. */
  removeBill(id: unknown): void {
    const bill = this.bills.find(id)
    for (const record of this.cashOf(bill)) Object.assign(record, { proofs: undefined, contract: undefined })
    for (const invoice of this.invoices.rows) {
      for (const proof of invoice.proofs) if (proof.proofId === bill.id) proof.proofId = ''
    }
    this.bills.remove(id)
  }

  billsOf({ id }: Contract): Bill[] {
    return this.bills.rows.filter(({ contractId }) => contractId === id)
  }

  cashOf({ id }: Bill): CashRecord[] {
    return this.cash.rows.filter(({ proofs }) => proofs?.id === id)
  }

  /** The valid invoices, each with the `money` that it states for this bill */
  invoicesOf({ id }: Bill) {
    return this.invoices.rows.flatMap((invoice) => {
      const lines = invoice.proofs.flatMap(({ proofId, subjects }) => (proofId === id ? subjects : []))
      return invoice.isCancel || lines.length === 0 ? [] : { ...invoice, money: sumOf(lines, (one) => one.totalMoney) }
    })
  }

  /** A bill with its amounts, its states and its contract */
  showBill<Shown extends Bill>(bill: Shown) {
    const contract = this.contracts.rows.find(({ id }) => id === bill.contractId)
    const happened = sumOf(this.cashOf(bill), ({ money }) => money)
    const invoiced = sumOf(this.invoicesOf(bill), ({ money }) => money)
    return {
      ...bill,
      ...standing(bill, bill.billMoney, happened, invoiced),
      contract: contract && { id: contract.id, number: contract.number, type: contract.type },
    }
  }

  /** A contract with its bills and the sums of them */
  showContract(contract: Contract) {
    const billList = this.billsOf(contract).map((bill) => this.showBill(bill))
    const sum = (name: 'billMoney' | 'happenedMoney' | 'ticketMoney' | 'overMoney') =>
      sumOf(billList, (bill) => bill[name])
    return {
      ...contract,
      ...standing(contract, contract.totalMoney, sum('happenedMoney'), sum('ticketMoney'), sum('overMoney')),
      billMoney: sum('billMoney'),
      billList,
    }
  }

  /** Now, or at the given time */
  balanceOf({ id, openingBalance }: Account, time = Infinity): number {
    const booked = this.cash.rows.filter(({ cashAccount, cashTime }) => cashAccount?.id === id && cashTime <= time)
    return openingBalance + sumOf(booked, changeBy)
  }
}

/** The `total` of a list: the sum of each of these amounts over the rows. */
export function totalsOf<Name extends string>(rows: readonly Record<NoInfer<Name>, number>[], names: readonly Name[]) {
  return Object.fromEntries(names.map((name) => [name, sumOf(rows, (row) => row[name])])) as Record<Name, number>
}
