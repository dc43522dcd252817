// What the three cash forms edit, and what they send of it.

import type { CashRecord, ProofLink, ProofRecord } from '@/api/accountant/cashRecords'
import type { TypeReference } from '@/api/accountant/finance'
import type { Reference } from '@/api/createAPI'
import type { PickedProject } from '@/features/contracts/pickLists'
import { sentAmount, toYuan } from '@/utils/amounts'
import { AccountantCashNature } from '@/utils/enums/accountant/cash'
import { timeFormat } from '@/utils/formats'
import { partOf } from '@/utils/helpers/holes'
import { withOwnChanges } from '@/utils/helpers/mergedList'
import { approvalTypes } from './natures'

export const dayPattern = 'YYYY/MM/DD'

/** Yuan: a number, or the text of one as it was typed */
type Typed = number | string | null

function linkOf(proof: ProofLink): ProofLink {
  return { ...partOf(proof, 'proofType', 'orderid', 'id'), proofMoney: sentAmount(proof.proofMoney) }
}

function storedProof(record: CashRecord): ProofRecord {
  const { proofs } = record
  return {
    ...partOf(record, 'project', 'client'),
    ...(proofs && partOf(proofs, 'id', 'proofType', 'inTime')),
    orderid: proofs?.orderid || proofs?.id,
    proofMoney: toYuan(proofs?.proofMoney),
    type: approvalTypes(proofs),
    staff: proofs?.client?.staff,
  }
}

// New receipts or payments: one entry, which becomes a record for each of its rows.

export interface ProofRow extends Pick<ProofRecord, 'contract' | 'remindStaff' | 'isExistsProject' | 'isExistsClient'> {
  project?: PickedProject | null
  /** The proof's own. That of a project from the list counts before it: see `clientOf`. */
  client?: ProofRecord['client']
  proofs: ProofLink
  fundType?: TypeReference
  money?: Typed
  handler?: string
  remark?: string
}

export interface EntryDraft {
  cashTime: string
  payway: TypeReference | ''
  unitName: string
  cashAccount: Reference | ''
  relevancyProof: ProofRow[]
}

export const newEntry: EntryDraft = { cashTime: '', payway: '', unitName: '', cashAccount: '', relevancyProof: [] }

export const typedRow = (): ProofRow => ({
  client: '',
  proofs: { proofType: '', proofMoney: '', orderid: '', id: null },
})

export function rowFor(proof: ProofRecord): ProofRow {
  return {
    ...partOf(proof, 'client', 'contract', 'isExistsProject', 'isExistsClient', 'remindStaff'),
    project: proof.project ?? null,
    proofs: linkOf(proof),
  }
}

export const clientOf = ({ project, client }: ProofRow) => project?.extra?.client ?? client

export function entryRequest(entry: EntryDraft, nature: 'receive' | 'pay') {
  const relevancyProof = entry.relevancyProof.map((row) => ({
    ...row,
    client: clientOf(row),
    money: sentAmount(row.money),
    proofs: linkOf(row.proofs),
  }))
  return { ...entry, relevancyProof, remark: '', nature: AccountantCashNature[nature].id }
}

// A stored receipt or payment

export interface ChangeDraft extends Omit<Partial<CashRecord>, 'proofs'> {
  /** As it was loaded */
  proofOldInfo: ProofRecord
  /** What was picked or typed since */
  proofInfo?: ProofRecord
}

export const changeDraftOf = (record: CashRecord): ChangeDraft => ({ ...record, proofOldInfo: storedProof(record) })

export const heldProof = ({ proofInfo, proofOldInfo }: ChangeDraft) => proofInfo ?? proofOldInfo

/** The proof is one field, whether it was loaded or picked. */
export function mergedChange(...drafts: [start: ChangeDraft, own: ChangeDraft, now: ChangeDraft]): ChangeDraft {
  const [start, own, now] = drafts.map((draft) => ({ ...draft, proofInfo: heldProof(draft), proofOldInfo: {} }))
  return withOwnChanges<ChangeDraft>(start!, own!, now!)
}

export interface TypedProof extends Pick<ProofLink, 'orderid' | 'proofMoney'> {
  project?: PickedProject | null
}

/** The record's own project and client hold. Another client comes only with a project that has just been chosen. */
export function editedByHand(draft: ChangeDraft, { project, orderid, proofMoney }: TypedProof): ProofRecord {
  const held = heldProof(draft)
  const takesClient = !draft.client && project && !held.project
  const client = takesClient ? (project.extra?.client ?? '') : held.client
  return { ...held, project: draft.project ?? project, client, orderid, proofMoney }
}

/** The amount goes back in fen, as it came. */
export function changeRequest(draft: ChangeDraft, nature: 'receive' | 'pay') {
  const proof = heldProof(draft)
  return {
    ...partOf(draft, 'id', 'fundType', 'payway', 'money', 'unitName', 'handler', 'remark'),
    ...partOf(proof, 'project', 'client', 'contract'),
    proofs: linkOf(proof),
    nature: AccountantCashNature[nature].id,
  }
}

// A borrowing or repayment

export interface LoanDraft {
  id: string
  cashTime: string
  planTime: string | null
  borrowTime: string | null
  money: Typed
  fundType?: TypeReference | ''
  payway?: TypeReference | ''
  unitName?: string
  cashAccount?: Reference | ''
  remark?: string
  proofInfo?: ProofRecord
}

export const newLoan: LoanDraft = {
  id: '',
  cashTime: '',
  planTime: '',
  borrowTime: '',
  money: '',
  fundType: '',
  payway: '',
  unitName: '',
  cashAccount: '',
  remark: '',
}

const dayText = (time?: number) => timeFormat(dayPattern)(time) || null

export function loanDraftOf(record: CashRecord): LoanDraft {
  return {
    ...partOf(record, 'id', 'fundType', 'payway', 'unitName', 'cashAccount', 'remark'),
    cashTime: dayText(record.cashTime) ?? '',
    planTime: dayText(record.planTime),
    borrowTime: dayText(record.borrowTime),
    money: toYuan(record.money),
    proofInfo: storedProof(record),
  }
}

/** The amount goes in yuan, also when it is changed. */
export function loanRequest({ proofInfo, ...loan }: LoanDraft, nature: 'borrow' | 'repay') {
  return {
    ...loan,
    money: sentAmount(loan.money),
    ...(proofInfo && partOf(proofInfo, 'project', 'client')),
    proofs: proofInfo?.id ? linkOf(proofInfo) : '',
    nature: AccountantCashNature[nature].id,
  }
}
