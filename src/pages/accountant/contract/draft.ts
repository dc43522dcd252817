// A contract while its form edits it: how it is loaded and sent, and what a choice takes with it.
import type { ContractBillLine, ContractFile, ContractRecord, ContractRequest } from '@/api/accountant/contract'
import type { Direction, TypeReference } from '@/api/accountant/finance'
import type { Reference } from '@/api/createAPI'
import { type Belonging, belongingOf, pickedProject } from '@/features/contracts/formFields'
import type { PickedProject } from '@/features/contracts/pickLists'
import { fieldSetOf } from '@/features/contracts/types'
import { sentAmount, toYuan } from '@/utils/amounts'
import { ContractTypes } from '@/utils/enums/accountant/contract'
import { day } from '@/utils/formats'
import { asItCame } from '@/utils/helpers/holes'
import { storedLine } from './plan'

type Unchanged = 'name' | 'number' | 'cycle' | 'isSyncToElevator' | 'partyA' | 'partyB' | 'remark'

export interface ContractDraft extends Belonging, Pick<ContractRecord, Unchanged> {
  /** Yuan */
  totalMoney?: number | string
  customer?: Reference | null
  signTime?: string
  startTime?: string
  endTime?: string
  billList: ContractBillLine[]
  files?: ContractFile[]
}

export const newContract: ContractDraft = {
  type: null,
  project: null,
  billList: [],
  files: [],
  isSyncToElevator: false,
  isVideruProject: true,
}

export const contractFieldSet = ({ type }: Pick<ContractDraft, 'type'>) => fieldSetOf(ContractTypes, type)

/** Only the amounts that the form edits become yuan. All others go back in fen, as they came. */
export function draftOf(contract: ContractRecord): ContractDraft {
  const { project, client, billList = [] } = contract
  const fieldSet = contractFieldSet(contract)
  const belonging = belongingOf(contract, fieldSet)
  return {
    ...contract,
    ...belonging,
    ...(belonging.isVideruProject && project && { project: { ...project, extra: { client: { ...client } } } }),
    // A party without contacts is sent as an empty text, and may come back as one.
    partyA: contract.partyA || undefined,
    partyB: contract.partyB || undefined,
    signTime: day(contract.signTime),
    startTime: day(contract.startTime),
    endTime: day(contract.endTime),
    totalMoney: toYuan(contract.totalMoney),
    billList: billList.flatMap((bill) => (bill ? storedLine(bill, fieldSet) : [])),
  }
}

export function requestOf(draft: ContractDraft, direction?: Direction): ContractRequest {
  const { isVideruProject: _kind, ...fields } = draft
  const { partyA, partyB } = asItCame(draft)
  return {
    ...fields,
    totalMoney: sentAmount(draft.totalMoney),
    partyA: partyA ?? '',
    partyB: partyB ?? '',
    nature: direction && (direction === 'receive' ? 'contractReceive' : 'contractPay'),
  }
}

/** The 甲方 of a receivable contract are people of its project, and go with it. */
export function setProject(draft: ContractDraft, project: PickedProject | null, direction?: Direction): void {
  if (direction === 'receive' && project?.id !== pickedProject(draft)?.id) draft.partyA = undefined
  draft.project = project
}

/** The 乙方 of a payable contract are people of the counterparty. */
export function setCustomer(draft: ContractDraft, customer?: Reference | null): void {
  if (customer?.id !== draft.customer?.id) draft.partyB = undefined
  draft.customer = customer
}

export function setType(draft: ContractDraft, type: TypeReference | null, direction?: Direction): void {
  if (type?.id !== draft.type?.id) {
    setProject(draft, null, direction)
    draft.client = undefined
  }
  draft.type = type
}

export function resetCustomer(draft: ContractDraft, direction?: Direction): void {
  if (direction === 'receive') draft.partyA = undefined
  draft.project = null
  draft.client = undefined
}
