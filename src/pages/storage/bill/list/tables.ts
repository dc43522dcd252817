import type { StorageBillFilterName, StorageBillTotals } from '@/api/storage/bill'
import type { FilterPopupItem } from '@/components/list/FilterPopup/filterItems'
import {
  choiceFilter,
  dateRangeFilter,
  moneyRangeFilter,
  pickFilter,
  textFilter,
  yesOrNo,
} from '@/components/list/filters'
import { defaultOr } from '@/components/list/sorts'
import type { LineField } from '@/components/record/RecordLines.vue'
import { staffList, wholeCompany } from '@/features/staff/staffLists'
import { toYuan } from '@/utils/amounts'
import { BillReceiveStatus } from '@/utils/enums/accountant/bill'
import { EnumValues } from '@/utils/enums/EnumMaker'

/** Also those who have left the company have bills. */
const staffFilter = (label: string, prop: StorageBillFilterName) =>
  pickFilter(label, prop, staffList(wholeCompany, { title: `选择${label}`, paged: true }))

export const billFilter: FilterPopupItem<StorageBillFilterName>[] = [
  choiceFilter('账单状态', 'receiveStatus', BillReceiveStatus[EnumValues]),
  textFilter('付款单位', 'payer'),
  textFilter('关联客户', 'client'),
  {
    ...textFilter('关联项目', 'project'),
    watchers: { client: (_client, _before, values) => (values.project = null) },
  },
  textFilter('涉及物料', 'goodsList'),
  moneyRangeFilter('未收金额', 'notHappenedMoney'),
  dateRangeFilter('应收日期', 'payOrReceiveTime'),
  staffFilter('账单负责人', 'chargeMan'),
  staffFilter('销售负责人', 'sellChargeMan'),
  choiceFilter('强制终结', 'isOver', yesOrNo),
]

export const billSorts = defaultOr({
  创建时间倒序: 'inTime desc',
  创建时间正序: 'inTime asc',
  应收日期倒序: 'payOrReceiveTime desc',
  应收日期正序: 'payOrReceiveTime asc',
  账单总额倒序: 'billMoney desc',
  账单总额正序: 'billMoney asc',
})

export const deliveryFilter = [
  textFilter('涉及物料', 'goodsCode'),
  textFilter('客户', 'client'),
  textFilter('项目', 'project'),
  dateRangeFilter('流转时间', 'date', { placeholders: ['请选择', '请选择'] }),
]

export const deliverySorts = defaultOr({ 流转时间倒序: 'date desc', 流转时间正序: 'date asc' })

const parser = (fen?: number) => `${toYuan(fen)}元`

export const totalLines: LineField<StorageBillTotals>[] = [
  { name: '账单总额：', prop: 'billMoney', parser },
  { name: '已收总额：', prop: 'happenedMoney', parser },
  { name: '未收总额：', prop: 'notHappenedMoney', parser },
  { name: '已开票总额：', prop: 'ticketMoney', parser },
  { name: '收款终结总额：', prop: 'overMoney', parser },
]
