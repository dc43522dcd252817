/*
 * Turns agreed applications into single lines of money that can be booked. A line counts as paid
 * when its whole application has a pay time, or when a cash record names the line as its proof.
 */
import { OfficeApplicationStatus } from '../../../src/utils/enums/office/application'
import type { Company } from '../../company'
import { idOf } from '../../ids'
import { ledgerOf } from '../../ledger'
import { applicationsOf } from '../approvals/applications'

/** The lines of money in the applications that have been agreed to, newest first. Status "1" is paid. */
export function approvedLines(company: Company) {
  const { cash } = ledgerOf(company)
  const agreed = applicationsOf(company).rows.filter(({ status }) => status?.id === OfficeApplicationStatus.agree.id)
  return agreed.reverse().flatMap(({ items = [], orderid, client, types, inTime, finance, ...application }) =>
    items.map(({ type, project, price, remark }, place) => {
      // Made from the application and the line's place, so each call gives a line the id that cash
      // records already refer to. Reordering the items would break that link.
      const id = idOf(`lines of ${application.id}`, place + 1)
      const isPaid = finance?.payTime || cash.rows.some(({ proofs }) => proofs?.id === id)
      const facts = { type, application: { types }, client, inTime }
      return { id, orderid, project, price, remark, status: isPaid ? '1' : '0', ...facts }
    }),
  )
}
