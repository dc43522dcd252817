// The records of the cash ledger. Times are unix seconds and amounts fen, unless said otherwise.
import type { Reference } from '../createAPI'
import type { TypeReference } from './finance'

/** The word by which lists and queries ask for a nature */
export type CashNatureKey = 'receive' | 'pay' | 'borrow' | 'repay'

interface ProofContract {
  number?: string
  str?: string
  type?: Reference
}

/** What tells one office approval from another */
export interface ApprovalFacts {
  type?: Reference
  application?: { types?: Reference[] }
  /** The applicant */
  client?: { staff?: { name?: string } }
  inTime?: number
}

/** A proof that was typed by hand has no id. */
interface StoredProof extends ApprovalFacts {
  id: string
  orderid?: string
  proofType?: Reference
  proofMoney?: number
}

export interface CashRecord {
  id: string
  nature?: Reference
  money?: number
  cashTime?: number
  /** When a borrowing is to be repaid */
  planTime?: number
  /** When the borrowing was made that is being repaid */
  borrowTime?: number
  fundType?: TypeReference
  payway?: TypeReference
  /** The other party */
  unitName?: string
  cashAccount?: Reference & { accountName?: string; bankName?: string; bankAccount?: string }
  handler?: string
  remindStaff?: Reference[]
  remark?: string
  project?: Reference
  client?: Reference
  contract?: ProofContract
  proofs?: StoredProof
  /** Who added the record */
  wbgroup?: { staff?: Reference }
  inTime?: number
}

export interface CashAccountRecord {
  id: string
  accountName?: string
  bankName?: string
  bankAccount?: string
  address?: string
  mobile?: string
  chargeMan?: Reference[]
  balance?: number
  isDisable?: number
}

export interface CashAccountWriteForm extends Omit<CashAccountRecord, 'isDisable' | 'balance'> {
  isDisable: boolean
  /** Yuan, as typed */
  balance?: number | string | null
}

/** A bill or an approval that money can be booked against */
export interface ProofCandidate extends ApprovalFacts {
  id: string
  orderid?: string
  /** That of an approval names its `customer`. */
  project?: Reference & { customer?: string }
  /** The customer of a bill. An approval has its applicant here. */
  client?: Reference & ApprovalFacts['client']
  remark?: string
  /** What an approval has asked for */
  price?: number
  billMoney?: number
  /** What is still open of a bill */
  notHappenedMoney?: number
  payOrReceiveTime?: number
  chargeMan?: Reference[]
  /** Bills of goods have their lines in the place of a contract. */
  contract?: ProofContract
  goodsList?: object[]
}

/** What a cash record is told of its proof. The amount is in yuan. */
export interface ProofLink {
  id?: string | null
  orderid?: string
  proofType?: Reference | ''
  proofMoney?: number | string | null
}

/** The proof of one cash record, as the pickers answer it */
export interface ProofRecord extends ProofLink {
  project?: Reference | null
  client?: Partial<Reference> | ''
  /** Of bills */
  contract?: ProofContract
  remindStaff?: Reference[]
  isExistsClient?: boolean
  isExistsProject?: boolean
  /** Of the approval of a borrowing or repayment */
  type?: Reference[]
  staff?: { name?: string }
  inTime?: number
}
