import { createAPI } from '../createAPI'
import type { StorageCommonRelevancyProjectItem } from './relevancy'
import { type RequestDraft, type RequestRecord, sheetCalls, sheetPath } from './sheet'

/** Asks for goods to be bought. */
export interface ProcurementRequestRecord extends RequestRecord {
  project?: StorageCommonRelevancyProjectItem
}

export const procurementsheet = sheetCalls<ProcurementRequestRecord>('procurementsheet')

export const add = createAPI<RequestDraft & { project: StorageCommonRelevancyProjectItem | null }, unknown>(
  sheetPath('procurementsheet', 'add'),
  true,
)
