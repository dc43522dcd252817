import { EnumMaker } from '../EnumMaker'

/** What delivered goods are used for. */
export const StorageDeliveryTypes = EnumMaker([
  ['install', { id: '649a7ea61dbdbe310b78d0d2', str: '装机应用', class: 'green' }],
  ['project', { id: '649a7ec01dbdbe331d1879a2', str: '项目应用', class: 'blue' }],
  ['others', { id: '649a7ec81dbdbe354e7d2c42', str: '其它', class: 'yellow' }],
])

export const StorageDeliveryIsFreeTypes = EnumMaker([
  ['notFree', { id: '0', str: '有偿' }],
  ['isFree', { id: '1', str: '无偿' }],
])
