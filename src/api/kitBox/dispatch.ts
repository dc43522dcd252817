// What project transfers and project notices have in common: one of the staff sends them to others.
import type { ListSearch } from '../common'
import type { PagingReply, Reference } from '../createAPI'

export interface ProjectChoice {
  id: string
  name?: string
  oldName?: string
  client?: { str: string }
}

export type ProjectSearch = ListSearch & { __type: 'project' }
export type Projects = PagingReply<ProjectChoice>

export interface Reading {
  /** The reader's name */
  str: string
  clientTeam?: { str: string }
  /** Unix seconds */
  time?: number
}

export interface DispatchRecord {
  id: string
  /** The title */
  name?: string
  project?: Reference
  receiveStaffs?: Reference[]
  /** Who else may read it */
  otherStaffs?: Reference[]
  /** Who has sent it */
  wbgroup?: { staff?: { str: string } }
  /** Unix seconds */
  inTime?: number
  remark?: string
  readLog?: Reading[]
}

export interface DispatchForm {
  name?: string
  project?: (Reference & { oldName?: string; mergename?: string }) | '' | null
  receiveStaffs?: Reference[]
  remark?: string
}
