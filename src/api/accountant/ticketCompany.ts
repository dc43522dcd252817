// The two books of the companies named on invoices: that of finance, and that of the office's applications.
import { createAPI, type ListRequest, type PagingReply, type Reference } from '../createAPI'

export interface TicketCompanyRecord {
  id: string
  name?: string
  taxNumber?: string
  address?: string
  mobile?: string
  bankName?: string
  bankAccount?: string
  /** The kind of invoice, in the office's book only */
  type?: Reference
}

/**
 * One type serves adding, editing and deleting, so even `id` is optional and the compiler does not
 * ask for it in an edit. `type` may also be null here, which a stored record does not allow.
 */
export type TicketCompanyFields = Partial<Omit<TicketCompanyRecord, 'type'>> & { type?: Reference | null }

const { silentSuccess, silentWrite } = createAPI.autoConfig
/**
 * Takes the full url, because the two books share neither a prefix nor the names of their
 * operations: "addTicketCompany" in one is "add" in the other.
 */
const list = (path: string) =>
  createAPI<ListRequest<{ name: string }>, PagingReply<TicketCompanyRecord>>(path, silentSuccess)
const write = (path: string) => createAPI<TicketCompanyFields, unknown>(path, silentWrite)

export const getTicketCompanyList = list('/v5/weixin.accountant.ticket/getTicketCompanyList')
export const addTicketCompany = write('/v5/weixin.accountant.ticket/addTicketCompany')
export const editTicketCompany = write('/v5/weixin.accountant.ticket/editTicketCompany')
export const deleteTicketCompany = write('/v5/weixin.accountant.ticket/deleteTicketCompany')

/**
 * Answers the same row type as finance's list, but only rows from here can carry a `type`.
 */
export const officeGetTicketCompanyList = list('/weixin/videru.office.ticket/getList')
export const officeAddTicketCompany = write('/weixin/videru.office.ticket/add')
export const officeEditTicketCompany = write('/weixin/videru.office.ticket/edit')
export const officeDeleteTicketCompany = write('/weixin/videru.office.ticket/del')
