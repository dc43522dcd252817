import type { AutoConfig } from '../autoConfig'
import type { ListSearch } from '../common'
import { createAPI, type ListRequest, type PagingReply, type Reference } from '../createAPI'
import { injectAPIData } from '../derivedCalls'
import { projectCalls, type Typed } from '../saleService/projectCalls'
import type { StaffContact, StoredFile, StoredImage } from '../saleService/records'

export interface InstallOption {
  id: string
  name?: string
  isSelect?: boolean
  /** When it was done */
  time?: number
}

/** 节点 */
export interface InstallNode {
  id: string
  name?: string
  /** Deleted, but still listed */
  isdel?: boolean
  option?: InstallOption[]
  content?: string
  images?: StoredImage[]
  file?: StoredFile[]
}

export interface InstallStage {
  id: string
  title?: string
  /** When it began */
  time?: number
  item?: InstallNode[]
}

/** `str` is its number. */
export interface ItemElevator extends Reference {
  model?: string
}

/** 分项 */
export interface InstallItemRecord {
  id: string
  projectId?: string
  projectData?: { id: string; name?: string; client?: Reference }
  title?: string
  elevatorCount?: number
  startDay?: number
  isOver?: boolean
  /** How long a finished item took */
  diffDay?: number
  lastProgress?: Reference
  chargeMan?: StaffContact[]
  /** Lists leave out the stages. */
  template?: Reference & { stage?: InstallStage[] }
  elevatorBox?: ItemElevator[]
  overMsg?: { time?: number; staff?: Reference; remark?: string }
}

export interface ItemForm {
  title: string
  template: Reference | null
  chargeMan: StaffContact[]
  elevatorBox: ItemElevator[] | null
}

export interface ItemNotice {
  isEndTab: boolean
  staff: Reference[]
  remark: string
  project: Reference
  title?: string
  progressTitle?: string
  stageName?: string
  images: StoredImage[]
  files: StoredFile[]
}

/** `__from` marks what was opened from the list of the whole company. */
export type ItemScope = { projectId: string; installId?: string; __from?: 'projectitem' }
type NodeKeys = { stageId: string; itemId: string }

export type ItemChange =
  | { __type: 'add'; info: ItemForm[] }
  | ({ __type: 'edit'; isEdit: true; elevatorIds: string[] } & ItemForm)
  | { __type: 'del' }
  | { __type: 'over' | 'editInstallProgressRemark'; value: string }
  | ({ __type: 'addItem' | 'addOption'; value: string } & NodeKeys)
  | ({ __type: 'checkOption' | 'editOptionTime'; optionId: string; value: number } & NodeKeys)
  | ({ __type: 'editItemContentWithImage'; content: string; images: StoredImage[] } & NodeKeys)
  | ({ __type: 'noticePush' } & ItemNotice)

const prefix = '/v5/weixin.installservice.'
const path = `${prefix}project/installTemplate`
const { silentSuccess, silentWrite } = createAPI.autoConfig

export const installCalls = projectCalls(prefix)

/** Answers the node or option that it has added. Beside the data, `time` is the start of the stage after the change. */
export const installTemplate = createAPI<ItemScope & ItemChange, InstallNode & InstallOption, { time?: number }>(
  path,
  true,
)

type ItemsRequest = ListSearch & ListRequest<{ isOver: 0; template: object }, 'name' | 'number' | 'chargeMan'>

const silent = <Request, Answer>(auto: AutoConfig = silentSuccess) =>
  createAPI<Typed & ItemScope & Request, Answer>(path, auto)

/** The operations of the same path that say nothing of their success */
export const installTemplateSilent = {
  getList: injectAPIData(silent<ItemsRequest, PagingReply<InstallItemRecord>>(), {
    __type: 'getList',
  }),
  getInstall: injectAPIData(silent<{ id: string }, InstallItemRecord>(), { __type: 'getInstall' }),
  batchOver: injectAPIData(silent<{ value: string; installIds: string[] }, unknown>(silentWrite), {
    __type: 'batchOver',
  }),
}

export const installTemplateUpload = injectAPIData(
  createAPI<Typed & ItemScope, StoredImage[]>(path, 'upload2', silentSuccess),
  {
    __type: 'upload',
    __from: 'projectitem',
  },
)

type InstallFilterName = 'project' | 'client' | 'chargeMan' | 'lastProgress' | 'elevatorCount' | 'diffDay'

export const installList = createAPI<
  ListRequest<{ projectData: object }, InstallFilterName>,
  PagingReply<InstallItemRecord>
>(`${prefix}projectitem/getList`, silentSuccess)
