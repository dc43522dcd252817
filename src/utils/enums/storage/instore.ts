import { EnumMaker } from '../EnumMaker'

/** Whether goods were bought, or came from another store. */
export const StorageInstoreTypes = EnumMaker([
  ['procurement', { id: '647ee5d31dbdbe126e5d7b24', str: '采购入库', class: 'green' }],
  ['outstore', { id: '647ee5e11dbdbe126e5d7b25', str: '移库入库', class: 'blue' }],
])

/** How a line of a stock-in is paid. */
export const StorageInstoreGoodsCodePaymentType = EnumMaker([
  ['monthly_settlement', { id: '66b9762a1dbdbe3cda63c772', str: '月结' }],
  ['advance_payment', { id: '66b976381dbdbe3ce975de22', str: '垫付' }],
  ['cash_payment', { id: '66b976431dbdbe3ce975de24', str: '现付' }],
])
