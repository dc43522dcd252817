import { EnumMaker } from '../EnumMaker'

/** How far the correction of a defect is that an inspection has found. */
export const OrderInspectChangeHistoryStatus = EnumMaker([
  ['pending', { id: '5aebbeb21dbdbe69193c5457', str: '待处理', class: 'yellow' }],
  ['agreed', { id: '5aebbec11dbdbe48eb4ed7ee', str: '已通过', class: 'green' }],
  ['denied', { id: '5aebbecb1dbdbe05155f0e7b', str: '未通过', class: 'red' }],
])

/** What the page of a correction is opened for: the id is its `typeId`. */
export const OrderInspectChangeActionButtonTypes = EnumMaker([
  ['submit', { id: 'submit', str: '提交整改记录' }],
  ['handle', { id: 'handle', str: '审核整改结果' }],
])
