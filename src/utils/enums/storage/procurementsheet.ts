import { EnumMaker } from '../EnumMaker'

export { StorageApplysheetStatus as StorageProcurementsheetStatus } from './applysheet'
export {
  StorageApprovalInfoViewMode as StorageProcurementsheetApprovalInfoViewMode,
  StorageFlowConditionItemTypes as StorageProcurementsheetApprovalConditionItemTypes,
  StorageFlowConditionItemTypes as StorageProcurementsheetSendConditionItemTypes,
  StorageFlowTypeConfigName as StorageProcurementsheetApprovalTypeConfigName,
  StorageFlowTypeConfigName as StorageProcurementsheetSendTypeConfigName,
  StorageFlowTypes as StorageProcurementsheetApprovalTypes,
  StorageFlowTypes as StorageProcurementsheetSendTypes,
} from './approval'

/** How much of a procurement request, or of one line, has come into the store. */
export const StorageProcurementsheetInstoreStatus = EnumMaker([
  ['none', { id: '64df13d41dbdbe7a0d61bbb4', str: '未入库', class: 'red' }],
  ['progress', { id: '64df13c71dbdbe7a0d61bbb2', str: '部分入库', class: 'yellow' }],
  ['done', { id: '64df13bb1dbdbe755a482d04', str: '全部入库', class: 'green' }],
])
