/*
 * Declares the server calls for invoices, from the choices of the form to the bills and
 * applications that an invoice can be made out for, and brings the amounts of parts bills to fen.
 * The business line sent as `__type` when asking for proofs matters again afterwards: it decides
 * whether `billInFen` has to convert the bill that came back.
 */
import { roundDecimal, shiftDecimal } from '@/utils/helpers/number'
import type { ListSearch, TitledRow } from '../common'
import { createAPI, type ListRequest, type PagingReply, type Reference, RequestMethods } from '../createAPI'
import type { Direction, FinanceListReply, Id, TypeChange, TypeRow } from './finance'
import type {
  ProofBill,
  StoredTicket,
  TicketFile,
  TicketListRow,
  TicketProofCandidate,
  TicketRequest,
} from './ticketRecords'

const path = '/v5/weixin.accountant.ticket/'
const typesPath = '/v5/weixin.accountant.module.typeconfig/'
const pushPath = '/v5/weixin.common.wxpush.ticket/'
const { silentSuccess, silentWrite } = createAPI.autoConfig

/** The kinds of invoices or the void reasons as a list, or for the page "proofsList" the trees of types. */
export const init = createAPI<
  ListSearch & { __type?: string; __page: string },
  PagingReply<TitledRow> & { billType?: TypeRow[]; contractType?: TypeRow[] }
>(`${path}init`, silentSuccess)

/**
 * Reads its url from `init`, which therefore has to be declared above it. The answer here is typed
 * as bare rows, without the paging of `init`.
 */
export const ticketSubjectList = createAPI<{ __type: 'ticketSubjectType' }, TypeRow[]>(init.url, silentSuccess)
export const ticketSubject = createAPI<TypeChange, unknown>(`${typesPath}ticketSubjectType`, silentWrite)
export const ticketReason = createAPI<TypeChange, unknown>(`${typesPath}ticketReason`, silentWrite)

export type TicketTab = 'all' | Direction | 'cancel'

export type TicketFilterName =
  | 'name'
  | 'client'
  | 'project'
  | 'type'
  | 'money'
  | 'ticketTime'
  | 'remark'
  | 'wbgroup.staff'
  | 'inTime'
  | 'cancelBox.reason'

export const getList = createAPI<ListRequest<{ __type: TicketTab }, TicketFilterName>, FinanceListReply<TicketListRow>>(
  `${path}getList`,
  silentSuccess,
)
/**
 * The answer may be of either stored shape. Narrow it with `isCurrent` before reading fields such
 * as `ticketCompany`, which a record without a `version` does not have.
 */
export const getInfo = createAPI<Id, StoredTicket>(`${path}getInfo`, silentSuccess)
export const pushGetInfo = createAPI<Id, StoredTicket>(`${pushPath}getInfo`, silentSuccess)
export const getTicketApiData = createAPI(`${pushPath}getTicketApiData`, silentSuccess)

export const add = createAPI<TicketRequest, unknown>(`${path}add`, silentWrite)
/**
 * Needs `remindLastStaff` besides the id and everything that `add` takes.
 */
export const edit = createAPI<TicketRequest & Id & { remindLastStaff: number }, unknown>(`${path}edit`, silentWrite)
export const cancel = createAPI<Id & { reason: Partial<Reference>; remark: string }, unknown>(
  `${path}cancel`,
  silentWrite,
)
/**
 * Its rows have the type that `files` of a `TicketRequest` expects, so they can be put there as
 * answered.
 */
export const upload = createAPI<undefined, TicketFile[]>(`${path}upload`, RequestMethods.upload, silentSuccess)

export type ProofFilterName =
  | 'project'
  | 'number'
  | 'ticketStatus'
  | 'billType'
  | 'contractType'
  | 'status'
  | 'billMoney'
  | 'notHappenedTicketMoney'
  | 'billPlanDate'
  | 'ticketNameTaxNumber'
  | 'client.staff'
  | 'ticket.money'

/** `__type` is a business line, or "ticketApplication". */
export const getProofsList = createAPI<
  ListRequest<{ nature: Direction; __type: string; status?: string }, ProofFilterName>,
  PagingReply<TicketProofCandidate>
>(`${path}getProofsList`, silentSuccess)
/**
 * The id alone is not enough: `TicketProofCandidate` merges bills and applications, and only the
 * `__type` asked by tells which one the answer is.
 */
export const getProofsInfo = createAPI<Id & { __type: string }, TicketProofCandidate>(
  `${path}getProofsInfo`,
  silentSuccess,
)

/** A bill of parts ("v5Store") is offered in ten-thousandths of a yuan. In a stored invoice it counts in fen. */
export const partsBillDecimals = 4

/**
 * Other lines get the same object back, "v5Store" a converted copy, and the bill passed in is not
 * changed. Convert a bill only once, since the result does not show its unit: 1234500 becomes
 * 12345, and a second pass would make it 123.
 */
export function billInFen(bill: ProofBill, line: string): ProofBill {
  if (line !== 'v5Store') return bill
  // Shifts by 2 - 4 = -2 places and rounds to whole fen: 1234567, which is 123.4567 yuan, becomes
  // 12345.67 and then 12346. The `&&` passes a missing amount on as undefined, so it does not turn
  // into 0 or NaN.
  const inFen = (amount?: number) => amount && roundDecimal(shiftDecimal(amount, 2 - partsBillDecimals), 0)
  return {
    ...bill,
    billMoney: inFen(bill.billMoney),
    ticketMoney: inFen(bill.ticketMoney),
    notHappenedMoney: inFen(bill.notHappenedMoney),
    notHappenedTicketMoney: inFen(bill.notHappenedTicketMoney),
    ticketSubjects: bill.ticketSubjects?.map((subject) => ({ ...subject, totalMoney: inFen(subject.totalMoney) })),
  }
}
