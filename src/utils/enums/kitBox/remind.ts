import { EnumMaker } from '../EnumMaker'

/** The kinds of reminder: alarms and memos. */
export const BusinessType = EnumMaker(['alarm', 'remind'])
export type Business = typeof BusinessType.alarm | typeof BusinessType.remind

/** Which way the amount of a memo goes. */
export const MoneyType = EnumMaker([
  ['income', { id: '1', str: '收款' }],
  ['pay', { id: '2', str: '付款' }],
])
