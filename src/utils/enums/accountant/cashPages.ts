import { EnumMaker } from '../EnumMaker'
import { AccountantCashNature } from './cash'

const { receive, pay, borrow, repay } = AccountantCashNature

/** The natures by their ids. `alias` is the word by which lists and queries ask for one. */
export const AccountantCashNatureArr = EnumMaker([
  [receive.id, { ...receive, alias: 'receive' }],
  [pay.id, { ...pay, alias: 'pay' }],
  [borrow.id, { ...borrow, alias: 'borrow' }],
  [repay.id, { ...repay, alias: 'repay' }],
])

/** What the form of a cash record is opened for */
export const AccountantCashFormActions = EnumMaker(['add', 'edit'])
