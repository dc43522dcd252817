import type { TitledRow } from '../common'
import { createAPI, type Reference } from '../createAPI'
import type { ContractRecord } from './contract'
import { commonCalls, type FinanceRecord, lookup, prefixOf, type TypeChange, type TypeReference } from './finance'

interface Booking {
  money?: number
  wbgroup?: { staff?: Reference }
  remark?: string
}

export interface BillCashRecord extends Booking {
  cashTime?: number
  payway?: Reference
}

export interface BillTicketRecord extends Booking {
  ticketTime?: number
  type?: Reference
  signImage?: { url?: string }
}

export type LinkedContract = Pick<ContractRecord, 'id' | 'type' | 'signTime'>

export interface BillRecord extends FinanceRecord {
  /** Of a receivable bill, as it was typed */
  payer?: string
  /** Of a payable bill */
  payee?: Reference
  /** Prepaid. Not every bill says. */
  isBefore?: boolean | number
  contract?: LinkedContract
  chargeMan?: Reference[]
  /** When it is due */
  payOrReceiveTime?: number
  billMoney?: number
  cashList?: BillCashRecord[]
  ticketList?: BillTicketRecord[]
}

/** An edit also carries every other field of the record, as it was loaded. */
export interface BillRequest {
  id?: string
  nature?: 'billReceive' | 'billPay'
  /** Yuan */
  billMoney?: number | string | null
  contract?: LinkedContract
  projectType?: string
}

interface ContractSearch {
  /** Its id */
  nature: string
  billType: TypeReference | null
  project: Reference | string | null
}

export type BillFilterName =
  | 'type'
  | 'receiveStatus'
  | 'payStatus'
  | 'payer'
  | 'client'
  | 'project'
  | 'contract.type'
  | 'notHappenedMoney'
  | 'payOrReceiveTime'
  | 'chargeMan'
  | 'isOver'

/** The calls of bills for a role. Each page takes its own: pages of several roles may be open at once. */
export function billFamily(role?: string) {
  const prefix = prefixOf(role)
  const path = `${prefix}bill/`
  return {
    ...commonCalls<BillRecord, BillRequest, BillFilterName>(path),
    typeConfigBill: createAPI<TypeChange, unknown>(`${prefix}module.typeconfig/bill`, true),
    payees: lookup<TitledRow>(path, { __type: 'payee' }),
    payeeAdd: createAPI<{ title?: string }, unknown>(`${prefix}module.customer/customerAdd`, true),
    /** Those that a bill may join */
    contracts: lookup<ContractRecord, ContractSearch>(path, { __type: 'contract', __page: 'form' }),
  }
}

export type BillFamily = ReturnType<typeof billFamily>
