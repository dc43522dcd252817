/*
 * Lists, shows, adds, edits and voids a company's invoices. Forms pass through entered before they
 * reach the ledger, and each stored change is followed by settleApplications, which works out anew
 * what the linked applications still have open. Voiding only marks the row, so the invoice stays
 * in the ledger and can be listed as cancelled.
 */
import { AccountantTicketNature } from '../../../src/utils/enums/accountant/ticket'
import { now, timeOn } from '../../clock'
import type { Company } from '../../company'
import { ledgerOf } from '../../ledger'
import { totalsOf } from '../../ledger/books'
import { aboutInvoice, showInvoice } from '../../ledger/invoices'
import type { Invoice } from '../../ledger/records'
import { pageOf, rangeInFen, wholeMonths } from '../../list'
import { tell } from '../../messages'
import { type Operation, type Operations, Reply, refuse } from '../../operation'
import { refer } from '../../reference'
import type { Fields } from '../../request'
import { store } from '../../uploads'
import { applicationsOf } from '../approvals/applications'
import { settleApplications, showApplication } from './applications'

const path = '/v5/weixin.accountant.ticket/'
const { pay, receive } = AccountantTicketNature

/**
 * Rows of one nature get plain sums. Otherwise the list may mix issued and received invoices, so
 * their sums go out apart, as four figures.
 */
function totalOf(rows: ReturnType<typeof showInvoice>[], isOfOneNature: boolean) {
  const sums = (nature?: Invoice['nature']) =>
    totalsOf(
      rows.filter((row) => !nature || row.nature.id === nature.id),
      ['money', 'taxMoney'],
    )
  if (isOfOneNature) return sums()
  const [issued, received] = [sums(pay), sums(receive)]
  return {
    payMoney: issued.money,
    payTaxMoney: issued.taxMoney,
    receiveMoney: received.money,
    receiveTaxMoney: received.taxMoney,
  }
}

/** What is stored of a form's request */
function entered({ nature, ticketTime, type, proofs, ...fields }: Fields) {
  // Refuses before anything is stored: the billing party needs an id, and at least one bill must
  // be linked.
  if (!fields.ticketCompany?.id || !proofs?.length) refuse('请选择票据单位和关联账单')
  return { ...fields, type, proofs, nature: nature === 'ticketPay' ? pay : receive, ticketTime: timeOn(ticketTime) }
}

export default function invoices(company: Company): Operations {
  const ledger = ledgerOf(company)
  // The pattern is anchored at both ends, so it covers add, edit and cancel, but not the lists or
  // the upload.
  company.managersOnly.push(/^\/v5\/weixin\.accountant\.ticket\/(add|edit|cancel)$/)

  const getInfo: Operation = ({ data }) => {
    const invoice = ledger.invoices.find(data.id)
    // The money of the link replaces the open amount that showApplication puts under the same
    // name, so the spread has to come first.
    const ticketApplications = (invoice.ticketApplications ?? []).map(({ id, money }) => ({
      ...showApplication(applicationsOf(company).find(id)),
      money,
    }))
    return { ...showInvoice(ledger, invoice), ticketApplications }
  }

  function change(id: string, fields: Fields): void {
    const { version, isCancel } = ledger.invoices.find(id)
    // An invoice without a version cannot be changed or voided. If it is voided as well, that is
    // the reason given.
    if (!version || isCancel) refuse(isCancel ? '该票据已作废' : '旧版票据不能修改')
    ledger.invoices.edit({ ...fields, id })
    // Has to follow the edit, because it sums the links of the stored invoices. Once an invoice is
    // voided its links no longer count, and the application's open amount grows again.
    settleApplications(company)
  }

  return {
    [`${path}getList`]({ data: { __type, _page, _limit, project, client, ...filter } }) {
      // Any other type, such as cancel, leaves the nature undefined, which also makes totalOf
      // split its sums.
      const nature = { pay, receive }[String(__type)]
      // Filters and sorts without page or limit, so that totalOf sees the matches beyond the page
      // asked for. The second pageOf then cuts out the page.
      const { list: rows } = pageOf(
        ledger.invoices.rows.map((invoice) => showInvoice(ledger, invoice)),
        {
          ...filter,
          nature,
          isCancel: __type === 'cancel',
          'projectAndClient.project': project,
          'projectAndClient.client': client,
          money: rangeInFen(filter.money),
          ticketTime: wholeMonths(filter.ticketTime),
          inTime: wholeMonths(filter.inTime),
          _sort: 'inTime desc, id desc',
        },
      )
      return { ...pageOf(rows, { _page, _limit }), total: _page > 1 ? undefined : totalOf(rows, Boolean(nature)) }
    },
    [`${path}getInfo`]: getInfo,
    '/v5/weixin.common.wxpush.ticket/getInfo': getInfo,

    [`${path}add`]({ data, staff }) {
      const form = entered(data)
      // The version is what change asks for when this invoice is edited or voided later.
      const invoice = ledger.invoices.add({ ...form, version: 2, wbgroup: { staff: refer(staff) }, inTime: now() })
      settleApplications(company)
      tell(company, invoice.remindStaff ?? [], 'user_v5_ticket_notice', aboutInvoice(ledger, invoice))
    },
    [`${path}edit`]: ({ data }) => change(data.id, entered(data)),
    [`${path}cancel`]({ data: { id, reason, remark }, staff }) {
      // Going through change means that a voided invoice cannot be voided again, which keeps the
      // first reason, time and staff.
      change(id, { isCancel: true, cancelBox: { staff: refer(staff), time: now(), reason, remark } })
      return new Reply({ msg: '作废成功' })
    },
    [`${path}upload`]: ({ files }) => files.map(store),
  }
}
