import { EnumMaker } from '../EnumMaker'

export {
  StorageApprovalInfoViewMode as StorageApplysheetApprovalInfoViewMode,
  StorageFlowConditionItemTypes as StorageApplysheetApprovalConditionItemTypes,
  StorageFlowConditionItemTypes as StorageApplysheetSendConditionItemTypes,
  StorageFlowTypeConfigName as StorageApplysheetApprovalTypeConfigName,
  StorageFlowTypeConfigName as StorageApplysheetSendTypeConfigName,
  StorageFlowTypes as StorageApplysheetApprovalTypes,
  StorageFlowTypes as StorageApplysheetSendTypes,
} from './approval'

/** Where a requisition stands, and each step of its approval. */
export const StorageApplysheetStatus = EnumMaker([
  ['pending', { id: '646710681dbdbe395978a252', str: '审核中', class: 'yellow' }],
  ['agreed', { id: '646710781dbdbe395978a254', str: '已同意', class: 'green' }],
  ['refused', { id: '646710841dbdbe395978a255', str: '已拒绝', class: 'red' }],
  ['canceled', { id: '646710a21dbdbe3c2d1bae72', str: '已作废', class: 'gray' }],
])

/** How much of a requisition, or of one line, has left the store. */
export const StorageApplysheetOutstoreStatus = EnumMaker([
  ['none', { id: '64682ea41dbdbe64b25fe5e2', str: '未出库', class: 'red' }],
  ['progress', { id: '64682eb01dbdbe656c78bc72', str: '部分出库', class: 'yellow' }],
  ['done', { id: '64682eba1dbdbe65ff413eb2', str: '全部出库', class: 'green' }],
])
