import { expect, test } from 'vitest'
import type { ContractRecord } from '@/api/accountant/contract'
import { ContractTypes } from '@/utils/enums/accountant/contract'
import { asItCame, copyOf, tidy } from '@/utils/helpers/holes'
import { type ContractDraft, draftOf, newContract, requestOf, setCustomer, setProject, setType } from './draft'

const { sale, videru, repair } = ContractTypes
const [project, client] = [
  { id: 'p', str: '翠湖花园' },
  { id: 'c', str: '万和物业' },
]
const stored: ContractRecord = {
  id: '1',
  type: { ...repair, top: [videru, repair] },
  project,
  client,
  signTime: 0,
  totalMoney: 199,
  otherMsg: { arrange: 30000 },
  billList: [{ id: 'b', billMoney: 150, isBefore: 1, status: { id: 's', str: '未收款' } }, undefined],
}

test('a stored contract goes back with its own amounts in yuan, all others in fen, and no day in 1970', () => {
  expect(JSON.parse(JSON.stringify(requestOf(draftOf(stored), 'pay')))).toEqual({
    ...stored,
    nature: 'contractPay',
    project: '翠湖花园',
    client: '万和物业',
    signTime: '',
    startTime: '',
    endTime: '',
    totalMoney: 1.99,
    partyA: '',
    partyB: '',
    billList: [{ id: 'b', billMoney: 1.5, isBefore: true, payOrReceiveTime: '', startTime: '', endTime: '' }],
  })
})

test('a party that comes back as the empty text it was sent as is one without contacts', () => {
  const draft = draftOf(JSON.parse(JSON.stringify({ ...stored, partyA: '', partyB: '' })))
  expect([draft.partyA, draft.partyB]).toEqual([undefined, undefined])
  expect(requestOf(draft)).toMatchObject({ partyA: '', partyB: '' })
})

test('a party whose list was cleared stays an empty list', () => {
  const draft = copyOf(draftOf(tidy({ ...stored, partyA: [] })))
  expect(requestOf(draft)).toMatchObject({ partyA: [], partyB: '' })
})

test('a contract without a nature goes back without one', () => {
  const draft = copyOf(draftOf(tidy(JSON.parse(JSON.stringify({ ...stored, nature: null })))))
  expect(asItCame(requestOf(draft))).toMatchObject({ nature: null })
})

test('the repair of a maintenance customer keeps its project as a picked one', () => {
  const draft = draftOf({ ...stored, projectType: 'videru' })
  expect(draft).toMatchObject({ isVideruProject: true, project: { ...project, extra: { client } } })
})

test.each<[string, (draft: ContractDraft) => void, boolean]>([
  ['the same project again', (draft) => setProject(draft, { ...project }, 'receive'), true],
  ['another project', (draft) => setProject(draft, client, 'receive'), false],
  ['another project of a payable contract', (draft) => setProject(draft, client, 'pay'), true],
  ['the same type again', (draft) => setType(draft, { ...sale }, 'receive'), true],
  ['another type', (draft) => setType(draft, repair, 'receive'), false],
])('the 甲方 after %s', (_, change, stays) => {
  const draft: ContractDraft = { ...newContract, type: sale, project, partyA: [{ id: 'a' }] }
  change(draft)
  expect(Boolean(draft.partyA)).toBe(stays)
})

test.each([
  [{ id: 'c', str: '万和' }, true],
  [{ id: 'd', str: '远望' }, false],
  [null, false],
])('the 乙方 after the counterparty %o', (customer, stays) => {
  const draft: ContractDraft = { ...newContract, customer: client, partyB: [{ id: 'b' }] }
  setCustomer(draft, customer)
  expect([draft.customer, Boolean(draft.partyB)]).toEqual([customer, stays])
})

test('does not send the first digits of a mistyped amount', () => {
  expect(requestOf({ ...newContract, totalMoney: '60万' }, 'receive').totalMoney).toBe('60万')
})
