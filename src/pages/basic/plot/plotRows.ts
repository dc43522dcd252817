// What the list of all plots and the plots of a property unit do alike.
import type { PlotRecord } from '@/api/basic/plot'
import type { LineField } from '@/components/record/RecordLines.vue'
import { BasicPlotFormActions } from '@/utils/enums/basic/formActions'
import { day } from '@/utils/formats'
import { openPage } from '@/utils/helpers/openPage'

export const contractEnd: LineField<PlotRecord> = { name: '合同到期:', prop: 'date', parser: day, empty: '暂无' }
export const address: LineField<PlotRecord> = { name: '通讯地址:', prop: 'gps.formatted_address', empty: '暂无地址' }

export function openPlot({ id }: PlotRecord): void {
  openPage('pages/basic/plot/info', { id })
}

export function addPlot(): void {
  openPage('pages/basic/plot/form', { action: BasicPlotFormActions.add })
}
