// Invoices and what they are linked with. Money is fen, times are unix seconds.
import type { Reference } from '../createAPI'

export interface TicketFile {
  id: string
  name?: string
  extension?: string
  url?: string
}

export interface TicketStaff extends Reference {
  headimgurl?: string
}

/** The billing party, as an invoice keeps it */
export interface TicketParty {
  id: string
  name?: string
  taxNumber?: string
  addressMobile?: string
  bankNameAccount?: string
}

/** One tax line of a bill */
export interface TicketSubjectLine {
  type?: Reference & { name?: string; top?: Reference[] }
  /** Before tax */
  money?: number
  /** 13 is 13 % */
  taxRate?: number
  taxMoney?: number
  totalMoney?: number
}

/** What an invoice shows of a bill */
export interface LinkedBill {
  id: string
  project?: Reference
  client?: Reference
  /** Bills of parts have it in the place of project and client. */
  customerName?: Reference & { wygroup?: Reference }
  /** Invoiced so far */
  ticketMoney?: number
  ticketSubjects?: { type?: { name?: string }; totalMoney?: number }[]
  notHappenedTicketMoney?: number
  financeDate?: { start?: number; end?: number }
}

/** A bill that an invoice can be made out for. Those of parts count otherwise: see `billInFen`. */
export interface ProofBill extends LinkedBill {
  orderid?: string
  type?: Reference
  contract?: { number?: string; type?: Reference }
  billMoney?: number
  payOrReceiveTime?: number
  remark?: string
  remindStaff?: TicketStaff[]
  /** These three are of parts only. */
  relevancyApply?: { orderid?: string }
  notHappenedMoney?: number
  billPlanDate?: number
}

/** An approved application for an invoice */
export interface TicketApplicationRow {
  id: string
  orderid?: string
  client?: { staff?: { name?: string } }
  ticket?: { name?: string; taxNumber?: string; type?: Reference; money?: number; notHappenedMoney?: number }
  types?: Reference[]
  finishTime?: number
  /** Invoiced this time */
  money?: number
  /** The same in yuan, as it was typed */
  money_input?: number | string
}

export interface ProofApplication extends TicketApplicationRow {
  inTime?: number
  remark?: string
  status?: Reference
}

/** Which of the two it is follows from the `__type` that it was asked by. */
export type TicketProofCandidate = Omit<ProofBill, 'client'> &
  Omit<ProofApplication, 'client'> & { client?: Reference & ProofApplication['client'] }

export interface TicketProofRow {
  /** Of its bill, in a form */
  id?: string
  proofId?: string
  proof?: LinkedBill
  subjects?: TicketSubjectLine[]
  /** The form keeps these two of a bill that it links. */
  billMoney?: number
  notHappenedTicketMoney?: number
}

export interface TicketTotals {
  proofBillMoney?: number
  proofNotHappenedTicketMoney?: number
  taxMoney?: number
  money?: number
}

export interface TicketCancelNote {
  staff?: Reference
  time?: number
  reason?: Reference
  remark?: string
}

interface AnyTicket {
  id: string
  /** Old records have none. */
  version?: number | string | boolean
  nature?: Reference
  type?: Reference
  ticketTime?: number
  money?: number
  taxMoney?: number
  files?: TicketFile[]
  signImage?: TicketFile
  remindStaff?: TicketStaff[]
  remark?: string
  wbgroup?: { staff?: Reference }
  inTime?: number
  isCancel?: boolean | number
  cancelBox?: TicketCancelNote
}

export interface TicketRecord extends AnyTicket, TicketTotals {
  form?: Reference
  ticketNumber?: string
  ticketCompany?: TicketParty
  business?: Reference
  proofs?: TicketProofRow[]
  ticketApplications?: TicketApplicationRow[]
  remindLastStaff?: number
}

export interface LegacyProof {
  orderid?: string
  proofType?: { id: string }
  type?: (Reference & { top?: Reference[] }) | Reference[]
  proofMoney?: number
}

/** Is only shown, never edited or voided. */
export interface LegacyTicketRecord extends AnyTicket, Omit<TicketParty, 'id'> {
  contact?: string
  taxRate?: number
  project?: Reference
  client?: Reference
  proofs?: LegacyProof
}

export type StoredTicket = TicketRecord | LegacyTicketRecord

export const isCurrent = (ticket: StoredTicket): ticket is TicketRecord => Boolean(ticket.version)

export interface TicketListRow extends AnyTicket {
  /** Of the billing party */
  name?: string
  projectAndClient?: { project?: Reference }[]
}

export interface TicketRequest
  extends Pick<TicketRecord, 'form' | 'type' | 'ticketNumber' | 'ticketCompany' | 'business' | 'remark'> {
  nature: 'ticketPay' | 'ticketReceive'
  /** "YYYY-MM-DD" */
  ticketTime: string
  proofs: Pick<TicketProofRow, 'proofId' | 'subjects'>[]
  ticketApplications: TicketApplicationRow[]
  files: TicketFile[]
  signImage: Partial<TicketFile>
  remindStaff: TicketStaff[]
}
