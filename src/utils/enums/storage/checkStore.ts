import { EnumMaker } from '../EnumMaker'

/** Where a stocktaking stands. */
export const StorageCheckStoreStatus = EnumMaker([
  ['pending', { id: '64be3acb1dbdbe4f94160e72', str: '未开始', class: 'red' }],
  ['progress', { id: '64be3ad41dbdbe51014e8192', str: '进行中', class: 'yellow' }],
  ['done', { id: '64be3aeb1dbdbe52b36dab42', str: '已完成', class: 'green' }],
  ['canceled', { id: '64be3ae01dbdbe51cc27d682', str: '已作废', class: 'gray' }],
])

/** Whether the count of a line agrees with the books. */
export const StorageCheckStoreItemCheckType = EnumMaker([
  ['none', { id: 'none', str: '未标记' }],
  ['consistent', { id: 'consistent', str: '一致', class: 'green' }],
  ['inconsistent', { id: 'inconsistent', str: '异常', class: 'red' }],
])
