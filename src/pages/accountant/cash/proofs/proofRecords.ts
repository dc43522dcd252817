// What the pickers make of the row that was confirmed.
import type { ProofCandidate, ProofRecord } from '@/api/accountant/cashRecords'
import type { Reference } from '@/api/createAPI'
import { toYuan } from '@/utils/amounts'
import { partOf } from '@/utils/helpers/holes'
import { approvalTypes } from '../natures'

export interface ProofPickerOpening {
  hears: { parentPageData: { nature: string } }
  replies: { selectEnd: ProofRecord }
}

/**
 * `sell`, `project` and `storage` share one id and differ only in their text, so the id alone does
 * not tell which kind a proof is.
 */
export const proofTypes = {
  sell: { id: 'v5_bill', str: '销售账单' },
  project: { id: 'v5_bill', str: '安装账单' },
  maintain: { id: 'v5_billcount', str: 'v5维保账单' },
  storage: { id: 'v5_bill', str: '物料账单' },
  oa: { id: 'office_cashitem', str: '行政审批' },
}

/** A bill stands for the part of it that is still open. */
export function billProof(bill: ProofCandidate, proofType: Reference): ProofRecord {
  // Someone in charge of the bill becomes someone to notify; a bill with nobody gives an empty
  // list.
  const { id, orderid, project, client, chargeMan = [] } = bill
  // The contract is left out for `storage`, which is recognised by being the same object.
  // Comparing ids would also drop it for `sell` and `project`, and a copy of the entry would not
  // match.
  return {
    id,
    orderid: orderid || id,
    proofType,
    proofMoney: toYuan(bill.notHappenedMoney),
    ...partOf(bill, 'project', 'client'),
    ...(proofType !== proofTypes.storage && partOf(bill, 'contract')),
    remindStaff: chargeMan,
    isExistsClient: Boolean(client),
    isExistsProject: Boolean(project),
  }
}

/**
 * The client is made from the project's customer name and has no id. Without a project its text is
 * empty, but the object is still there.
 */
function approvalProof({ id, orderid, project, price }: ProofCandidate): ProofRecord {
  const client = { id: '', str: project?.customer ?? '' }
  return { id, orderid: orderid || id, proofType: proofTypes.oa, proofMoney: toYuan(price), project, client }
}

/**
 * The flags are separate: a project without a customer name gives a true project flag and a false
 * client flag.
 */
export function paymentApprovalProof(approval: ProofCandidate): ProofRecord {
  const { project } = approval
  return { ...approvalProof(approval), isExistsClient: Boolean(project?.customer), isExistsProject: Boolean(project) }
}

/**
 * Adds type, applicant and date under the names that a stored proof in the drafts also uses, so
 * both can be shown alike.
 */
export function loanApprovalProof(approval: ProofCandidate): ProofRecord {
  const { client, inTime } = approval
  return { ...approvalProof(approval), type: approvalTypes(approval), staff: client?.staff, inTime }
}
