/*
 * Builds the lines of basic facts about an order, chosen by its type. Fixed groups of lines read
 * their value by a `prop` path or a `source` function when they are shown, while the lines about
 * earlier work are made for each order, since they carry that record with them.
 */
import type { InspectedOrder, OrderRecord, OrderTypeId } from '@/api/order/records'
import type { LineField } from '@/components/record/RecordLines.vue'
import { getEnumById } from '@/utils/enums/EnumMaker'
import { OrderTypes } from '@/utils/enums/order/order'
import { OrderRepairReportType } from '@/utils/enums/order/repair'
import { day, joinNames, second, yuan } from '@/utils/formats'

type Line = LineField<OrderRecord>

const contract: Line[] = [
  { name: '工单单号：', prop: 'orderid', empty: '未知' },
  { name: '合同到期：', prop: 'elevator.contract.endDate', parser: day, empty: '暂无合同' },
  { name: '配件协议：', prop: 'elevator.contract.arrange', parser: (fen) => Number(fen) > 0 && yuan(fen), ifSet: true },
]

const plan: Line[] = [
  { name: '计划日期：', prop: 'oldplandate', parser: day, empty: '无计划日期' },
  { name: '保养类型：', prop: 'type.str', empty: '未知保养类型' },
]

const staffOf = (typeId: OrderTypeId): Line => ({
  name: `${OrderTypes[typeId].str}负责人：`,
  // `logs` may hold a key without a log; such gaps are passed on as null.
  source: ({ logs = {} }) =>
    joinNames(
      Object.values(logs).map((log) => log ?? null),
      ',',
    ),
})

const report: Line[] = [
  {
    name: '报修途径：',
    prop: 'report.type',
    parser: (id) => getEnumById(OrderRepairReportType, id)?.str,
    empty: '未知',
  },
  {
    name: '报修人：',
    // Without a report this still gives '未知报修人'; a number, if there is one, follows in full-width
    // brackets.
    source: ({ report: { name, mobile } = {} }) => (name || '未知报修人') + (mobile ? `（${mobile}）` : ''),
  },
  { name: '报修时间：', source: (order) => second(order.report?.time) || second(order.inTime), ifSet: true },
  { name: '报修备注：', prop: 'report.remark', empty: '无备注' },
]

/**
 * `source` ignores the order it is given and reads `last`. Without an earlier order there are no
 * lines at all, rather than lines marked as unknown.
 */
const inspected = (word: string, last?: InspectedOrder): Line[] =>
  last
    ? [
        { name: `${word}时间：`, source: () => second(last.startTime), empty: '未知' },
        { name: `${word}人员：`, source: () => joinNames(last.clientgroup?.staff, ',') },
      ]
    : []

const phones: Line = { name: '项目联系电话：', prop: 'plotUnitPhoneBox', ifSet: true }

/**
 * Whatever is neither maintenance nor repair gets the inspection lines, which have no phone line.
 * A repair order without a report loses that whole group.
 */
export function basicLines(typeId: OrderTypeId, order: OrderRecord): Line[] {
  if (typeId === 'maintain') return [...contract, ...plan, staffOf(typeId), phones]
  if (typeId === 'repair') return [...contract, staffOf(typeId), ...(order.report ? report : []), phones]
  return [...contract, ...inspected('保养', order.lastOrder), ...inspected('维修', order.lastRepairorder)]
}
