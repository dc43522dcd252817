// The lines that the form and the detail page of an invoice both show. `word` is "开票" or "收票".
import type { LinkedBill, TicketApplicationRow, TicketSubjectLine, TicketTotals } from '@/api/accountant/ticketRecords'
import type { LineField } from '@/components/record/RecordLines.vue'
import { day, inYuan, joinNames } from '@/utils/formats'

/**
 * 0 shows as "0 %", while a missing rate leaves " %", because `??` replaces only null and
 * undefined.
 */
export const percent = (rate?: number) => `${rate ?? ''} %`

/**
 * A function and not a constant list, because each tax subject of the bill gets a line of its own.
 * The subjects are taken from the bill passed in here, the other values from the record that a
 * line is given later.
 */
export function billLines(
  word: string,
  { ticketSubjects = [] }: Partial<LinkedBill>,
): LineField<Partial<LinkedBill>>[] {
  // A bill names its project and client either through `customerName` and its `wygroup` or through
  // `project` and `client`; the former go first.
  return [
    { name: '项目名称：', source: ({ customerName, project }) => customerName?.str ?? project?.str },
    { name: '客户名称：', source: ({ customerName, client }) => customerName?.wygroup?.str ?? client?.str },
    ...ticketSubjects.map((subject) => ({
      name: `${subject?.type?.name ?? ''}：`,
      source: () => inYuan(subject?.totalMoney),
    })),
    { name: `未${word}金额：`, prop: 'notHappenedTicketMoney', parser: inYuan },
    {
      name: '核算周期：',
      source: ({ financeDate }) => `${day(financeDate?.start)} ~ ${day(financeDate?.end)}`,
      // The start alone decides: a period with only an end stays hidden.
      hide: ({ financeDate }) => !financeDate?.start,
    },
  ]
}

/**
 * `money` is the amount before tax: a line of 10000 at 13 has 1300 tax and a `totalMoney` of
 * 11300.
 */
export const subjectLines: LineField<TicketSubjectLine>[] = [
  { name: '金额：', prop: 'money', parser: inYuan },
  { name: '税率：', prop: 'taxRate', parser: percent },
  { name: '税额：', prop: 'taxMoney', parser: inYuan },
  { name: '价税合计：', prop: 'totalMoney', parser: inYuan },
]

/**
 * `money` means something else here than in a tax line: `totalsOf` fills it with the sum of
 * `totalMoney`, tax included.
 */
export const totalLines = (word: string): LineField<TicketTotals>[] => [
  { name: '账单金额：', prop: 'proofBillMoney', parser: inYuan },
  { name: '税额：', prop: 'taxMoney', parser: inYuan },
  { name: `未${word}金额：`, prop: 'proofNotHappenedTicketMoney', parser: inYuan },
  { name: '价税合计：', prop: 'money', parser: inYuan },
]

/** The form says what is open, the detail page what was invoiced. */
export const applicationLines = (isForm: boolean): LineField<TicketApplicationRow>[] => [
  { name: '申请人员：', prop: 'client.staff.name' },
  { name: '票据单位：', prop: 'ticket.name' },
  { name: '纳税识别号：', prop: 'ticket.taxNumber' },
  { name: '票据类型：', source: ({ types }) => joinNames(types, '-') },
  { name: '申请开票金额：', prop: 'ticket.money', parser: inYuan },
  { name: '未开票金额：', prop: 'ticket.notHappenedMoney', parser: inYuan, hide: () => !isForm },
  { name: '审批通过日期：', prop: 'finishTime', parser: day },
  { name: '本次开票金额：', prop: 'money', parser: inYuan, hide: () => isForm },
]
