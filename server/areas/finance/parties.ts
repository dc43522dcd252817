/*
 * Lists and extends the counterparties and the contacts of projects, plots and counterparties,
 * with the same handlers for each role. New contacts are pushed onto the arrays that the lists
 * read from, so they show up in the next answer.
 */
import type { Company } from '../../company'
import { idOf } from '../../ids'
import { ledgerOf } from '../../ledger'
import type { Contact } from '../../ledger/records'
import { type Operation, type Operations, refuse, variants } from '../../operation'
import type { Fields } from '../../request'
import { forEachRole, searched } from './common'

/** The other side of contracts and bills: counterparties, and the contacts of projects and counterparties. */
export default function parties(company: Company): Operations {
  const { projects, counterparties } = ledgerOf(company)
  company.managersOnly.push(/^\/v5\/weixin\.\w+\.(contract|module\.customer)\/(customerAdd|add\w+LinkMan)$/)

  // One counter serves all contacts made here, so their ids differ across plots, projects and
  // counterparties. A refused name still uses up a number.
  let contactsMade = 0
  function contactOf({ name, mobile = '', place, other }: Fields): Contact {
    contactsMade += 1
    return { id: idOf('contractContacts', contactsMade), name: name || refuse('请输入姓名'), mobile, place, other }
  }
  const plotContacts = new Map<string, Contact[]>()
  function contactsOfPlot(id: string): Contact[] {
    // The contacts of a plot are made from its wystaff on first use and then kept. Making them
    // anew each time would give them other ids and lose those added since.
    const contacts = plotContacts.get(id) ?? company.plots.find(id).wystaff.map(contactOf)
    plotContacts.set(id, contacts)
    return contacts
  }

  const listCounterparties: Operation = ({ data }) =>
    searched(
      counterparties.rows.map(({ id, title }) => ({ id, title })),
      data,
    )
  const addCounterparty: Operation = ({ data: { title } }) => {
    if (counterparties.rows.some((row) => row.title === title)) refuse('该名称已存在')
    counterparties.add({ title: title || refuse('请输入名称'), linkMan: [] })
  }

  return forEachRole(() => ({
    ...variants('contract/init', {
      customer: listCounterparties,
      linkMan: ({ data }) => searched(projects.find(data.project).linkMan, data),
      videruLinkMan: ({ data }) => searched(contactsOfPlot(data.project), data),
      customerLinkMan: ({ data }) => searched(counterparties.find(data.customer).linkMan, data),
    }),
    ...variants('bill/init', { payee: listCounterparties }),
    'contract/customerAdd': addCounterparty,
    'module.customer/customerAdd': addCounterparty,
    'contract/addProjectLinkMan': ({ data }) => {
      // Either branch yields the stored array itself, not a copy, so the push below lasts.
      const contacts = data.__type === 'videru' ? contactsOfPlot(data.project) : projects.find(data.project).linkMan
      contacts.push(contactOf(data))
    },
    'contract/addCustomerLinkMan': ({ data }) =>
      void counterparties.find(data.customer?.id).linkMan.push(contactOf(data)),
  }))
}
