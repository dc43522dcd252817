import { createAPI } from '../createAPI'
import { type QuantityInTenths, typedCalls } from './common'
import { decision, type RequestDraft, type RequestRecord, sheetCalls, sheetPath } from './sheet'

/** Asks for goods to be issued from a store. */
export interface RequisitionRecord extends RequestRecord {
  totalNumber?: QuantityInTenths
  /** Comes only with the history of the unknown goods. */
  goodsCodeUnknownFixTimes?: number
}

/** Of one line: null for goods of the catalogue, an empty record for unknown goods that stay so. */
export type UnknownGoodsMapping = { goodsCode?: string; number?: number } | null

export const applysheet = sheetCalls<RequisitionRecord>('applysheet')

export const add = createAPI<RequestDraft, unknown>(sheetPath('applysheet', 'add'), true)
export const unknown = decision<{ goodsCodeList: UnknownGoodsMapping[] }>('applysheet', 'unknown')
export const getInfoUnknownHistory = typedCalls(applysheet.getInfo.url)<{ id: string }, RequisitionRecord>(
  'unknownHistory',
)
