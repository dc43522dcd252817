import { expect, test } from 'vitest'
import { draftOf as billDraft, requestOf as billRequest } from '@/pages/accountant/bill/draft'
import { changeDraftOf, changeRequest, loanDraftOf, loanRequest } from '@/pages/accountant/cash/drafts'
import { draftOf as contractDraft, requestOf as contractRequest } from '@/pages/accountant/contract/draft'
import { draftOf as ticketDraft, requestOf as ticketRequest } from '@/pages/accountant/ticket/draft'
import { configChange } from '@/pages/exam/dailylog/config'
import { editCopyOf, requestOf as memoRequest } from '@/pages/kitBox/remind/memos'
import { emptyDraft, payloadOf, takenOver } from '@/pages/office/application/form/draft'
import { received, toRequest as signRuleRequest } from '@/pages/office/sign/config/rule'
import { draftOf as itemDraft } from '@/pages/saleService/project/install/components/draft'
import { storedLine as deliveryLine } from '@/pages/storage/delivery/components/lines'
import { formFieldsOf } from '@/pages/storage/goodsCode/form/formFields'
import { storedLine as instoreLine } from '@/pages/storage/instore/components/lines'
import { storedLine as outstoreLine } from '@/pages/storage/outstore/components/lines'
import { articleDraft, supplierDraft } from '@/pages/storage/supplier/form/drafts'
import { toRequest as contactRequest, toForm } from '@/pages/user/contact/staffRecord'
import { BillTypes } from '@/utils/enums/accountant/bill'
import { ContractTypes } from '@/utils/enums/accountant/contract'
import { asItCame, copyOf, tidy } from '@/utils/helpers/holes'

const one = { id: '1', str: '甲' }
const text = '文字'
const time = 1_700_000_000
const note = { content: text, imageList: [{ url: text }] }
const goodsCode = { id: '1', code: text, name: text }

const proofs = { id: '1', orderid: text, proofType: one, proofMoney: 100, inTime: time }
const booked = { id: '1', fundType: one, payway: one, unitName: text, remark: text, project: one, client: one, proofs }
const bill = { id: '1', type: one, chargeMan: [one], payOrReceiveTime: time, pay: { space: one }, holdTime: 12 }
const sheetLink = { id: '1', staff: one, goodsCode, number: 10, inTime: time, name: text, project: one, date: time }
const relevancy = (sheets: string[]) => ({
  orderList: [{ id: '1' }],
  projectList: [one],
  ...Object.fromEntries(sheets.map((sheet) => [`${sheet}Info`, { list: [{ ...sheetLink, [`${sheet}Id`]: '1' }] }])),
})
const source = [{ id: '1', number: 10, storeShelf: one }]
const filed = {
  id: '1',
  remark: text,
  images: [{ id: '1', url: text }],
  files: [{ id: '1', name: text, extension: text }],
}

// biome-ignore lint/suspicious/noExplicitAny: each form has records of its own
type Step = (record: any) => object
const whole: Step = (record) => record

/** A stored record, what its form edits of it, and what is sent of that */
type Form = [name: string, record: object, draftOf: Step, requestOf: Step]
const forms: Form[] = [
  ['a receipt', { ...booked, money: 100, handler: text }, changeDraftOf, (draft) => changeRequest(draft, 'receive')],
  ['a borrowing', { ...booked, cashAccount: one }, loanDraftOf, (draft) => loanRequest(draft, 'borrow')],
  [
    'a bill',
    {
      ...bill,
      type: BillTypes.sale,
      project: one,
      client: one,
      payer: text,
      contract: { ...one, type: one, signTime: time },
    },
    billDraft,
    (draft) => billRequest(draft, 'receive'),
  ],
  [
    'a contract',
    { id: '1', type: ContractTypes.sale, project: one, cycle: text, partyA: [one], files: [one], billList: [bill] },
    contractDraft,
    (draft) => contractRequest(draft, 'receive'),
  ],
  [
    'an invoice',
    {
      id: '1',
      type: one,
      form: one,
      business: one,
      ticketCompany: { id: '1', name: text },
      proofs: [{ proofId: '1', subjects: [{ type: one }] }],
    },
    ticketDraft,
    ticketRequest,
  ],
  ['a daily set', { label: one, number: 5, remark: text, staffs: [one] }, whole, (config) => configChange('1', config)],
  [
    'a rule of attendance',
    {
      id: '1',
      name: text,
      staff: [one],
      workDays: [{ dayId: 1, signClass: one }],
      signLimit: { photoNumber: 1, remarkMust: 1 },
    },
    received,
    signRuleRequest,
  ],
  ['a memo', { id: '1', content: text, project: one, date: time }, editCopyOf, memoRequest],
  ['a colleague', { id: '1', place: one, duty: text, card: [{ type: one }] }, toForm, contactRequest],
  ['an installation item', { id: '1', template: one, chargeMan: [one], elevatorBox: [one] }, itemDraft, whole],
  [
    'a supplier',
    { name: text, fit: text, linkMan: [{ name: text }], ticket: { tax: text }, ticketType: [one], remark: text },
    supplierDraft,
    whole,
  ],
  [
    'an article of a supplier',
    { code: text, images: [{ url: text }], supplierPrice: 100, remark: text },
    articleDraft,
    whole,
  ],
  ['a goods code', { ...goodsCode, category: one, label: [one], remind: { title: text, time } }, formFieldsOf, whole],
  [
    'a line of a stock-in',
    { id: '1', goodsCode, supplier: one, remark: note, relevancy: relevancy(['procurementsheet']) },
    instoreLine,
    whole,
  ],
  [
    'a line of a stock-out',
    { id: '1', goodsCode, source, toStoreShelf: one, remark: note, relevancy: relevancy(['applysheet', 'offersheet']) },
    outstoreLine,
    whole,
  ],
  [
    'a line of a delivery',
    { id: '1', goodsCode, source, remark: note, relevancy: relevancy(['offersheet']), billId: '1', offersheetId: '1' },
    deliveryLine,
    whole,
  ],
  ...(['common', 'cash', 'sign', 'v5Ticket'] as const).map((kind): Form => {
    const draft = emptyDraft(one)
    const ticket = { name: text, type: one, tel: text }
    const record = { ...filed, explain: text, items: [{ ...filed, type: one, project: one }], ticket, proofs: booked }
    return [
      `an application filed again: ${kind}`,
      record,
      (old) => ({ ...draft, ...takenOver(old, kind, draft) }),
      (edited) => payloadOf(edited, kind),
    ]
  }),
]

/** The fields of a request by their places, also those within texts that hold JSON: "proofs.client" */
function fieldsIn(value: unknown, place = ''): { name: string; place: string; holder: string }[] {
  const record = typeof value === 'string' && /^[[{]/.test(value) ? JSON.parse(value) : value
  if (!(record instanceof Object)) return []
  return Object.entries(record).flatMap(([name, field]) => {
    const own = `${place}.${name}`
    return [{ name, place: own, holder: place }, ...fieldsIn(field, own)]
  })
}

function emptied(value: unknown, name: string, nothing: unknown): unknown {
  if (Array.isArray(value)) return value.map((entry) => emptied(entry, name, nothing))
  if (!(value instanceof Object)) return value
  return Object.fromEntries(
    Object.entries(value).map(([key, field]) => [key, key === name ? nothing : emptied(field, name, nothing)]),
  )
}

test.each(forms)('what is empty goes back, too: %s', (_, record, draftOf, requestOf) => {
  const sent = (answer: unknown) =>
    fieldsIn(JSON.parse(JSON.stringify(asItCame(requestOf(copyOf(draftOf(tidy(answer))))))))
  const full = sent(record)
  const names = new Set(fieldsIn(record).flatMap(({ name }) => (/^(id|\d+)$/.test(name) ? [] : name)))
  const missing = [...names].flatMap((name) =>
    [null, []].flatMap((nothing) => {
      const now = new Set(['', ...sent(emptied(record, name, nothing)).map(({ place }) => place)])
      return full.filter((field) => field.name === name && now.has(field.holder) && !now.has(field.place))
    }),
  )
  expect([...new Set(missing.map(({ place }) => place))]).toEqual([])
})
