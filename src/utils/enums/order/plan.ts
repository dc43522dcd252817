import { EnumMaker } from '../EnumMaker'

/** What has become of a day of the maintenance plan. */
export const MaintainPlanStatus = EnumMaker([
  ['All', { id: 'All', str: '全部' }],
  ['PLAN', { id: 'PLAN', str: '等待保养' }],
  ['WIP', { id: 'WIP', str: '正在保养', class: 'blue' }],
  ['DONE', { id: 'DONE', str: '保养完成', class: 'green' }],
  ['EXCEED_ORDER', { id: 'EXCEED_ORDER', str: '超期工单', class: 'red' }],
  ['EXCEED', { id: 'EXCEED', str: '超期未保', class: 'text-red' }],
])
