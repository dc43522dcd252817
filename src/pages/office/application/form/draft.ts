// What the user has entered in the form of an application, and what is sent of it. Amounts are yuan here.
import dayjs from 'dayjs'
import type { Reference } from '@/api/createAPI'
import type { ApplicationPayload, TemplateQuestion } from '@/api/office/application'
import type {
  Attachment,
  HalfDay,
  LinkedApplication,
  LinkedContract,
  OfficeApplicationRecord,
  OfficeCashItem,
  OfficeStaff,
  Picture,
  ProofRecord,
  RequestedTicket,
} from '@/api/office/applicationRecords'
import type { FormKind } from '@/features/approvals/applicationSummary'
import { sum, toYuan } from '@/utils/amounts'
import { day } from '@/utils/formats'
import { copyOf, jsonOf } from '@/utils/helpers/holes'
import { barePictures } from '../components/pictures'

/** New rows have no id yet that could tell them apart. */
export type CashRow = OfficeCashItem & { key: symbol }

/**
 * Both moments are complete from the start, with `time` in unix seconds, so the duration can be
 * worked out at any point of the editing.
 */
export interface Draft {
  type: Reference
  nextLevel?: Reference | null
  explain: string
  cashItems: CashRow[]
  startTime: Required<HalfDay>
  endTime: Required<HalfDay>
  ticket: RequestedTicket
  /** Its amount stays in fen. */
  proofs?: ProofRecord
  remark: string
  images: Picture[]
  files: Attachment[]
  application: LinkedApplication | null
  contract: LinkedContract | null
  approver?: OfficeStaff
}

/**
 * Each call makes a new symbol, so even two rows with the id '' differ. `sentRow` takes the key
 * off again.
 */
export const cashRow = (item: OfficeCashItem = { id: '' }): CashRow => ({ ...item, key: Symbol() })

/**
 * The default span is the whole of one day, AM to PM, for which `durationOf` gives 1.
 */
export function emptyDraft(type: Reference, now = dayjs().unix()): Draft {
  return {
    type,
    explain: '',
    cashItems: [cashRow()],
    startTime: { time: now, type: 'AM' },
    endTime: { time: now, type: 'PM' },
    ticket: {},
    remark: '',
    images: [],
    files: [],
    application: null,
    contract: null,
  }
}

/** What an application that is filed again brings along: neither its links, its approver nor its custom fields. */
export function takenOver(earlier: OfficeApplicationRecord, kind: FormKind | undefined, draft: Draft): Partial<Draft> {
  const { remark = '', images = [], files = [], items = [], explain = '', types, ticket, ...old } = copyOf(earlier)
  // The rows replace those of the draft, the blank one included. A stored price of 1999 fen
  // becomes 19.99 yuan.
  if (kind === 'cash') {
    return { remark, images, files, cashItems: items.map((item) => cashRow({ ...item, price: toYuan(item.price) })) }
  }
  const common = { remark, images, files, nextLevel: types?.[2] }
  if (kind === 'sign') {
    // A time of 0 counts as missing and gives way to that of the draft.
    const moment = (name: 'startTime' | 'endTime') => ({
      time: old[name]?.time || draft[name].time,
      type: old[name]?.type ?? draft[name].type,
    })
    return { ...common, startTime: moment('startTime'), endTime: moment('endTime') }
  }
  // An unknown kind ends here too and is treated like `common`.
  if (kind !== 'v5Ticket') return { ...common, explain }
  // `payloadOf` sends every field that the ticket has, so these two amounts must be dropped here
  // or they would be filed again with the new application.
  const { happenedMoney: _invoiced, notHappenedMoney: _open, ...requested } = ticket ?? {}
  return { ...common, ticket: ticket ? { ...requested, money: toYuan(ticket.money) } : {}, proofs: old.proofs }
}

/** Half days are counted by the calendar. An end before the start gives 0 or less. */
export function durationOf({ startTime, endTime }: Pick<Draft, 'startTime' | 'endTime'>): number {
  // `day` cuts off the clock time, so that only dates are compared. Then the half days are added:
  // from the 1st PM to the 3rd PM that is 2 + 1 - 0.5 = 2.5.
  const days = dayjs(day(endTime.time)).diff(day(startTime.time), 'day')
  return days + (endTime.type === 'AM' ? 0.5 : 1) - (startTime.type === 'AM' ? 0 : 0.5)
}

/**
 * Rows without an amount add nothing: 0.1, none and 0.2 give 0.3.
 */
export const totalOf = ({ cashItems }: Draft) => sum(cashItems.map(({ price }) => price))

/** The approval type and what else steers its flow. Before the first answer there is no kind. */
export function templateQuestion(draft: Draft, kind?: FormKind): TemplateQuestion {
  // Values that can't steer anything are left out instead of being sent: a duration must be above
  // 0, whereas a total of 0 still counts. `useTemplate` compares the JSON text of this result to
  // tell whether its template is up to date, so a field added here also makes the template
  // outdated whenever that field changes.
  const [timeDuration, totalPrice] = [durationOf(draft), totalOf(draft)]
  return {
    id: draft.type.id || undefined,
    ...(kind && kind !== 'cash' && draft.nextLevel && { subid: draft.nextLevel.id }),
    ...(kind === 'sign' && timeDuration > 0 && { timeDuration }),
    ...(kind === 'cash' && totalPrice >= 0 && { totalPrice }),
  }
}

/**
 * This list serves twice: a picked company overwrites these fields, and the payload names each of
 * them even when it is empty. A field added here is therefore also emptied by a company that lacks
 * it.
 */
const ticketFields = [
  'money',
  'type',
  'name',
  'taxNumber',
  'address',
  'mobile',
  'bankName',
  'bankAccount',
  'contact',
] as const
const proofFields = ['id', 'type', 'proofMoney', 'project', 'client', 'orderid', 'proofType', 'contract'] as const

/**
 * Missing values become null, while 0 and '' stay. Without a record the result still has every
 * name, each with null.
 */
function fieldsOf<Given>(record: Given | undefined, names: readonly (keyof Given)[]) {
  return Object.fromEntries(names.map((name) => [name, record?.[name] ?? null]))
}

/** What the company lacks is emptied, the amount too. */
export function takeCompany({ ticket }: Draft, company: RequestedTicket): void {
  Object.assign(ticket, fieldsOf(company, ticketFields))
}

/**
 * The defaults fill in for undefined only, and the other fields of the row, such as its id, pass
 * through as they are.
 */
function sentRow({ key: _key, ...row }: CashRow) {
  const { type = null, project = {}, remark = null, price = null, images } = row
  return { ...row, type, project, remark, price, images: barePictures(images) }
}

const sentMoment = ({ time, type }: HalfDay) => ({ time: day(time), type })

/**
 * The type demands an entry for each kind, so a new kind doesn't compile until its fields are
 * given here.
 */
const ownFields: Record<FormKind, (draft: Draft) => object> = {
  common: ({ explain }) => ({ explain }),
  cash: ({ cashItems }) => ({ items: cashItems.map(sentRow) }),
  sign: ({ startTime, endTime }) => ({ startTime: sentMoment(startTime), endTime: sentMoment(endTime) }),
  v5Ticket: ({ ticket, proofs }) => ({
    ticket: { ...ticket, ...fieldsOf(ticket, ticketFields) },
    proofs: jsonOf(fieldsOf(proofs, proofFields)),
  }),
}

/**
 * For `cash` the detailed type is missing from the payload altogether, for the other kinds it is
 * null when none is chosen. The fields of the kind are spread last and would win over a shared
 * field of the same name.
 */
export function payloadOf(draft: Draft, kind: FormKind): Omit<ApplicationPayload, 'extra'> {
  const { type, nextLevel = null, remark, images, files, application, contract } = draft
  return {
    type,
    remark,
    images: barePictures(images),
    files: jsonOf(files),
    relevancy: { application, contract },
    ...(kind !== 'cash' && { nextLevel }),
    ...ownFields[kind](draft),
  }
}
