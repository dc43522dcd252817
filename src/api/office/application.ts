import type { ListSearch } from '../common'
import { createAPI, type ListRequest, type PagingReply, type Reference, RequestMethods } from '../createAPI'
import type {
  Attachment,
  OfficeApplicationRecord,
  OfficeApplicationTemplateInfo,
  OfficeApplicationTypeNode,
  OfficePayeeRecord,
  Picture,
  ProjectKind,
  ProjectRow,
} from './applicationRecords'

export { getList as searchTypeList } from './common'

const path = '/weixin/videru.office.application/'
const { silentSuccess } = createAPI.autoConfig
const read = <Request, Answer>(action: string) => createAPI<Request, Answer>(path + action, silentSuccess)
const write = <Request>(action: string) => createAPI<Request, unknown>(path + action, true)

type Id = { id: string }

export const applicationInit = read<
  undefined,
  { config?: OfficeApplicationTypeNode[]; mineCount?: number; applyCount?: number }
>('init')

/** The approval type, and what else decides the flow. */
export interface TemplateQuestion {
  id?: string
  subid?: string
  timeDuration?: number
  /** Yuan */
  totalPrice?: number
}
export const getTemplateInfo = read<TemplateQuestion, OfficeApplicationTemplateInfo>('getTemplateInfo')

export type ApplicationFilterName =
  'type' | 'nextLevel' | 'explain' | 'remark' | 'status.id' | 'staff' | 'inTime' | 'sendTime'

const list = (action: string) =>
  read<ListRequest<{ _type: 'unfinished' | 'finish' }, ApplicationFilterName>, PagingReply<OfficeApplicationRecord>>(
    action,
  )
export const getMineList = list('getMineList')
export const getApplyList = list('getApplyList')
export const getSendList = list('getSendList')
export const getInfo = read<Id, OfficeApplicationRecord>('getInfo')

type Decision = Id & { remark: string; images: Picture[] }
export const applicationAgree = write<Decision & { manager?: string }>('agree')
export const applicationRefuse = write<Decision>('refuse')
export const applicationAddRemark = write<
  Id & { content: string; staffs: { id: string; name: string }[] | ''; images: Picture[] }
>('addRemark')
export const applicationRemind = write<Id>('remind')
export const applicationCancel = write<Id>('cancel')
export const applicationSend = write<Id & { send: string[] }>('send')

/** What all kinds of applications send. Each kind adds its own fields. */
export interface ApplicationPayload {
  /** Of the application that is filed again */
  id?: string
  type: Reference
  remark: string
  images: Picture[]
  /** JSON text */
  files: string
  /** JSON text, empty when the template has no custom fields */
  extra: string
  relevancy: { application: object | null; contract: object | null }
  manager?: string
}
export const addCommon = write<ApplicationPayload>('addCommon')
export const addCash = write<ApplicationPayload>('addCash')
export const addSign = write<ApplicationPayload>('addSign')
export const addV5Ticket = write<ApplicationPayload>('addV5Ticket')
export const renewCommon = write<ApplicationPayload>('renewCommon')
export const renewCash = write<ApplicationPayload>('renewCash')
export const renewSign = write<ApplicationPayload>('renewSign')
export const renewV5Ticket = write<ApplicationPayload>('renewV5Ticket')

export type PayeeFields = Pick<OfficePayeeRecord, 'name' | 'account' | 'bank' | 'address' | 'tel'> &
  Record<'isPublic' | 'isDefault', number>
export const getPayeeList = read<ListRequest<{ _field: string[]; name: string }>, PagingReply<OfficePayeeRecord>>(
  'getPayeeList',
)
export const addPayee = write<PayeeFields>('addPayee')
export const editPayee = write<PayeeFields & Id>('editPayee')
export const delPayee = write<Id>('delPayee')

export const filesUpload = createAPI<undefined, Attachment[]>(`${path}fileUpload`, RequestMethods.upload, silentSuccess)

export const getProjectList = read<ListRequest<{ name: string; type: ProjectKind }>, PagingReply<ProjectRow>>(
  'getProjectList',
)

/** The options of a custom field, from the address that its template names. */
export const urlCreateAPI = (url: string) =>
  createAPI<ListSearch & { filter?: object }, Id[] | (PagingReply<Id> & { noPaging?: boolean })>(url, silentSuccess)
