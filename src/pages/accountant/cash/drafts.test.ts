/*
 * Checks what the cash forms send, from the picked proof through the draft to the request. The
 * first group covers new entries with their rows, the second a stored receipt or payment that is
 * edited, the third loans. The main concerns are which client is booked, which amounts are in fen
 * and which in yuan, and what becomes of a proof that is replaced or removed.
 */
import { describe, expect, test } from 'vitest'
import type { CashRecord, ProofCandidate } from '@/api/accountant/cashRecords'
import type { APIResult } from '@/api/createAPI'
import { mergingWriter } from '@/api/writeOver'
import {
  type ChangeDraft,
  changeDraftOf,
  changeRequest,
  editedByHand,
  entryRequest,
  heldProof,
  loanDraftOf,
  loanRequest,
  mergedChange,
  newEntry,
  newLoan,
  type ProofRow,
  rowFor,
  typedRow,
} from './drafts'
import { billProof, loanApprovalProof, paymentApprovalProof, proofTypes } from './proofs/proofRecords'

const named = (str: string) => ({ id: str, str })
const [first, second] = [named('甲'), named('乙')]
const withClient = { ...named('A'), extra: { client: first } }
const withoutClient = { ...named('B'), extra: null }
const bill: ProofCandidate = { id: 'bill', client: second, billMoney: 5000, notHappenedMoney: 995 }
/**
 * The round trip through JSON drops keys whose value is undefined, so the expectations see only
 * what would really be sent.
 */
const asSent = (request: object) => JSON.parse(JSON.stringify(request))

describe('an entry', () => {
  const sentRow = (row: ProofRow) =>
    asSent(entryRequest({ ...newEntry, relevancyProof: [row] }, 'pay')).relevancyProof[0]
  const billRow = rowFor(billProof(bill, proofTypes.sell))

  // The client of a listed project counts first, then the row's own. A typed row has an empty one,
  // so a project without a client gives `''`, while a bill falls back to its own client, `second`.
  test.each([
    ['a typed proof', typedRow(), withClient, first],
    ['a typed proof whose project was changed', { ...typedRow(), project: withClient }, withoutClient, ''],
    ['a typed proof whose project was cleared', { ...typedRow(), project: withClient }, null, ''],
    ['a bill', billRow, withClient, first],
    ['a bill with a project that has no client', billRow, withoutClient, second],
  ])('books the right client for %s', (_case, row, project, client) => {
    expect(sentRow({ ...row, project }).client).toEqual(client)
  })

  // A parser that stops at the first odd character would book 1, 12.5 and 3. Such texts must stay
  // whole instead.
  test.each(['1,200', '12.5.0', '3万'])('does not book the first digits of "%s"', (money) => {
    expect(sentRow({ ...billRow, money }).money).toBe(money)
  })

  // The open part of 995 fen is linked as 9.95 yuan, not the full 5000. The typed `'9.5'` is sent
  // apart from it as the row's own money. The bill has no order number, so its id stands in.
  test('links a bill by its open part, and sends what was typed as a number', () => {
    expect(sentRow({ ...billRow, money: '9.5' })).toEqual({
      project: null,
      client: second,
      isExistsClient: true,
      isExistsProject: false,
      remindStaff: [],
      money: 9.5,
      proofs: { id: 'bill', orderid: 'bill', proofMoney: 9.95, proofType: proofTypes.sell },
    })
  })

  // An approval knows its customer only by name, hence the empty id. It has no price here, which
  // gives a proof amount of 0.
  test('has nobody to notify for an approval, and takes the customer of its project', () => {
    const row = sentRow(rowFor(paymentApprovalProof({ id: 'a', project: { ...named('A'), customer: '甲' } })))
    expect(row).toMatchObject({ client: { id: '', str: '甲' }, isExistsClient: true, proofs: { proofMoney: 0 } })
    expect(row).not.toHaveProperty('remindStaff')
  })
})

describe('a stored receipt', () => {
  const linked = billProof({ ...bill, project: named('C') }, proofTypes.sell)

  // Each case lists the record's own fields, the picked proof, the project in the typed form and
  // the expected result. The first keeps its client because the linked bill already has a project;
  // the second takes one because neither a client nor a project was there before.
  test.each([
    ['keeps the client of a linked bill', {}, linked, linked.project, { client: second }],
    ['takes the client of a chosen project', {}, undefined, withClient, { client: first, project: withClient }],
    ['keeps its own client', { client: second }, undefined, withClient, { client: second }],
    ['gets its own project back', { project: named('D') }, { id: 'a' }, withClient, { project: named('D') }],
  ])('%s after an edit by hand', (_case, own, proofInfo, project, expected) => {
    const draft = { ...changeDraftOf({ id: 'cash', ...own }), proofInfo }
    expect(editedByHand(draft, { project })).toMatchObject(expected)
  })

  test('loses a link again that was taken back after a lost answer', async () => {
    const lost = { status: { success: false }, response: {}, raw: [{ errMsg: 'request:fail' }] } as APIResult<never>
    const sent: (string | null | undefined)[] = []
    const write = mergingWriter(mergedChange)
    const start = changeDraftOf({ id: 'cash' })
    const send = async (draft: ChangeDraft) => {
      sent.push(heldProof(draft).id)
      return lost
    }
    // The bill is sent, but the answer is lost. The next draft drops the link again and so equals
    // `start`, while the record that arrived holds the bill. Comparing with `start` alone would
    // show no change and keep the link.
    await write({ start, own: { ...start, proofInfo: linked }, now: start }, send)
    const arrived = changeDraftOf({ id: 'cash', proofs: { id: 'bill' } })
    await write({ start, own: { ...start, proofInfo: undefined }, now: arrived }, send)
    expect(sent).toEqual(['bill', undefined])
  })

  // The record's 995 stays as it came, but the proof's 1250 goes out as 12.5. Both units occur in
  // one request, so neither conversion can be applied to the whole.
  test('goes back with its amount in fen and its proof in yuan, without date and account', () => {
    const record = { id: 'cash', money: 995, cashTime: 1, cashAccount: first, proofs: { id: 'bill', proofMoney: 1250 } }
    expect(asSent(changeRequest(changeDraftOf(record), 'receive'))).toEqual({
      id: 'cash',
      money: 995,
      proofs: { id: 'bill', orderid: 'bill', proofMoney: 12.5 },
      nature: '5f124e931dbdbe6d0954e033',
    })
  })
})

describe('a borrowing', () => {
  // Months count from 0 here, so 5 is June. The division turns milliseconds into the seconds that
  // records hold.
  const stored: CashRecord = { id: 'cash', money: 995, cashTime: +new Date(2026, 5, 2) / 1000, project: named('A') }

  test('sends dates that were never set as texts when new, and as null when stored', () => {
    expect(loanRequest(newLoan, 'borrow')).toMatchObject({
      id: '',
      money: '',
      planTime: '',
      borrowTime: '',
      proofs: '',
    })
    // A stored time of 0 counts as never set and gives null, just like the missing `borrowTime`.
    expect(loanRequest(loanDraftOf({ ...stored, planTime: 0 }), 'borrow')).toMatchObject({
      cashTime: '2026/06/02',
      planTime: null,
      borrowTime: null,
      money: 9.95,
      project: named('A'),
      proofs: '',
    })
  })

  // The stored loan has project A. Picking the approval replaces its proof, and the price of 1000
  // goes out as 10. An undefined `proofInfo` overrides the stored proof, so no project is sent at
  // all.
  test('takes project and client from its approval, and loses them with it', () => {
    const proofInfo = loanApprovalProof({ id: 'a', price: 1000, application: { types: [first] }, type: second })
    const sent = (draft: object) => asSent(loanRequest({ ...loanDraftOf(stored), ...draft }, 'borrow'))
    expect(proofInfo.type).toEqual([first, second])
    expect(sent({ proofInfo })).toMatchObject({ client: { id: '', str: '' }, proofs: { id: 'a', proofMoney: 10 } })
    expect(sent({ proofInfo: undefined })).not.toHaveProperty('project')
  })
})
