import type { OrderRecord, OrderTypeId } from '@/api/order/records'
import type { PlotGroup } from '@/api/voiceAssistant'
import { hasEnded } from '@/features/orders/orderStatus'
import { type OrderLine, staffLine } from '@/features/orders/orderSummary'
import { OrderTypes } from '@/utils/enums/order/order'
import { timeFormat } from '@/utils/formats'
import { narrowedTo, plotRow, words } from '../cards/card'
import { maintainDuration, openOwnOrView, placeOf, type RankedStaff, rankedStaffRow, rankingDuration } from '../orders'
import type { ResultDefinition, ResultView } from './definition'
import { openResult, type VoiceResultPageEntry } from './entry'

const year = timeFormat('YYYY')
const toMinute = timeFormat('MM-DD HH:mm')
const toSecond = timeFormat('MM-DD HH:mm:ss')

const unitLine: OrderLine = { name: '使用单位:', prop: 'elevator.wygroup.str' }

/** An order of an unknown type leads nowhere. */
function orderView(
  order: OrderRecord,
  typeId: OrderTypeId | undefined,
  lines: OrderLine[],
  watermark: string,
): ResultView {
  const type = typeId ? OrderTypes[typeId] : { id: '', str: '' }
  return {
    look: 'order',
    card: { order, type, label: null, marks: [], lines, watermark },
    open: typeId && (() => openOwnOrView(order, typeId)),
  }
}

function typeOf({ params }: VoiceResultPageEntry) {
  return [OrderTypes.maintain, OrderTypes.repair].find(({ id }) => params?.tableName === `${id}order`)
}

export const orderTimes: ResultDefinition = {
  heading: (entry) => words(typeOf(entry)?.str, '工单 - ', entry.params?.plot?.name),
  view(order: OrderRecord, entry) {
    const type = typeOf(entry)
    const { startTime = 0, endTime = 0 } = order
    const lines: OrderLine[] = [
      { name: '电梯位置:', prop: 'elevator.info.position' },
      unitLine,
      staffLine(words(type?.str, '人员:'), ','),
      {
        name: '工单时间:',
        class: 'period',
        source: () => `${toMinute(startTime) || '尚未开始'} ~ ${toMinute(endTime) || '尚未结束'}`,
      },
      { name: '工单耗时:', source: () => maintainDuration(endTime - startTime), hide: () => !hasEnded(order) },
    ]
    return orderView(order, type?.id, lines, year(startTime) || '尚未开始')
  },
}

export function plotView(plot: PlotGroup, unit: string, open: () => void): ResultView {
  return { look: 'line', row: { ...plotRow(plot, unit, open), note: ['物业：', plot.wygroup] } }
}

export const orderTimesGroupByPlot: ResultDefinition = {
  view: (plot: PlotGroup, { params }) =>
    plotView(plot, '次', () => openResult('orderTimes', { params: narrowedTo(params, plot) })),
}

function byDuration(typeId: OrderTypeId): ResultDefinition {
  const lines: OrderLine[] = [
    { name: '电梯位置:', source: placeOf },
    unitLine,
    staffLine(`${OrderTypes[typeId].str}人员:`, ','),
    {
      name: '工单时间:',
      class: 'period',
      source: ({ startTime, endTime }) => `${toSecond(startTime)} ~ ${toSecond(endTime)}`.trim(),
    },
    { name: '当前耗时:', prop: 'diffTime', parser: rankingDuration },
  ]
  return { view: (order: OrderRecord) => orderView(order, typeId, lines, year(order.startTime)) }
}

export const orderMaintainDurationRanking = byDuration('maintain')
export const orderRepairDurationRanking = byDuration('repair')
export const orderRepair: ResultDefinition = { ...orderRepairDurationRanking, isHanded: true }

const byStaff = (typeId: OrderTypeId): ResultDefinition => ({
  isHanded: true,
  view: (staff: RankedStaff, { params }) => ({ look: 'line', row: rankedStaffRow(staff, typeId, params) }),
})

export const orderMaintainStaffRanking = byStaff('maintain')
export const orderRepairStaffRanking = byStaff('repair')
