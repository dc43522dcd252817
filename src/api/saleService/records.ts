import type { TitledRow } from '../common'
import type { PagingReply, Reference } from '../createAPI'

export interface StoredImage {
  id?: string
  url?: string
}

export interface StoredFile {
  id: string
  name?: string
  extension?: string
  url?: string
}

export interface StaffContact extends Reference {
  mobile?: string
}

/** Where a project or a client is */
export interface Site {
  area?: { aid?: string; pid?: string; level?: number; str?: string }
  address?: string
  gps?: { lat?: number | string; lng?: number | string }
}

export interface SalesClientRecord extends Site {
  id: string
  name?: string
  /** Its name, where a list sends the client as a reference */
  str?: string
  /** 识别代码 */
  number?: string
  remark?: string
  /** Of the business licence */
  image?: StoredImage
}

export interface ProjectLinkManRecord {
  /** A new contact has none. */
  id?: string
  name?: string
  mobile?: string
  /** Job title */
  place?: string
  /** Remark */
  other?: string
}

interface TrackStageRecord extends TitledRow {
  /** Its options */
  childrenList?: TitledRow[]
  /** `config` lists the types of documents. */
  doc?: { isMust?: number | string; config?: TitledRow[] }
}

/** What a project has done in a stage: the ids of the ticked options, and the documents by the id of their type. */
export interface TrackStageResult {
  options?: string[]
  doc?: Record<string, StoredFile[] | undefined>
}

export interface TrackTemplateRecord {
  id: string
  name?: string
  stage?: TrackStageRecord[]
  /** By the id of the stage */
  result?: Record<string, TrackStageResult | undefined>
}

export interface TrackLogEntry {
  id: string
  /** The stage that the entry belongs to */
  local?: Reference
  status?: 'start' | 'end'
  inTime?: number
  inDay?: number
  wbgroup?: { staff?: Reference }
  from?: Reference
  to?: Reference
  reason?: string
}

export interface ProjectTrack {
  trackTemplate?: TrackTemplateRecord
  /** The current stage */
  lastTrack?: Reference
  /** Of all stages, newest first */
  track_log?: TrackLogEntry[]
}

export interface SalesProjectRecord extends Site, ProjectTrack {
  id: string
  name?: string
  oldName?: string[]
  level?: Reference
  business?: Reference[]
  remark?: string
  client?: SalesClientRecord
  linkClient?: SalesClientRecord[]
  linkMan?: ProjectLinkManRecord[]
  chargeMan_sale?: StaffContact[]
  chargeMan_install?: StaffContact[]
  cancelBox?: { reason?: Reference; remark?: string; inUser?: Reference; time?: number }
  isCancel?: boolean
  installProgressRemark?: string
}

export interface ProjectElevator {
  number?: string
  /** Assigned to an installation item */
  selected?: boolean
  lastProgress?: Reference
  lastProgressTime?: number
  isOver?: boolean
  diffDay?: number
  brand?: string
  model?: string
  type?: string
  layers?: string
  load?: string
  speed?: string
  __status?: string
}

export interface VisitRecord {
  id: string
  inTime?: number
  nextTime?: number
  client?: Reference
  project?: Reference
  lastTrack?: Reference
  staff?: Reference
  linkMan?: ProjectLinkManRecord
  content?: string
  images?: StoredImage[]
  files?: StoredFile[]
}

/** A row of any of the four blocks: each has its own of these fields. */
export interface OtherInfoRow {
  id: string
  inTime?: number
  /** Of transfers and notices */
  name?: string
  status?: Reference
  /** Of cash records */
  cashTime?: number
  nature?: Reference
  money?: number
  /** Of the log */
  inUser?: Reference
  content?: { title?: string; oldStr?: string; newStr?: string }
  remoteip?: string
  ipInfo?: string
}

export interface OtherInfoPage extends PagingReply<OtherInfoRow> {
  /** Of the cash block, in fen */
  total?: { receiveMoney?: number; payMoney?: number }
}

export type OtherInfoBlock = 'transfer' | 'notice' | 'cash' | 'log'
export type ProjectOtherInfoReply = Partial<Record<OtherInfoBlock, OtherInfoPage>>
