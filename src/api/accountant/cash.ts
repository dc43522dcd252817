/*
 * Declares the server calls of the cash ledger: the choices for its forms and filters, its
 * records, the proofs that a record can be linked with, and the writes. Several calls share the
 * `init` path and differ only in the `__type` and `__page` they send, so the answer's shape
 * depends on the question. Pickers go from a proofs list to the matching info call by id.
 */
import type { ListSearch } from '../common'
import { createAPI, type ListRequest, type PagingReply } from '../createAPI'
import { injectAPIData } from '../derivedCalls'
import type { CashAccountRecord, CashAccountWriteForm, CashNatureKey, CashRecord, ProofCandidate } from './cashRecords'
import { type FinanceListReply, type Id, lookup, type ProjectRow, type TypeChange, type TypeRow } from './finance'

const path = '/v5/weixin.accountant.cash/'
const typesPath = '/v5/weixin.accountant.module.typeconfig/'
const { silentSuccess, silentWrite } = createAPI.autoConfig

/** The trees by which cash records are classed */
export type CashTree = 'fundType' | 'payway'

/**
 * Every key is optional, so a page has to cope with a tree that the answer leaves out. Accounts
 * come with id and name only; `accounts` answers them in full.
 */
export type CashChoices = { [Tree in CashTree | 'contractType' | 'billType']?: TypeRow[] } & {
  cashAccount?: Pick<CashAccountRecord, 'id' | 'accountName'>[]
}

export const init = createAPI<{ __page: 'list' }, CashChoices>(`${path}init`, silentSuccess)
/**
 * `lookup` appends `init` to the path. This call and the next differ in `__page` alone, which
 * tells the server whether a filter or a form is asking.
 */
export const listProjects = lookup<ProjectRow>(path, { __type: 'project', __page: 'list' })
export const formProjects = lookup<ProjectRow>(path, { __type: 'project', __page: 'form' })
/**
 * Goes to the same url as `init`, but with a `__type` the answer is typed as the bare rows of that
 * one tree, not as an object of trees.
 */
export const tree = createAPI<{ __type: CashTree }, TypeRow[]>(`${path}init`, silentSuccess)
export const accounts = injectAPIData(
  createAPI<ListSearch & { __type: 'cashAccount' }, PagingReply<CashAccountRecord>>(`${path}init`, silentSuccess),
  { __type: 'cashAccount' },
)

export type CashFilterName =
  | 'project'
  | 'money'
  | 'cashTime'
  | 'unitName'
  | 'fundType'
  | 'payway'
  | 'cashAccount'
  | 'proofsOrderid'
  | 'planTime'
  | 'borrowTime'
  | 'contract.type'
  | 'handler'
  | 'remark'
  | 'inTime'

/** The list of all natures has a `total` of each, the list of one nature its `totalMoney`. */
export const getList = createAPI<
  ListRequest<{ __type: CashNatureKey }, CashFilterName>,
  FinanceListReply<CashRecord> & { totalMoney?: number }
>(`${path}getList`, silentSuccess)
export const getInfo = createAPI<Id, CashRecord>(`${path}getInfo`, silentSuccess)
/**
 * Takes the same id and answers the same record as `getInfo`, but lies outside `path`, so a change
 * to `path` does not reach it.
 */
export const pushGetInfo = createAPI<Id, CashRecord>('/v5/weixin.common.wxpush.cash/getInfo', silentSuccess)

export type ProofFilterName =
  | 'project'
  | 'number'
  | 'contractType'
  | 'billType'
  | 'billStatus'
  | 'goodsList.name'
  | 'type'
  | 'staffStr'
  | 'price'
  | 'inTime'
  | 'status'

/**
 * Both fields are plain strings here, unlike the `CashNatureKey` of `getList`, so the compiler
 * does not catch a wrong word.
 */
type ProofsRequest = ListRequest<{ __type: string; nature: string }, ProofFilterName>
/**
 * The name becomes the last part of the url, so it has to match the server's operation letter for
 * letter.
 */
const proofsList = (name: string) => createAPI<ProofsRequest, PagingReply<ProofCandidate>>(path + name, silentSuccess)

export const getReceivePayProofsList = proofsList('getReceivePayProofsList')
export const getBorrowRepayProofsList = proofsList('getBorrowRepayProofsList')
export const getReceivePayProofsInfo = createAPI<Id, ProofCandidate>(`${path}getReceivePayProofsInfo`, silentSuccess)
export const getBorrowRepayProofsInfo = createAPI<Id, ProofCandidate>(`${path}getBorrowRepayProofsInfo`, silentSuccess)

/** Each form has a shape of its own, which the server tells by the id of the `nature`. */
export interface CashWrite {
  /**
   * Optional because `add` and `edit` share this type; the compiler does not notice when an edit
   * lacks it.
   */
  id?: string
  nature: string
}

export const add = createAPI<CashWrite, unknown>(`${path}add`, true)
export const edit = createAPI<CashWrite, unknown>(`${path}edit`, true)
export const del = createAPI<Id & { remark: string }, unknown>(`${path}del`, true)
export const addCashAccount = createAPI<CashAccountWriteForm, unknown>(`${path}addCashAccount`, true)

/**
 * One url takes all three kinds of change, told apart by the `__type` in the request. Its last
 * part is "fund", although the tree is called `fundType` elsewhere.
 */
export const fundType = createAPI<TypeChange, unknown>(`${typesPath}fund`, silentWrite)
export const payway = createAPI<TypeChange, unknown>(`${typesPath}payway`, silentWrite)
