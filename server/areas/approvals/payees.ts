/*
 * Keeps the book of payees that staff can pick when they ask for a payment. A person sees the
 * public entries and their own, but can edit or remove only their own. Every added or edited entry
 * first passes one check, which also ties it to the caller.
 */
import type { OfficePayeeRecord } from '../../../src/api/office/applicationRecords'
import { Collection } from '../../collection'
import type { Company } from '../../company'
import { idOf } from '../../ids'
import { pageOf } from '../../list'
import { type Call, type Operations, refuse } from '../../operation'
import { refer } from '../../reference'
import { shared } from '../../shared'

export const payeesOf = shared(({ staff }) => {
  const payees = new Collection<OfficePayeeRecord>('payees')
  // Seeded entries are either public or their adder's default, never both: without the last
  // argument an entry is private and default.
  const add = (adder: number, name: string, account: string, bank: string, isPublic = false) =>
    payees.add({ name, account, bank, isPublic, isDefault: !isPublic, staff: refer(staff.find(idOf('staff', adder))) })
  add(1, '王建国', '6200000000000001', '杭州城西支行')
  add(2, '李明', '6200000000000002', '杭州文三支行')
  add(5, '杭州恒达五金商行', '3300000000000005', '杭州滨江支行', true)
  return payees
})

export default function payeeBook(company: Company): Operations {
  const path = '/weixin/videru.office.application/'
  const payees = payeesOf(company)

  // The required fields are checked before other defaults are cleared, so a refused form leaves
  // the book as it was. Only the caller's own entries lose their default mark.
  function checked({ data, staff }: Call) {
    if (!data.name || !data.account || !data.bank) refuse('请填写名称、帐号和银行')
    // One account is the default.
    if (data.isDefault) for (const one of payees.rows) if (one.staff?.id === staff.id) one.isDefault = false
    // The spread comes first, so the caller replaces any staff sent in the data. The flags arrive
    // as numbers: 1 becomes true, and anything else becomes false.
    return { ...data, staff: refer(staff), isPublic: data.isPublic === 1, isDefault: data.isDefault === 1 }
  }
  const ownId = ({ data, staff }: Call) =>
    payees.find(data.id).staff?.id === staff.id ? data.id : refuse('不是本人添加的收款方')

  return {
    [`${path}getPayeeList`]: ({ data: { name, ...page }, staff }) => {
      // Filtering comes before paging, so hidden entries do not take up places on a page.
      const inSight = payees.rows.filter((one) => one.isPublic || one.staff?.id === staff.id)
      return pageOf(inSight, { ...page, keywords: name })
    },
    [`${path}addPayee`]: (call) => void payees.add(checked(call)),
    // The object is built from left to right, so ownership is tested before checked clears any
    // default mark.
    [`${path}editPayee`]: (call) => void payees.edit({ id: ownId(call), ...checked(call) }),
    [`${path}delPayee`]: (call) => payees.remove(ownId(call)),
  }
}
