import { EnumMaker } from '../EnumMaker'

/** How far a reported fault has got, as people are told. `timeStr` names the time that goes with it. */
export const OrderRepairReportDisplayStatus = EnumMaker([
  ['notAssigned', { id: '1', str: '未指派', class: 'red', timeStr: '报修时间' }],
  ['receive', { id: '2', str: '已派单', class: 'orange', timeStr: '报修时间' }],
  ['haveOrder', { id: '3', str: '已接单', class: 'yellow', timeStr: '接单时间' }],
  ['go', { id: '4', str: '已出发', class: 'cyan', timeStr: '出发时间' }],
  ['repairStart', { id: '5', str: '开始维修', class: 'blue', timeStr: '开始时间' }],
  ['repairEnd', { id: '6', str: '结束维修', class: 'green', timeStr: '结束时间' }],
  ['cancel', { id: '7', str: '已取消', class: 'black', timeStr: '取消时间' }],
])

export const repairReportFormActions = EnumMaker(['add'])
