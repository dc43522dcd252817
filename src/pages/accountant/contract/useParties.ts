import { shallowReactive } from 'vue'
import type { ContractFamily, NewContact, PartyContact } from '@/api/accountant/contract'
import type { APIResult, Reference } from '@/api/createAPI'
import { injectAPIData } from '@/api/derivedCalls'
import type ExtendableList from '@/components/dialog/ExtendableList.vue'
import type { Adding } from '@/components/dialog/ExtendableList.vue'
import type { ListModalSettings } from '@/components/dialog/ListModal/settings'
import { optionList, several, titledList } from '@/components/dialog/pickLists'
import type { AnyField, Field } from '@/components/form/FormItems/fields'
import { nameQuestion, submitButton, textField } from '@/features/contracts/formFields'
import { permissionFlags } from '@/mixins/permissionFlags'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { type ContractDraft, setCustomer } from './draft'

type PickList = InstanceType<typeof ExtendableList>

function contactFields<Name extends string>(name: Name): AnyField<'text', Name | 'place' | 'mobile'>[] {
  return [
    { ...textField('姓名', name), label: '姓名:' },
    { ...textField('职务', 'place'), label: '职务:' },
    { ...textField('电话', 'mobile'), options: { type: 'tel' } },
  ]
}

function contactList(dataSource: ListModalSettings['dataSource']): ListModalSettings {
  return several({
    ...optionList('选择联系人', dataSource),
    listItemText: ({ name, str, place, mobile }: PartyContact) =>
      `${place ? `[${place}]` : ''}${name ?? str ?? ''} ${mobile ?? ''}`,
    resultFormatter: ({ id, name, str, place, mobile }: PartyContact) => ({ id, str: name ?? str, place, mobile }),
  })
}

/** Picks the counterparty of a contract and the contacts outside of the company, and adds those that are missing. */
export function useParties(family: ContractFamily, draft: () => ContractDraft, list: () => PickList) {
  const dialogs = usePageDialogs()
  const rights = permissionFlags({
    addCustomer: family.customerAdd.url,
    addProjectLinkMan: family.addProjectLinkMan.url,
    addCustomerLinkMan: family.addCustomerLinkMan.url,
  })

  async function pickCustomer(): Promise<void> {
    const customers = { ...titledList('选择乙方', family.customers), searchable: true }
    const { status, state } = await list().pick(customers, draft().customer, {
      mayAdd: () => rights.addCustomer,
      add: () =>
        dialogs.form({
          ...nameQuestion('添加乙方', '名称:'),
          write: (customer) => family.customerAdd(customer, 'silentSuccess'),
          adds: true,
        }),
    })
    if (status.confirm) setCustomer(draft(), state)
  }

  function addContact(write: (contact: NewContact) => Promise<APIResult<unknown>>) {
    const state: NewContact = {}
    const fields: Field<NewContact>[] = [
      ...contactFields('name'),
      { type: 'textarea', prop: 'other', placeholder: '请输入备注信息' },
    ]
    return dialogs.form({ title: '添加联系人', state, fields, buttonConfig: submitButton, write, adds: true })
  }

  async function pickContacts(party: 'partyA' | 'partyB', source: ListModalSettings['dataSource'], adding: Adding) {
    const { status, state } = await list().pick(contactList(source), draft()[party], adding)
    if (status.confirm) draft()[party] = state ?? []
  }

  function pickProjectContacts({ id: project }: Reference, isVideru: boolean) {
    const contacts = injectAPIData(family.contacts, { project, __type: isVideru ? 'videruLinkMan' : 'linkMan' })
    const __type = isVideru ? 'videru' : undefined
    const add = () =>
      addContact((contact) => family.addProjectLinkMan({ ...contact, project, __type }, 'silentSuccess'))
    return pickContacts('partyA', contacts, { add, mayAdd: () => rights.addProjectLinkMan })
  }

  function pickCustomerContacts(customer: Reference) {
    const contacts = injectAPIData(family.contacts, { customer: customer.id, __type: 'customerLinkMan' })
    const add = () => addContact((contact) => family.addCustomerLinkMan({ ...contact, customer }, 'silentSuccess'))
    return pickContacts('partyB', contacts, { add, mayAdd: () => rights.addCustomerLinkMan })
  }

  /** Of a customer that the server doesn't know. They reach it within the contract only. */
  const localContacts = shallowReactive<PartyContact[]>([])

  async function addLocalContact() {
    const state: PartyContact = { id: `local${Date.now()}${localContacts.length}` }
    const fields = contactFields('str')
    const answer = await dialogs.form({ title: '添加联系人', state, fields, buttonConfig: submitButton })
    if (answer.status.confirm) localContacts.push({ ...state })
    return answer
  }

  const pickLocalContacts = () => pickContacts('partyA', localContacts, { add: addLocalContact, mayAdd: () => true })

  return { pickCustomer, pickProjectContacts, pickCustomerContacts, pickLocalContacts }
}
