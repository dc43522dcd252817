import { EnumMaker } from '../EnumMaker'

/** Whether money is to be received or paid. */
export const ContractNature = EnumMaker([
  ['receive', { id: '5f124e271dbdbe6c2405b364', str: '收款' }],
  ['pay', { id: '5f124e321dbdbe5790429a85', str: '付款' }],
])

/** The fixed entries in a company's tree of contract types. */
export const ContractTypes = EnumMaker([
  ['sale', { id: '5f12afe41dbdbe0211294d05', str: '销售' }],
  ['install', { id: '5f12afee1dbdbe53856e4da8', str: '安装' }],
  ['videru', { id: '5dbfb7af1dbdbe4e5446d403', str: '维保合同' }],
  ['maintain', { id: '5dbfb7c31dbdbe24ee2582e3', str: '保养合同' }],
  ['repair', { id: '5dbfb7d31dbdbe46ba254555', str: '修理合同' }],
  ['other', { id: '5dbfb7e51dbdbe1dcf5a1b94', str: '其它合同' }],
])

/** Why the form of a contract was opened: the value of its query field `action`. */
export const AccountantContractFormActions = EnumMaker(['add', 'edit'])
