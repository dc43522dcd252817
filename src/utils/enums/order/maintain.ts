import { EnumMaker } from '../EnumMaker'

/** Where one mechanic's part in a maintenance stands, and what an entry of their log reports. */
export const OrderMaintainStatus = EnumMaker([
  ['start', { id: '5707453efe9692e43700002a', str: '正在保养', class: 'blue' }],
  ['pause', { id: '5707456bfe9692e43700002c', str: '中途离开', class: 'yellow' }],
  ['resume', { id: '5a9ccfee1dbdbe177049de36', str: '继续保养', class: 'cyan' }],
  ['end', { id: '57074547fe9692e43700002b', str: '结束保养', class: 'green' }],
])

/** The mark on an item of the checklist. */
export const OrderMaintainItemSelectTypes = EnumMaker([
  ['none', { id: '5d4bd5111dbdbe6aa833e752', str: '未保养' }],
  ['need_parts', { id: '5d4bd4f61dbdbe6a993cbf43', str: '需换件', class: 'red' }],
  ['repaired', { id: '5d4bd4e21dbdbe6a9b7d0997', str: '待修复', class: 'green' }],
  ['done', { id: '5d4bd4d01dbdbe6a9c761a42', str: '已保养' }],
])
