import { EnumMaker } from '../EnumMaker'

export { ContractNature as BillNature } from './contract'

/** The fixed entries in a company's tree of bill types. */
export const BillTypes = EnumMaker([
  ['sale', { id: '5f12afae1dbdbe0b32498ed6', str: '销售账单' }],
  ['install', { id: '5f12afba1dbdbe3e4672cf2c', str: '工程账单' }],
  ['videru', { id: '608760ae1dbdbe4e7e2310e6', str: '维保账单' }],
  ['maintain', { id: '608761951dbdbe0433775c42', str: '保养账单' }],
  ['repair', { id: '608761a01dbdbe20f378c852', str: '修理账单' }],
  ['other', { id: '608761a91dbdbe0ce15018c3', str: '其它账单' }],
])

/** How much of a bill has been collected. */
export const BillReceiveStatus = EnumMaker([
  ['pending', { id: '5f124f811dbdbe0560724ce6', str: '未收款', class: 'gray' }],
  ['progress', { id: '5f124f5d1dbdbe667a7dc643', str: '部分收款', class: 'yellow' }],
  ['complete', { id: '5f124f751dbdbe51e121fa73', str: '全部收款', class: 'green' }],
])

/** How much of a bill has been paid. */
export const BillPayStatus = EnumMaker([
  ['pending', { id: '5f1535181dbdbe6c1b41da82', str: '未付款', class: 'gray' }],
  ['progress', { id: '5f15352f1dbdbe2b2a6f6303', str: '部分付款', class: 'yellow' }],
  ['complete', { id: '5f15353f1dbdbe330e63ede5', str: '全部付款', class: 'green' }],
])

/** Why the form of a bill was opened: the value of its query field `action`. */
export const AccountantBillFormActions = EnumMaker(['add', 'edit'])
