import type { ElevatorRecord } from '@/api/basic/elevator'
import type { PlotGroup } from '@/api/voiceAssistant'
import type { LineField } from '@/components/record/RecordLines.vue'
import { day } from '@/utils/formats'
import { openPage } from '@/utils/helpers/openPage'
import { narrowedTo, words } from '../cards/card'
import type { ResultDefinition, ResultView } from './definition'
import { openResult } from './entry'
import { plotView } from './orderLists'

const placeLines: LineField<ElevatorRecord>[] = [
  { name: '电梯位置:', prop: 'info.position' },
  { name: '使用单位:', prop: 'wygroup.str' },
]

function elevatorView(elevator: ElevatorRecord, lines: LineField<ElevatorRecord>[]): ResultView {
  return {
    look: 'elevator',
    elevator,
    lines: [...placeLines, ...lines],
    open: () => openPage('pages/basic/elevator/info', { id: elevator.id }),
  }
}

export const elevatorTest: ResultDefinition = {
  heading: ({ scope, params }) => words(scope?.business, ' - 电梯列表 - ', params?.plot?.name),
  view: (elevator: ElevatorRecord) =>
    elevatorView(elevator, [
      { name: '所在项目:', prop: 'plot.str' },
      { name: '下次年检:', prop: 'check.nextTestdate', parser: day },
    ]),
}

export const elevatorTestGroupByPlot: ResultDefinition = {
  heading: ({ scope }) => words(scope?.business, ' - 项目列表'),
  view: (plot: PlotGroup, { scope, params }) =>
    plotView(plot, '台', () => openResult('elevatorTest', { scope, params: narrowedTo(params, plot) })),
}

export const elevatorContractWillExpire: ResultDefinition = {
  heading: () => '临期电梯合同',
  icon: 'clock-o',
  view: (elevator: ElevatorRecord) =>
    elevatorView(elevator, [
      { name: '项目名称:', prop: 'plot.str' },
      { name: '合同到期:', prop: 'contract.endDate', parser: day },
    ]),
}
