// What the calls of contracts and of bills have in common. Money is fen, times are unix seconds.
import { RoleType } from '@/utils/enums/accountant/project'
import type { ListSearch } from '../common'
import { type APICall, createAPI, type ListRequest, type PagingReply, type Reference } from '../createAPI'
import { injectAPIData } from '../derivedCalls'

/** An entry of the company's tree of contract types or of bill types. */
export interface TypeRow {
  id: string
  /** The parent's id, "0" at the top */
  fid?: string
  level?: number
  title?: string
  /** The titles from the top down to this one */
  mergeName?: string
  /** The way from the top down to this type */
  top?: Reference[]
  /** "noEdit" where the company may not change it */
  notice?: string
}

/** How a record keeps its type */
export interface TypeReference extends Reference {
  fid?: string
  name?: string
  top?: Reference[]
}

export interface ForcedEnd {
  staff?: Reference
  time?: number
  reason?: string
  imageList?: { url?: string }[]
}

/** What a contract and a bill both have */
export interface FinanceRecord {
  id: string
  nature?: Reference
  type?: TypeReference
  status?: Reference
  project?: Reference
  client?: Reference
  /** "videru" for a project of maintenance */
  projectType?: string
  remark?: string
  /** Received or paid */
  happenedMoney?: number
  notHappenedMoney?: number
  /** Invoiced */
  ticketMoney?: number
  /** Written off by a forced end */
  overMoney?: number
  isOver?: boolean
  overMsg?: ForcedEnd
}

/** Of sales and installation with its `client`, or of maintenance with its property unit */
export interface ProjectRow {
  id: string
  name?: string
  client?: Reference
  wygroup?: Reference
}

export type Direction = 'receive' | 'pay'
export type Id = { id: string }
export type Lookup<Own = unknown> = ListSearch & { __type?: string; __page?: 'list' | 'form' } & Partial<Own>

export interface TypeChange {
  __type: 'add' | 'edit' | 'del'
  id?: string
  title?: string
  fid?: string
  level?: number
  /** When bill types are kept from within a contract */
  contractType?: TypeReference
}

/** Of the one call that keeps a tree, the three that its page asks for */
export function treeChanges(change: APICall<TypeChange, unknown>, fixed?: Pick<TypeChange, 'contractType'>) {
  const by = (__type: TypeChange['__type']) => injectAPIData(change, { __type, ...fixed })
  return { add: by('add'), edit: by('edit'), delete: by('del') }
}

/** `total` holds the sums over all pages. */
export type FinanceListReply<Row> = PagingReply<Row> & { total?: Record<string, number | undefined> }

/** The server offers each role the same operations and records under paths of its own. Finance is the default. */
export function prefixOf(role?: string): string {
  if (role === RoleType.saleService) return '/v5/weixin.saleservice.'
  return role === RoleType.installService ? '/v5/weixin.installservice.' : '/v5/weixin.accountant.'
}

const { silentSuccess } = createAPI.autoConfig

/** One of the lists that `init` answers for a form */
export function lookup<Row, Own = unknown>(path: string, fixed: Lookup<Own>) {
  return injectAPIData(createAPI<Lookup<Own>, PagingReply<Row>>(`${path}init`, silentSuccess), fixed)
}

/** The operations below a path such as "/v5/weixin.accountant.bill/" that contracts and bills both have */
export function commonCalls<Stored, Request, FilterName extends string>(path: string) {
  type TypesRequest = { __type: 'type'; contractType?: TypeReference }
  type Types = { type?: TypeRow[]; contractType?: TypeRow[] }
  return {
    init: createAPI<{ __page: 'list' }, Types>(`${path}init`, silentSuccess),
    types: createAPI<TypesRequest, TypeRow[]>(`${path}init`, silentSuccess),
    projects: lookup<ProjectRow>(path, { __type: 'project', __page: 'form' }),
    videruProjects: lookup<ProjectRow>(path, { __type: 'videruProject', __page: 'form' }),
    getList: createAPI<ListRequest<{ __type: Direction }, FilterName>, FinanceListReply<Stored>>(
      `${path}getList`,
      silentSuccess,
    ),
    getInfo: createAPI<Id, Stored>(`${path}getInfo`, silentSuccess),
    add: createAPI<Request, unknown>(`${path}add`, true),
    edit: createAPI<Request, unknown>(`${path}edit`, true),
    del: createAPI<Id, unknown>(`${path}del`, true),
    over: createAPI<Id & { reason?: string }, unknown>(`${path}over`, true),
  }
}
