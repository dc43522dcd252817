import type { ListSearch } from '../common'
import { createAPI, type ListRequest, type PagingReply, type Reference, RequestMethods } from '../createAPI'
import type { DispatchForm, DispatchRecord, ProjectSearch, Projects } from './dispatch'

/** A file that the server keeps. Its name has no extension. */
export interface StoredFile {
  id: string
  name?: string
  extension?: string
  url?: string
}

/** A project on its way to another department. */
export interface ProjectTransferRecord extends DispatchRecord {
  transferClientTeam?: Reference
  /** One of `ProjectTransferStatus` */
  status?: { id: string }
  contractFiles?: StoredFile[]
  otherFiles?: StoredFile[]
}

/** What is submitted again also carries all other fields of the refused record. */
export interface ProjectTransferForm extends DispatchForm {
  transferClientTeam?: (Reference & { name?: string; fid?: string }) | null
  contractFiles?: StoredFile[]
  otherFiles?: StoredFile[]
}

export interface ContractChoice {
  type?: { name?: string }
  /** Unix seconds */
  signTime?: number
  files?: StoredFile[]
}

type Decision = { id: string; __type: 'receive' } | { id: string; remark: string; __type: 'refuse' }

const { silentSuccess } = createAPI.autoConfig
const path = '/v5/weixin.kitbox.projecttransfer/'

export const init = createAPI<ProjectSearch, Projects>(`${path}init`, silentSuccess)
export const initContracts = createAPI<
  ListSearch & { __type: 'contractList'; project: string },
  PagingReply<ContractChoice>
>(init.url, silentSuccess)
export const upload = createAPI<{ __type: 'upload' }, StoredFile[]>(init.url, RequestMethods.upload, silentSuccess)

type TransferFilterName = 'project' | 'status' | 'inTime' | 'staff' | 'receiveStaffs'

export const getList = createAPI<ListRequest<unknown, TransferFilterName>, PagingReply<ProjectTransferRecord>>(
  `${path}getList`,
  silentSuccess,
)
export const getInfo = createAPI<{ id: string }, ProjectTransferRecord>(`${path}getInfo`, silentSuccess)
export const add = createAPI<ProjectTransferForm, unknown>(`${path}add`, true)
export const submit = createAPI<Decision, unknown>(`${path}submit`, true)
