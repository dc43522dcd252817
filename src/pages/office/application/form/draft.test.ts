/*
 * Checks how half days are counted, which entries steer the flow, and what becomes of an earlier
 * record on its way through the draft into a payload. Each draft is an empty one plus the fields
 * that a case names, so everything else keeps its default. The functions are called directly,
 * without a form or a server.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import {
  cashRow,
  type Draft,
  durationOf,
  emptyDraft,
  payloadOf,
  takeCompany,
  takenOver,
  templateQuestion,
} from './draft'

const type = { id: 'type', str: '请假' }
const draftWith = (fields: Partial<Draft> = {}) => ({ ...emptyDraft(type), ...fields })
const at = (time: string, half: 'AM' | 'PM') => ({ time: dayjs(`2026-${time}`).unix(), type: half })
const rows = (...prices: (number | undefined)[]) => prices.map((price) => cashRow({ id: '', price }))

// The clock time must not count: 23:00 to 01:00 on one date, AM to PM, is still a whole day.
test.each([
  [at('06-01 23:00', 'AM'), at('06-01 01:00', 'PM'), 1],
  [at('06-01', 'PM'), at('06-01', 'PM'), 0.5],
  [at('06-01', 'PM'), at('06-01', 'AM'), 0],
  [at('05-31 23:59', 'PM'), at('06-02 00:00', 'AM'), 2],
  [at('06-03', 'AM'), at('06-01', 'PM'), -1],
])('duration %#', (startTime, endTime, days) => {
  expect(durationOf({ startTime, endTime })).toBe(days)
})

const nextLevel = { id: 'detail', str: '病假' }
// With only a detailed type given, `sign` still sends a duration of 1, because an empty draft runs
// from AM to PM of one day.
test.each([
  [undefined, { nextLevel }, {}],
  ['sign', { nextLevel }, { subid: 'detail', timeDuration: 1 }],
  ['sign', { startTime: at('06-01', 'PM'), endTime: at('06-01', 'AM') }, {}],
  ['cash', { nextLevel, cashItems: rows(0.1, undefined, 0.2) }, { totalPrice: 0.3 }],
  ['cash', { cashItems: rows(-1) }, {}],
] as const)('what steers the flow of the kind %s', (kind, fields, steering) => {
  expect(templateQuestion(draftWith(fields), kind)).toEqual({ id: 'type', ...steering })
})

test('filed again, amounts go back in yuan, but that of the proof in fen', () => {
  const earlier = {
    id: '1',
    items: [{ id: 'line', price: 1999 }],
    ticket: { money: 1250, name: '万和物业', happenedMoney: 1, notHappenedMoney: 1249 },
    proofs: { id: 'bill', proofMoney: 1250 },
    relevancy: { application: { id: '2' } },
  }
  const sent = (kind: 'cash' | 'v5Ticket') => payloadOf(draftWith(takenOver(earlier, kind, draftWith())), kind)

  expect(sent('cash')).toMatchObject({
    items: [{ id: 'line', price: 19.99, type: null, project: {}, images: [] }],
    relevancy: { application: null, contract: null },
  })
  // The proof travels as JSON text, so its amount is looked for as a substring.
  const invoice = sent('v5Ticket')
  expect(invoice).toMatchObject({ ticket: { money: 12.5 }, proofs: expect.stringContaining('"proofMoney":1250') })
  expect(invoice).not.toHaveProperty('ticket.happenedMoney')
})

test('a picked company empties what it lacks', () => {
  // The picked company has neither amount nor contact, so both must become null instead of keeping
  // the old entries.
  const draft = draftWith({ ticket: { money: 5, contact: '王工', name: '旧' } })
  takeCompany(draft, { name: '万和物业' })
  expect(draft.ticket).toMatchObject({ money: null, contact: null, name: '万和物业' })
})
