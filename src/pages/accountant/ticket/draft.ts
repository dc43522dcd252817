// An invoice while it is written: how it starts, what is linked to it, and what is sent.
import type { Direction } from '@/api/accountant/finance'
import type { TicketCompanyRecord } from '@/api/accountant/ticketCompany'
import type {
  ProofApplication,
  ProofBill,
  StoredTicket,
  TicketApplicationRow,
  TicketFile,
  TicketParty,
  TicketProofRow,
  TicketRecord,
  TicketRequest,
  TicketStaff,
  TicketTotals,
} from '@/api/accountant/ticketRecords'
import type { Reference } from '@/api/createAPI'
import { sum, toYuan } from '@/utils/amounts'
import { AccountantTicketNature } from '@/utils/enums/accountant/ticket'
import { TicketForms, TicketKinds } from '@/utils/enums/accountant/ticketFields'
import { getEnumById } from '@/utils/enums/EnumMaker'
import { day } from '@/utils/formats'
import { partOf } from '@/utils/helpers/holes'

export interface TicketDraft extends Pick<TicketRecord, 'ticketCompany' | 'business' | 'signImage'> {
  /** "pay" is an issued invoice. */
  nature: Direction
  ticketNumber: string
  type?: Reference
  form?: Reference
  /** "YYYY-MM-DD" */
  ticketTime: string
  proofs: TicketProofRow[]
  ticketApplications: TicketApplicationRow[]
  remark: string
  files: TicketFile[]
  remindStaff: TicketStaff[]
  /** 1 reminds the staff of last time too. */
  remindLastStaff: number
  /** The invoice that is edited, as it was loaded */
  stored?: TicketRecord
}

export const natureOf = ({ nature }: StoredTicket): Direction =>
  nature?.id === AccountantTicketNature.receive.id ? 'receive' : 'pay'

/** An issued invoice settles bills that are to be received, and the other way round. */
export const proofsNature = ({ nature }: TicketDraft): Direction => (nature === 'receive' ? 'pay' : 'receive')

export function newTicket(nature: Direction): TicketDraft {
  return {
    nature,
    ticketNumber: '',
    type: TicketKinds.special,
    form: TicketForms.electronic,
    ticketTime: '',
    proofs: [],
    ticketApplications: [],
    remark: '',
    files: [],
    remindStaff: [],
    remindLastStaff: 0,
  }
}

/** Whom to remind is chosen anew each time. */
export function draftOf(stored: TicketRecord): TicketDraft {
  const { ticketNumber = '', remark = '', proofs = [], files = [] } = stored
  return {
    ...partOf(stored, 'ticketCompany', 'type', 'form', 'business', 'signImage'),
    nature: natureOf(stored),
    ticketNumber,
    type: getEnumById(TicketKinds, stored.type?.id) ?? stored.type,
    form: getEnumById(TicketForms, stored.form?.id) ?? stored.form,
    ticketTime: day(stored.ticketTime),
    proofs: proofs.map((row) => ({ ...row, id: billIdOf(row) })),
    ticketApplications: (stored.ticketApplications ?? []).map((row) => ({ ...row, money_input: toYuan(row.money) })),
    remark,
    files,
    remindStaff: [],
    remindLastStaff: Number(stored.remindLastStaff) ? 1 : 0,
    stored,
  }
}

export function partyOf(company: TicketCompanyRecord): TicketParty {
  const { id, name, taxNumber, address, mobile, bankName, bankAccount } = company
  return {
    id,
    name,
    taxNumber,
    addressMobile: [address, mobile].join(' '),
    bankNameAccount: [bankName, bankAccount].join(' '),
  }
}

/** The bills of one line can't stay under another. */
export function chooseBusiness(draft: TicketDraft, line: Reference): void {
  if (draft.business?.id !== line.id) draft.proofs = []
  draft.business = line
}

const billIdOf = ({ proof, proofId }: TicketProofRow) => proof?.id || proofId

/** A bill, in fen, is linked once, and brings along the people whom it wants reminded. */
export function linkBill(draft: TicketDraft, bill: ProofBill): void {
  const { id, billMoney, notHappenedTicketMoney, remindStaff = [] } = bill
  if (!id || draft.proofs.some((row) => billIdOf(row) === id)) return
  draft.proofs.push({ id, proofId: id, proof: bill, subjects: [], billMoney, notHappenedTicketMoney })
  for (const person of remindStaff) {
    if (person?.id && !draft.remindStaff.some((chosen) => chosen.id === person.id)) draft.remindStaff.push(person)
  }
}

export function linkApplication(draft: TicketDraft, application: ProofApplication): void {
  const { id, orderid, client, ticket, types, finishTime, money = 0 } = application
  if (!id || draft.ticketApplications.some((row) => row.id === id)) return
  const money_input = money ? toYuan(money) : ''
  draft.ticketApplications.push({ id, orderid, client, ticket, types, finishTime, money, money_input })
}

/** A stored invoice keeps the sums of its bills. Those of the tax lines follow what is written. */
export function totalsOf({ proofs, stored }: TicketDraft): TicketTotals {
  const lines = proofs.flatMap(({ subjects }) => subjects ?? [])
  const { proofBillMoney, proofNotHappenedTicketMoney } = stored ?? {
    proofBillMoney: sum(proofs.map((row) => row.billMoney)),
    proofNotHappenedTicketMoney: sum(proofs.map((row) => row.notHappenedTicketMoney)),
  }
  return {
    proofBillMoney,
    proofNotHappenedTicketMoney,
    taxMoney: sum(lines.map((line) => line.taxMoney)),
    money: sum(lines.map((line) => line.totalMoney)),
  }
}

export function objectionTo({ ticketCompany, ticketTime, business, proofs }: TicketDraft): string | undefined {
  if (!ticketCompany?.id) return '请选择收票单位'
  if (!ticketTime) return '请选择开票日期'
  if (!business?.id) return '请选择业务'
  if (proofs.length === 0) return '请选择关联账单'
  return proofs.every(({ subjects }) => subjects?.length) ? undefined : '请设置账单票据记录'
}

export function requestOf({
  nature,
  proofs,
  signImage,
  stored,
  remindLastStaff,
  ...fields
}: TicketDraft): TicketRequest {
  return {
    ...fields,
    nature: nature === 'receive' ? 'ticketReceive' : 'ticketPay',
    proofs: proofs.map((row) => ({ ...partOf(row, 'proofId', 'subjects'), proofId: billIdOf(row) })),
    signImage: signImage ?? {},
  }
}
