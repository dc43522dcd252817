// An installation item in the list of its project and in that of the whole company.
import type { InstallItemRecord } from '@/api/installService/project'
import type { LineField } from '@/components/record/RecordLines.vue'
import { nameOf } from '@/utils/formats'
import { daysOfWork } from '../../../components/days'
import { lineOrNone } from '../../../components/lines'

export interface ListedItem extends InstallItemRecord {
  /** In days, as of when the row arrived */
  duration: number
}

export const toListedItem = (item: InstallItemRecord): ListedItem => ({
  ...item,
  duration: daysOfWork(item, item.startDay),
})

export const templateLine = lineOrNone<ListedItem>('分项模板:', ({ template }) => template?.str)
export const chargeManLine = lineOrNone<ListedItem>('负责人员:', ({ chargeMan }) => nameOf(chargeMan))
export const elevatorsLine: LineField<ListedItem> = {
  name: '电梯台量:',
  source: ({ elevatorCount }) => `${elevatorCount || 0} 台`,
}
