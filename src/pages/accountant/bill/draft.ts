// A bill while its form edits it: how it is loaded and sent, and what a choice takes with it.
import type { BillRecord, BillRequest, LinkedContract } from '@/api/accountant/bill'
import type { Direction, TypeReference } from '@/api/accountant/finance'
import type { Reference } from '@/api/createAPI'
import { type Belonging, belongingOf, pickedProject } from '@/features/contracts/formFields'
import type { PickedProject } from '@/features/contracts/pickLists'
import { fieldSetOf } from '@/features/contracts/types'
import { sentAmount, toYuan } from '@/utils/amounts'
import { BillTypes } from '@/utils/enums/accountant/bill'
import { day } from '@/utils/formats'
import { partOf } from '@/utils/helpers/holes'

export interface PickedContract extends LinkedContract {
  extra?: Pick<BillRecord, 'client' | 'project' | 'projectType'>
}

export interface BillDraft extends Belonging, Pick<BillRecord, 'chargeMan' | 'payer' | 'isBefore' | 'remark'> {
  /** Yuan */
  billMoney?: number | string
  payOrReceiveTime?: string
  payee?: Reference | null
  contract?: PickedContract | null
  /** What the radios show. `isBefore` follows only at a tap: a bill that lacks it is sent without. */
  settlement: number
}

export const newBill: BillDraft = { type: null, project: null, isBefore: 1, settlement: 1, isVideruProject: true }

export const billFieldSet = ({ type }: Pick<BillDraft, 'type'>) => fieldSetOf(BillTypes, type)

export function draftOf(bill: BillRecord): BillDraft {
  return {
    ...bill,
    ...belongingOf(bill, billFieldSet(bill)),
    billMoney: toYuan(bill.billMoney),
    payOrReceiveTime: day(bill.payOrReceiveTime),
    settlement: bill.isBefore ? 1 : 0,
  }
}

export function requestOf(draft: BillDraft, direction?: Direction): BillRequest {
  const { isVideruProject, settlement: _shown, contract, ...fields } = draft
  return {
    ...fields,
    billMoney: sentAmount(draft.billMoney),
    contract: contract ? partOf(contract, 'id', 'type', 'signTime') : undefined,
    nature: direction && (direction === 'receive' ? 'billReceive' : 'billPay'),
    ...(billFieldSet(draft) === 'repair' && { projectType: isVideruProject ? 'videru' : 'other' }),
  }
}

export function setProject(draft: BillDraft, project?: PickedProject | null): void {
  if (project?.id !== pickedProject(draft)?.id) draft.contract = undefined
  draft.project = project ? { id: project.id, str: project.str } : null
  draft.client = project?.extra?.client
}

export function setType(draft: BillDraft, type: TypeReference | null): void {
  if (type?.id !== draft.type?.id) setProject(draft, null)
  draft.type = type
}

export function resetCustomer(draft: BillDraft): void {
  setProject(draft, null)
  draft.contract = undefined
}

/** A contract brings its project, its client and their kind. */
export function setContract(draft: BillDraft, contract?: PickedContract | null): void {
  draft.contract = contract
  if (!contract?.extra) return
  const isVideruProject = contract.extra.projectType === 'videru'
  Object.assign(draft, belongingOf(contract.extra, billFieldSet(draft)), { isVideruProject })
}
