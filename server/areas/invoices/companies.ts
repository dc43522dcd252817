/*
 * Serves two address books of billing parties, each with list, add, edit and delete under its own
 * path. One function builds both and gives each a collection of its own, so a change in one book
 * does not show in the other.
 */
import type { TicketCompanyRecord } from '../../../src/api/accountant/ticketCompany'
import { TicketKinds } from '../../../src/utils/enums/accountant/ticketFields'
import { Collection } from '../../collection'
import type { Company } from '../../company'
import type { Operations } from '../../operation'

/** The two books of billing parties. Both begin with the property companies. */
export default function companies({ wygroups }: Company): Operations {
  function book(path: string, [list, add, edit, del]: string[], more: Partial<TicketCompanyRecord> = {}): Operations {
    const parties = new Collection<TicketCompanyRecord>(path)
    // At most three property companies are copied in. The place starts at 0, so the tax numbers
    // end in 1A, 2A and 3A.
    for (const [place, { name, address }] of wygroups.rows.slice(0, 3).entries()) {
      // The third party gets no bank: `place < 2` is false there, and spreading false adds
      // nothing.
      const bank = place < 2 && { bankName: '杭州城西支行', bankAccount: `330000000000010${place}` }
      parties.add({ name, address, taxNumber: `91330106MA27X000${place + 1}A`, ...bank, ...more })
    }
    return {
      [path + list]: ({ data: { name, ...page } }) => parties.list({ ...page, keywords: name, _sort: 'id desc' }),
      [path + add]: ({ data }) => void parties.add(data),
      [path + edit]: ({ data }) => void parties.edit(data),
      [path + del]: ({ data }) => parties.remove(data.id),
    }
  }

  return {
    ...book('/v5/weixin.accountant.ticket/', [
      'getTicketCompanyList',
      'addTicketCompany',
      'editTicketCompany',
      'deleteTicketCompany',
    ]),
    ...book('/weixin/videru.office.ticket/', ['getList', 'add', 'edit', 'del'], { type: TicketKinds.special }),
  }
}
