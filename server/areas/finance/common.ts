// What the answers for contracts and for bills have in common.
import { toFen } from '../../../src/utils/amounts'
import { BillTypes } from '../../../src/utils/enums/accountant/bill'
import { ContractNature, ContractTypes } from '../../../src/utils/enums/accountant/contract'
import { now } from '../../clock'
import type { Company } from '../../company'
import { ledgerOf } from '../../ledger'
import { isOfGoods } from '../../ledger/billLines'
import { isReceivable, totalsOf } from '../../ledger/books'
import { type Belonging, type Bill, type Entered, type ForcedEnd, type Role, roles } from '../../ledger/records'
import { pageOf } from '../../list'
import { type Call, type Operations, refuse } from '../../operation'
import type { Staff } from '../../people'
import { type Reference, refer } from '../../reference'
import type { Fields } from '../../request'
import { store } from '../../uploads'

/** The same operations below the prefix of each role */
export function forEachRole(operationsOf: (role: Role) => Operations): Operations {
  // The operations are built once per role, so a handler can hold its role in a closure. A key
  // such as bill/add becomes /v5/weixin.accountant.bill/add for the accountant.
  const entries = roles.flatMap((role) =>
    Object.entries(operationsOf(role)).map(([key, operate]) => [`/v5/weixin.${role}.${key}`, operate]),
  )
  return Object.fromEntries(entries)
}

/** Finance keeps all contracts and bills; sales and installation those of their types, and what they have entered. */
export function keptBy(role: Role, company: Company) {
  const { contracts, bills } = ledgerOf(company)
  // For the accountant this falls to install, which does no harm because isKept accepts each row
  // before it looks at the root.
  const own = role === 'saleservice' ? 'sale' : 'install'
  const isKept = (row: Pick<Bill, 'role' | 'type'>, root: Reference) =>
    role === 'accountant' || row.role === role || row.type?.top[0]?.id === root.id
  // Bills of goods are left out for every role, the accountant included.
  return {
    contracts: contracts.rows.filter((row) => isKept(row, ContractTypes[own])),
    bills: bills.rows.filter((row) => !isOfGoods(row) && isKept(row, BillTypes[own])),
  }
}

/** A page of a pick list, which is narrowed by its words alone */
export const searched = <Row>(rows: readonly Row[], { keywords, _page, _limit }: Fields) =>
  pageOf(rows, { keywords, _page, _limit })

export function projectLookups(company: Company): Operations {
  // Rows are cut down to a few fields before the search, so the keywords cannot match, nor the
  // answer contain, anything else of a project or plot.
  const { projects } = ledgerOf(company)
  return {
    project: ({ data }) =>
      searched(
        projects.rows.map(({ id, name, client }) => ({ id, name, client })),
        data,
      ),
    videruProject: ({ data }) =>
      searched(
        company.plots.rows.map(({ id, name, wygroup }) => ({ id, name, wygroup })),
        data,
      ),
  }
}

export const enteredBy = (staff: Staff): Entered => ({ wbgroup: { staff: refer(staff) }, inTime: now() })

/**
 * Only the end of the word counts, with its capital: contractPay and billPay both give pay, while
 * a bare pay is refused.
 */
export function natureOf(word: unknown): Reference {
  if (/Receive$/.test(String(word))) return ContractNature.receive
  return /Pay$/.test(String(word)) ? ContractNature.pay : refuse('收付性质有误')
}

/**
 * Zero, negative amounts and NaN all fail the comparison and are refused with the complaint of the
 * caller.
 */
export const positiveFen = (yuan: unknown, complaint: string) =>
  toFen(String(yuan)) > 0 ? toFen(String(yuan)) : refuse(complaint)

/** Project and client as a form sends them: picked, or typed. */
export function belongingOf({ project, client, projectType }: Fields, { plots }: Company): Belonging {
  // A typed name gets an empty id, which tells it from a picked one. An empty string or nothing at
  // all gives undefined.
  const referenceOf = (given?: Reference | string) => {
    if (!given) return undefined
    return typeof given === 'string' ? { id: '', str: given } : { id: given.id, str: given.str }
  }
  // A project whose id is among the plots is of type videru whatever the form says. A client that
  // comes with the picked project likewise goes before the one in the form.
  const isPlot = plots.rows.some(({ id }) => id === project?.id)
  return {
    project: referenceOf(project),
    client: referenceOf(project?.extra?.client ?? client),
    projectType: isPlot ? 'videru' : (projectType ?? 'other'),
  }
}

/**
 * Stores the uploaded pictures at once, so callers check with running first.
 */
export function forcedEnd({ data, files, staff }: Call): ForcedEnd {
  return { staff: refer(staff), time: now(), reason: data.reason, imageList: files.map(store) }
}

/**
 * Returns the very row it was given, so that callers can check and change it in one expression.
 */
export function running<Row extends { overMsg?: ForcedEnd }>(row: Row): Row {
  return row.overMsg ? refuse('已强制终结，不能再修改') : row
}

const standingAmounts = ['happenedMoney', 'notHappenedMoney', 'ticketMoney', 'overMoney'] as const
type Standing = { nature: Reference; status: Reference } & Record<(typeof standingAmounts)[number], number>

/** A page of a list of contracts or bills, newest first, with the sums over all pages. */
export function listWithTotals<Amount extends string, Row extends Standing & Record<Amount, number>>(
  all: readonly Row[],
  amount: Amount,
  { __type, _page, _limit, receiveStatus, payStatus, type, ...filter }: Fields,
) {
  const ofSide = (rows: readonly Row[], side: string) =>
    rows.filter((row) => isReceivable(row) === (side === 'receive'))
  // The two status fields are taken out of the filter and joined into one list for the field
  // status, and type is compared with the top of the row's type.
  const request = { ...filter, 'type.top': type, status: [receiveStatus, payStatus] }
  // The spread makes a copy, since reverse works in place and would turn the caller's array. The
  // page and limit are held back here, because the sums need the matching rows of all pages; they
  // are applied in the last line.
  const { list } = pageOf([...(__type ? ofSide(all, __type) : all)].reverse(), request)

  const names = [amount, ...standingAmounts]
  const prefixed = (side: string) =>
    Object.entries(totalsOf(ofSide(list, side), names)).map(([name, sum]) => [
      side + name[0]!.toUpperCase() + name.slice(1),
      sum,
    ])
  // With a side chosen the sums keep their plain names. Without one both sides are summed apart
  // under prefixed names: billMoney gives receiveBillMoney and payBillMoney.
  const total = __type ? totalsOf(list, names) : Object.fromEntries([...prefixed('receive'), ...prefixed('pay')])
  return { ...pageOf(list, { _page, _limit }), total }
}
