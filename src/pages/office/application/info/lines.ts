/*
 * Describes, as data, the labelled lines in which an application and the records tied to it are
 * shown. A line either names the path of its value in `prop`, with a `parser` where the raw value
 * needs formatting, or works its text out from the whole record in `source`. Lines that suit only
 * one kind of application carry a `hide` test, so one table can serve several kinds.
 */
import type {
  LinkedApplication,
  LinkedContract,
  OfficeApplicationRecord,
  RequestedTicket,
} from '@/api/office/applicationRecords'
import type { LineField } from '@/components/record/RecordLines.vue'
import { kindOf } from '@/features/approvals/applicationSummary'
import { toYuan } from '@/utils/amounts'
import { day, halfDay, inYuan, joinNames, minute, second } from '@/utils/formats'
import { nameAndMobile } from '../components/nameAndMobile'

/**
 * Missing and empty parts are dropped first, so an address without a phone number gets no trailing
 * blank.
 */
const spaced = (...texts: (string | undefined)[]) => texts.filter(Boolean).join(' ')

export const headLines: LineField<OfficeApplicationRecord>[] = [
  { name: '申请人员：', prop: 'client.staff', parser: nameAndMobile },
  { name: '部门名称：', prop: 'client.staff.clientTeam.str' },
  { name: '入职时间：', prop: 'client.staff.joinDay', parser: day, empty: '无' },
  { name: '申请时间：', prop: 'inTime', parser: second },
  { name: '申请编号：', prop: 'orderid' },
]

export const linkedApplicationLines: LineField<LinkedApplication>[] = [
  { name: '申请人：', prop: 'client.staff.name' },
  { name: '申请类型：', source: ({ types }) => joinNames(types, ' - ') },
  { name: '申请时间：', prop: 'inTime', parser: minute },
  { name: '状态：', prop: 'status.str' },
]

/**
 * The total is stored in fen: 1999 reads 19.99元.
 */
export const linkedContractLines: LineField<LinkedContract>[] = [
  { name: '项目：', prop: 'project.str' },
  { name: '客户：', prop: 'client.str' },
  { name: '类型：', prop: 'type.str' },
  { name: '金额：', source: ({ totalMoney }) => `${toYuan(totalMoney)}元` },
]

/**
 * Gives a test that is true, and so hides the line, for every other kind and also when the kind is
 * unknown.
 */
const unless = (kind: string) => (application: OfficeApplicationRecord) => kindOf(application) !== kind

export const detailLines: LineField<OfficeApplicationRecord>[] = [
  {
    name: '起止时间：',
    source: ({ startTime, endTime }) => `${halfDay(startTime)} ~ ${halfDay(endTime)}`,
    hide: unless('sign'),
  },
  {
    name: '申请天数：',
    // A missing duration reads as 0 天.
    source: ({ timeDuration = 0 }) => `${timeDuration} 天`,
    class: 'text-red',
    hide: unless('sign'),
  },
  { name: '申请事由：', prop: 'explain', hide: unless('common') },
]

export const ticketLines: LineField<RequestedTicket>[] = [
  { name: '开票金额：', prop: 'money', parser: inYuan },
  { name: '开票类型：', prop: 'type.str' },
  { name: '企业名称：', prop: 'name' },
  { name: '纳税证号：', prop: 'taxNumber' },
  { name: '地址、电话：', source: ({ address, mobile }) => spaced(address, mobile) },
  { name: '银行、账号：', source: ({ bankName, bankAccount }) => spaced(bankName, bankAccount) },
  { name: '联系信息：', prop: 'contact' },
]
