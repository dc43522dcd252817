/*
 * Answers what an invoice form can choose from, and lets the tax subjects and the reasons for
 * voiding be changed. The kinds come from a fixed enum, the subjects from the company's ledger,
 * and the reasons from a collection held in this closure, so an edited reason shows up in the next
 * list.
 */
import { TicketKinds } from '../../../src/utils/enums/accountant/ticketFields'
import { EnumValues } from '../../../src/utils/enums/EnumMaker'
import { Collection } from '../../collection'
import type { Company } from '../../company'
import { ledgerOf } from '../../ledger'
import { voidReasons } from '../../ledger/seedInvoices'
import { pageOf } from '../../list'
import { type Operations, variants } from '../../operation'

const typesPath = '/v5/weixin.accountant.module.typeconfig/'
const kinds = TicketKinds[EnumValues].map(({ id, str }) => ({ id, title: str }))

/** The kinds of invoices, the tax subjects and the reasons for voiding. */
export default function choices(company: Company): Operations {
  const { ticketSubjects } = ledgerOf(company)
  // Filled anew each time choices is called, so changed reasons last only as long as the
  // operations returned here.
  const reasons = new Collection<{ id: string; title: string }>('voidReasons')
  for (const title of voidReasons) reasons.add({ title })

  return {
    ...variants('/v5/weixin.accountant.ticket/init', {
      type: ({ data }) => pageOf(kinds, data),
      ticketSubjectType: () => ticketSubjects.rows,
      ticketReason: ({ data }) => reasons.list(data),
    }),
    [`${typesPath}ticketSubjectType`]: ({ data }) => ticketSubjects.change(data),
    ...variants(`${typesPath}ticketReason`, {
      add: ({ data: { title } }) => void reasons.add({ title }),
      edit: ({ data: { id, title } }) => void reasons.edit({ id, title }),
      del: ({ data }) => reasons.remove(data.id),
    }),
  }
}
