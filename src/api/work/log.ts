import { createAPI, type ListRequest, type PagingReply, RequestMethods } from '../createAPI'

export interface WorkLogImage {
  url?: string
}

export interface WorkLogFile {
  /** Without the extension */
  name?: string
  extension?: string
  url?: string
}

/** What one person has written of one day */
export interface WorkLogRecord {
  id: string
  content?: string
  imagelist?: WorkLogImage[]
  /** Paths of mp3 files */
  voice?: string[]
  files?: WorkLogFile[]
  /** Who has read it over */
  manager?: { str: string; time?: number; remark?: string }
}

export interface WorkLogTeamRow {
  id: string
  staff?: { id: string; name?: string; headimgurl?: string }
  content?: string
  inTime?: number
}

export interface WorkLogContents {
  text?: string
  image?: WorkLogImage[]
  voice: string[]
  files: WorkLogFile[]
}

interface WorkLogRequest extends WorkLogContents {
  /** The day's midnight in unix seconds */
  date: string
  /** The notes, if any was recorded or removed */
  voices: string[]
}

const path = '/weixin/videru.work.log/'
const { silentSuccess, selfManaged } = createAPI.autoConfig

export const initlog = createAPI<undefined, unknown>(`${path}initlog`, silentSuccess)
/** Of the day "YYYY-MM-DD" and the staff member `id`, by default the user. It is refused when there is no log. */
export const detail = createAPI<{ time: string; id?: string }, WorkLogRecord>(`${path}detail`, selfManaged)
/** Whether there is a log, by the days of the month */
export const month = createAPI<{ year: number | string; month: number | string; id?: string }, Record<string, boolean>>(
  `${path}month`,
  silentSuccess,
)
export const teaminfo = createAPI<ListRequest<{ time: string; _staff: string[] }>, PagingReply<WorkLogTeamRow>>(
  `${path}teaminfo`,
  silentSuccess,
)
/** Saves the whole day, also one that was saved before. */
export const add = createAPI<WorkLogRequest, unknown>(`${path}add`, true)
export const readover = createAPI<{ id: string; remark: string }, unknown>(`${path}readover`, true)

const filesUpload = <Request, Stored>() =>
  createAPI<Request, Stored>('/weixin/common/getFiles', RequestMethods.upload, silentSuccess)

export const uploadVoice = filesUpload<object, string>()
export const uploadImages = filesUpload<never, WorkLogImage | WorkLogImage[]>()
export const uploadAttachment = filesUpload<{ __type: 'files'; __source: 'workLog' }, WorkLogFile | WorkLogFile[]>()
