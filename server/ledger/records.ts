// What the ledger stores. Money is fen, times are unix seconds. What follows from other records, such as the amount that
// is still open or the balance of an account, is not stored: see `books.ts`.
import type { Reference } from '../reference'
import type { Fields } from '../request'
import type { TypeReference } from './typeTree'

export interface Contact {
  id: string
  name: string
  mobile: string
  place?: string
  other?: string
}

export type StaffContact = Reference & { mobile?: string }

/** Who has entered a record, and when */
export interface Entered {
  wbgroup: { staff: Reference }
  inTime: number
}

/** Who keep contracts and bills, as the server's paths and the home panels name them */
export const roles = ['accountant', 'saleservice', 'installservice'] as const
export type Role = (typeof roles)[number]

interface Site {
  area?: { aid: string; pid: string; level: number; str: string } | null
  address?: string
  gps?: { lat?: number; lng?: number }
}

/** Who buys elevators or has them installed */
export interface Client extends Site {
  id: string
  name: string
  number: string
  remark?: string
  /** Of the business licence */
  image?: { id?: string; url?: string }
}

/** Of sales and installation. The projects of maintenance are the plots. */
export interface Project extends Site {
  id: string
  name: string
  client?: Reference
  business: Reference[]
  linkMan: Contact[]
  chargeMan_sale: StaffContact[]
  chargeMan_install: StaffContact[]
  oldName?: string[]
  level?: Reference
  remark?: string
  linkClient?: Reference[]
  installProgressRemark?: string
  /** Once it has been given up */
  cancelBox?: { reason: Reference; remark: string; inUser: Reference; time: number }
  inTime: number
}

/** Whom the company pays: the 乙方 of a contract, the payee of a bill */
export interface Counterparty {
  id: string
  title: string
  linkMan: Contact[]
}

/** What a contract or bill belongs to. A name that was typed has an empty id. */
export interface Belonging {
  project?: Reference
  client?: Reference
  /** "videru" for a plot */
  projectType?: string
  /** In which it was entered */
  role?: Role
}

export interface ForcedEnd {
  staff: Reference
  time: number
  reason?: string
  imageList: { url: string }[]
}

export interface Contract extends Belonging, Entered {
  id: string
  name?: string
  number?: string
  remark?: string
  nature: Reference
  type: TypeReference
  customer?: Reference
  partyA: Fields[]
  partyB: Fields[]
  signTime: number
  startTime?: number
  endTime?: number
  cycle?: number | string
  isSyncToElevator?: boolean
  totalMoney: number
  otherMsg?: Fields
  elevatorList: Fields[]
  files: Fields[]
  overMsg?: ForcedEnd
}

/** The `__type` under which invoices and cash records look for a bill. The last two are bills of goods. */
export type BillLine = 'sell' | 'project' | 'maintain' | 'v5Store' | 'v6Storage'

export interface Bill extends Belonging, Entered {
  id: string
  orderid: string
  line: BillLine
  nature: Reference
  type?: TypeReference
  contractId?: string
  payer?: string
  payee?: Reference
  isBefore?: boolean
  billMoney: number
  payOrReceiveTime: number
  chargeMan: StaffContact[]
  remark?: string
  overMsg?: ForcedEnd
  /** These five tell how the plan of a contract was generated. */
  isBillAuto?: boolean
  startTime?: number
  endTime?: number
  holdTime?: number | string
  pay?: { space?: Reference }
}

interface InvoiceLine {
  type: Reference & { name?: string }
  money: number
  /** 13 is 13 % */
  taxRate: number
  taxMoney: number
  totalMoney: number
}

export interface Invoice extends Entered {
  id: string
  /** Old records have none. */
  version?: number
  nature: Reference
  type: Reference
  form?: Reference
  business?: Reference
  ticketNumber?: string
  ticketCompany?: { id: string; name: string; taxNumber?: string; addressMobile?: string; bankNameAccount?: string }
  ticketTime: number
  /** `proofId` is the id of a bill, which counts the lines as invoiced until the invoice is voided. */
  proofs: { proofId: string; subjects: InvoiceLine[] }[]
  remark?: string
  signImage?: { url?: string }
  files?: Fields[]
  /** `money` is what this invoice settles of the application. */
  ticketApplications?: { id: string; money: number }[]
  remindStaff?: Reference[]
  isCancel?: boolean
  cancelBox?: { staff: Reference; time: number; reason?: Reference; remark?: string }
  /** What an old record holds in the place of party, bills and tax lines */
  legacy?: Fields & { name: string; money: number; taxMoney: number; project: Reference; client: Reference }
}

export interface Account {
  id: string
  accountName: string
  bankName: string
  bankAccount: string
  address?: string
  mobile?: string
  chargeMan: Reference[]
  /** Before the first cash record */
  openingBalance: number
  isDisable: 0 | 1
  inTime: number
}

export interface CashRecord extends Entered {
  id: string
  nature: Reference
  /** Never negative: the nature tells the direction. */
  money: number
  cashTime: number
  planTime?: number
  borrowTime?: number
  fundType?: TypeReference
  payway?: TypeReference
  unitName?: string
  cashAccount?: Reference
  handler?: string
  remindStaff?: Reference[]
  remark?: string
  project?: Reference
  client?: Reference
  contract?: { id: string; type?: Reference }
  /** With the id of a bill the record settles that bill. */
  proofs?: { id?: string; orderid?: string; proofType?: Reference; proofMoney?: number }
}
