// The lines of the detail page. `word` is "开票" or "收票".
import type { LegacyProof, LegacyTicketRecord, TicketCancelNote, TicketRecord } from '@/api/accountant/ticketRecords'
import type { LineField } from '@/components/record/RecordLines.vue'
import { day, inYuan, joinNames, nameOf, second } from '@/utils/formats'
import { percent } from './lines'

/**
 * `form` goes before `type`, and a missing one is handed on as null. The date and the person take
 * `word` into their labels, so one list serves both directions.
 */
export const basicLines = (word: string): LineField<TicketRecord>[] => [
  { name: '票据编号：', prop: 'ticketNumber' },
  { name: '收票单位：', prop: 'ticketCompany' },
  { name: '票据类型：', source: ({ form, type }) => joinNames([form ?? null, type ?? null], '-') },
  { name: `${word}日期：`, prop: 'ticketTime', parser: day },
  { name: '业务：', prop: 'business.str' },
  { name: `${word}人：`, prop: 'wbgroup.staff.str' },
  { name: '操作时间：', prop: 'inTime', parser: day },
]

/**
 * Here the details of the company lie on the record itself, where `basicLines` reads them from
 * `ticketCompany`. Amounts go through `inYuan`, the rate through `percent`.
 */
export const legacyLines = (word: string): LineField<LegacyTicketRecord>[] => [
  { name: '企业名称：', prop: 'name' },
  { name: '纳税证号：', prop: 'taxNumber' },
  { name: '地址、电话：', prop: 'addressMobile' },
  { name: '银行、账号：', prop: 'bankNameAccount' },
  { name: '联系信息：', prop: 'contact' },
  { name: '票据类型：', prop: 'type.str' },
  { name: '票面金额：', prop: 'money', parser: inYuan },
  { name: '税点：', prop: 'taxRate', parser: percent },
  { name: '税额：', prop: 'taxMoney', parser: inYuan },
  { name: `${word}人：`, prop: 'wbgroup.staff.str' },
  { name: `${word}日期：`, prop: 'ticketTime', parser: day },
  { name: '通知人员：', prop: 'remindStaff', parser: nameOf },
  { name: '摘要备注：', prop: 'remark' },
]

/**
 * `type` comes in three shapes: missing, a list, or a single entry. The default covers a record
 * whose `proofs` is undefined.
 */
function proofTypeText({ proofType, type }: LegacyProof = {}): string {
  if (!type) return ''
  if (Array.isArray(type)) return joinNames(type, '-')
  // Only a "billCount" type shows what stands above it: with `top` [A, B] and type C the names
  // joined are A, B, C; otherwise C alone.
  return joinNames(proofType?.id === 'billCount' ? [...(type.top ?? []), type] : [type], '-')
}

/**
 * In these records `proofs` is one object, not a list: the paths read straight into it, and
 * `proofTypeText` gets it whole.
 */
export const legacyProofLines: LineField<LegacyTicketRecord>[] = [
  { name: '凭据编号：', prop: 'proofs.orderid' },
  { name: '凭据类型：', prop: 'proofs', parser: proofTypeText },
  { name: '凭据金额：', prop: 'proofs.proofMoney', parser: inYuan },
  { name: '关联项目：', prop: 'project.str' },
  { name: '关联客户：', prop: 'client.str' },
]

/**
 * The line for the files gives no more than its label; its text is empty.
 */
export const attachmentLines: LineField<{ remark?: string }>[] = [
  { name: '附件备注：', prop: 'remark' },
  { name: '附件文件：', source: () => '' },
]

export const cancelLines: LineField<TicketCancelNote>[] = [
  { name: '操作人员：', source: ({ staff, time }) => `${nameOf(staff)} ${second(time)}` },
  { name: '作废原因：', prop: 'reason.str' },
  { name: '详细说明：', prop: 'remark' },
]
