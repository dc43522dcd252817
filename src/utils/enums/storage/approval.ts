import { EnumMaker } from '../EnumMaker'

// Requisitions, procurement requests and quotations are approved and copied to others by the same rules.

/** Whether people choose who comes next, or the company's conditions do. */
export const StorageFlowTypes = EnumMaker(['common', 'condition'])

/** Where the server's `config` holds the rules of a flow. */
export const StorageFlowTypeConfigName = EnumMaker([
  ['common', null],
  ['condition', 'conditions'],
])

/** Whom a condition names. */
export const StorageFlowConditionItemTypes = EnumMaker([
  ['staff', { id: 'staff', str: '指定人' }],
  ['level', { id: 'level', str: '发起人主管' }],
])

/** Whether the approval panel stands in a form or shows a sheet that was sent. */
export const StorageApprovalInfoViewMode = EnumMaker(['form', 'view'])
