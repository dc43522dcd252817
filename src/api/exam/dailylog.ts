import { createAPI, type PagingReply, type Reference } from '../createAPI'
import { injectAPIData } from '../derivedCalls'
import type { Answer, AnswerLog, AnswerVerdict, FavoriteMark } from './records'

export interface DailyConfigEntry {
  /** Of the configuration */
  id: string
  label?: { str: string; logoUrl?: string }
}

/** Times of day, as unix seconds of 1 January 1970 in the phone's zone: in China 0 is eight o'clock. */
export interface OpenTime {
  start?: number
  end?: number
}

export interface DailyStaff {
  id: string
  name?: string
  clientTeam?: { top?: { name?: string }[] }
}

export interface DailyConfigRecord {
  label?: Reference
  /** Questions of a set */
  number?: number | string
  status?: boolean | number
  remark?: string
  openTime?: OpenTime[]
  staffs?: DailyStaff[]
}

export interface DailyConfigChange extends Pick<DailyConfigRecord, 'label' | 'number' | 'remark'> {
  id?: string
  status: 0 | 1
  staffTree: string[]
  /** "HH:mm", the start and the end of each time in turn */
  timeBox: string[]
}

export interface DailyLabelRecord {
  id: string
  name?: string
  /** A larger one stands earlier. */
  sort?: number | string
  isUsed?: boolean
}

export interface DailySetRecord extends AnswerLog {
  endTime?: number
  /** The answer may not be looked at before submitting. */
  answerBtnHide?: boolean
}

/** With "config" the id is a configuration's, else a set's. */
export interface DailySetRequest {
  id?: string
  _type: 'config' | '' | false
}

type Id = { id?: string }
type Label = Pick<DailyLabelRecord, 'name' | 'sort'>

const { silentSuccess, silentWrite, selfManaged } = createAPI.autoConfig
const log = '/weixin/videru.exam.dailylog/'
const config = '/weixin/videru.exam.dailyconfig/'

export const init = createAPI<object, unknown>(`${log}init`, silentSuccess)
export const getList = createAPI<undefined, { common?: DailyConfigEntry[]; other?: DailyConfigEntry[] }>(
  `${log}getList`,
  silentSuccess,
)
export const getDailyconfigInfo = createAPI<Id, DailyConfigRecord>(`${config}getInfo`, silentSuccess)
/** These two delete and save a whole configuration. */
export const delLabel = createAPI<Id, unknown>(`${config}del`, true)
export const editLabel = createAPI<DailyConfigChange, unknown>(`${config}edit`, true)
export const getLabelList = createAPI<undefined, PagingReply<DailyLabelRecord> | DailyLabelRecord[]>(
  `${config}getLabelList`,
  silentSuccess,
)
export const addConfigLabel = createAPI<Label, unknown>(`${config}addLabel`, true)
export const delConfigLabel = createAPI<Id, unknown>(`${config}delLabel`, true)
export const editConfigLabel = createAPI<Id & Label, unknown>(`${config}editLabel`, true)
export const dailyLogInfo = createAPI<DailySetRequest, DailySetRecord>(`${log}getInfo`, selfManaged)
export const submitAnswer = createAPI<Answer, AnswerVerdict>(`${log}submitAnswer`, silentWrite)
export const submitFavoriteQuestion = createAPI<FavoriteMark, unknown>(`${log}submitFavoriteQuestion`, true)
export const upload = injectAPIData(init.methods.upload2, { __type: 'upload' })
export const filesUpload = injectAPIData(init.methods.upload2, { __type: 'filesUpload' })
