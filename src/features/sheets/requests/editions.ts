// What tells a requisition from a procurement request, and what they share.
import type { Goods } from '@/api/storage/common'
import type { GoodsCodeLine, Progress, UnknownGoods } from '@/api/storage/sheet'
import { type EnumRecord, getEnumById } from '@/utils/enums/EnumMaker'
import { StorageApplysheetOutstoreStatus } from '@/utils/enums/storage/applysheet'
import { StorageProcurementsheetInstoreStatus } from '@/utils/enums/storage/procurementsheet'

/** The movements that serve each of them */
export const servedBy = {
  applysheet: { way: 'outstore', label: '出库状态', statuses: StorageApplysheetOutstoreStatus },
  procurementsheet: { way: 'instore', label: '入库状态', statuses: StorageProcurementsheetInstoreStatus },
} as const

export type RequestKind = keyof typeof servedBy

/** Of a whole request, or by the `relevancy` of one line */
export function progressOf(kind: RequestKind, record?: { outstore?: Progress; instore?: Progress }) {
  const { way, statuses } = servedBy[kind]
  return getEnumById<EnumRecord>(statuses, record?.[way]?.status?.id)
}

/** Only requisitions can ask for goods that the catalogue doesn't know. */
export const isUnknown = (kind: RequestKind, line: Pick<GoodsCodeLine, 'goodsCode'>) =>
  kind === 'applysheet' && !line.goodsCode

export function goodsOf(line: { goodsCode?: Goods; unknown?: { info?: UnknownGoods } }): Omit<Goods, 'id'> {
  return line.goodsCode ?? line.unknown?.info ?? {}
}

export const removalQuestion = '确定要取消申请这个物料吗？'
