import type { ContractElevator, ContractRecord, ContractTerms, PartyContact } from '@/api/accountant/contract'
import type { LineField } from '@/components/record/RecordLines.vue'
import { type Amount, finiteNumber, toYuan } from '@/utils/amounts'
import { ContractTypes } from '@/utils/enums/accountant/contract'
import type { EnumRecord } from '@/utils/enums/EnumMaker'
import { day, inYuan, nameOf, second } from '@/utils/formats'
import { isEmptyInput } from '@/utils/helpers/common'

const { sale, install, maintain, repair, other } = ContractTypes

const count = (value: Amount) => (isEmptyInput(value) ? '' : finiteNumber(value))
const days = (value: Amount) => (isEmptyInput(value) ? '' : `${finiteNumber(value)} 天`)
const yesOrNo = (value?: boolean) => (value ? '是' : '否')
const included = (value?: boolean) => (value ? '包含' : '不含')
const contacts = (party: PartyContact[] = []) =>
  party.map(({ name, str, mobile = '' }) => `${name || str || ''} ${mobile}`).join('\n')

function periodLines(type?: EnumRecord): LineField<ContractRecord>[] {
  if (type === repair || type === other) {
    return [
      { name: '开始日期:', prop: 'signTime', parser: day },
      { name: '约定周期:', prop: 'cycle', parser: days },
    ]
  }
  return [
    { name: '签订日期:', prop: 'signTime', parser: day },
    { name: '开始日期:', prop: 'startTime', parser: day, hide: () => type !== maintain },
    { name: '供货周期:', prop: 'cycle', parser: days, hide: () => type !== sale },
    { name: '安装周期:', prop: 'cycle', parser: days, hide: () => type !== install },
    { name: '结束日期:', prop: 'endTime', parser: day, hide: () => type !== maintain },
  ]
}

export const basicLines = (type?: EnumRecord): LineField<ContractRecord>[] => [
  { name: '合同编号:', prop: 'number' },
  { name: '合同分类:', prop: 'type.str' },
  { name: '关联客户:', prop: 'client.str' },
  { name: '关联项目:', prop: 'project.str' },
  ...periodLines(type),
  { name: '乙方名称:', prop: 'customer.str', ifSet: true },
  { name: '甲方联系人:', prop: 'partyA', parser: contacts, ifSet: true },
  { name: '乙方联系人:', prop: 'partyB', parser: contacts, ifSet: true },
  { name: '添加人员:', prop: 'wbgroup.staff.str' },
  { name: '添加时间:', prop: 'inTime', parser: second },
]

export const moneyLines = (nature: string): LineField<ContractRecord>[] => [
  { name: '合同金额:', prop: 'totalMoney', parser: inYuan },
  { name: `已${nature}金额:`, prop: 'happenedMoney', parser: inYuan },
  { name: `应${nature}金额:`, prop: 'notHappenedMoney', parser: inYuan },
  { name: '票据金额:', prop: 'ticketMoney', parser: inYuan },
  { name: '终结金额:', prop: 'overMoney', parser: inYuan },
]

/** None where the type has no terms of its own */
export function termLines(type?: EnumRecord): LineField<ContractTerms>[] {
  if (type === repair || type === other) return [{ name: '是否带票:', prop: 'isReceipt', parser: yesOrNo }]
  if (type !== maintain) return []
  return [
    { name: '电梯台数:', prop: 'elevatorCount', parser: count },
    { name: '抢修电话:', prop: 'repairPhone' },
    { name: '配件约定:', prop: 'arrange', parser: toYuan },
    { name: '保养方式:', prop: 'maintainType.str' },
    { name: '驻场人员:', prop: 'support.staff', parser: nameOf },
    { name: '保养间隔:', prop: 'maintainSpace', parser: count },
    { name: '结算间隔:', prop: 'pay.space.str' },
    { name: '支付方式:', prop: 'pay.type.str' },
    { name: '是否带票:', prop: 'pay.isReceipt', parser: yesOrNo },
    { name: '是否驻场:', prop: 'support.status', parser: yesOrNo },
    { name: '电梯年检费:', prop: 'pay.containsYearSurvey', parser: included },
    { name: '限速器校验费:', prop: 'pay.containsSpeedLimiter', parser: included },
  ]
}

export function costLines({ costList = [] }: ContractTerms = {}): LineField<ContractTerms>[] {
  return costList.flatMap((cost) => (cost ? { name: `${cost.name ?? ''}:`, source: () => toYuan(cost.value) } : []))
}

export function elevatorLines(type?: EnumRecord): LineField<ContractElevator>[] {
  const hide = () => type !== sale && type !== install
  return [
    { name: '梯号:', prop: 'number' },
    { name: '品牌:', prop: 'brand' },
    { name: '型号:', prop: 'model' },
    { name: '类型:', prop: 'type' },
    { name: '层站/跨度:', prop: 'layers' },
    { name: '载重:', prop: 'load' },
    { name: '速度:', prop: 'speed' },
    { name: '设备单价:', prop: 'singlePrice' },
    { name: '运费单价:', prop: 'freightPrice', hide },
    { name: '安装单价:', prop: 'installPrice', hide },
    { name: '其他单价1:', prop: 'other_1', hide },
    { name: '其他单价2:', prop: 'other_2', hide },
    { name: '其他单价3:', prop: 'other_3', hide },
  ]
}
