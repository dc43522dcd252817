import { EnumMaker } from '../EnumMaker'

/** Invoices received and invoices issued */
export const AccountantTicketNature = EnumMaker([
  ['receive', { id: '5f124e651dbdbe07306b9734', str: '收票' }],
  ['pay', { id: '5f124e561dbdbe6fe87e4645', str: '开票' }],
])
