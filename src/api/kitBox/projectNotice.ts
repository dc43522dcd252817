import { createAPI, type ListRequest, type PagingReply } from '../createAPI'
import type { DispatchForm, DispatchRecord, ProjectSearch, Projects } from './dispatch'
import type { StoredFile } from './projectTransfer'

/** Only notices from the progress of an installation have pictures and files. */
export interface ProjectNoticeRecord extends DispatchRecord {
  images?: { url?: string }[]
  files?: StoredFile[]
}

const { silentSuccess } = createAPI.autoConfig
const path = '/v5/weixin.kitbox.projectnotice/'

export const init = createAPI<ProjectSearch, Projects>(`${path}init`, silentSuccess)

type NoticeFilterName = 'project' | 'inTime' | 'staff' | 'receiveStaffs'

export const getList = createAPI<ListRequest<unknown, NoticeFilterName>, PagingReply<ProjectNoticeRecord>>(
  `${path}getList`,
  silentSuccess,
)
export const getInfo = createAPI<{ id: string }, ProjectNoticeRecord>(`${path}getInfo`, silentSuccess)
export const add = createAPI<DispatchForm, unknown>(`${path}add`, true)
