// What follows from the kind of a sheet.
import type { SheetKind } from '@/api/storage/relevancy'
import type { EnumRecord } from '@/utils/enums/EnumMaker'
import { getEnumById } from '@/utils/enums/EnumMaker'
import { StorageApplysheetStatus } from '@/utils/enums/storage/applysheet'
import { StorageOffersheetStatus } from '@/utils/enums/storage/offersheet'
import { StorageProcurementsheetStatus } from '@/utils/enums/storage/procurementsheet'

export const statusTables = {
  applysheet: StorageApplysheetStatus,
  procurementsheet: StorageProcurementsheetStatus,
  offersheet: StorageOffersheetStatus,
}

const refusals: (string | undefined)[] = [StorageApplysheetStatus.refused.id, StorageOffersheetStatus.clientRefused.id]
/** What an approver has decided */
export const isRefusal = ({ status }: { status?: { id: string } }) => refusals.includes(status?.id)

/** Of a sheet, or of a step of its approval */
export function statusOf(kind: SheetKind, record?: { status?: { id: string } }): EnumRecord | undefined {
  return getEnumById<EnumRecord>(statusTables[kind], record?.status?.id)
}
