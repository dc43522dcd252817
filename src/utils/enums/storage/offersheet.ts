import { EnumMaker } from '../EnumMaker'

export { StorageApplysheetOutstoreStatus as StorageOffersheetOutstoreStatus } from './applysheet'
export {
  StorageApprovalInfoViewMode as StorageOffersheetApprovalInfoViewMode,
  StorageFlowConditionItemTypes as StorageOffersheetApprovalConditionItemTypes,
  StorageFlowConditionItemTypes as StorageOffersheetSendConditionItemTypes,
  StorageFlowTypeConfigName as StorageOffersheetApprovalTypeConfigName,
  StorageFlowTypeConfigName as StorageOffersheetSendTypeConfigName,
  StorageFlowTypes as StorageOffersheetApprovalTypes,
  StorageFlowTypes as StorageOffersheetSendTypes,
} from './approval'

/** Where a quotation stands: the company (client) decides first, then its customer. */
export const StorageOffersheetStatus = EnumMaker([
  ['pending', { id: '64f179181dbdbe4fa30fc4a5', str: '审核中', class: 'yellow' }],
  ['clientAgreed', { id: '64f179011dbdbe4fa30fc4a2', str: '公司同意', class: 'blue' }],
  ['clientRefused', { id: '64f1790c1dbdbe4fa30fc4a4', str: '公司拒绝', class: 'orange' }],
  ['canceled', { id: '64f1794e1dbdbe56fa5aa4d2', str: '已作废', class: 'gray' }],
  ['customerAgreed', { id: '64f1795e1dbdbe5888779782', str: '甲方同意', class: 'green' }],
  ['customerRefused', { id: '64f299591dbdbe762a2d7802', str: '甲方拒绝', class: 'red' }],
])

/** How much of a quotation, or of one line, has been delivered. */
export const StorageOffersheetDeliveryStatus = EnumMaker([
  ['none', { id: '64f178921dbdbe450d55f102', str: '未流转', class: 'red' }],
  ['progress', { id: '64f178871dbdbe3c773f23f5', str: '部分流转', class: 'yellow' }],
  ['done', { id: '64f1787d1dbdbe3c773f23f4', str: '全部流转', class: 'green' }],
])
