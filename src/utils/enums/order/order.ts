import { EnumMaker } from '../EnumMaker'

export const OrderTypes = EnumMaker([
  ['maintain', { id: 'maintain', str: '保养' }],
  ['repair', { id: 'repair', str: '维修' }],
  ['inspect', { id: 'inspect', str: '巡查' }],
])

/** How far the correction of a defect is that an inspection has found. */
export const OrderInspectChangeHistoryStatus = EnumMaker([
  ['pending', { id: '5aebbeb21dbdbe69193c5457', str: '待处理', class: 'yellow' }],
  ['agreed', { id: '5aebbec11dbdbe48eb4ed7ee', str: '已通过', class: 'green' }],
  ['denied', { id: '5aebbecb1dbdbe05155f0e7b', str: '未通过', class: 'red' }],
])
