// Who is offered what on a sheet. Whether they also have the right to it is asked apart.
import type { SheetRecord } from '@/api/storage/sheet'
import { StorageApplysheetStatus } from '@/utils/enums/storage/applysheet'
import { StorageOffersheetStatus } from '@/utils/enums/storage/offersheet'
import { historyOf, isCommon } from '../flows/flows'

export type SheetAction = 'cancel' | 'decide' | 'send' | 'unknown' | 'resubmit' | 'addFile' | 'customerProcess'
export type ActionRule = (sheet: SheetRecord, staffId?: string) => Partial<Record<SheetAction, boolean>>

/** The submitter, and all who have decided or are to. Who only got a copy is not among them. */
export function relatedStaff({ staff, approval }: SheetRecord): string[] {
  return [staff, ...historyOf(approval), ...(approval?.currentState?.staff ?? [])].flatMap((one) => one?.id ?? [])
}

/** Those who need no copy */
export function informedStaff(sheet: SheetRecord): string[] {
  return [...relatedStaff(sheet), ...historyOf(sheet.send).flatMap(({ id }) => id ?? [])]
}

function rolesOf(sheet: SheetRecord, staffId?: string) {
  const { staff = [], history = [] } = sheet.approval?.currentState ?? {}
  const isUser = (person?: { id?: string } | null) => staffId !== undefined && person?.id === staffId
  return {
    isInUser: isUser(sheet.staff),
    isApprovalStaff: staff.some(isUser),
    isLastApprovalStaff: isUser(history[history.length - 1]),
    isRelatedStaff: relatedStaff(sheet).some((id) => id === staffId),
  }
}

const statusTest =
  (sheet: SheetRecord) =>
  (...statuses: { id: string }[]) =>
    statuses.some(({ id }) => id === sheet.status?.id)

function hasMoved({ goodsCodeList = [] }: SheetRecord, way: 'outstore' | 'instore' | 'delivery'): boolean {
  return goodsCodeList.some(({ relevancy }) => relevancy?.[way]?.log?.length)
}

/** Of requisitions and procurement requests, which share their statuses */
export const requestActions: ActionRule = (sheet, staffId) => {
  const { pending, agreed, refused, canceled } = StorageApplysheetStatus
  const { isInUser, isApprovalStaff, isLastApprovalStaff, isRelatedStaff } = rolesOf(sheet, staffId)
  const is = statusTest(sheet)
  if (is(canceled, refused)) return {}
  const isServed = hasMoved(sheet, 'outstore') || hasMoved(sheet, 'instore')
  return {
    cancel: !isServed && (isInUser || (isLastApprovalStaff && is(agreed))),
    decide: isApprovalStaff && is(pending),
    unknown: isRelatedStaff && is(pending) && sheet.goodsCodeList?.some(({ unknown }) => unknown),
    send: isRelatedStaff && is(agreed) && isCommon(sheet.send),
  }
}

export const quotationActions: ActionRule = (sheet, staffId) => {
  const { pending, clientAgreed, clientRefused, canceled, customerAgreed, customerRefused } = StorageOffersheetStatus
  const { isInUser, isApprovalStaff, isLastApprovalStaff, isRelatedStaff } = rolesOf(sheet, staffId)
  const is = statusTest(sheet)
  const hasFailed = is(canceled, clientRefused, customerRefused)
  const mayVoid = (isInUser && !hasFailed) || (isLastApprovalStaff && is(clientAgreed, customerAgreed))
  return {
    cancel: mayVoid && !hasMoved(sheet, 'delivery'),
    decide: isApprovalStaff && is(pending),
    send: isRelatedStaff && is(clientAgreed, customerAgreed, customerRefused) && isCommon(sheet.send),
    resubmit: isInUser && hasFailed,
    addFile: isRelatedStaff,
    customerProcess: isRelatedStaff && is(clientAgreed),
  }
}
