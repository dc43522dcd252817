/*
 * Pairs the captions of a proof record with the paths of their values, dotted for nested ones, and
 * has the amount formatted by `inYuan`.
 */
import type { ProofRecord } from '@/api/office/applicationRecords'
import type { LineField } from '@/components/record/RecordLines.vue'
import { inYuan } from '@/utils/formats'

export const proofLines: LineField<Partial<ProofRecord>>[] = [
  { name: '凭据编号：', prop: 'orderid' },
  { name: '凭据类型：', prop: 'type.str' },
  { name: '凭据金额：', prop: 'proofMoney', parser: inYuan },
  { name: '关联项目：', prop: 'project.str' },
  { name: '关联客户：', prop: 'client.str' },
]
