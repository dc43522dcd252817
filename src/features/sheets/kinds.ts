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

/** Of a sheet, or of a step of its approval */
export function statusOf(kind: SheetKind, record?: { status?: { id: string } }): EnumRecord | undefined {
  return getEnumById<EnumRecord>(statusTables[kind], record?.status?.id)
}
