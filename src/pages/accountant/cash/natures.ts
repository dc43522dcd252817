/*
 * Helpers that read a cash record's nature, contract name and approval types, shared by the
 * ledger, the detail cards and the drafts.
 */
import type { ApprovalFacts, CashNatureKey, CashRecord } from '@/api/accountant/cashRecords'
import type { Reference } from '@/api/createAPI'
import { AccountantCashNatureArr } from '@/utils/enums/accountant/cashPages'
import { getEnumById } from '@/utils/enums/EnumMaker'

export const natureOf = (record: CashRecord) => getEnumById(AccountantCashNatureArr, record.nature?.id)

/**
 * A missing key gives false, so callers that negate this treat an unknown nature as a loan.
 */
export const isPayOrReceive = (key?: CashNatureKey): key is 'receive' | 'pay' => key === 'receive' || key === 'pay'

/** What the other party is called */
export const unitLabels: Record<CashNatureKey, string> = {
  receive: '付款单位',
  pay: '收款单位',
  borrow: '借款单位',
  repay: '还款单位',
}

/**
 * A contract without a text of its own, or with an empty one, is named by its type.
 */
export const contractName = ({ contract }: CashRecord) => contract?.str || contract?.type?.str

/** The types of the application's template, then the approval's own */
export function approvalTypes({ application, type }: ApprovalFacts = {}): Reference[] {
  // Missing parts add nothing, so without any the result is an empty list, never undefined.
  return [...(application?.types ?? []), ...(type ? [type] : [])]
}
