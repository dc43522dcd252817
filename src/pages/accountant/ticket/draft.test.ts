/*
 * Follows an invoice draft from its start, empty or loaded, through the linking of bills and
 * applications to its totals, its objections and the request. The linking functions change the
 * draft in place, so each test works on one object and the order of its calls matters.
 */
import { expect, test } from 'vitest'
import { billInFen } from '@/api/accountant/ticket'
import { TicketBusinessLines } from '@/utils/enums/accountant/ticketFields'
import {
  chooseBusiness,
  draftOf,
  linkApplication,
  linkBill,
  newTicket,
  objectionTo,
  partyOf,
  requestOf,
  totalsOf,
} from './draft'

const person = (id: string) => ({ id, str: id })
const line = { money: 10000, taxRate: 13, taxMoney: 1300, totalMoney: 11300 }

test('bills are linked once, bring their people, and go with their business line', () => {
  const draft = { ...newTicket('pay'), remindStaff: [person('a')] }
  chooseBusiness(draft, TicketBusinessLines.sell)
  const bill = { id: '1', billMoney: 100000, remindStaff: [person('b'), person('a')] }
  // The repeated bill is dropped by its id. The parts bill of 15000 counts as 150 fen, so the sum
  // below is 100000 + 150 = 100150.
  for (const picked of [bill, bill, billInFen({ id: '2', billMoney: 15000 }, 'v5Store')]) linkBill(draft, picked)
  // Choosing the same line again must keep the bills; only another id empties them.
  chooseBusiness(draft, TicketBusinessLines.sell)
  expect(totalsOf(draft).proofBillMoney).toBe(100150)

  chooseBusiness(draft, TicketBusinessLines.project)
  expect(draft.proofs).toEqual([])
  // The people stay when their bills go, and "a", who was chosen before, isn't added twice.
  expect(draft.remindStaff).toEqual([person('a'), person('b')])
})

test('an edit knows a loaded bill by either of its ids, keeps the stored sums and reminds nobody unasked', () => {
  const draft = draftOf({
    id: 't',
    proofBillMoney: 500,
    remindStaff: [person('a')],
    proofs: [
      { proof: { id: '1' }, subjects: [line] },
      { proofId: '2', subjects: [line] },
    ],
  })
  // "1" is found by `proof.id` and "2" by `proofId`, so only "3" is new.
  for (const id of ['1', '2', '3']) linkBill(draft, { id, billMoney: 900 })

  const request = requestOf(draft)
  expect(request.proofs.map(({ proofId }) => proofId)).toEqual(['1', '2', '3'])
  expect(request.remindStaff).toEqual([])
  expect(request).not.toHaveProperty('stored')
  // The two loaded lines give 2 × 1300 and 2 × 11300. The 900 of the new bill leaves the stored
  // 500 as it was.
  expect(totalsOf(draft)).toMatchObject({ proofBillMoney: 500, taxMoney: 2600, money: 22600 })
})

test.each([
  [12850, { money: 12850, money_input: 128.5 }],
  [undefined, { money: 0, money_input: '' }],
])('an application of %s fen shows the amount that it sends', (money, expected) => {
  const draft = newTicket('pay')
  linkApplication(draft, { id: 'a', money })
  // The second call must add nothing: `toMatchObject` also compares the length of an array.
  linkApplication(draft, { id: 'a', money })
  expect(draft.ticketApplications).toMatchObject([expected])
})

test('what is missing is named in the order of the screen', () => {
  const draft = newTicket('receive')
  const steps: [string, () => unknown][] = [
    ['请选择收票单位', () => (draft.ticketCompany = partyOf({ id: 'c', mobile: '139' }))],
    ['请选择开票日期', () => (draft.ticketTime = '2026-06-02')],
    ['请选择业务', () => chooseBusiness(draft, TicketBusinessLines.sell)],
    ['请选择关联账单', () => linkBill(draft, { id: '1' })],
    ['请设置账单票据记录', () => draft.proofs[0]?.subjects?.push(line)],
  ]
  // Each gap has to be named before its step fills it, as only the first gap is reported.
  for (const [objection, mend] of steps) {
    expect(objectionTo(draft)).toBe(objection)
    mend()
  }
  expect(objectionTo(draft)).toBeUndefined()
  expect(requestOf(draft)).toMatchObject({ nature: 'ticketReceive', ticketCompany: { addressMobile: ' 139' } })
})
