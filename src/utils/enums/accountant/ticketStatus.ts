import { EnumMaker } from '../EnumMaker'

/** For how much of a bill invoices have been issued. */
export const TicketStatus = EnumMaker([
  ['pending', { id: '614abedf1dbdbe12d2214ec2', str: '未开票', class: 'gray' }],
  ['progress', { id: '614ac0061dbdbe206f722022', str: '部分开票', class: 'yellow' }],
  ['complete', { id: '614ac0271dbdbe20f844fe92', str: '全部开票', class: 'green' }],
])

/** The same for a bill that is to be paid, whose invoices are received. */
export const TicketReceiveStatus = EnumMaker([
  ['pending', { id: '614ac02f1dbdbe2184751b82', str: '未收票' }],
  ['progress', { id: '614ac03c1dbdbe2345532582', str: '部分收票' }],
  ['complete', { id: '614ac0491dbdbe239a4dab92', str: '全部收票' }],
])
