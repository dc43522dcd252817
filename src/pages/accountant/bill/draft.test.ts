import { expect, test } from 'vitest'
import { BillTypes } from '@/utils/enums/accountant/bill'
import { type BillDraft, draftOf, newBill, requestOf, resetCustomer, setContract, setProject, setType } from './draft'

const { sale, videru, repair } = BillTypes
const [project, client] = [
  { id: 'p', str: '翠湖花园' },
  { id: 'c', str: '万和物业' },
]
const repairType = { ...repair, top: [videru, repair] }

test.each([
  ['videru', { project, client, projectType: 'videru' }],
  ['other', { project: '翠湖花园', client: '万和物业', projectType: 'other' }],
])('a repair bill takes project and client from a contract of the kind "%s"', (projectType, sent) => {
  const draft: BillDraft = { ...newBill, type: repairType, billMoney: '12.5元' }
  setContract(draft, { id: 'k', signTime: 5, extra: { project, client, projectType } })
  const contract = { id: 'k', signTime: 5 }
  expect(requestOf(draft, 'pay')).toEqual({
    ...sent,
    type: repairType,
    contract,
    isBefore: 1,
    billMoney: 12.5,
    nature: 'billPay',
  })
})

test.each<[string, (draft: BillDraft) => void, boolean]>([
  ['the same project again', (draft) => setProject(draft, { ...project }), true],
  ['no project', (draft) => setProject(draft, null), false],
  ['the same type again', (draft) => setType(draft, { ...sale }), true],
  ['another type', (draft) => setType(draft, repairType), false],
  ['another kind of customer', resetCustomer, false],
])('the contract after %s', (_, change, stays) => {
  const draft: BillDraft = { ...newBill, type: sale, project, contract: { id: 'k' } }
  change(draft)
  expect(Boolean(draft.contract)).toBe(stays)
})

test('a stored bill that says nothing of prepayment is sent so', () => {
  const request = requestOf(draftOf({ id: '1', type: sale, billMoney: 199, payOrReceiveTime: 0 }), 'receive')
  expect(request).toEqual({ id: '1', type: sale, billMoney: 1.99, payOrReceiveTime: '', nature: 'billReceive' })
})

test('does not send the first digits of a mistyped amount', () => {
  expect(requestOf({ ...newBill, billMoney: '1,200' }, 'receive').billMoney).toBe('1,200')
})
