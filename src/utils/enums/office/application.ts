import { EnumMaker } from '../EnumMaker'

export const OfficeApplicationStatus = EnumMaker([
  ['pending', { id: '5ddb71ad1dbdbe37c653fc84', str: '审批中' }],
  ['agree', { id: '5ddb71bc1dbdbe3a0a207e55', str: '审批通过' }],
  ['refuse', { id: '5ddb71cc1dbdbe2b9a220216', str: '未通过' }],
  ['cancel', { id: '5ddcb5a21dbdbe350402e868', str: '已撤销' }],
])
