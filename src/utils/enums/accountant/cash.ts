import { EnumMaker } from '../EnumMaker'

export const AccountantCashNature = EnumMaker([
  ['receive', { id: '5f124e931dbdbe6d0954e033', str: '收款' }],
  ['pay', { id: '5f124ea81dbdbe3a0709de64', str: '付款' }],
  ['borrow', { id: '5f124eb71dbdbe0b32498ed4', str: '借款' }],
  ['repay', { id: '5f124ec41dbdbe0560724ce5', str: '还款' }],
])
