import { createAPI, type ListRequest, type PagingReply, type Reference } from '../createAPI'
import { injectAPIData } from '../derivedCalls'
import type { Answer, AnswerLog, FavoriteMark, Paper, QuestionCounts } from './records'

/** A paper that is handed to staff for a span of time. */
export interface ExamPlan {
  id: string
  startTime?: number
  endTime?: number
  paper?: Paper
  /** The user's own */
  paperlog?: { questions?: QuestionCounts }
}

export interface PaperLog extends AnswerLog {
  score?: number
  paper?: Paper
  plan?: ExamPlan
}

export interface RankingRow {
  staff?: Reference
  score?: number
  inTime?: number
}

/** `_type` tells whose id it is: a plan's, or with the empty text a log's. */
export interface PaperLogRequest {
  id?: string
  _type: 'plan' | ''
}

type PlanRequest = ListRequest<
  { startTime: { min: string | null; max: string | null } },
  'paper.title' | 'paper.type' | 'status'
>
type RankingRequest = ListRequest<{ id: string; _type: 'plan' | 'paper' }>

const { silentSuccess, silentWrite } = createAPI.autoConfig
const path = '/weixin/videru.exam.paperlog/'

export const paperList = createAPI<PlanRequest, PagingReply<ExamPlan>>(`${path}getList`, silentSuccess)
export const paperInfo = createAPI<PaperLogRequest, PaperLog>(`${path}getInfo`, silentSuccess)
export const getRankingInfo = createAPI<RankingRequest, { list?: RankingRow[]; paper?: Paper }>(
  `${path}getRankingInfo`,
  silentSuccess,
)
export const submitAnswer = createAPI<Answer, { isFinish?: boolean }>(`${path}submitAnswer`, silentWrite)
export const submitFavoriteQuestion = createAPI<FavoriteMark, unknown>(`${path}submitFavoriteQuestion`, true)
export const init = createAPI<object, unknown>(`${path}init`, silentSuccess)
export const add = createAPI<object, unknown>(`${path}add`, true)
export const upload = injectAPIData(init.methods.upload2, { __type: 'upload' })
export const filesUpload = injectAPIData(init.methods.upload2, { __type: 'filesUpload' })
