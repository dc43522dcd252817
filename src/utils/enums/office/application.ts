/*
 * The states of an application and the kinds of its forms. `applicationDisplay.ts` spreads these
 * entries into tables keyed by id, so labels changed here show there too, except those of `cash`
 * and `common`, which it replaces.
 */
import { EnumMaker } from '../EnumMaker'

/**
 * A new state also needs its own row in `OfficeApplicationStatusObj`.
 */
export const OfficeApplicationStatus = EnumMaker([
  ['pending', { id: '5ddb71ad1dbdbe37c653fc84', str: '审批中' }],
  ['agree', { id: '5ddb71bc1dbdbe3a0a207e55', str: '审批通过' }],
  ['refuse', { id: '5ddb71cc1dbdbe2b9a220216', str: '未通过' }],
  ['cancel', { id: '5ddcb5a21dbdbe350402e868', str: '已撤销' }],
])

/** The kinds of application forms. */
export const OfficeApplicationTemplateTypes = EnumMaker([
  ['cash', { id: '5dd62f391dbdbe097d66d6e4', str: '资金类' }],
  ['sign_effect', { id: '5ddb45991dbdbe5c38646703', str: '考勤出勤无需打卡类（年假）' }],
  ['sign_effect_require', { id: '5ddb457f1dbdbe6fa8410503', str: '考勤出勤需打卡类（出差）' }],
  ['sign_ineffect', { id: '5ddb45c01dbdbe509015b483', str: '考勤非出勤类（请假）' }],
  ['sign_resume', { id: '5dd62f4f1dbdbe2b6920c2e2', str: '考勤销假类' }],
  ['common', { id: '5dd62f661dbdbe71bc23ae3e', str: '通用' }],
  ['v5_ticket', { id: '5f24cc0b1dbdbe6d1311f4c9', str: 'v5开票申请类' }],
])
